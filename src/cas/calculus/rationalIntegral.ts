/*
 * Integrates quotients of polynomials with rational coefficients by splitting them into partial
 * fractions. rationalIntegral integrates the polynomial quotient coefficient by coefficient and
 * sends the remaining terms through termIntegral, which chooses a rule by the degree of the
 * factor. A single term without a rule makes the whole result null, and so does a constant
 * denominator, so plain polynomials are not handled here.
 */
import { expandExpr } from "../factor/expand.ts";
import { numDen } from "../factor/numDen.ts";
import { type PartialFractionTerm, partialFractionsPoly } from "../factor/partialFractions.ts";
import {
  type Rational,
  rat,
  ratDiv,
  ratIsZero,
  ratMul,
  ratSign,
  ratSub,
  ratZero,
} from "../numbers/rational.ts";
import { fromQPoly, toQPoly } from "../polynomials/coefficients.ts";
import { polyDegree, type QPoly } from "../polynomials/rationalPoly.ts";
import { callFunction } from "../simplify/functions.ts";
import { power, squareRoot } from "../simplify/power.ts";
import { mul } from "../simplify/product.ts";
import { add, simplifySum, subtract } from "../simplify/sum.ts";
import { type Expr, exactNum, numOf, sym, twoExpr } from "../tree/expr.ts";
import { angleFactor } from "./angleFactor.ts";
import { biquadraticIntegral } from "./biquadraticIntegral.ts";
import { lnAbs, reciprocal } from "./linearParts.ts";

const at = (p: QPoly, k: number): Rational => p[k] ?? ratZero;

/** ∫ g^(−j) for g = A·x² + B·x + C. */
function quadraticPowerIntegral(g: QPoly, j: number, x: string): Expr {
  // D = 4·A·C − B² must not be zero, because it is divided by below. A quadratic that is
  // irreducible over the rationals meets this, as D = 0 would mean a rational double root.
  const [C, B, A] = [at(g, 0), at(g, 1), at(g, 2)];
  const D = ratSub(ratMul(rat(4), ratMul(A, C)), ratMul(B, B));
  const L = fromQPoly([B, ratMul(rat(2), A)], x);
  // Lowers j by one per call until the closed forms for j = 1 apply. For g = x² + 1 and j = 2, D =
  // K = 4 and L = 2·x, which gives x/(2·(x² + 1)) + ½·atan(x).
  if (j > 1) {
    const K = ratMul(rat(j - 1), D);
    const lower = mul(numOf(ratDiv(ratMul(rat(2 * (2 * j - 3)), A), K)), quadraticPowerIntegral(g, j - 1, x));
    return add(mul(numOf(ratDiv(rat(1), K)), L, power(fromQPoly(g, x), exactNum(1 - j))), lower);
  }
  if (ratSign(D) > 0) {
    const scale = reciprocal(squareRoot(numOf(D)));
    return mul(twoExpr, scale, angleFactor(), callFunction("atan", mul(L, scale)));
  }
  // Here g has two real irrational roots, −B/(2·A) ± N. For x² − 2, E = 2·√2 and N = √2, giving
  // (ln|x − √2| − ln|x + √2|)/(2·√2).
  const E = squareRoot(numOf(ratSub(ratZero, D)));
  const twiceA = ratMul(rat(2), A);
  const centred = add(sym(x), numOf(ratDiv(B, twiceA)));
  const N = mul(E, numOf(ratDiv(rat(1), twiceA)));
  return mul(
    reciprocal(E),
    subtract(lnAbs(expandExpr(subtract(centred, N))), lnAbs(expandExpr(add(centred, N)))),
  );
}

function linearTerm({ num, f: g, j }: PartialFractionTerm, x: string): Expr {
  // Dividing by the slope of g accounts for the chain rule. For 3/(2·x + 1)² the scale is 3/2 and
  // the result −(3/2)/(2·x + 1).
  const scale = ratDiv(at(num, 0), at(g, 1));
  if (j === 1) return mul(numOf(scale), lnAbs(fromQPoly(g, x)));
  return mul(numOf(ratDiv(scale, rat(1 - j))), power(fromQPoly(g, x), exactNum(1 - j)));
}

function quadraticTerm({ num, f: g, j }: PartialFractionTerm, x: string): Expr {
  const [C, B, A] = [at(g, 0), at(g, 1), at(g, 2)];
  // Splits the numerator into half·g′ + s: the first part gives a logarithm or a power of g, the
  // second the integral of g^(−j). For (x + 3)/(x² + 2·x + 5), half = ½ and s = 2.
  const half = ratDiv(at(num, 1), ratMul(rat(2), A));
  const s = ratSub(at(num, 0), ratMul(half, B));
  const parts: Expr[] = [];
  if (!ratIsZero(half)) {
    const whole = fromQPoly(g, x);
    // With A > 0 and no real roots g is positive throughout, so the logarithm needs no absolute
    // value.
    const isPositive = ratSign(A) > 0 && ratSign(ratSub(ratMul(rat(4), ratMul(A, C)), ratMul(B, B))) > 0;
    if (j > 1) parts.push(mul(numOf(ratDiv(half, rat(1 - j))), power(whole, exactNum(1 - j))));
    else parts.push(mul(numOf(half), isPositive ? callFunction("ln", whole) : lnAbs(whole)));
  }
  if (!ratIsZero(s)) parts.push(mul(numOf(s), quadraticPowerIntegral(g, j, x)));
  return simplifySum(parts);
}

function termIntegral(term: PartialFractionTerm, x: string): Expr | null {
  const degree = polyDegree(term.f);
  if (degree === 1) return linearTerm(term, x);
  if (degree === 2) return quadraticTerm(term, x);
  return degree === 4 && term.j === 1 ? biquadraticIntegral(term.f, term.num, x) : null;
}

/** Rational functions by partial fractions over the rationals. */
export function rationalIntegral(f: Expr, x: string): Expr | null {
  const [above, below] = numDen(f);
  const denominator = toQPoly(expandExpr(below), x);
  if (denominator === null || polyDegree(denominator) < 1) return null;
  const numerator = toQPoly(expandExpr(above), x);
  const fractions = numerator && partialFractionsPoly(numerator, denominator);
  if (!fractions) return null;
  // The coefficient of x^k becomes that of x^(k+1), hence the division by k + 1 and the leading
  // zero below. A quotient x, stored as [0, 1], turns into [0, 0, ½].
  const integrated = fractions.quotient.map((c, k) => ratDiv(c, rat(k + 1)));
  const parts: Expr[] = [fromQPoly([ratZero, ...integrated], x)];
  for (const term of fractions.terms) {
    const part = termIntegral(term, x);
    if (part === null) return null;
    parts.push(part);
  }
  return simplifySum(parts);
}
