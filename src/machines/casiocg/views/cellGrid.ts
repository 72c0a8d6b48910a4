/*
 * Shows and edits a grid of numbers that belongs to whoever opens it. The grid keeps only the
 * selected row and column; it fetches the numbers through the cells option and hands back a whole
 * new grid through change. A typed entry is evaluated by store, written by set, and moveOn picks
 * the cell that follows. The text of a cell comes from cellText, which the function table uses as
 * well.
 */
import { clamp } from "../../../base/clamp.ts";
import { DEC_ZERO, type DecNum, expectReal, formatNumber } from "../../../numeric/index.ts";
import type { MathEditor } from "../../natural/editor/mathEditor.ts";
import { visibleRows } from "../../natural/views/scrolling.ts";
import type { Screen, ScreenLine } from "../../screen.ts";
import type { CasioCgMachine } from "../machine.ts";
import { type SoftKeyItem, softKeyBar } from "../softKeys.ts";
import { typedLine } from "./typedLine.ts";
import { type MoveAction, TypingView } from "./typingView.ts";

/**
 * Rows first, then columns. The first row alone decides the width for the selection and the
 * header, so rows should be equally long.
 */
export type Cells = readonly (readonly DecNum[])[];

export interface CellGridOptions {
  /** The names of the columns. */
  readonly header: (columns: number) => readonly string[];
  /** A first column with the numbers of the rows. */
  readonly numbered?: boolean;
  readonly cells: () => Cells;
  /**
   * Receives the complete grid after a change; the arrays passed earlier are not modified.
   */
  readonly change: (cells: Cells) => void;
  readonly items?: (grid: CellGrid) => readonly SoftKeyItem[];
}

/** How many digits fit into a cell. */
const CELL_DIGITS = 6;

/** A number as a table's cell shows it. */
export const cellText = (machine: CasioCgMachine, value: DecNum): string =>
  formatNumber(value, { ...machine.dispOpts(false).fmt, digits: CELL_DIGITS });

/** Numbers in rows and columns, typed cell by cell: matrices and coefficients. */
export class CellGrid extends TypingView {
  private readonly options: CellGridOptions;
  private r = 0;
  private c = 0;

  constructor(machine: CasioCgMachine, options: CellGridOptions) {
    super(machine);
    this.options = options;
    const items = options.items?.(this);
    if (items) this.bar = softKeyBar(items);
  }

  private get cells(): Cells {
    return this.options.cells();
  }

  /** Puts a number into the selected cell. */
  set(value: DecNum): void {
    // Only the selected row is copied with the new value; the other rows are passed on as the same
    // arrays.
    const { r, c, cells } = this;
    this.options.change(cells.map((row, i) => (i === r ? row.map((x, j) => (j === c ? value : x)) : row)));
  }

  private select(row: number, column: number): void {
    const { cells } = this;
    // The inner maximum covers an empty grid, where length - 1 would be -1: the selection then
    // rests at 0.
    this.r = clamp(row, 0, Math.max(0, cells.length - 1));
    this.c = clamp(column, 0, Math.max(0, (cells[0]?.length ?? 0) - 1));
  }

  private move(action: string): void {
    const { r, c } = this;
    if (action === "up" || action === "down") this.select(r + (action === "up" ? -1 : 1), c);
    else this.select(r, c + (action === "left" ? -1 : 1));
  }

  /** EXE goes on to the right, then to the start of the next row. */
  protected moveOn(action: MoveAction): void {
    // In a grid of 2 rows and 3 columns, EXE in the last cell of row 0 leads to row 1, column 0;
    // in the very last cell it stays.
    const { r, c, cells } = this;
    if (action !== "enter") this.move(action);
    else if (c + 1 < (cells[r]?.length ?? 0)) this.select(r, c + 1);
    else if (r + 1 < cells.length) this.select(r + 1, 0);
  }

  protected store(ed: MathEditor): void {
    // An empty entry leaves the cell alone. Evaluation comes before set, so a failing or non-real
    // entry changes nothing.
    if (!ed.isEmpty()) this.set(expectReal(this.machine.evalSrc(ed.linearize())));
  }

  protected command(action: string): void {
    const { machine } = this;
    if (machine.isBack(action)) machine.removeView(this);
    else if (["up", "down", "left", "right"].includes(action)) this.move(action);
    else if (action === "del") this.set(DEC_ZERO);
    else this.type(action);
  }

  private bottomLine(header: readonly string[]): ScreenLine {
    const { cells, r, c, ed, machine } = this;
    // The row number appears only if there are several rows: column A shows "A2=" in the second
    // row, but "A=" in a grid with a single row.
    const name = `${header[c] ?? ""}${cells.length > 1 ? r + 1 : ""}=`;
    if (ed) return typedLine(name, ed);
    const value = cells[r]?.[c];
    return { text: name + (value ? machine.numD(value) : "") };
  }

  screen(): Screen {
    const { machine, options } = this;
    // The grid may have shrunk since the last key, so the selection is brought back inside before
    // r and c are read.
    this.select(this.r, this.c);
    const { cells, r, c } = this;
    const header = options.header(cells[0]?.length ?? 0);
    const { first, shown } = visibleRows(cells, r, machine.rows);
    // Row numbers take up a column of their own, which is why the header gets a blank in front and
    // the selected column moves by one below.
    const label = (row: number) => (options.numbered ? [String(row + 1)] : []);
    return {
      kind: "table",
      ind: machine.indicators(),
      header: options.numbered ? ["", ...header] : header,
      rows: shown.map((row, offset) => [
        ...label(first + offset),
        ...row.map((value) => cellText(machine, value)),
      ]),
      selected: { row: r - first, col: options.numbered ? c + 1 : c },
      bottom: [this.bottomLine(header)],
    };
  }
}
