import { mul } from "../../simplify/product.ts";
import { add, simplifySum } from "../../simplify/sum.ts";
import { type Expr, exactNum } from "../../tree/expr.ts";

/**
 * The coefficients of P by 1, k, k·(k − 1), k·(k − 1)·(k − 2) and so on: beside 1/k! and binomial coefficients
 * these products cancel.
 */
export function fallingPowers(P: readonly Expr[]): Expr[] {
  const found: Expr[] = [];
  let rest = [...P];
  for (let root = 0; rest.length > 0; root++) {
    // Division by k − root, from the highest power down.
    const quotient: Expr[] = [];
    let carry: Expr = exactNum(0);
    for (let e = rest.length - 1; e >= 0; e--) {
      carry = add(rest[e]!, mul(exactNum(root), carry));
      if (e > 0) quotient[e - 1] = carry;
    }
    found.push(simplifySum([carry]));
    rest = quotient;
  }
  return found;
}
