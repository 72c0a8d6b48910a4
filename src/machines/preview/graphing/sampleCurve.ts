/*
 * Samples a function into polylines for a graph, starting a new one where neighbouring points must
 * not be joined.
 */
import type { Point, Polyline, ScreenWindow } from "../../screen.ts";

/** y = f(x) in equal steps, broken where it leaves the picture or jumps. */
export function sampleCurve(f: (x: number) => number, window: ScreenWindow, intervals = 400): Polyline[] {
  const { xmin, xmax, ymin, ymax } = window;
  const height = ymax - ymin;
  const lines: Point[][] = [[]];
  for (let step = 0; step <= intervals; step++) {
    const x = xmin + ((xmax - xmin) * step) / intervals;
    const y = f(x);
    const last = lines.at(-1)!.at(-1);
    // Negated so that NaN, which fails every comparison, also breaks the line.
    if (!(Math.abs(y) <= 50 * height)) lines.push([]);
    else if (last && Math.abs(y - last[1]) > 1.5 * height) lines.push([[x, y]]);
    else lines.at(-1)!.push([x, y]);
  }
  // Drops empty pieces and lone points.
  return lines.filter((line) => line.length > 1);
}
