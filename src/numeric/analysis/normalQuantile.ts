/*
 * Inverts the standard normal distribution in two stages: a rational approximation gives a start,
 * and Halley steps against erf or normalLower refine it. The work is done on the smaller tail or
 * from the centre, and symmetry supplies the other side.
 */
import { erf, normalLower } from "./errorFunction.ts";

/** √(2π) */
export const ROOT_TWO_PI = 2.5066282746310007;

const CENTRAL_TOP = [
  -39.69683028665376, 220.9460984245205, -275.9285104469687, 138.357751867269, -30.66479806614716,
  2.506628277459239,
];
const CENTRAL_BOTTOM = [
  -54.47609879822406, 161.5858368580409, -155.6989798598866, 66.80131188771972, -13.28068155288572, 1,
];
const TAIL_TOP = [
  -0.007784894002430293, -0.3223964580411365, -2.400758277161838, -2.549732539343734, 4.374664141464968,
  2.938163982698783,
];
const TAIL_BOTTOM = [0.007784695709041462, 0.3224671290700398, 2.445134137142996, 3.754408661907416, 1];

/**
 * Evaluates a polynomial whose coefficients run from the highest power down to the constant.
 */
function horner(coefficients: readonly number[], x: number): number {
  let value = 0;
  for (const coefficient of coefficients) value = value * x + coefficient;
  return value;
}

/** Acklam's rational approximation for 0 < q ≤ 0.5, good to nine digits. */
function acklamQuantile(q: number): number {
  if (q < 0.02425) {
    const r = Math.sqrt(-2 * Math.log(q));
    return horner(TAIL_TOP, r) / horner(TAIL_BOTTOM, r);
  }
  const r = q - 0.5;
  const square = r * r;
  return (horner(CENTRAL_TOP, square) * r) / horner(CENTRAL_BOTTOM, square);
}

/** Up to eight Halley steps; `excess` is the area at z beyond the wanted one. */
function halley(start: number, excess: (z: number) => number, smallest: number): number {
  let z = start;
  for (let i = 0; i < 8; i++) {
    // Dividing the excess by the density gives the Newton step e; since the density's derivative
    // is −z times the density, Halley's correction is just 1 + z·e/2.
    const e = excess(z) * ROOT_TWO_PI * Math.exp((z * z) / 2);
    const step = e / (1 + (z * e) / 2);
    // An overflowing exponential or a NaN ends the refinement with the last usable z.
    if (!Number.isFinite(step)) break;
    z -= step;
    if (Math.abs(step) <= 1e-16 * Math.max(smallest, Math.abs(z))) break;
  }
  return z;
}

/** z with Φ(z) = p. */
export function normalQuantile(p: number): number {
  if (p === 0) return Number.NEGATIVE_INFINITY;
  if (p === 1) return Number.POSITIVE_INFINITY;
  if (!(p > 0 && p < 1)) return Number.NaN;
  const q = Math.min(p, 1 - p);
  const start = acklamQuantile(q);
  if (p > 0.25 && p < 0.75) {
    // Near the centre z is close to 0, so the area is measured from there, where erf keeps its
    // relative precision. The 0 as `smallest` makes the stopping test purely relative to z.
    return halley(p > 0.5 ? -start : start, (z) => 0.5 * erf(z / Math.SQRT2) - (p - 0.5), 0);
  }
  // Further out the smaller tail q is matched, because a tiny area would lose its digits in a
  // difference from 1.
  const z = halley(start, (at) => normalLower(at) - q, 1);
  return p < 0.5 ? z : -z;
}
