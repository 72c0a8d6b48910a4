/*
 * Tries the exact limit rules first, with floats turned into exact numbers, and goes on to a
 * numeric estimate only when the rules return null. If that finds nothing either, the unevaluated
 * call is returned.
 */
import {
  callOf,
  type Expr,
  exactNum,
  infExpr,
  minusOneExpr,
  productOf,
  sym,
  undefExpr,
} from "../tree/expr.ts";
import { withSearchTime } from "../tree/searchTime.ts";
import { hasFloat } from "../tree/traversal.ts";
import { rounded, withExactNumbers } from "./exactNumbers.ts";
import { type LimitValue, limitRules } from "./limitRules.ts";
import { numericLimit } from "./numericLimit.ts";

const MILLISECONDS = 1500;

function exprOf(limit: LimitValue): Expr {
  if (limit.kind === "finite") return limit.value;
  if (limit.kind === "nonexistent") return undefExpr;
  return limit.sign > 0 ? infExpr : productOf([minusOneExpr, infExpr]);
}

/**
 * What the expression tends to: a value, ±∞, `undef` where there is no limit, or the call itself when that can't
 * be told.
 */
export function computeLimit(expr: Expr, variable: string, point: Expr, side: -1 | 0 | 1 = 0): Expr {
  // The point must become exact just like the function: with 1/10 for 0.1 in both, x-0.1 is
  // exactly 0 there.
  const context = { variable, point: withExactNumbers(point), side };
  const limit = withSearchTime(MILLISECONDS, () => limitRules(withExactNumbers(expr), context));
  if (limit !== null) return rounded(exprOf(limit), hasFloat(expr) || hasFloat(point));
  // Built from the arguments as given, with their floats, and without a side when it's 0.
  const call = [expr, sym(variable), point, ...(side === 0 ? [] : [exactNum(side)])];
  return numericLimit(expr, { variable, point, side }) ?? callOf("limit", call);
}
