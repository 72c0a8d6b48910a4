import { clamp } from "../../../base/clamp.ts";
import type { TableScreen } from "../../screen.ts";
import { visibleRows } from "./scrolling.ts";
import type { ViewHost } from "./viewHost.ts";

export interface TableView {
  readonly kind: "table";
  readonly header: readonly string[];
  rows: readonly (readonly string[])[];
  /** The selected row. */
  sel: number;
  /** The selected column, where the table has a cursor for columns. */
  col?: number;
  /** The line below the table for a selected cell. */
  readonly bottom?: ((row: number, col: number) => string) | undefined;
  /** Sees every action first; true when it handled it. */
  readonly onKey?: ((action: string) => boolean) | undefined;
}

/** A table screen without the machine's indicators. */
export type TableContent = Omit<TableScreen, "ind">;

export function tableAction(host: ViewHost, view: TableView, action: string): void {
  if (view.onKey?.(action)) return;
  const step = action === "up" || action === "left" ? -1 : 1;
  if (action === "up" || action === "down") {
    view.sel = clamp(view.sel + step, 0, Math.max(0, view.rows.length - 1));
  } else if (action === "left" || action === "right") {
    if (view.col !== undefined) view.col = clamp(view.col + step, 0, view.header.length - 1);
  } else if (host.isBack(action)) host.pop();
}

export function tableContent(view: TableView, rows: number): TableContent {
  const { header, sel, col, bottom } = view;
  const { first, shown } = visibleRows(view.rows, sel, rows);
  return {
    kind: "table",
    header,
    rows: shown,
    selected: { row: sel - first, col: col ?? 0 },
    ...(bottom && { bottom: [{ text: bottom(sel, col ?? 1) }] }),
  };
}
