import { numlibFail } from "../errors.ts";
import { linearFit } from "./linearFit.ts";
import { checkWeights, weightedSum } from "./summation.ts";

export interface SlopeEstimate {
  a: number;
  b: number;
  /** Standard deviation of the residuals. */
  s: number;
  r2: number;
  r: number;
  /** Standard error of the slope. */
  SEb: number;
  df: number;
}

/** The least-squares line with what its slope test and interval need. */
export function estimateSlope(
  xs: readonly number[],
  ys: readonly number[],
  freq?: readonly number[],
): SlopeEstimate {
  const { slope, intercept, r, Sxx, n, xMean, yMean } = linearFit(xs, ys, freq);
  const df = n - 2;
  if (!(df > 0)) numlibFail("STAT");
  // Summed from the residuals: Syy − slope·Sxy is the same number, but loses its digits for a good fit.
  const sse = weightedSum(
    checkWeights(xs.length, freq),
    (i) => (ys[i]! - yMean - slope * (xs[i]! - xMean)) ** 2,
  );
  const s = Math.sqrt(sse / df);
  return { a: intercept, b: slope, s, r2: r * r, r, SEb: s / Math.sqrt(Sxx), df };
}
