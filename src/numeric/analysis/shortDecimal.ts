import { type RealFunction, safeEval } from "./safeEval.ts";

const MOST_DIGITS = 13;

/** The shortest decimal within the tolerance of x, such as 2 for 2.0000000000000004; x when there is none. */
export function snapDecimal(x: number, tol = 1e-12 * Math.max(1, Math.abs(x))): number {
  if (!Number.isFinite(x)) return x;
  if (Math.abs(x) <= tol) return 0;
  for (let digits = 1; digits <= MOST_DIGITS; digits++) {
    const short = Number(x.toPrecision(digits));
    if (Math.abs(short - x) <= tol) return short;
  }
  return x;
}

/**
 * A root as a short decimal. The usual tolerance would swallow the digits of a small root, 1.6ᴇ⁻19 for one;
 * there the short decimal counts only when f is no farther from zero at it.
 */
export function snapRoot(f: RealFunction, root: number, accuracy = 1e-12): number {
  const short = snapDecimal(root, accuracy * Math.max(1, Math.abs(root)));
  // Where a curve ends on the axis, the short decimal may lie beyond it.
  if (Number.isNaN(safeEval(f, short))) return root;
  const relativeTolerance = accuracy * Math.abs(root);
  if (Math.abs(short - root) <= relativeTolerance) return short;
  return Math.abs(f(short)) <= Math.abs(f(root)) ? short : snapDecimal(root, relativeTolerance);
}
