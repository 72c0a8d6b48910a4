/*
 * Edits one matrix of `env.mats` in two modes, which share the entry handling of CellEditor. On
 * the dimensions an entry resizes the matrix, on the cells it replaces one element; both end in
 * `rebuild`, which puts new rows in place of the old ones. `store` runs before `command`, so the
 * cursor moves by the new size. Until something is stored or the cells are entered, a missing
 * matrix is only shown as a single zero, not created.
 */
import { clamp } from "../../../base/clamp.ts";
import { DEC_ZERO, type DecNum, expectMatrixSize } from "../../../numeric/index.ts";
import type { Screen, ScreenLine } from "../../screen.ts";
import { Ti84Error } from "../errors.ts";
import type { Ti84Machine } from "../machine.ts";
import { scrolledTo } from "../scrolledTo.ts";
import { cutCells, fitCells, SCREEN_COLUMNS, SCREEN_ROWS } from "../tokenLine.ts";
import { cellCount, type Token } from "../tokens.ts";
import { CellEditor, VISIBLE_COLUMNS, VISIBLE_ROWS } from "./cellEditor.ts";

const CELL_WIDTH = 7;

/** Below the dimensions the columns are narrower, and the fourth one already reaches the edge. */
const OVERVIEW_WIDTH = 6;
const OVERVIEW_COLUMNS = 4;

/** MATRIX EDIT: first the dimensions, then the elements. */
export class MatrixEditor extends CellEditor {
  readonly id = "matedit";
  /** `A` to `J`. */
  private readonly name: string;
  private mode: "dims" | "cells" = "dims";
  /** The dimension under the cursor: 0 the rows, 1 the columns. */
  private dim: 0 | 1 = 0;
  /**
   * The selected element, counted from 0, and the first visible row and column. They survive a
   * return to the dimensions, so Down leads back to the same element.
   */
  private r = 0;
  private c = 0;
  private rOff = 0;
  private cOff = 0;

  constructor(machine: Ti84Machine, letter: string) {
    super(machine);
    this.name = letter;
  }

  /** A matrix that doesn't exist yet looks as it will begin. */
  private rows(): readonly (readonly DecNum[])[] {
    return this.machine.env.mats[this.name] ?? [[DEC_ZERO]];
  }

  /**
   * The first row stands for all of them, which holds because `rebuild` gives every row the same
   * length.
   */
  private size(): [rows: number, columns: number] {
    const rows = this.rows();
    return [rows.length, rows[0]?.length ?? 0];
  }

  /** Makes the matrix anew, with the element that `element` gives for each place. */
  private rebuild(
    rows: number,
    columns: number,
    element: (r: number, c: number) => DecNum | undefined,
  ): void {
    // Places for which `element` has nothing become zero, which fills the new rows and columns of
    // a matrix that grows.
    this.machine.env.mats[this.name] = Array.from({ length: rows }, (_, r) =>
      Array.from({ length: columns }, (_, c) => element(r, c) ?? DEC_ZERO),
    );
  }

  protected store(tokens: readonly Token[]): void {
    // Only a real number gets through; `evalDec` throws for other values.
    const value = this.machine.evalDec(tokens);
    const before = this.rows();
    const size = this.size();
    if (this.mode === "cells") {
      this.rebuild(...size, (r, c) => (r === this.r && c === this.c ? value : before[r]?.[c]));
      return;
    }
    if (!value.isInteger()) throw new Ti84Error("INVALID DIM");
    // Only the dimension under the cursor changes, and the sizes are checked before the rebuild,
    // so a refused one leaves the matrix alone. Elements keep their places: the rows 1 2 and 3 4
    // cut to one column become 1 and 3, and widening again brings zeros, not 2 and 4.
    size[this.dim] = value.toNumber();
    size.forEach(expectMatrixSize);
    this.rebuild(...size, (r, c) => before[r]?.[c]);
  }

  protected command(command: string): boolean {
    if (command === "clear") {
      this.machine.goHome();
      return true;
    }
    return this.mode === "dims" ? this.moveOnDimensions(command) : this.moveOnCells(command);
  }

