import { combineIfShorter } from "../../calculus/combineIfShorter.ts";
import { eachSide } from "../../factor/rationalExpressions.ts";
import { rewriteSearch } from "../../factor/rewriteSearch.ts";
import { toDisplayText } from "../../text/linearText.ts";
import type { Expr } from "../../tree/expr.ts";
import { numericallyEqual } from "../numericallyEqual.ts";

/** The `simplify` command: the shortest form that cancelling and trigonometric identities lead to. */
export function simplifyForm(x: Expr): Expr {
  const sides = eachSide(x, simplifyForm);
  if (sides !== null) return sides;
  const tidied = combineIfShorter(x);
  return rewriteSearch(tidied, (form) => toDisplayText(form).length, combineIfShorter, numericallyEqual);
}
