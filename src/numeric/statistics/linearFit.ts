import { checkWeights, kahanSum, weightedMean, weightedRange, weightedSum } from "./summation.ts";

export interface LinearFitResult {
  slope: number;
  intercept: number;
  /** NaN when all y are equal. */
  r: number;
  /** Weighted sums of the centred squares and products. */
  Sxx: number;
  Syy: number;
  Sxy: number;
  /** Total weight. */
  n: number;
  xMean: number;
  yMean: number;
}

/** The least-squares line of y on x. */
export function linearFit(
  xs: readonly number[],
  ys: readonly number[],
  freq?: readonly number[],
): LinearFitResult {
  if (xs.length !== ys.length) throw new RangeError("DIM MISMATCH");
  const weights = checkWeights(xs.length, freq);
  const n = kahanSum(weights);
  if (!(n >= 2)) throw new RangeError("STAT");
  const xRange = weightedRange(xs, weights);
  if (xRange.min === xRange.max) throw new RangeError("STAT");
  const xMean = weightedMean(xs, weights);
  const yMean = weightedMean(ys, weights);
  const Sxx = weightedSum(weights, (i) => (xs[i]! - xMean) ** 2);
  const Syy = weightedSum(weights, (i) => (ys[i]! - yMean) ** 2);
  const Sxy = weightedSum(weights, (i) => (xs[i]! - xMean) * (ys[i]! - yMean));
  if (Sxx === 0) throw new RangeError("STAT");
  const slope = Sxy / Sxx;
  return {
    slope,
    intercept: yMean - slope * xMean,
    r: correlation(Sxx, Syy, Sxy),
    Sxx,
    Syy,
    Sxy,
    n,
    xMean,
    yMean,
  };
}

function correlation(Sxx: number, Syy: number, Sxy: number): number {
  if (Syy === 0) return Number.NaN;
  const product = Sxx * Syy;
  // Data around 1e80 are within a calculator's range, the product of their squares is not within a double's.
  const inRange = product > 1e-290 && product < Number.POSITIVE_INFINITY;
  const r = Sxy / (inRange ? Math.sqrt(product) : Math.sqrt(Sxx) * Math.sqrt(Syy));
  return Math.min(1, Math.max(-1, r));
}