  private moveOnDimensions(command: string): boolean {
    switch (command) {
      case "enter":
        // Enter leads from the rows to the columns and then to the first element, whereas Down
        // returns to the element selected last.
        if (this.dim === 0) this.dim = 1;
        else this.select(0, 0);
        return true;
      case "right":
        this.dim = 1;
        return true;
      case "left":
        this.dim = 0;
        return true;
      case "down":
        this.select(this.r, this.c);
        return true;
      case "up":
        return true;
      default:
        return false;
    }
  }

  private moveOnCells(command: string): boolean {
    const { r, c } = this;
    const [rowCount, columnCount] = this.size();
    switch (command) {
      case "enter":
        // Walks row by row and stays on the last element: in a 2×2 matrix (1,1), (1,2), (2,1),
        // (2,2).
        if (c < columnCount - 1) this.select(r, c + 1);
        else if (r < rowCount - 1) this.select(r + 1, 0);
        return true;
      case "right":
        // Needs no check at the edge, since `select` clamps the position.
        this.select(r, c + 1);
        return true;
      case "left":
        this.select(r, c - 1);
        return true;
      case "down":
        this.select(r + 1, c);
        return true;
      case "up":
        // Above the first row lie the dimensions.
        if (r > 0) this.select(r - 1, c);
        else this.mode = "dims";
        return true;
      default:
        return false;
    }
  }

  /** Goes to an element, or to the nearest one that exists: the matrix may have become smaller. */
  private select(r: number, c: number): void {
    // Entering the cells makes a missing matrix real, as 1×1 with a zero.
    this.machine.env.mats[this.name] ??= [[DEC_ZERO]];
    const [rowCount, columnCount] = this.size();
    this.mode = "cells";
    this.r = clamp(r, 0, rowCount - 1);
    this.c = clamp(c, 0, columnCount - 1);
    this.rOff = scrolledTo(this.r, this.rOff, VISIBLE_ROWS);
    this.cOff = scrolledTo(this.c, this.cOff, VISIBLE_COLUMNS);
  }

  screen(): Screen {
    return this.mode === "dims" ? this.dimensionScreen() : this.cellScreen();
  }

  private dimensionScreen(): Screen {
    // While a dimension is being typed, its entry stands in place of the count.
    const [rowCount, columnCount] = this.size().map((count, dim) =>
      this.ed && dim === this.dim ? this.ed.text() : String(count),
    );
    const beforeRows = `MATRIX[${this.name}] `;
    const beforeColumns = `${beforeRows}${rowCount} ×`;
    // The cursor stands behind the text that precedes the chosen dimension, moved on by its place
    // within an open entry.
    const cell = cellCount(this.dim === 0 ? beforeRows : beforeColumns) + (this.ed?.cursorCell() ?? 0);
    const dimensions: ScreenLine = {
      text: cutCells(`${beforeColumns}${columnCount}`),
      cursorCol: Math.min(cell, SCREEN_COLUMNS - 1),
      cursorKind: this.machine.cursorKind(this.ed),
    };
    // One row of the screen is taken by the dimensions.
    const overview = this.rows()
      .slice(0, SCREEN_ROWS - 1)
      .map((row): ScreenLine => {
        const cells = row
          .slice(0, OVERVIEW_COLUMNS)
          .map((entry) => this.machine.numFit(entry, OVERVIEW_WIDTH).padStart(OVERVIEW_WIDTH));
        return { text: fitCells(`[${cells.join(" ")}]`) };
      });
    return { kind: "text", ind: this.machine.ind(), lines: [dimensions, ...overview] };
  }

  private cellScreen(): Screen {
    const { machine, r, c, rOff, cOff } = this;
    const rows = this.rows();
    // Header and rows are cut by the same offset, so the numbers stay above their columns: with
    // `cOff` 2 the header begins at 3.
    const visible = <Item>(row: readonly Item[]): Item[] => row.slice(cOff, cOff + VISIBLE_COLUMNS);
    return {
      kind: "table",
      ind: machine.ind(),
      header: visible((rows[0] ?? []).map((_, column) => String(column + 1))),
      rows: rows
        .slice(rOff, rOff + VISIBLE_ROWS)
        .map((row) => visible(row).map((entry) => machine.numFit(entry, CELL_WIDTH))),
      selected: { row: r - rOff, col: c - cOff },
      bottom: this.bottomLines(`[${this.name}](${r + 1},${c + 1})`, () =>
        machine.num(rows[r]?.[c] ?? DEC_ZERO),
      ),
    };
  }
}
