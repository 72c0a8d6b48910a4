/*
 * Computes the density, both tails and interval probabilities of the F distribution through the
 * beta distribution, with d1·x/(d1·x + d2) as its variable.
 */
import { regIncBeta, type TailPair } from "./incomplete.ts";
import { intervalProbability } from "./intervalProbability.ts";
import { requireDomain } from "./requirements.ts";
import { betaKernel } from "./stirling.ts";

export function fPdf(x: number, d1: number, d2: number): number {
  requireDomain(d1 > 0 && d2 > 0);
  if (x < 0) return 0;
  // Near 0 the density goes as x^(d1/2 − 1), so d1 alone decides its limit.
  if (x === 0) return d1 === 2 ? 1 : d1 < 2 ? Number.POSITIVE_INFINITY : 0;
  if (x === Number.POSITIVE_INFINITY) return 0;
  const total = d1 * x + d2;
  return betaKernel(d1 / 2, d2 / 2, (d1 * x) / total, d2 / total) / x;
}

export function fTails(x: number, d1: number, d2: number): TailPair {
  requireDomain(d1 > 0 && d2 > 0);
  if (x <= 0) return [0, 1];
  if (x === Number.POSITIVE_INFINITY) return [1, 0];
  const total = d1 * x + d2;
  // The complement is passed as its own quotient, since 1 minus a share near 1 would lose digits.
  return regIncBeta(d1 / 2, d2 / 2, (d1 * x) / total, d2 / total);
}

export function fCdf(lo: number, hi: number, d1: number, d2: number): number {
  return intervalProbability(lo, hi, (x) => fTails(x, d1, d2));
}
