/*
 * Summarises weighted data: sums, mean, deviations and quartiles for one variable, and the same
 * with a sum of products for two. `twoVarStats` runs `oneVarStats` on each list, and that adds
 * `fiveNumberSummary` to the moments. Quartiles are found by position when the weights are whole,
 * and by share of the total weight otherwise. Data without any weight fail with STAT.
 */
import { numlibFail } from "../errors.ts";
import { momentsOf, sumOfProducts } from "./exactSums.ts";
import { checkWeights, kahanSum } from "./summation.ts";

export interface FiveNumberSummary {
  minX: number;
  Q1: number;
  med: number;
  Q3: number;
  maxX: number;
}

export interface OneVarResult extends FiveNumberSummary {
  mean: number;
  sumX: number;
  /**
   * Sum of the squares themselves, not of the distances from the mean.
   */
  sumX2: number;
  /** Sample standard deviation; NaN when the total weight is at most 1. */
  Sx: number;
  /**
   * Divides by the total weight itself, so a single value gives 0 where Sx gives NaN.
   */
  sigmaX: number;
  /** Total weight. */
  n: number;
}

export interface TwoVarResult {
  xMean: number;
  sumX: number;
  sumX2: number;
  Sx: number;
  sigmaX: number;
  n: number;
  yMean: number;
  sumY: number;
  sumY2: number;
  Sy: number;
  sigmaY: number;
  sumXY: number;
  minX: number;
  maxX: number;
  minY: number;
  maxY: number;
}

interface WeightedValue {
  value: number;
  weight: number;
}

/** The value at position k (from 1) of the data written out with every value repeated by its weight. */
function valueAtPosition(sorted: readonly WeightedValue[], k: number): number {
  let running = 0;
  for (const { value, weight } of sorted) {
    running += weight;
    // The slack lets a running weight that falls a hair short of k still count as reaching it.
    if (running >= k - 1e-9) return value;
  }
  return sorted[sorted.length - 1]!.value;
}

/**
 * Both ends count. Positions 1 to 6 have their middle at 3, so the values at 3 and 4 are averaged;
 * an empty range gives NaN.
 */
function medianOfPositions(sorted: readonly WeightedValue[], first: number, last: number): number {
  const count = last - first + 1;
  if (count <= 0) return Number.NaN;
  const middle = first + Math.floor((count - 1) / 2);
  const value = valueAtPosition(sorted, middle);
  return count % 2 === 1 ? value : midpoint(value, valueAtPosition(sorted, middle + 1));
}

/** Fractional weights have no positions: the quantile is where the running weight passes its share. */
function weightedQuantile(sorted: readonly WeightedValue[], total: number, q: number): number {
  const target = q * total;
  let running = 0;
  for (const [index, { value, weight }] of sorted.entries()) {
    running += weight;
    const next = sorted[index + 1];
    // A share met exactly lies between two values: weights 0.5 and 0.5 on 10 and 20 give the
    // median 15. Sums of fractions are rounded, so the comparison allows for the size of the
    // total.
    if (next && Math.abs(running - target) <= 1e-12 * total) return midpoint(value, next.value);
    if (running > target) return value;
  }
  return sorted[sorted.length - 1]!.value;
}

/**
 * Equal values come back untouched, so their sum can't overflow.
 */
const midpoint = (a: number, b: number): number => (a === b ? a : (a + b) / 2);

export function fiveNumberSummary(data: readonly number[], freq?: readonly number[]): FiveNumberSummary {
  const weights = checkWeights(data.length, freq);
  // Values of weight 0 go first, or they could become the minimum, the maximum or a neighbour in a
  // midpoint.
  const sorted = data
    .map((value, index) => ({ value, weight: weights[index]! }))
    .filter(({ weight }) => weight > 0)
    .sort((a, b) => a.value - b.value);
  if (sorted.length === 0) numlibFail("STAT");
  // NaN has no place in a sorted order, so nothing is read from the list in that case.
  if (sorted.some(({ value }) => Number.isNaN(value))) {
    return { minX: Number.NaN, Q1: Number.NaN, med: Number.NaN, Q3: Number.NaN, maxX: Number.NaN };
  }
  const total = kahanSum(sorted.map(({ weight }) => weight));
  const minX = sorted[0]!.value;
  const maxX = sorted[sorted.length - 1]!.value;
  // One fractional weight is enough to send all the data this way.
  if (!sorted.every(({ weight }) => Number.isInteger(weight))) {
    const quartile = (q: number) => weightedQuantile(sorted, total, q);
    return { minX, Q1: quartile(0.25), med: quartile(0.5), Q3: quartile(0.75), maxX };
  }
  const med = medianOfPositions(sorted, 1, total);
  // Half of 1 rounds down to 0 positions, which would make both quartiles NaN.
  if (total === 1) return { minX, Q1: med, med, Q3: med, maxX };
  // With a total of 7, half is 3: Q1 comes from positions 1 to 3, Q3 from 5 to 7, and the median
  // at 4 belongs to neither.
  const half = Math.floor(total / 2);
  return {
    minX,
    Q1: medianOfPositions(sorted, 1, half),
    med,
    Q3: medianOfPositions(sorted, total - half + 1, total),
    maxX,
  };
}

export function oneVarStats(data: readonly number[], freq?: readonly number[]): OneVarResult {
  const weights = checkWeights(data.length, freq);
  const n = kahanSum(weights);
  // Written this way round, the test also stops a NaN total.
  if (!(n > 0)) numlibFail("STAT");
  const { mean, sum, sumOfSquares, spread } = momentsOf(data, weights);
  // The values 1, 2, 3 have a spread of 2, so Sx is √(2/2) = 1 and sigmaX is √(2/3).
  return {
    mean,
    sumX: sum,
    sumX2: sumOfSquares,
    Sx: n > 1 ? Math.sqrt(spread / (n - 1)) : Number.NaN,
    sigmaX: Math.sqrt(spread / n),
    n,
    ...fiveNumberSummary(data, freq),
  };
}

export function twoVarStats(
  xs: readonly number[],
  ys: readonly number[],
  freq?: readonly number[],
): TwoVarResult {
  // Without frequencies each list would pass on its own, so a difference in length has to be
  // caught here.
  if (xs.length !== ys.length) numlibFail("DIM MISMATCH");
  const x = oneVarStats(xs, freq);
  const y = oneVarStats(ys, freq);
  // `oneVarStats` names its results after x, so those of the second list are renamed to y here.
  return {
    xMean: x.mean,
    sumX: x.sumX,
    sumX2: x.sumX2,
    Sx: x.Sx,
    sigmaX: x.sigmaX,
    n: x.n,
    yMean: y.mean,
    sumY: y.sumX,
    sumY2: y.sumX2,
    Sy: y.Sx,
    sigmaY: y.sigmaX,
    sumXY: sumOfProducts(xs, ys, checkWeights(xs.length, freq)),
    minX: x.minX,
    maxX: x.maxX,
    minY: y.minX,
    maxY: y.maxX,
  };
}
