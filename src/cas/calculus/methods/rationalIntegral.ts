/*
 * Splits a rational function into a polynomial quotient and fraction terms, integrates the pieces
 * and adds them up; a single term that none of the three term methods can handle makes the whole
 * result null.
 */
import { divide } from "../../simplify/product.ts";
import { simplifySum } from "../../simplify/sum.ts";
import { type Expr, exactNum, zeroExpr } from "../../tree/expr.ts";
import { binomialCubicIntegral, biquadraticIntegral } from "./biquadraticIntegral.ts";
import { fractionIntegral } from "./fractionIntegral.ts";
import { fractionTerms, polynomialOf } from "./fractionTerms.ts";

/** Rational functions by partial fractions, with letters where their denominator falls into simple factors. */
export function rationalIntegral(f: Expr, x: string): Expr | null {
  const fractions = fractionTerms(f, x);
  if (fractions === null || fractions.terms.length === 0) return null;
  // The coefficient at index k belongs to x^k, and the zero put in front below moves it up one
  // place: 3 + 4x gives [0, 3, 2], which is 3x + 2x².
  const integrated = fractions.quotient.map((c, k) => divide(c, exactNum(k + 1)));
  const parts: Expr[] = [polynomialOf([zeroExpr, ...integrated], x)];
  for (const term of fractions.terms) {
    const part = fractionIntegral(term, x) ?? binomialCubicIntegral(term, x) ?? biquadraticIntegral(term, x);
    if (part === null) return null;
    parts.push(part);
  }
  return simplifySum(parts);
}
