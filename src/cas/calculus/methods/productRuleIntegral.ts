import { mul, simplifyProduct } from "../../simplify/product.ts";
import type { Expr } from "../../tree/expr.ts";
import { freeOf } from "../../tree/traversal.ts";
import { differentiate } from "../differentiate.ts";
import { factorsIn } from "../factorsIn.ts";
import { haveSameValues } from "./sameValues.ts";
import { tableIntegral } from "./tableIntegral.ts";

/**
 * A sum u′·v + u·v′ that has an integral only as a whole: e^x/x − e^x/x² belongs to e^x/x. One factor of a term is the
 * derivative u′, the others are v.
 */
export function productRuleIntegral(sum: Expr, x: string): Expr | null {
  if (sum.k !== "add") return null;
  for (const term of sum.a) {
    const factors = factorsIn(term);
    for (const factor of factors) {
      const u = freeOf(factor, x) ? null : tableIntegral(factor, x);
      const v = simplifyProduct(factors.filter((other) => other !== factor));
      const whole = u && !freeOf(v, x) ? mul(u, v) : null;
      if (whole && haveSameValues(differentiate(whole, x), sum)) return whole;
    }
  }
  return null;
}
