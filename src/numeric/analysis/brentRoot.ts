/*
 * Finds a zero of f between two points where its values have opposite signs. Each round tries an
 * interpolated step, falls back to halving the bracket, and evaluates f once. A NaN from f raises
 * an error, and an exact zero ends the search.
 */
import { numlibFail } from "../errors.ts";
import { requireDomain } from "./requirements.ts";
import type { RealFunction } from "./safeEval.ts";

const MOST_ITERATIONS = 500;

/** Brent's root finder on a bracket with a sign change, refined to full precision. */
export function brentRoot(
  f: RealFunction,
  left: number,
  right: number,
  fLeft = f(left),
  fRight = f(right),
): number {
  if (fLeft === 0) return left;
  if (fRight === 0) return right;
  requireDomain(!Number.isNaN(fLeft) && !Number.isNaN(fRight));
  if (fLeft > 0 === fRight > 0) numlibFail("NO SIGN CHNG");
  // b is the current estimate, a the one before it, and c the far end, so that the zero lies
  // between b and c.
  let [a, fa, b, fb, c, fc] = [left, fLeft, right, fRight, left, fLeft];
  let step = b - a;
  let stepBefore = step;
  for (let i = 0; i < MOST_ITERATIONS; i++) {
    if (fb > 0 === fc > 0) {
      c = a;
      fc = fa;
      step = b - a;
      stepBefore = step;
    }
    if (Math.abs(fc) < Math.abs(fb)) {
      [a, b, c] = [b, c, b];
      [fa, fb, fc] = [fb, fc, fb];
    }
    // The tiny constant keeps the tolerance above 0 when b is 0.
    const tolerance = 2 * Number.EPSILON * Math.abs(b) + 1e-300;
    const half = (c - b) / 2;
    if (Math.abs(half) <= tolerance || fb === 0) return b;
    const interpolated =
      Math.abs(stepBefore) >= tolerance && Math.abs(fa) > Math.abs(fb)
        ? interpolationStep(a, fa, b, fb, c, fc, tolerance, stepBefore)
        : undefined;
    stepBefore = interpolated === undefined ? half : step;
    step = interpolated ?? half;
    a = b;
    fa = fb;
    b += Math.abs(step) > tolerance ? step : Math.sign(half) * tolerance;
    fb = f(b);
    requireDomain(!Number.isNaN(fb));
  }
  return b;
}

/** The secant or inverse quadratic step from b, unless bisection is the safer choice. */
function interpolationStep(
  a: number,
  fa: number,
  b: number,
  fb: number,
  c: number,
  fc: number,
  tolerance: number,
  stepBefore: number,
): number | undefined {
  const half = (c - b) / 2;
  const s = fb / fa;
  let p = 2 * half * s;
  let q = 1 - s;
  if (a !== c) {
    const u = fa / fc;
    const v = fb / fc;
    p = s * (2 * half * u * (u - v) - (b - a) * (v - 1));
    q = (u - 1) * (v - 1) * (s - 1);
  }
  // The step is −p/q; moving the minus into q lets the limit reject steps away from c.
  if (p > 0) q = -q;
  p = Math.abs(p);
  // Accepts less than three quarters of the way to c and less than half the step before last.
  const limit = Math.min(3 * half * q - Math.abs(tolerance * q), Math.abs(stepBefore * q));
  return 2 * p < limit ? p / q : undefined;
}
