import { continuedFraction } from "./continuedFraction.ts";

const ROOT_PI = 1.772453850905516;

/** e^(−x²), with the square split so that its rounding doesn't reach the exponent. */
function expNegSquare(x: number): number {
  const t = Math.round(x * 65536) / 65536;
  return Math.exp(-t * t) * Math.exp(-(x - t) * (x + t));
}

/** erf(x) for 0 ≤ x < 2.5. */
function erfSeries(x: number): number {
  let term = x;
  let sum = x;
  for (let n = 1; n < 500; n++) {
    term *= (2 * x * x) / (2 * n + 1);
    sum += term;
    if (term < 1e-17 * sum) break;
  }
  return (2 / ROOT_PI) * expNegSquare(x) * sum;
}

export function erf(x: number): number {
  if (Number.isNaN(x)) return x;
  if (x < 0) return -erf(-x);
  return x < 2.5 ? erfSeries(x) : 1 - erfc(x);
}

export function erfc(x: number): number {
  if (Number.isNaN(x)) return x;
  if (x < 0) return 2 - erfc(-x);
  if (x > 27.3) return 0;
  // From 1 on the tail is computed directly: 1 − erf would lose its digits.
  if (x < 1) return 1 - erfSeries(x);
  const fraction = continuedFraction(
    x,
    (k) => k / 2,
    () => x,
  );
  return expNegSquare(x) / ROOT_PI / fraction;
}

/** Φ(z). */
export function normalLower(z: number): number {
  return 0.5 * erfc(-z / Math.SQRT2);
}

/** 1 − Φ(z). */
export function normalUpper(z: number): number {
  return 0.5 * erfc(z / Math.SQRT2);
}
