/*
 * Explains how a fraction in one variable is reduced: read both parts as polynomials, find their
 * greatest common divisor, show the factors, then cancel. It gives null when there is nothing to
 * cancel, which lets callers try it on whatever they have left over.
 */
import { fromQPoly } from "../../polynomials/coefficients.ts";
import {
  polyDegree,
  polyDivMod,
  polyGcd,
  polyPrimitive,
  type QPoly,
} from "../../polynomials/rationalPoly.ts";
import { toDisplayText } from "../../text/linearText.ts";
import { type Expr, isNum } from "../../tree/expr.ts";
import { freeVars } from "../../tree/traversal.ts";
import { Derivation } from "../derivation.ts";
import { fractionOf } from "../display/markers.ts";
import { engineValue, isExactInput, tryExactValue } from "../engine.ts";
import { polyOfSide, splitFraction } from "../equations/sides.ts";
import type { Explanation } from "../records.ts";
import { cancelRule } from "./cancelRule.ts";
import { isSplitByEngine, settle } from "./settle.ts";

/** A number stays as it is: nobody widens a fraction by 3². */
export const factored = (e: Expr): Expr => (isNum(e) ? e : (engineValue("factor", e) ?? e));

/** Cancels the common factor of a fraction in one variable. */
export function explainRationalCancel(e: Expr): Explanation | null {
  const [x, ...others] = freeVars(e);
  const fraction = isExactInput(e) && x !== undefined && others.length === 0 ? splitFraction(e) : null;
  if (!fraction) return null;
  const [above, below] = fraction.map((part) => polyOfSide(part, x!));
  if (!above || !below || polyDegree(below) < 1) return null;
  // The primitive part drops numeric content, so a shared number alone leaves degree 0 and ends
  // the explanation below.
  const common = polyPrimitive(polyGcd(above, below));
  const result = tryExactValue(e);
  if (polyDegree(common) < 1 || !result) return null;
  const inFactors = (p: QPoly): Expr => factored(fromQPoly(p, x!));
  const board = new Derivation(e);
  const split = fractionOf(inFactors(above), inFactors(below));
  // A fraction typed in factors already looks like this, and a step that changes nothing is left
  // out.
  if (toDisplayText(split) !== toDisplayText(e)) board.step("factorNumDen", split);
  // For (x²−1)/(x−1) the common factor is x − 1, and the divisions leave x + 1 over 1.
  const rest = fractionOf(inFactors(polyDivMod(above, common)[0]), inFactors(polyDivMod(below, common)[0]));
  // Where the engine would split the quotient, as (x−7)/8 into x/8 − 7/8, the step stops at the
  // joined form and settle adds the last one.
  const cancelled = isSplitByEngine(rest, result) ? rest : result;
  const { ruleKey, vars } = cancelRule(inFactors(common));
  board.step(ruleKey, cancelled, {
    vars,
    work: rest,
    focus: cancelled,
  });
  settle(board, result);
  return { category: "rational", problem: e, steps: board.steps, result };
}
