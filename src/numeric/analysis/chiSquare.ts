/*
 * Gives the χ² density and probabilities through gamma functions of df / 2 and x / 2.
 */
import { regIncGamma, type TailPair } from "./incomplete.ts";
import { intervalProbability } from "./intervalProbability.ts";
import { requireDomain } from "./requirements.ts";
import { gammaKernel } from "./stirling.ts";

export function chi2Pdf(x: number, df: number): number {
  requireDomain(df > 0);
  if (x < 0) return 0;
  // The last line divides by x, so 0 gets its limit here: infinite below 2 degrees, 0.5 at 2, else
  // 0.
  if (x === 0) return df === 2 ? 0.5 : df < 2 ? Number.POSITIVE_INFINITY : 0;
  if (x === Number.POSITIVE_INFINITY) return 0;
  return gammaKernel(df / 2, x / 2) / x;
}

export function chi2Tails(x: number, df: number): TailPair {
  requireDomain(df > 0);
  return regIncGamma(df / 2, Math.max(0, x) / 2);
}

export function chi2Cdf(lo: number, hi: number, df: number): number {
  return intervalProbability(lo, hi, (x) => chi2Tails(x, df));
}
