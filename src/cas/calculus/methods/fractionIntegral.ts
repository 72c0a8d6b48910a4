/*
 * Integrates a numerator over a power of a linear or quadratic polynomial. A linear denominator
 * gives a logarithm or a power directly. For a quadratic one, the numerator is split into a
 * multiple of the denominator's derivative and a constant, and the constant part is reduced step
 * by step to the first power, where the sign of the discriminant selects arctangent or logarithms.
 * Coefficients run from the constant term upwards.
 */
import { expandExpr } from "../../factor/expand.ts";
import { callFunction } from "../../simplify/functions.ts";
import { power, squareRoot } from "../../simplify/power.ts";
import { divide, mul, negate } from "../../simplify/product.ts";
import { add, simplifySum, subtract } from "../../simplify/sum.ts";
import {
  type Expr,
  exactNum,
  halfExpr,
  isZero,
  type PowNode,
  sym,
  twoExpr,
  zeroExpr,
} from "../../tree/expr.ts";
import { angleFactor } from "../angleFactor.ts";
import { factorsIn } from "../factorsIn.ts";
import { lnAbs, reciprocal, wholeNumber } from "../linearParts.ts";
import { usualSign } from "../usualSign.ts";
import { type Coefficients, type FractionTerm, polynomialOf } from "./fractionTerms.ts";

/** One of the two roots: a·b and not |a·b| for a²·b², where both signs give the same result. */
export function eitherRoot(square: Expr): Expr {
  // An exponent that is not a whole number counts as odd and stays under the root.
  const isSquare = (factor: Expr): factor is PowNode =>
    factor.k === "pow" && (wholeNumber(factor.e) ?? 1) % 2 === 0;
  const factors = factorsIn(square);
  // Halving the exponents gives a·√3 for 3·a².
  const roots = factors.filter(isSquare).map(({ b, e }) => power(b, mul(halfExpr, e)));
  return mul(...roots, squareRoot(mul(...factors.filter((factor) => !isSquare(factor)))));
}

/**
 * This is 4·A·C − B², the opposite sign of the usual form: positive means no real roots, as with 4
 * for x² + 1.
 */
export function discriminant([C, B, A]: Coefficients): Expr {
  return expandExpr(subtract(mul(exactNum(4), A!, C!), power(B!, twoExpr)));
}

/** ∫ g^(−j) for g = A·x² + B·x + C; null when letters decide which form it has. */
function quadraticPowerIntegral(g: Coefficients, j: number, x: string): Expr | null {
  const [, B, A] = g as [Expr, Expr, Expr];
  const D = discriminant(g);
  const sign = usualSign(D);
  if (sign === null) return null;
  const twiceA = mul(twoExpr, A);
  const L = polynomialOf([B, twiceA], x);
  // Lowers the power by one on each call until j is 1. For 1/(x² + 1)², K = 4 and the share is
  // 1/2, giving x/(2·(x² + 1)) plus half the integral of 1/(x² + 1).
  if (j > 1) {
    const K = mul(exactNum(j - 1), D);
    const lower = quadraticPowerIntegral(g, j - 1, x);
    const share = divide(mul(exactNum(2 * (2 * j - 3)), A), K);
    return lower && add(mul(reciprocal(K), L, power(polynomialOf(g, x), exactNum(1 - j))), mul(share, lower));
  }
  if (sign > 0) {
    const scale = reciprocal(eitherRoot(D));
    // The angle factor turns an arctangent in the current unit back into radians. For x² + 1 the
    // scale is 1/2 and the result is atan(x).
    return mul(twoExpr, scale, angleFactor(), callFunction("atan", mul(L, scale)));
  }
  // For x² − 1, E = 2 and N = 1, giving (ln|x − 1| − ln|x + 1|)/2.
  const E = eitherRoot(negate(D));
  const centred = add(sym(x), divide(B, twiceA));
  const N = divide(E, twiceA);
  return mul(
    reciprocal(E),
    subtract(lnAbs(expandExpr(subtract(centred, N))), lnAbs(expandExpr(add(centred, N)))),
  );
}

function linearTerm({ num, f, j }: FractionTerm, x: string): Expr {
  const scale = divide(num[0]!, f[1]!);
  // The power rule below would divide by 1 − j = 0 here.
  if (j === 1) return mul(scale, lnAbs(polynomialOf(f, x)));
  return mul(divide(scale, exactNum(1 - j)), power(polynomialOf(f, x), exactNum(1 - j)));
}

function quadraticTerm({ num, f, j }: FractionTerm, x: string): Expr | null {
  const [, B, A] = f as [Expr, Expr, Expr];
  // Writes the numerator as half·(2·A·x + B) + s. For (x + 3)/(x² + 2·x + 5), half = 1/2 and s =
  // 2.
  const half = divide(num[1] ?? zeroExpr, mul(twoExpr, A));
  const s = subtract(num[0] ?? zeroExpr, mul(half, B));
  const parts: Expr[] = [];
  if (!isZero(half)) {
    const whole = polynomialOf(f, x);
    // An upward parabola without real roots is positive everywhere, so its logarithm needs no
    // absolute value.
    const isPositive = usualSign(A) === 1 && usualSign(discriminant(f)) === 1;
    if (j > 1) parts.push(mul(divide(half, exactNum(1 - j)), power(whole, exactNum(1 - j))));
    else parts.push(mul(half, isPositive ? callFunction("ln", whole) : lnAbs(whole)));
  }
  // With s = 0 the sign of the discriminant no longer matters, so letters in it cannot make the
  // result null.
  if (!isZero(s)) {
    const rest = quadraticPowerIntegral(f, j, x);
    if (rest === null) return null;
    parts.push(mul(s, rest));
  }
  return simplifySum(parts);
}

/** ∫ num/f^j for an f of the first or second degree, or null. */
export function fractionIntegral(term: FractionTerm, x: string): Expr | null {
  if (term.f.length === 2) return linearTerm(term, x);
  return term.f.length === 3 ? quadraticTerm(term, x) : null;
}
