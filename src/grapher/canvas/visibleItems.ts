/*
 * Decides which items of a document are drawn, pairing each with its analysis and keeping
 * expressions and tables apart. It also picks out the functions of x that an analysis holds, for
 * code that works with curves rather than items.
 */
import type { ItemAnalysis, RealFunction } from "../analysis/index.ts";
import { hiddenByFolder } from "../document/folders.ts";
import type { ExprItem, GraphItem, TableItem } from "../document/graphDocument.ts";

export interface VisibleLine {
  readonly item: ExprItem;
  readonly analysis: ItemAnalysis;
}

export interface VisibleTable {
  readonly item: TableItem;
  readonly analysis: ItemAnalysis;
}

export interface VisibleItems {
  readonly lines: readonly VisibleLine[];
  readonly tables: readonly VisibleTable[];
}

const drawnKinds: ReadonlySet<ItemAnalysis["kind"]> = new Set([
  "fx",
  "fy",
  "fndef",
  "polar",
  "param",
  "points",
  "implicit",
  "region",
  "regression",
]);

/** Whether there is something to draw for a line. */
export function isGraphable({ kind, fns }: ItemAnalysis): boolean {
  // A function definition needs its functions in the analysis; the other kinds pass by kind alone.
  // Whether the item is hidden is not looked at here.
  return drawnKinds.has(kind) && (kind !== "fndef" || fns !== undefined);
}

/** The items that are drawn, in the document's order. */
export function visibleItems(
  items: readonly GraphItem[],
  byId: ReadonlyMap<string, ItemAnalysis>,
): VisibleItems {
  const inHiddenFolder = hiddenByFolder(items);
  const lines: VisibleLine[] = [];
  const tables: VisibleTable[] = [];
  for (const item of items) {
    const analysis = byId.get(item.id);
    // An item without an analysis is skipped, as is one inside a hidden folder.
    if (!analysis || inHiddenFolder.has(item.id)) continue;
    // Tables pass without the checks on `hidden` and on kind that expressions go through.
    if (item.type === "table") tables.push({ item, analysis });
    else if (item.type === "expr" && !item.hidden && isGraphable(analysis)) lines.push({ item, analysis });
  }
  return { lines, tables };
}

/** The functions of x that a line draws. */
export function functionsOfX({ kind, fns, regression }: ItemAnalysis): readonly RealFunction[] {
  // A regression's function is its fitted curve, not `fns`; without a curve the list is empty.
  if (kind === "regression") return regression?.curve ? [regression.curve] : [];
  return kind === "fx" || kind === "fndef" ? (fns ?? []) : [];
}
