import { combineIfShorter } from "../../calculus/combineIfShorter.ts";
import { expandExpr } from "../../factor/expand.ts";
import { factorExpr } from "../../factor/factorExpr.ts";
import { eachSide, hasNegativePower } from "../../factor/rationalExpressions.ts";
import { rewriteSearch } from "../../factor/rewriteSearch.ts";
import { factorAsPolynomial } from "../../solve/factorAsPolynomial.ts";
import { toDisplayText } from "../../text/linearText.ts";
import type { Expr } from "../../tree/expr.ts";
import { containsCall, freeVars } from "../../tree/traversal.ts";
import { numericallyEqual } from "../numericallyEqual.ts";
import { mergeFactorials } from "./factorials.ts";

const lengthOf = (form: Expr): number => toDisplayText(form).length;

/** The first of the forms with the shortest text. */
const shortest = (...forms: Expr[]): Expr =>
  forms.reduce((best, form) => (lengthOf(form) < lengthOf(best) ? form : best));

const LARGEST_SIZE = 200;

/** With several letters only factors show what cancels: ((x+h)²−x²)/h is h+2x. */
function cancelByFactors(x: Expr): Expr {
  const names = freeVars(x);
  if (names.length < 2 || x.size > LARGEST_SIZE || !names.some((name) => hasNegativePower(x, name))) return x;
  const factored = factorAsPolynomial(x, factorExpr);
  return shortest(x, factored, expandExpr(factored));
}

/** Cancels what can be cancelled and keeps the shortest form. */
export const tidy = (x: Expr): Expr => combineIfShorter(cancelByFactors(x));

/** The `simplify` command: the shortest form that cancelling and trigonometric identities lead to. */
export function simplifyForm(x: Expr): Expr {
  const sides = eachSide(x, simplifyForm);
  if (sides !== null) return sides;
  const merged = mergeFactorials(x);
  const start = containsCall(merged, "factorial") ? shortest(x, merged) : merged;
  return rewriteSearch(tidy(start), lengthOf, tidy, numericallyEqual);
}
