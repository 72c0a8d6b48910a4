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
  return standsForZero(f, x) || (x !== 0 && isOnAxis((part) => f(part * x), 1));
}
