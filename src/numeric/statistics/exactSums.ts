import { type ExactList, exactDoubles } from "./exactList.ts";

/** Weighted points as decimals, which add up without rounding. */
export interface ExactPoints {
  readonly x: ExactList;
  readonly y: ExactList;
  readonly w: ExactList;
}

/** The points that count. Undefined with a value that is no finite number: it makes any sum unknown. */
export function exactPoints(
  xs: readonly number[],
  ys: readonly number[],
  weights: readonly number[],
): ExactPoints | undefined {
  const used = weights.map((_, i) => i).filter((i) => weights[i]! > 0);
  if (!used.every((i) => Number.isFinite(xs[i]!) && Number.isFinite(ys[i]!))) return undefined;
  const listOf = (values: readonly number[]) => exactDoubles(used.map((i) => values[i]!));
  const x = listOf(xs);
  return { x, y: ys === xs ? x : listOf(ys), w: listOf(weights) };
}

/** More than a double has. */
const QUOTIENT_DIGITS = 25;

/** The double nearest to numerator / denominator · 10^exponent. */
function toDouble(numerator: bigint, denominator: bigint, exponent: number): number {
  const missing = QUOTIENT_DIGITS + `${denominator}`.length - `${numerator}`.length;
  const shift = Math.max(0, missing);
  return Number(`${(numerator * 10n ** BigInt(shift)) / denominator}e${exponent - shift}`);
}

/** What weighted values add up to, each number rounded once. */
export interface Moments {
  readonly sum: number;
  readonly sumOfSquares: number;
  readonly mean: number;
  /** The sum of the squares of their distances from the mean. */
  readonly spread: number;
}

/**
 * The moments of values whose total weight is positive. Of the heights 1234.567, 1234.571 and 1234.569, sums in doubles
 * have a standard deviation of 0.00199999999995.
 */
export function momentsOf(values: readonly number[], weights: readonly number[]): Moments {
  const points = exactPoints(values, values, weights);
  if (!points) return { sum: Number.NaN, sumOfSquares: Number.NaN, mean: Number.NaN, spread: Number.NaN };
  const { x, w } = points;
  let [total, sum, squares] = [0n, 0n, 0n];
  w.integers.forEach((weight, i) => {
    const weighted = weight * x.integers[i]!;
    total += weight;
    sum += weighted;
    squares += weighted * x.integers[i]!;
  });
  const squareExponent = w.exponent + 2 * x.exponent;
  return {
    sum: toDouble(sum, 1n, w.exponent + x.exponent),
    sumOfSquares: toDouble(squares, 1n, squareExponent),
    mean: toDouble(sum, total, x.exponent),
    spread: toDouble(total * squares - sum * sum, total, squareExponent),
  };
}

/** Σ weight · x · y */
export function sumOfProducts(
  xs: readonly number[],
  ys: readonly number[],
  weights: readonly number[],
): number {
  const points = exactPoints(xs, ys, weights);
  if (!points) return Number.NaN;
  const { x, y, w } = points;
  const sum = w.integers.reduce((total, weight, i) => total + weight * x.integers[i]! * y.integers[i]!, 0n);
  return toDouble(sum, 1n, w.exponent + x.exponent + y.exponent);
}

/** How far the mean of each group is from the mean of all values. */
export function distancesOfMeans(groups: readonly (readonly number[])[]): number[] {
  const values = groups.flat();
  if (!values.every(Number.isFinite)) return groups.map(() => Number.NaN);
  const { integers, exponent } = exactDoubles(values);
  const sumOf = (items: readonly bigint[]) => items.reduce((sum, item) => sum + item, 0n);
  const [sum, count] = [sumOf(integers), BigInt(integers.length)];
  let start = 0;
  return groups.map(({ length }) => {
    const groupSum = sumOf(integers.slice(start, start + length));
    const size = BigInt(length);
    start += length;
    return toDouble(groupSum * count - sum * size, size * count, exponent);
  });
}
