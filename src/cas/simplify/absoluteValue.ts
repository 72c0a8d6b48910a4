/*
 * Simplifies absolute values, dropping the bars only where the sign is settled. absRule tries
 * numbers and special forms first, then constants, products and sums, calling itself on what
 * remains of a product, and builds an abs node when nothing decides. isNonNegative judges by form
 * alone, so false means "not shown" and not "negative".
 */
import { ratAbs } from "../numbers/rational.ts";
import { holdsAssumption, isPositiveSymbol } from "../tree/assumedSymbol.ts";
import { type Expr, eExpr, flt, fnOf, isNumberNode, type NumNode, numOf } from "../tree/expr.ts";
import { hasImaginary, isConstant } from "../tree/traversal.ts";
import { numericSign } from "../values/evaluate.ts";
import { weakSign } from "../values/range.ts";
import { complexSizeRule, realRule } from "./complexParts.ts";
import { isKnownPositive, mayHoldImaginary } from "./known.ts";
import { looksNegative } from "./numbers.ts";
import { simplifyPower } from "./power.ts";
import { mul, negate } from "./product.ts";

/** An exact even whole exponent, or a fraction with an even numerator over an odd denominator. */
function isEvenInteger(x: Expr): x is NumNode {
  // The denominator must be 1, so 2/3 is refused although its numerator is even.
  return x.k === "num" && x.q.d === 1n && x.q.n % 2n === 0n;
}

/** Whether no real numbers for its symbols make an expression negative, as far as its form shows. */
export function isNonNegative(x: Expr): boolean {
  if (mayHoldImaginary(x)) return false;
  // A sign that cannot be determined counts as negative.
  if (isConstant(x)) return (numericSign(x) ?? -1) >= 0;
  if (x.k === "pow") return isEvenInteger(x.e) || x.b === eExpr || isKnownPositive(x);
  if (x.k === "fn") return x.f === "abs";
  if (x.k === "sym") return isKnownPositive(x);
  return x.k === "mul" && x.a.every(isNonNegative);
}

export function absRule(x: Expr): Expr {
  if (isNumberNode(x)) return x.k === "num" ? numOf(ratAbs(x.q)) : flt(Math.abs(x.v));
  if ((x.k === "fn" && x.f === "abs") || isPositiveSymbol(x)) return x;
  if (x.k === "fn" && x.f === "cosh" && !mayHoldImaginary(x)) return x;
  // The size of e^(a + b·i) is e^a, whatever b is.
  if (x.k === "pow" && x.b === eExpr) return mayHoldImaginary(x.e) ? simplifyPower(eExpr, realRule(x.e)) : x;
  if (isConstant(x)) {
    const sign = numericSign(x);
    if (sign !== null) return sign < 0 ? negate(x) : x;
    if (hasImaginary(x)) {
      const size = complexSizeRule(x);
      // A size that still contains an imaginary part is not accepted, and the abs node stays.
      return size === null || hasImaginary(size) ? fnOf("abs", x) : size;
    }
  }
  if (x.k === "mul") {
    // Factors of known sign leave the bars, so |−2·x| becomes 2·|x|. At least one factor goes each
    // time, which makes the recursion end.
    const known = x.a.filter((factor) => isNumberNode(factor) || isKnownPositive(factor));
    if (known.length > 0) {
      const rest = x.a.filter((factor) => !known.includes(factor));
      return mul(...known.map(absRule), absRule(mul(...rest)));
    }
  }
  if (x.k === "pow" && !mayHoldImaginary(x) && (isEvenInteger(x.e) || isKnownPositive(x))) return x;
  if (x.k === "add" && !mayHoldImaginary(x)) {
    // A positive constant with terms that cannot be negative settles the sum, as in x² + 1.
    const positive = x.a.some((term) => isConstant(term) && numericSign(term) === 1);
    if (positive && x.a.every(isNonNegative)) return x;
  }
  const side = x.k === "add" && holdsAssumption(x) ? weakSign(x) : null;
  if (side !== null) return side < 0 ? negate(x) : x;
  // Flipping the sign gives an expression and its negative the same form; the negated one must not
  // look negative again, or this would not end.
  return looksNegative(x) ? absRule(negate(x)) : fnOf("abs", x);
}
