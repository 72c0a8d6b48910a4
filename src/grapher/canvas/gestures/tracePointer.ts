import type { Trace } from "../drawGraph.ts";
import type { GraphSurface } from "../graphSurface.ts";
import { ALONG_LINE, type CurveHit, nearestOnDrawing } from "../hitCurve.ts";
import type { ScreenPoint } from "../view.ts";
import { functionsOfX } from "../visibleItems.ts";
import type { Gesture } from "./gesture.ts";

/** Points of interest attract the traced point. */
const SNAP = 10;
const FARTHEST = 60;

/** The point of a line that belongs to a place on the canvas. */
function pointOfLine(surface: GraphSurface, id: string, fi: number, at: ScreenPoint): Trace | undefined {
  const { projection } = surface;
  const poi = surface.drawnPoisOf(id).find((point) => projection.distance(point, at) <= SNAP);
  if (poi) return { id, fi, x: poi.x, y: poi.y, poi };
  const line = surface.lineOf(id);
  const f = line && functionsOfX(line.analysis)[fi];
  if (f) {
    const x = projection.fromX(at.X);
    return { id, fi, x, y: f(x) };
  }
  const drawing = surface.drawings.find(({ analysis }) => analysis.id === id);
  const near = drawing && nearestOnDrawing(drawing, at, projection);
  return near && near.distance <= FARTHEST ? { id, fi: ALONG_LINE, x: near.x, y: near.y } : undefined;
}

/** The traced point follows the pointer along a curve. After a mouse it stays, so that the arrow keys can go on. */
export function tracePointer(
  surface: GraphSurface,
  { id, fi }: CurveHit,
  start: ScreenPoint,
  isTouch: boolean,
): Gesture {
  const move = (at: ScreenPoint) => {
    const point = pointOfLine(surface, id, fi, at);
    if (point) surface.traceAt(point);
  };
  move(start);
  return {
    move,
    end() {
      if (isTouch) surface.traceAt(null);
    },
  };
}
