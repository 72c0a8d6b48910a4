import type { GraphPoint } from "../evaluate/index.ts";
import type { Polyline } from "../geometry/index.ts";
import type { Drawing } from "./drawings.ts";
import type { Projection, ScreenPoint } from "./view.ts";
import { functionsOfX } from "./visibleItems.ts";

/** Follows the drawn line, where no function of x leads the way. */
export const ALONG_LINE = -1;

export interface CurveHit extends GraphPoint {
  readonly id: string;
  /** The place of the function among the line's functions of x, or `ALONG_LINE`. */
  readonly fi: number;
}

/** The point of a drawn line that is nearest to a place on the canvas. */
function nearestOnLine(
  line: Polyline,
  at: ScreenPoint,
  { toX, toY }: Projection,
): GraphPoint & { distance: number } {
  let best = { x: Number.NaN, y: Number.NaN, distance: Number.POSITIVE_INFINITY };
  let before: readonly [number, number] | undefined;
  for (const point of line) {
    const [x, y] = before ?? point;
    before = point;
    const [X, Y] = [toX(x), toY(y)];
    const [dX, dY] = [toX(point[0]) - X, toY(point[1]) - Y];
    const along = ((at.X - X) * dX + (at.Y - Y) * dY) / (dX * dX + dY * dY || 1);
    const share = Math.min(1, Math.max(0, along));
    const distance = Math.hypot(X + share * dX - at.X, Y + share * dY - at.Y);
    if (distance < best.distance) {
      best = { x: x + share * (point[0] - x), y: y + share * (point[1] - y), distance };
    }
  }
  return best;
}

/** The point of a drawing that is nearest to a place on the canvas. */
export function nearestOnDrawing(
  { geometry }: Drawing,
  at: ScreenPoint,
  projection: Projection,
): GraphPoint & { readonly distance: number } {
  const places = [
    ...geometry.curves.flatMap(({ segs }) => segs.map((line) => nearestOnLine(line, at, projection))),
    ...geometry.points.map((point) => ({ ...point, distance: projection.distance(point, at) })),
  ];
  return places.reduce((best, place) => (place.distance < best.distance ? place : best), {
    x: Number.NaN,
    y: Number.NaN,
    distance: Number.POSITIVE_INFINITY,
  });
}

/** The curve within reach of a finger or pointer; of two at the same distance the one drawn on top. */
export function hitCurve(
  drawings: readonly Drawing[],
  at: ScreenPoint,
  reach: number,
  projection: Projection,
): CurveHit | undefined {
  const x = projection.fromX(at.X);
  let best: CurveHit | undefined;
  let shortest = reach;
  for (const drawing of [...drawings].reverse()) {
    const { id } = drawing.analysis;
    const onLine = nearestOnDrawing(drawing, at, projection);
    if (onLine.distance >= shortest) continue;
    shortest = onLine.distance;
    // Steep curves may be near while their value above the pointer is far away.
    const [onFunction] = functionsOfX(drawing.analysis)
      .map((f, fi) => ({ id, fi, x, y: f(x) }))
      .filter(({ y }) => Math.abs(projection.toY(y) - at.Y) < reach)
      .sort((a, b) => Math.abs(projection.toY(a.y) - at.Y) - Math.abs(projection.toY(b.y) - at.Y));
    best = onFunction ?? { id, fi: ALONG_LINE, x: onLine.x, y: onLine.y };
  }
  return best;
}
