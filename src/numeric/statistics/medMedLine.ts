import { numlibFail } from "../errors.ts";
import { fiveNumberSummary } from "./descriptive.ts";
import { checkWeights } from "./summation.ts";

interface WeightedPoint {
  readonly x: number;
  readonly y: number;
  readonly weight: number;
}

/** The points at positions `from` to `to` of the data written out with every point repeated by its weight. */
function pointsAt(points: readonly WeightedPoint[], from: number, to: number): WeightedPoint[] {
  let position = 0;
  return points.map((point) => {
    const start = position;
    position += point.weight;
    return { ...point, weight: Math.max(0, Math.min(position, to) - Math.max(start, from)) };
  });
}

/**
 * The median-median line: its slope joins the medians of the left and the right third, its height is that of
 * all three. Outliers hardly move it.
 */
export function medMedLine(
  xs: readonly number[],
  ys: readonly number[],
  frequencies?: readonly number[],
): { readonly a: number; readonly b: number } {
  if (xs.length !== ys.length) numlibFail("DIM MISMATCH");
  const weights = checkWeights(xs.length, frequencies);
  if (!weights.every(Number.isInteger)) numlibFail("DOMAIN");
  const points = xs
    .map((x, index) => ({ x, y: ys[index] ?? 0, weight: weights[index] ?? 0 }))
    .sort((first, second) => first.x - second.x);
  const total = weights.reduce((sum, weight) => sum + weight, 0);
  if (total < 3) numlibFail("STAT");

  // What three doesn't divide goes to the middle third, or to both outer ones.
  const outer = Math.floor(total / 3) + (total % 3 === 2 ? 1 : 0);
  const [left, middle, right] = [
    [0, outer],
    [outer, total - outer],
    [total - outer, total],
  ].map(([from = 0, to = 0]) => {
    const third = pointsAt(points, from, to);
    const medianOf = (values: readonly number[]): number =>
      fiveNumberSummary(
        values,
        third.map(({ weight }) => weight),
      ).med;
    return { x: medianOf(third.map(({ x }) => x)), y: medianOf(third.map(({ y }) => y)) };
  }) as [{ x: number; y: number }, { x: number; y: number }, { x: number; y: number }];

  if (left.x === right.x) numlibFail("STAT");
  const a = (right.y - left.y) / (right.x - left.x);
  return { a, b: (left.y + middle.y + right.y - a * (left.x + middle.x + right.x)) / 3 };
}
