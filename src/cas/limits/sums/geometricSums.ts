/*
 * Sums geometric terms A·r^k and polynomials times such terms. geometricSplit and
 * polynomialTimesGeometric bring a term into shape, and null from them means that it doesn't fit.
 * The plain geometric sums use the usual quotient; with a polynomial beside the power,
 * differencePolynomial finds a Q that makes the sum telescope, so only its values at the two ends
 * are needed. Ratio 1 is kept apart throughout, because the formulas divide by r − 1.
 */
import { factorsIn } from "../../calculus/factorsIn.ts";
import { linearParts } from "../../calculus/linearParts.ts";
import { expandExpr } from "../../factor/expand.ts";
import { isIdenticallyZero } from "../../matrices/zeroTest.ts";
import { binomial } from "../../numbers/integers.ts";
import { type CoeffList, coeffList } from "../../polynomials/coefficients.ts";
import { callFunction } from "../../simplify/functions.ts";
import { signedInfinity } from "../../simplify/infinitySign.ts";
import { power } from "../../simplify/power.ts";
import { divide, mul, negate, simplifyProduct } from "../../simplify/product.ts";
import { add, simplifySum, subtract } from "../../simplify/sum.ts";
import { type Expr, exactNum, oneExpr, undefExpr } from "../../tree/expr.ts";
import { freeOf } from "../../tree/traversal.ts";
import { evalReal, numericSign } from "../../values/evaluate.ts";
import { provenSign } from "../../values/range.ts";
import { partialLimit } from "./partialLimit.ts";
import { factored } from "./powerSums.ts";

const HIGHEST_DEGREE = 20;

/** A·r^k. */
export interface GeometricTerm {
  /**
   * Neither A nor r contains the index.
   */
  readonly A: Expr;
  readonly r: Expr;
}

/** The term as A·r^k, or null. */
export function geometricSplit(term: Expr, k: string): GeometricTerm | null {
  const constants: Expr[] = [];
  const ratios: Expr[] = [];
  for (const factor of factorsIn(term)) {
    if (freeOf(factor, k)) {
      constants.push(factor);
      continue;
    }
    const exponent = factor.k === "pow" && freeOf(factor.b, k) ? linearParts(factor.e, k) : null;
    if (factor.k !== "pow" || exponent === null) return null;
    // b^(m·k + n) is b^n·(b^m)^k, so 2^(3·k + 1) puts 2 among the constants and 8 among the
    // ratios.
    constants.push(power(factor.b, exponent[1]));
    ratios.push(power(factor.b, exponent[0]));
  }
  return ratios.length === 0 ? null : { A: simplifyProduct(constants), r: simplifyProduct(ratios) };
}

/** A ratio between −1 and 1, whose powers die out. */
const diesOut = (r: Expr): boolean =>
  Math.abs(evalReal(r)) < 1 || provenSign(subtract(oneExpr, callFunction("abs", r))) === 1;

/** Null when the ratio or the sign of the terms isn't known. */
export function geometricSeries({ A, r }: GeometricTerm, lo: Expr): Expr | null {
  const ratio = evalReal(r);
  // A symbolic ratio that isn't known to die out still gets a chance through the limit of the
  // finite sum.
  if (Number.isNaN(ratio) && !diesOut(r)) return partialLimit((last) => geometricSum({ A, r }, lo, last));
  // Written with a negation so that NaN passes too: a symbolic ratio that gets here has been shown
  // to die out.
  if (!(Math.abs(ratio) >= 1)) return divide(mul(A, power(r, lo)), subtract(oneExpr, r));
  // At −1 and below the partial sums swing without settling.
  if (ratio < 0) return undefExpr;
  const sign = numericSign(A);
  return sign === null || sign === 0 ? null : signedInfinity(sign);
}

export function geometricSum({ A, r }: GeometricTerm, lo: Expr, hi: Expr): Expr {
  const distance = subtract(r, oneExpr);
  const next = add(hi, oneExpr);
  // At ratio 1 the quotient below would be 0/0; the hi − lo + 1 equal terms are counted instead.
  if (isIdenticallyZero(distance)) return mul(A, subtract(next, lo));
  return divide(mul(A, subtract(power(r, next), power(r, lo))), distance);
}

/** The polynomial Q with r·Q(k + 1) − Q(k) = P(k), whose differences Q·r^k add up P·r^k. */
function differencePolynomial(P: readonly Expr[], r: Expr): Expr[] {
  // Comparing the coefficients of k^e gives (r − 1)·Q[e] = P[e] − r·Σ Q[j]·binomial(j, e) over j >
  // e, so the highest must be found first. For P = k and r = 2, Q[1] = 1 and Q[0] = (0 − 2·1)/1 =
  // −2; indeed 2·(k − 1) − (k − 2) = k.
  const Q: Expr[] = [];
  for (let e = P.length - 1; e >= 0; e--) {
    const higher = Q.slice(e + 1).map((q, i) => mul(q, exactNum(binomial(e + 1 + i, e))));
    Q[e] = divide(subtract(P[e]!, mul(r, simplifySum(higher))), subtract(r, oneExpr));
  }
  return Q;
}

/** The term as P(k)·r^k, with the coefficients of P; r is 1 for a plain polynomial. */
export function polynomialTimesGeometric(f: Expr, k: string): { P: CoeffList; r: Expr } | null {
  const isPower = (factor: Expr): boolean => !freeOf(factor, k) && factor.k === "pow" && freeOf(factor.b, k);
  const powers = factorsIn(f).filter(isPower);
  const geometric =
    powers.length === 0 ? { A: oneExpr, r: oneExpr } : geometricSplit(simplifyProduct(powers), k);
  if (geometric === null) return null;
  // The constant A joins the polynomial, so the coefficients of P carry it and r^k stands alone.
  const others = simplifyProduct([geometric.A, ...factorsIn(f).filter((factor) => !isPower(factor))]);
  const P = coeffList(expandExpr(others), k, HIGHEST_DEGREE);
  return P && { P, r: geometric.r };
}

/** A polynomial times a geometric term; a missing upper bound means ∞. */
export function arithGeometricSum(f: Expr, k: string, lo: Expr, hi: Expr | null): Expr | null {
  const found = polynomialTimesGeometric(f, k);
  // A constant P is a plain geometric term, which geometricSplit serves.
  if (found === null || found.P.length < 2) return null;
  const { P, r } = found;
  if (isIdenticallyZero(subtract(r, oneExpr))) return null;
  if (hi === null && !diesOut(r)) return null;
  const Q = differencePolynomial(P, r);
  const at = (x: Expr): Expr => simplifySum(Q.map((q, e) => (e === 0 ? q : mul(q, power(x, exactNum(e))))));
  const start = mul(at(lo), power(r, lo));
  // With a ratio that dies out, Q·r^k vanishes at ∞ and only the start is left. For k/2^k from 1,
  // Q = −2·k − 2, so −Q(1)/2 = 2.
  if (hi === null) return negate(start);
  const next = add(hi, oneExpr);
  return subtract(mul(factored(at(next)), power(r, next)), start);
}
