import { type Interval, mix, type Point, valueOrGap } from "./sampleGrid.ts";

type CurveFunction = (t: number) => number;

/** The points of a curve in space; each gap begins another line. */
export function sampleCurve(
  [fx, fy, fz]: readonly [CurveFunction, CurveFunction, CurveFunction],
  [low, high]: Interval,
  steps = 400,
): Point[][] {
  const lines: Point[][] = [[]];
  for (let step = 0; step <= steps; step++) {
    const t = mix(low, high, step / steps);
    const point = valueOrGap(() => [fx(t), fy(t), fz(t)]);
    if (point) lines.at(-1)!.push(point);
    else lines.push([]);
  }
  return lines.filter((line) => line.length >= 2);
}
