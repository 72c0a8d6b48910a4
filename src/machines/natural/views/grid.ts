import { clamp } from "../../../base/clamp.ts";
import type { CalcValue } from "../../../numeric/index.ts";
import type { ScreenLine } from "../../screen.ts";
import { MathEditor } from "../editor/mathEditor.ts";
import { visibleRows } from "./scrolling.ts";
import type { TableContent } from "./table.ts";
import type { ViewHost } from "./viewHost.ts";

/** What a grid shows and changes. */
export interface GridData {
  /** How many rows hold data; one empty row follows them. */
  rowsCount(): number;
  /** The furthest row for the cursor in a column, where that isn't the empty row behind the last one. */
  rowLimit?(col: number): number;
  cell(row: number, col: number): string;
  /** Stores a typed value. The row is `rowsCount()` when it is appended. */
  set(row: number, col: number, value: CalcValue): void;
  delRow(row: number): void;
  /** The name of a cell, for the line below the grid. */
  label(row: number, col: number): string;
}

/** A table that people type into. */
export interface GridView extends GridData {
  readonly kind: "grid";
  readonly header: readonly string[];
  row: number;
  col: number;
  /** The cell being typed. */
  ed: MathEditor | null;
  /** Sees the actions first while no cell is being typed; true when it handled one. */
  readonly onKey?: ((action: string) => boolean) | undefined;
}

/** Moves the cursor, and back to the data of its column where that column is shorter. */
function moveTo(view: GridView, row: number, col: number): void {
  view.col = clamp(col, 0, view.header.length - 1);
  view.row = clamp(row, 0, view.rowLimit?.(view.col) ?? view.rowsCount());
}

const isVertical = (action: string): boolean => action === "up" || action === "down";

function typeInCell(host: ViewHost, view: GridView, ed: MathEditor, action: string): void {
  if (action === "clear") {
    view.ed = null;
  } else if (action === "enter" || isVertical(action)) {
    if (!ed.isEmpty()) view.set(view.row, view.col, host.evalSrc(ed.linearize()));
    view.ed = null;
    moveTo(view, view.row + (action === "up" ? -1 : 1), view.col);
  } else {
    host.editAction(ed, action);
  }
}

export function gridAction(host: ViewHost, view: GridView, action: string): void {
  if (view.ed) {
    typeInCell(host, view, view.ed, action);
    return;
  }
  if (view.onKey?.(action)) return;
  const step = action === "up" || action === "left" ? -1 : 1;
  if (isVertical(action)) {
    moveTo(view, view.row + step, view.col);
  } else if (action === "left" || action === "right") {
    moveTo(view, view.row, view.col + step);
  } else if (action === "del") {
    if (view.row < view.rowsCount()) view.delRow(view.row);
  } else if (host.isBack(action)) {
    host.pop();
  } else if (action !== "enter") {
    const ed = new MathEditor();
    if (host.editAction(ed, action)) view.ed = ed;
  }
}

const cellText = (view: GridView, row: number, col: number): string =>
  row < view.rowsCount() ? view.cell(row, col) : "";

function bottomLine(view: GridView): ScreenLine {
  const { row, col, ed } = view;
  const name = `${view.label(row, col)}=`;
  if (!ed) return { text: name + cellText(view, row, col) };
  const typed = ed.render(true);
  return {
    text: name + typed.text,
    cursorCol: name.length + typed.col,
    math: { t: "row", c: [name, typed.math] },
  };
}

export function gridContent(view: GridView, rows: number): TableContent {
  const numbers = Array.from({ length: view.rowsCount() + 1 }, (_, row) => row);
  const { first, shown } = visibleRows(numbers, view.row, rows);
  return {
    kind: "table",
    header: view.header,
    rows: shown.map((row) => view.header.map((_, col) => cellText(view, row, col))),
    selected: { row: view.row - first, col: view.col },
    bottom: [bottomLine(view)],
  };
}
