/*
 * Gathers candidates, not proven sign changes: the boundaries of the domain come first, then the
 * zeros of the simplified numerator. A place may therefore keep the sign or be listed twice.
 */
import { numDen } from "../factor/numDen.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import type { Expr } from "../tree/expr.ts";
import { realOnly } from "./answer.ts";
import { containsAbs, zerosByCases } from "./methods/absoluteValue.ts";
import { domainBoundaries, hasJumps } from "./realDomain.ts";
import { solveZero } from "./solveZero.ts";

/** Every place where e may change its sign, general solutions included; null when some are unknown. */
export function signChanges(e: Expr, x: string, depth: number, options = realOnly): readonly Expr[] | null {
  if (hasJumps(e, x)) return null;
  const boundaries = domainBoundaries(e, x, options);
  if (boundaries === null) return null;
  const numerator = autoSimplify(numDen(e)[0]);
  if (containsAbs(numerator, x)) {
    // When the split by cases fails, the numerator still goes to the general solver below.
    const zeros = zerosByCases(numerator, x, options, depth);
    if (zeros !== null) return [...boundaries, ...zeros.points, ...zeros.inside];
  }
  const roots = solveZero(numerator, x, options, depth);
  // A numerator that is zero everywhere adds no place of its own.
  return roots === null ? null : roots === "all" ? boundaries : [...boundaries, ...roots];
}
