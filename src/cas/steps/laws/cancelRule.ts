/*
 * Chooses the rule text for cancelling a factor and works out the condition under which it holds.
 * A factor in one variable is read as a polynomial and split, and each part adds its own
 * condition. With no condition left, the plain rule is used.
 */
import { factorQPoly } from "../../factor/factorQPoly.ts";
import { ratDiv, ratNeg, ratSign } from "../../numbers/rational.ts";
import { fromQPoly } from "../../polynomials/coefficients.ts";
import { polyDegree, type QPoly } from "../../polynomials/rationalPoly.ts";
import { toDisplayText } from "../../text/linearText.ts";
import { type Expr, numOf } from "../../tree/expr.ts";
import { freeVars } from "../../tree/traversal.ts";
import { polyOfSide } from "../equations/sides.ts";
import { discriminantOf } from "../quadratics/coefficients.ts";
import type { LawHit } from "./lawHit.ts";

/** Where a factor of one variable isn't 0: x ≠ 1. Empty when it never is. */
function nonZeroPlaces(p: QPoly, x: string): readonly string[] {
  return factorQPoly(p).fs.flatMap(([factor]) => {
    // Coefficients run from the constant upwards, so 2x + 3 arrives as c = 3, b = 2 and gives x ≠
    // −3/2.
    const [c, b, a] = factor;
    if (polyDegree(factor) === 1) return [`${x} ≠ ${toDisplayText(numOf(ratNeg(ratDiv(c!, b!))))}`];
    // x² + 1 has the discriminant 0 − 4 = −4 and no real zero, so it adds no condition.
    const isNeverZero = polyDegree(factor) === 2 && ratSign(discriminantOf([c!, b!, a!])) < 0;
    return isNeverZero ? [] : [`${toDisplayText(fromQPoly(factor, x))} ≠ 0`];
  });
}

/** Cancelling a factor is allowed where it isn't 0: (x²−1)/(x−1) has no value at 1, but x+1 has. */
export function cancelRule(factor: Expr): Required<Pick<LawHit, "ruleKey" | "vars">> {
  const [x, ...others] = freeVars(factor);
  const text = toDisplayText(factor);
  const p = x !== undefined && others.length === 0 ? polyOfSide(factor, x) : null;
  // A number needs no condition; a factor in several variables, or one that is no polynomial, is
  // stated as a whole.
  const places = x === undefined ? [] : p ? nonZeroPlaces(p, x) : [`${text} ≠ 0`];
  return places.length === 0
    ? { ruleKey: "cancelCommon", vars: { factor: text } }
    : { ruleKey: "cancelCommonFor", vars: { factor: text, condition: places.join(", ") } };
}
