import { power, squareRoot } from "../simplify/power.ts";
import { divide, mul } from "../simplify/product.ts";
import { subtract } from "../simplify/sum.ts";
import { type Expr, eExpr, exactNum, piExpr, twoExpr } from "../tree/expr.ts";

/** The density as a formula, so that it can be drawn and integrated. */
export function normalDensity(x: Expr, mean: Expr, deviation: Expr): Expr {
  const z = divide(subtract(x, mean), deviation);
  const height = mul(deviation, squareRoot(mul(twoExpr, piExpr)));
  return divide(power(eExpr, mul(exactNum(-1, 2), power(z, twoExpr))), height);
}
