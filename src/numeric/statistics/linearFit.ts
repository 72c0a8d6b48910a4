import { numlibFail } from "../errors.ts";
import { fitPoints } from "./exactFit.ts";
import { checkWeights, kahanSum, weightedMean, weightedSum } from "./summation.ts";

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

/**
 * The least-squares line of y on x. Its coefficients come from exact sums: for the years 2000 to 2010 doubles
 * would turn an intercept of 0 into −1.2E−10.
 */
export function linearFit(
  xs: readonly number[],
  ys: readonly number[],
  freq?: readonly number[],
): LinearFitResult {
  if (xs.length !== ys.length) numlibFail("DIM MISMATCH");
  const weights = checkWeights(xs.length, freq);
  const n = kahanSum(weights);
  const fit = n >= 2 ? fitPoints(xs, ys, weights, 1) : undefined;
  if (!fit) numlibFail("STAT");
  const [intercept, slope] = fit.coefficients.map((value) => value.toNumber()) as [number, number];
  const xMean = weightedMean(xs, weights);
  const yMean = weightedMean(ys, weights);
  return {
    slope,
    intercept,
    r: fit.r,
    Sxx: weightedSum(weights, (i) => (xs[i]! - xMean) ** 2),
    Syy: weightedSum(weights, (i) => (ys[i]! - yMean) ** 2),
    Sxy: weightedSum(weights, (i) => (xs[i]! - xMean) * (ys[i]! - yMean)),
    n,
    xMean,
    yMean,
  };
}
