import type { ViewRect } from "../document/graphDocument.ts";
import type { CanvasSize, Polyline } from "./itemGeometry.ts";

/** How far the shorter line may pass a point that it leaves out, in pixels: a phone shows a tenth as a corner. */
const TOLERANCE = 0.033;
/** A touched curve is found by its points, so they stay close enough to a finger. */
const LONGEST_STEP = 10;

/** Runs for every sample of a moving graph, where Math.hypot takes many times as long. */
const lengthOf = (x: number, y: number) => Math.sqrt(x * x + y * y);

/** The line without the points that it passes anyway: a curve is drawn just as well with a tenth of them. */
export function simplifyLine(line: Polyline, view: ViewRect, { W, H }: CanvasSize): Polyline {
  if (line.length < 3) return line;
  const [scaleX, scaleY] = [W / (view.x1 - view.x0), H / (view.y1 - view.y0)];
  const kept = [line[0]!];
  let anchor = 0;
  // The directions from the last kept point that pass all points since then, between a right and a left limit.
  let [rightX, rightY, leftX, leftY] = [0, 0, 0, 0];
  let isOpen = true;
  /** How far the point before stands from the last kept one. */
  let reach = 0;
  const isSeen = (index: number) => {
    const [x, y] = line[index]!;
    return x >= view.x0 && x <= view.x1 && y >= view.y0 && y <= view.y1;
  };
  for (let i = 1; i < line.length; i++) {
    let dx = (line[i]![0] - line[anchor]![0]) * scaleX;
    let dy = (line[i]![1] - line[anchor]![1]) * scaleY;
    let length = lengthOf(dx, dy);
    const isWithin = isOpen || (rightX * dy - rightY * dx >= 0 && dx * leftY - dy * leftX >= 0);
    // A curve that turns back, as (5 sin t, 3) does, has a tip there.
    const isPassed = isWithin && length >= reach;
    if (i - anchor > 1 && (!isPassed || (length > LONGEST_STEP && (isSeen(i) || isSeen(i - 1))))) {
      anchor = i - 1;
      kept.push(line[anchor]!);
      dx = (line[i]![0] - line[anchor]![0]) * scaleX;
      dy = (line[i]![1] - line[anchor]![1]) * scaleY;
      length = lengthOf(dx, dy);
      isOpen = true;
    }
    reach = length;
    if (length <= TOLERANCE) continue;
    const [normalX, normalY] = [(-dy / length) * TOLERANCE, (dx / length) * TOLERANCE];
    if (isOpen || rightX * (dy - normalY) - rightY * (dx - normalX) > 0) {
      [rightX, rightY] = [dx - normalX, dy - normalY];
    }
    if (isOpen || (dx + normalX) * leftY - (dy + normalY) * leftX > 0) {
      [leftX, leftY] = [dx + normalX, dy + normalY];
    }
    isOpen = false;
  }
  kept.push(line.at(-1)!);
  return kept;
}
