import { numlibFail } from "../errors.ts";
import { fitPoints } from "./exactFit.ts";
import { checkWeights, kahanSum } from "./summation.ts";

export interface LinearFitResult {
  slope: number;
  intercept: number;
  /** NaN when all y are equal. */
  r: number;
  /** Weighted sum of the squares of x about its mean. */
  Sxx: number;
  /** Weighted sum of the squared residuals. */
  sse: number;
  /** Total weight. */
  n: number;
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
  return { slope, intercept, r: fit.r, Sxx: fit.sxx.toNumber(), sse: fit.sse.toNumber(), n };
}
