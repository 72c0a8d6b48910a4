/*
 * Turns negative exponents into fraction bars from the inside out, and puts numbers ahead of other
 * factors below the bar. An expression without any comes back as the same object, which is how the
 * caller sees that no step is needed.
 */
import { withoutMinus } from "../../text/printForms.ts";
import {
  type Expr,
  isNegativeNumber,
  isNum,
  minusOneExpr,
  oneExpr,
  powOf,
  productOf,
} from "../../tree/expr.ts";
import { mapChildren } from "../../tree/traversal.ts";
import { isReciprocal } from "./powerLaws.ts";

/** Fraction bars in the place of negative exponents: x⁻³·y as y/x³. */
export function openNegativeExponents(e: Expr, isFactor = false): Expr {
  const node = mapChildren(e, (child) => openNegativeExponents(child, e.k === "mul"));
  if (node.k === "pow" && isNegativeNumber(node.e)) {
    // Inside a product, exponent −1 already is the fraction bar. Standing alone, x⁻² becomes
    // 1·(x²)⁻¹ so that something stands above it.
    if (isFactor && node.e === minusOneExpr) return node;
    const size = withoutMinus(node.e);
    const reciprocal = powOf(size === oneExpr ? node.b : powOf(node.b, size), minusOneExpr);
    return isFactor ? reciprocal : productOf([oneExpr, reciprocal]);
  }
  if (node === e || node.k !== "mul") return node;
  const above = node.a.filter((factor) => !isReciprocal(factor));
  const below = node.a.filter(isReciprocal);
  return productOf([
    ...(above.length > 0 ? above : [oneExpr]),
    ...below.filter(({ b }) => isNum(b)),
    ...below.filter(({ b }) => !isNum(b)),
  ]);
}
