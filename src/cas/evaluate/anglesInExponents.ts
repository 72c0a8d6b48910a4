import { mul } from "../simplify/product.ts";
import { type Expr, exactNum, piExpr } from "../tree/expr.ts";
import { mapChildren } from "../tree/traversal.ts";

const RADIANS_PER_DEGREE = mul(piExpr, exactNum(1, 180));

/**
 * An exponent of e with its typed degrees in radians: in e^(i·30°) the angle counts π/180 whatever the angle mode. The
 * argument of a function keeps them.
 */
export function degreesInRadians(exponent: Expr): Expr {
  if (exponent.k !== "fn") return mapChildren(exponent, degreesInRadians);
  return exponent.f === "_deg" ? mul(exponent.a[0]!, RADIANS_PER_DEGREE) : exponent;
}
