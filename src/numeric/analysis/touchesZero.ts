import type { RealFunction } from "./safeEval.ts";
import { isOnAxis } from "./touchingRoot.ts";

const NEXT_TO_ZERO = 1e-3;
/** Places between 0 and x, as parts of x. */
const BETWEEN = [0.31, 0.47, 0.73];

/**
 * Whether a root found at x is the one at 0: there tan x − x is nothing but rounding for a while, and the steps towards
 * a double root shrink for ever.
 */
export function standsForZero(f: RealFunction, x: number): boolean {
  return (
    Math.abs(x) < NEXT_TO_ZERO &&
    f(0) === 0 &&
    BETWEEN.some((part) => Math.abs(f(x)) >= 0.1 * Math.abs(f(part * x)))
  );
}

/** Whether f is much smaller at x than a small part of x away, whatever the size of both. */
export function touchesZero(f: RealFunction, x: number): boolean {
  if (standsForZero(f, x)) return true;
  // In a wave far out the last digits of x change everything, but f is no smaller than elsewhere.
  const isSmall = [0.9999, 0.9, 1.1].some((part) => Math.abs(f(x)) <= 0.01 * Math.abs(f(part * x)));
  return x !== 0 && isSmall && isOnAxis((part) => f(part * x), 1);
}
