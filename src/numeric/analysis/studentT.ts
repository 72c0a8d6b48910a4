/*
 * Computes areas, density and quantiles of Student's t distribution. The areas come from the
 * incomplete beta function of x², which knows only |x|, so tTails and tCentral bring the sign of x
 * back in. invT runs these areas backwards through invertMonotone, with tPdf as the slope and a
 * normal quantile as the start.
 */
import { lnBeta } from "./gamma.ts";
import { regIncBeta, type TailPair } from "./incomplete.ts";
import { intervalProbability } from "./intervalProbability.ts";
import { invertMonotone } from "./invertMonotone.ts";
import { normalQuantile } from "./normalQuantile.ts";
import { requireDomain } from "./requirements.ts";

/**
 * The areas outside and inside ±|x|, in this order.
 */
function betaTails(x: number, df: number): TailPair {
  const square = x * x;
  // From here on square / (df + square) would be ∞/∞, which is NaN.
  if (square === Number.POSITIVE_INFINITY) return [0, 1];
  return regIncBeta(df / 2, 0.5, df / (df + square), square / (df + square));
}

export function tTails(x: number, df: number): TailPair {
  if (Number.isNaN(x)) return [Number.NaN, Number.NaN];
  const [outside, inside] = betaTails(x, df);
  const smaller = outside / 2;
  const larger = 0.5 + inside / 2;
  return x < 0 ? [smaller, larger] : [larger, smaller];
}

/** P(X ≤ x) − ½. */
function tCentral(x: number, df: number): number {
  return Math.sign(x) * 0.5 * betaTails(x, df)[1];
}

export function tPdf(x: number, df: number): number {
  requireDomain(df > 0);
  return Math.exp(-lnBeta(df / 2, 0.5) - 0.5 * Math.log(df) - ((df + 1) / 2) * Math.log1p((x * x) / df));
}

export function tCdf(lo: number, hi: number, df: number): number {
  requireDomain(df > 0);
  return intervalProbability(
    lo,
    hi,
    (x) => tTails(x, df),
    (x) => tCentral(x, df),
  );
}

/** t with the lower-tail area p. */
export function invT(p: number, df: number): number {
  requireDomain(p > 0 && p < 1 && df > 0);
  if (p === 0.5) return 0;
  const density = (x: number) => tPdf(x, df);
  // Near the middle the area from the centre keeps more digits than a tail near 0.5: p = 0.6 is
  // solved as 0.1.
  if (p > 0.25 && p < 0.75) {
    const start = Math.max(Math.abs(normalQuantile(p)), 1e-300);
    const distance = invertMonotone((x) => tCentral(x, df), density, Math.abs(p - 0.5), start, 0);
    return Math.sign(p - 0.5) * distance;
  }
  // For p = 0.975 the lower tail 0.025 is solved, and the negative t changes its sign at the end.
  const q = Math.min(p, 1 - p);
  const start = Math.min(-0.001, normalQuantile(q));
  const t = invertMonotone((x) => tTails(x, df)[0], density, q, start, Number.NEGATIVE_INFINITY, 0);
  return p < 0.5 ? t : -t;
}
