/*
 * Solves numerator and denominator separately and compares their roots as evenly spaced families
 * of numbers. A single root at which the denominator vanishes is dropped, whereas a general
 * solution stays whole and gets the poles it contains as conditions beside it.
 */
import { numDen } from "../factor/numDen.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { simplifyLogic } from "../simplify/relations.ts";
import { type Expr, relOf, sym } from "../tree/expr.ts";
import { freeOf } from "../tree/traversal.ts";
import type { SolveOptions } from "./answer.ts";
import { cleanRoot } from "./cleanRoot.ts";
import { covers, familyOf } from "./families.ts";
import { signAt } from "./realDomain.ts";
import { solveZero } from "./solveZero.ts";

/**
 * A general solution from which a denominator takes single members, as a condition: sin(x)/x is zero for x = πn
 * and x ≠ 0. null when the zeros of numerator or denominator aren't known.
 */
export function solveWithExceptions(e: Expr, x: string, options: SolveOptions): Expr | null {
  const [numerator, denominator] = numDen(autoSimplify(e));
  if (freeOf(denominator, x)) return null;
  const [roots, poles] = [numerator, denominator].map((part) => solveZero(part, x, options));
  if (!roots || !poles || roots === "all" || poles === "all") return null;
  const excluded = poles.map((pole) => ({ pole, family: familyOf(pole) }));
  const solutions: Expr[] = [];
  for (const root of roots) {
    const family = familyOf(root);
    // Each pole must be a single number, which has the period 0. A pole like πn would need endless
    // exceptions, so the answer is null.
    if (family === null || excluded.some((each) => each.family?.period !== 0)) return null;
    if (family.period === 0 && signAt(denominator, x, root) === 0) continue;
    // For the roots πn, the pole 0 is a member and gets named; the pole 1 lies 1/π of a step away
    // and needs no mention.
    const exceptions = excluded.filter((each) => covers(family, each.family!));
    solutions.push(
      simplifyLogic("and", [
        relOf("=", sym(x), cleanRoot(root, options)),
        ...exceptions.map(({ pole }) => relOf("≠", sym(x), cleanRoot(pole, options))),
      ]),
    );
  }
  return simplifyLogic("or", solutions);
}
