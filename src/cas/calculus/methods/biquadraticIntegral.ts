/*
 * Integrates fractions whose denominator is a cubic x³ + r³ or a quartic in x², up to a constant
 * factor, by splitting them into partial fractions with radicals. Coefficient arrays run from the
 * constant term upwards and are first divided by the leading coefficient. Most of the pieces go to
 * the integrator for linear and quadratic denominators; the quartic without real x² roots is
 * written out directly. Null means that the form does not fit or that a piece could not be
 * integrated.
 */
import { callFunction } from "../../simplify/functions.ts";
import { power, squareRoot } from "../../simplify/power.ts";
import { divide, mul, negate } from "../../simplify/product.ts";
import { add, simplifySum, subtract } from "../../simplify/sum.ts";
import { type Expr, exactNum, halfExpr, isZero, oneExpr, sym, twoExpr, zeroExpr } from "../../tree/expr.ts";
import { isConstant } from "../../tree/traversal.ts";
import { evalReal } from "../../values/evaluate.ts";
import { angleFactor } from "../angleFactor.ts";
import { lnAbs, reciprocal } from "../linearParts.ts";
import { fractionIntegral } from "./fractionIntegral.ts";
import { type FractionTerm, polynomialOf } from "./fractionTerms.ts";

/** ∫ num/g for g = c·(x³ + r³), which is c·(x + r)·(x² − r·x + r²). */
export function binomialCubicIntegral({ num, f: g, j }: FractionTerm, x: string): Expr | null {
  if (g.length !== 4 || j !== 1 || !isZero(g[1]!) || !isZero(g[2]!) || !g.every(isConstant)) return null;
  const r = callFunction("root", divide(g[0]!, g[3]!), exactNum(3));
  const square = power(r, twoExpr);
  const [n0, n1, n2] = [0, 1, 2].map((k) => divide(num[k] ?? zeroExpr, g[3]!)) as [Expr, Expr, Expr];
  // The x² part of the numerator is a multiple of the derivative of g, so it needs only a
  // logarithm.
  const logarithm = mul(exactNum(1, 3), n2, lnAbs(polynomialOf(g, x)));
  if (isZero(n0) && isZero(n1)) return logarithm;
  // A is the coefficient over x + r, found by setting x = −r; the rest goes over the quadratic.
  // For 1/(x³ + 1), r = 1 and A = 1/3, which leaves (2/3 − x/3)/(x² − x + 1).
  const A = divide(subtract(n0, mul(n1, r)), mul(exactNum(3), square));
  const rest = [divide(subtract(n0, mul(A, square)), r), negate(A)];
  const parts = [
    logarithm,
    fractionIntegral({ num: [A], f: [r, oneExpr], j: 1 }, x),
    fractionIntegral({ num: rest, f: [square, negate(r), oneExpr], j: 1 }, x),
  ];
  return parts.includes(null) ? null : simplifySum(parts as Expr[]);
}

/** The same for g = (x² − s)·(x² − t) with real s and t. */
function overTwoSquares(u: readonly Expr[], s: Expr, t: Expr, x: string): Expr | null {
  const parts = [
    [s, t],
    [t, s],
  ].map(([own, other]) => {
    const scale = reciprocal(subtract(own!, other!));
    // Over x² − s, each x² in the numerator may be replaced by s, which folds u2 into u0 and u3
    // into u1. For 1/((x² − 2)·(x² − 3)) the two scales are −1 and 1.
    const num = [0, 1].map((k) => mul(scale, add(u[k]!, mul(u[k + 2]!, own!))));
    return fractionIntegral({ num, f: [negate(own!), zeroExpr, oneExpr], j: 1 }, x);
  });
  return parts.includes(null) ? null : simplifySum(parts as Expr[]);
}

/** ∫ num/g for an irreducible g = x⁴ + P·x² + Q that splits into (x² + l·x + R)·(x² − l·x + R). */
export function biquadraticIntegral({ num, f: g, j }: FractionTerm, x: string): Expr | null {
  if (g.length !== 5 || j !== 1 || !isZero(g[1]!) || !isZero(g[3]!)) return null;
  const at = (k: number) => num[k] ?? zeroExpr;
  // An odd numerator is a matter for the substitution u = x².
  if (isZero(at(0)) && isZero(at(2))) return null;
  const [g0, g2, g4] = [g[0]!, g[2]!, g[4]!];
  const Q = divide(g0, g4);
  const P = divide(g2, g4);
  const D = subtract(power(P, twoExpr), mul(exactNum(4), Q));
  // A positive D gives two different real values of x² where g is zero, so g splits without a
  // linear term in either factor.
  if (evalReal(D) > 0) {
    const [s, t] = [squareRoot(D), negate(squareRoot(D))].map((root) => mul(halfExpr, subtract(root, P)));
    return overTwoSquares(
      [0, 1, 2, 3].map((k) => divide(at(k), g4)),
      s!,
      t!,
      x,
    );
  }
  // Written as a negated comparison so that NaN is turned away as well.
  if (!(evalReal(Q) > 0)) return null;
  const R = squareRoot(Q);
  // Multiplying out the two factors gives 2·R − l² as the coefficient of x², so l² = S. T = 4·R −
  // l² must be positive for the factors to have no real zeros. For x⁴ + 1, R = 1 and S = T = 2.
  const S = subtract(mul(twoExpr, R), P);
  const T = add(mul(twoExpr, R), P);
  if (!(evalReal(S) > 0 && evalReal(T) > 0)) return null;
  const l = squareRoot(S);
  const [u0, u1, u2, u3] = [0, 1, 2, 3].map((k) => divide(at(k), g4)) as [Expr, Expr, Expr, Expr];
  const d = reciprocal(mul(twoExpr, l));
  const F = mul(u0, reciprocal(R));
  // The numerators are p·x + m over the factor with +l, and (u3 − p)·x + (F − m) over the one with
  // −l; comparing coefficients gives p and m. For 1/(x⁴ + 1), p = 1/(2·√2) and m = 1/2.
  const p = mul(d, subtract(add(mul(l, u3), F), u2));
  const m = mul(d, subtract(add(mul(R, u3), mul(l, F)), u1));
  const scale = reciprocal(squareRoot(T));
  const variable = sym(x);

  // Integrates (slope·x + offset)/(x² + middle·x + R) as a logarithm plus an arctangent. The
  // logarithm needs no absolute value because the quadratic stays positive.
  const half = (slope: Expr, offset: Expr, middle: Expr): Expr => {
    const quadratic = add(power(variable, twoExpr), mul(middle, variable), R);
    const rest = subtract(offset, mul(halfExpr, slope, middle));
    const arc = callFunction("atan", mul(add(mul(twoExpr, variable), middle), scale));
    return add(
      mul(halfExpr, slope, callFunction("ln", quadratic)),
      mul(rest, twoExpr, scale, angleFactor(), arc),
    );
  };
  return add(half(p, m, l), half(subtract(u3, p), subtract(F, m), negate(l)));
}
