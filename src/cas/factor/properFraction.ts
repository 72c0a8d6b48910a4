/*
 * Splits a fraction into a polynomial and a remainder over the denominator. Plain numbers are
 * split into a whole part and a rest. Other expressions go through `numDen` and are divided as
 * polynomials with rational coefficients where that is possible, otherwise by long division on
 * coefficient expressions. When no division applies, the expression comes back unchanged.
 */
import { rat, ratIsInt, ratIsZero, ratSub } from "../numbers/rational.ts";
import { coeffList, fromQPoly, toQPoly } from "../polynomials/coefficients.ts";
import { polyDegree, polyDivMod, polyGcd } from "../polynomials/rationalPoly.ts";
import { simplifyPower } from "../simplify/power.ts";
import { mul, simplifyProduct } from "../simplify/product.ts";
import { add, simplifySum } from "../simplify/sum.ts";
import { type Expr, exactNum, isZero, minusOneExpr, type NumNode, numOf, sumOf, sym } from "../tree/expr.ts";
import { freeVars } from "../tree/traversal.ts";
import { expandExpr, termsOf } from "./expand.ts";
import { numDen } from "./numDen.ts";
import { eachSide, rawFraction } from "./rationalExpressions.ts";

/** The fraction first and then the terms of the quotient, in this order. */
function mixed(fraction: Expr, quotient: Expr): Expr {
  return isZero(quotient) ? fraction : sumOf([fraction, ...termsOf(quotient)]);
}

/** Long division with coefficients that hold other symbols; null when it can't be done. */
function symbolicDivide(num: Expr, den: Expr, x: string): Expr | null {
  const divisorExpr = expandExpr(den);
  const dividend = coeffList(expandExpr(num), x);
  const divisor = coeffList(divisorExpr, x);
  // A divisor shorter than two coefficients doesn't contain x, and a dividend shorter than the
  // divisor leaves nothing to split off.
  if (dividend === null || divisor === null || divisor.length < 2 || dividend.length < divisor.length)
    return null;
  // Only a numeric leading coefficient is divided by; a symbolic one, as in y·x + 1, would put
  // fractions into the quotient's coefficients.
  const lead = divisor.at(-1)!;
  if (lead.k !== "num" || isZero(lead)) return null;
  const inverse = simplifyPower(lead, minusOneExpr);
  const rest = [...dividend];
  const quotient: Expr[] = [];
  // Works from the highest power down, each step cancelling the top coefficient left in `rest`.
  // For (x^2+y)/(x+y), `rest` starts as y, 0, 1; factor 1 makes it y, −y, 0, then factor −y leaves
  // y^2+y in the lowest place. The quotient is x − y.
  for (let shift = dividend.length - divisor.length; shift >= 0; shift--) {
    const factor = expandExpr(mul(rest[shift + divisor.length - 1]!, inverse));
    quotient[shift] = factor;
    divisor.forEach((c, k) => {
      rest[shift + k] = expandExpr(add(rest[shift + k]!, mul(minusOneExpr, factor, c)));
    });
  }
  const written = (coefficients: readonly Expr[]): Expr =>
    simplifySum(coefficients.map((c, k) => simplifyProduct([c, simplifyPower(sym(x), exactNum(k))])));
  // The places from the divisor's degree upwards have been cancelled by now, so only the lower
  // ones form the remainder.
  const remainder = written(rest.slice(0, divisor.length - 1));
  return isZero(remainder)
    ? written(quotient)
    : mixed(rawFraction(remainder, divisorExpr), written(quotient));
}

/** 7/2 is 3 + 1/2; both parts carry the sign. */
function mixedNumber(e: NumNode): Expr {
  if (ratIsInt(e.q)) return e;
  // Division of bigints rounds toward zero, so −7/2 gives −3 and leaves −1/2, with the same sign
  // in both.
  const whole = rat(e.q.n / e.q.d);
  return ratIsZero(whole) ? e : sumOf([numOf(whole), numOf(ratSub(e.q, whole))]);
}

/** The `propfrac` command: the polynomial part split off a fraction. */
export function properFraction(e: Expr, x?: string): Expr {
  const sides = eachSide(e, (side) => properFraction(side, x));
  if (sides !== null) return sides;
  if (e.k === "num") return mixedNumber(e);
  const names = x === undefined ? freeVars(e) : [x];
  // Without a given variable the expression must have exactly one; otherwise it is unclear what to
  // divide by.
  if (names.length !== 1) return e;
  const variable = names[0]!;
  const [n, d] = numDen(e).map(expandExpr) as [Expr, Expr];
  const N = toQPoly(n, variable);
  const D = toQPoly(d, variable);
  if (N === null || D === null) return symbolicDivide(n, d, variable) ?? e;
  if (polyDegree(D) < 1) return e;
  // Cancelling first keeps the remaining fraction in lowest terms: (x^2+x)/(x^2−1) becomes x/(x−1)
  // and then 1/(x−1) + 1, not (x+1)/(x^2−1) + 1.
  const common = polyGcd(N, D);
  const divisor = polyDivMod(D, common)[0];
  const [quotient, remainder] = polyDivMod(polyDivMod(N, common)[0], divisor);
  const whole = fromQPoly(quotient, variable);
  return remainder.length === 0
    ? whole
    : mixed(rawFraction(fromQPoly(remainder, variable), fromQPoly(divisor, variable)), whole);
}
