/*
 * Works out which points of the visible items can be dragged, and which of them a press takes hold
 * of. Each target carries what is needed to write its numbers back: slider names for a point,
 * column and row for a table cell.
 */
import { type GraphPoint, readPlainNumber } from "../evaluate/index.ts";
import type { Projection, ScreenPoint } from "./view.ts";
import type { VisibleItems, VisibleTable } from "./visibleItems.ts";

/** A point that a hand can move: it writes the numbers behind it. */
export type DragTarget =
  | {
      readonly kind: "slider";
      readonly id: string;
      readonly at: GraphPoint;
      readonly x?: string;
      readonly y?: string;
    }
  | {
      readonly kind: "table";
      readonly id: string;
      readonly at: GraphPoint;
      readonly col: number;
      readonly row: number;
    };

const REACH = 18;

/** A cell such as 1e3 or 2a keeps what its author wrote. */
const numberIn = (cell = ""): number => readPlainNumber(cell) ?? Number.NaN;

function tableTargets({ item: { id, cols }, analysis }: VisibleTable): DragTarget[] {
  const xs = cols[0]?.cells ?? [];
  // The first column gives x for the points of the others. Computed, hidden or unnamed columns
  // offer nothing to drag.
  return (analysis.table ?? []).flatMap(({ col, computed }) => {
    const column = cols[col];
    if (!column || computed || column.hidden || column.head.trim() === "") return [];
    return column.cells.flatMap((cell, row): DragTarget[] => {
      const at = { x: numberIn(xs[row]), y: numberIn(cell) };
      // One NaN spoils the sum, so a single test covers both cells.
      return Number.isFinite(at.x + at.y) ? [{ kind: "table", id, col, row, at }] : [];
    });
  });
}

export function dragTargetsOf({ lines, tables }: VisibleItems): DragTarget[] {
  const points = lines.flatMap(({ item: { id }, analysis: { drag, points } }): DragTarget[] =>
    drag && points?.[0] ? [{ kind: "slider", id, at: points[0], ...drag }] : [],
  );
  return [...points, ...tables.flatMap(tableTargets)];
}

/** The nearest target within a finger's reach. */
export function dragTargetAt(
  targets: readonly DragTarget[],
  at: ScreenPoint,
  projection: Projection,
): DragTarget | undefined {
  const distance = (target: DragTarget) => projection.distance(target.at, at);
  const near = targets.filter((target) => distance(target) <= REACH);
  // The filter has made a new array, so sorting leaves the caller's order alone. With targets 12
  // and 5 away the second wins; at equal distance the earlier one does.
  return near.sort((a, b) => distance(a) - distance(b))[0];
}
