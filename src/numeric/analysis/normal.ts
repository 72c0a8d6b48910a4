/*
 * Density, interval area and inverse of the normal distribution, reduced to the standard one by z
 * = (x − mean) / deviation. A deviation that is NaN or not above 0 is a domain error throughout.
 */
import { erf, normalLower, normalUpper } from "./errorFunction.ts";
import { intervalProbability, openBound } from "./intervalProbability.ts";
import { normalQuantile, ROOT_TWO_PI } from "./normalQuantile.ts";
import { requireDomain } from "./requirements.ts";

export function normalPdf(x: number, mean = 0, deviation = 1): number {
  requireDomain(deviation > 0);
  const z = (x - mean) / deviation;
  return Math.exp((-z * z) / 2) / (ROOT_TWO_PI * deviation);
}

export function normalCdf(lo: number, hi: number, mean = 0, deviation = 1): number {
  requireDomain(deviation > 0);
  // Open bounds are recognised before scaling: with a deviation of 10, 1E99 would become 1E98 and
  // pass for an ordinary bound.
  return intervalProbability(
    (openBound(lo) - mean) / deviation,
    (openBound(hi) - mean) / deviation,
    (z) => [normalLower(z), normalUpper(z)],
    (z) => 0.5 * erf(z / Math.SQRT2),
  );
}

export type NormalTail = "LEFT" | "RIGHT" | "CENTER";

/** The bound of the area p at the left or right, or both bounds of the area around the centre. */
export function invNormal(p: number, mean?: number, deviation?: number, tail?: "LEFT" | "RIGHT"): number;
export function invNormal(p: number, mean: number, deviation: number, tail: "CENTER"): [number, number];
export function invNormal(
  p: number,
  mean?: number,
  deviation?: number,
  tail?: NormalTail,
): number | [number, number];
export function invNormal(
  p: number,
  mean = 0,
  deviation = 1,
  tail: NormalTail = "LEFT",
): number | [number, number] {
  requireDomain(p > 0 && p < 1 && deviation > 0);
  if (tail === "CENTER") {
    // The area outside is split evenly: p = 0.95 leaves 0.025 on the left, whose quantile −1.96 is
    // negated to give a half-width of 1.96 deviations.
    const half = -normalQuantile((1 - p) / 2) * deviation;
    return [mean - half, mean + half];
  }
  const offset = deviation * normalQuantile(p);
  // By symmetry the bound with area p to its right mirrors the one with p to its left.
  return tail === "LEFT" ? mean + offset : mean - offset;
}
