/*
 * Rebuilds an expression from the leaves up and splits each sine or cosine whose argument has
 * terms both with x and without it, by the addition formulas: sin(2·x + 1) becomes sin(2·x)·cos(1)
 * + cos(2·x)·sin(1).
 */
import { expandExpr, termsOf } from "../../factor/expand.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { callFunction } from "../../simplify/functions.ts";
import { mul } from "../../simplify/product.ts";
import { add, simplifySum, subtract } from "../../simplify/sum.ts";
import { type Expr, isZero } from "../../tree/expr.ts";
import { freeOf, mapChildren } from "../../tree/traversal.ts";

/** sin(x + c) as sin(x)·cos(c) + cos(x)·sin(c), so that all functions are of multiples of one angle. */
export function withoutShifts(e: Expr, x: string): Expr {
  const walk = (part: Expr): Expr => {
    const rebuilt = mapChildren(part, walk);
    if (rebuilt.k !== "fn" || (rebuilt.f !== "sin" && rebuilt.f !== "cos")) return rebuilt;
    // Expanding first brings out a shift hidden in a product, as in 2·(x + 1). If either share is
    // zero there is nothing to split, and the call stays as it is.
    const terms = termsOf(expandExpr(rebuilt.a[0]!));
    const shift = simplifySum(terms.filter((term) => freeOf(term, x)));
    const rest = simplifySum(terms.filter((term) => !freeOf(term, x)));
    if (isZero(shift) || isZero(rest)) return rebuilt;
    const [sine, cosine] = [callFunction("sin", rest), callFunction("cos", rest)];
    const [s, c] = [callFunction("sin", shift), callFunction("cos", shift)];
    return rebuilt.f === "sin" ? add(mul(sine, c), mul(cosine, s)) : subtract(mul(cosine, c), mul(sine, s));
  };
  return autoSimplify(walk(e));
}
