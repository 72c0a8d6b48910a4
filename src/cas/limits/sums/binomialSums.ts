/*
 * Finds a closed form for sums over a row of binomial coefficients. It takes the choice factor
 * out, reads the rest as P(k)·r^k, and writes P in falling powers so that the binomial theorem
 * applies to each part. Null means that the sum doesn't have this shape.
 */
import { factorsIn } from "../../calculus/factorsIn.ts";
import { expandExpr } from "../../factor/expand.ts";
import { numDen } from "../../factor/numDen.ts";
import { isIdenticallyZero } from "../../matrices/zeroTest.ts";
import { power } from "../../simplify/power.ts";
import { mul, negate, simplifyProduct } from "../../simplify/product.ts";
import { add, simplifySum, subtract } from "../../simplify/sum.ts";
import { type Expr, exactNum, isZero, oneExpr } from "../../tree/expr.ts";
import { sameExpr } from "../../tree/identity.ts";
import { fallingPowers } from "./fallingPowers.ts";
import { polynomialTimesGeometric } from "./geometricSums.ts";

/** Σ nCr(n, k)·P(k)·r^k for k from 0 to n by the binomial theorem. */
export function binomialSum(f: Expr, k: string, lo: Expr, n: Expr): Expr | null {
  const isChoice = (factor: Expr): boolean => {
    if (factor.k !== "fn" || factor.f !== "ncr") return false;
    const [total, chosen] = factor.a;
    return sameExpr(total!, n) && chosen!.k === "sym" && chosen!.s === k;
  };
  const others = factorsIn(f).filter((factor) => !isChoice(factor));
  // The sum must start at 0 and contain exactly one matching ncr factor.
  if (!isZero(lo) || others.length !== factorsIn(f).length - 1) return null;
  const beside = polynomialTimesGeometric(simplifyProduct(others), k);
  const [above, below] = numDen(add(oneExpr, beside?.r ?? oneExpr)).map((part) => expandExpr(part)) as [
    Expr,
    Expr,
  ];
  // With r = −1 the base 1 + r is 0, and its power n − j would depend on whether n equals j.
  if (beside === null || isIdenticallyZero(above)) return null;
  // For P = k and r = 1 only j = 1 contributes, which gives n·2^(n − 1).
  const terms = fallingPowers(beside.P).map((c, j) => {
    const rest = subtract(n, exactNum(j));
    const falling = Array.from({ length: j }, (_, i) => subtract(n, exactNum(i)));
    return mul(c, ...falling, power(beside.r, exactNum(j)), power(above, rest), power(below, negate(rest)));
  });
  return simplifySum(terms);
}
