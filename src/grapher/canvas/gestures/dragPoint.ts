/*
 * Turns pointer places into numbers for a dragged point, through the surface's events. Each place
 * is read with the projection of that moment and snapped to what a pixel can tell apart.
 */
import { snapToPixel } from "../../describe/index.ts";
import type { DragTarget } from "../dragTargets.ts";
import type { GraphSurface } from "../graphSurface.ts";
import type { ScreenPoint } from "../view.ts";
import type { Gesture } from "./gesture.ts";

/** Writes the numbers behind a point, so that it lies under the pointer. */
export function dragPoint(surface: GraphSurface, target: DragTarget): Gesture {
  const { onSlider, onTableCell } = surface.events;
  const put = (at: ScreenPoint, isFinal: boolean) => {
    const { fromX, fromY, unitsPerPixel } = surface.projection;
    const x = snapToPixel(fromX(at.X), unitsPerPixel);
    const y = snapToPixel(fromY(at.Y), unitsPerPixel);
    if (target.kind === "table") {
      // Two cells change, but one drag has one final write: the y cell carries it. For sliders, x
      // carries it when there is no y.
      onTableCell(target.id, 0, target.row, x, false);
      onTableCell(target.id, target.col, target.row, y, isFinal);
      return;
    }
    if (target.x !== undefined) onSlider(target.x, x, isFinal && target.y === undefined);
    if (target.y !== undefined) onSlider(target.y, y, isFinal);
  };
  return { move: (at) => put(at, false), end: (at) => put(at, true) };
}
