import type { RealFunction } from "./safeEval.ts";
import { isOnAxis } from "./touchingRoot.ts";

/** Whether f is much smaller at x than a small part of x away, whatever the size of both. */
export function touchesZero(f: RealFunction, x: number): boolean {
  return x === 0 ? f(0) === 0 : isOnAxis((part) => f(part * x), 1);
}
