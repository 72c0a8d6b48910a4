import { numlibFail } from "../errors.ts";
import { linearFit } from "./linearFit.ts";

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
  const { slope, intercept, r, Sxx, sse, n } = linearFit(xs, ys, freq);
  const df = n - 2;
  if (!(df > 0)) numlibFail("STAT");
  const s = Math.sqrt(sse / df);
  return { a: intercept, b: slope, s, r2: r * r, r, SEb: s / Math.sqrt(Sxx), df };
}
