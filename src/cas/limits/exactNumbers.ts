import { parseDecimal } from "../numbers/decimals.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { negate } from "../simplify/product.ts";
import { type Expr, flt, numOf } from "../tree/expr.ts";
import { hasFloat, isConstant, mapChildren } from "../tree/traversal.ts";
import { evalReal } from "../values/evaluate.ts";

function exactly(e: Expr): Expr {
  if (e.k !== "flt") return hasFloat(e) ? mapChildren(e, exactly) : e;
  if (!Number.isFinite(e.v)) return e;
  const size = numOf(parseDecimal(String(Math.abs(e.v))));
  return e.v < 0 ? negate(size) : size;
}

/** Series need exact numbers: with rounded ones, terms that cancel would leave something behind. */
export function withExactNumbers(e: Expr): Expr {
  return hasFloat(e) ? autoSimplify(exactly(e)) : e;
}

/** A constant as a float, where the numbers that it comes from were floats. */
export function rounded(value: Expr, isRounded: boolean): Expr {
  if (!isRounded || !isConstant(value)) return value;
  const number = evalReal(value);
  return Number.isFinite(number) ? flt(number) : value;
}
