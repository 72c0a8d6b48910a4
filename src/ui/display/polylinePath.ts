import type { Polyline } from "../../machines/screen.ts";

/** How far, in pixels, a drawn line may pass beside a point that it leaves out. */
export const tolerance = 0.1;

/**
 * Adds a line through the points to the path. A curve is sampled much finer than the screen shows it, and every
 * corner costs the browser time: points that a longer straight piece passes anyway are left out.
 * Plain numbers in place of points, since it runs for every point of every curve that is scrolled.
 */
export function addPolyline(
  path: Pick<CanvasPath, "moveTo" | "lineTo">,
  points: Polyline,
  toX: (x: number) => number,
  toY: (y: number) => number,
): void {
  let startX = 0;
  let startY = 0;
  let lastX = 0;
  let lastY = 0;
  // As seen from the start: a straight piece passes all points since then while it ends between these two directions.
  let rightX = 0;
  let rightY = 0;
  let leftX = 0;
  let leftY = 0;
  let farthest = 0;
  for (let i = 0; i < points.length; i++) {
    const x = toX(points[i]![0]);
    const y = toY(points[i]![1]);
    if (i === 0) {
      path.moveTo(x, y);
      startX = x;
      startY = y;
    }
    let dx = x - startX;
    let dy = y - startY;
    let distance = Math.sqrt(dx * dx + dy * dy);
    const isBetween = rightX * dy >= rightY * dx && dx * leftY >= dy * leftX;
    // A line that turns back on itself has an end where it turns.
    if (!isBetween || distance < farthest) {
      path.lineTo(lastX, lastY);
      startX = lastX;
      startY = lastY;
      dx = x - startX;
      dy = y - startY;
      distance = Math.sqrt(dx * dx + dy * dy);
      rightX = rightY = leftX = leftY = 0;
    }
    lastX = x;
    lastY = y;
    farthest = distance;
    if (distance <= tolerance) continue;
    const asideX = (-dy / distance) * tolerance;
    const asideY = (dx / distance) * tolerance;
    const isFirst = rightX === 0 && rightY === 0;
    if (isFirst || rightX * (dy - asideY) > rightY * (dx - asideX)) {
      rightX = dx - asideX;
      rightY = dy - asideY;
    }
    if (isFirst || (dx + asideX) * leftY > (dy + asideY) * leftX) {
      leftX = dx + asideX;
      leftY = dy + asideY;
    }
  }
  if (points.length > 1) path.lineTo(lastX, lastY);
}
