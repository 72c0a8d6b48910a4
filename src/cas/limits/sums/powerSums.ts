import { expandExpr } from "../../factor/expand.ts";
import { factorExpr } from "../../factor/factorExpr.ts";
import { newtonInterpolate } from "../../factor/interpolation.ts";
import { type Rational, rat, ratAdd, ratPow, ratZero } from "../../numbers/rational.ts";
import { coeffList } from "../../polynomials/coefficients.ts";
import type { QPoly } from "../../polynomials/rationalPoly.ts";
import { power } from "../../simplify/power.ts";
import { mul } from "../../simplify/product.ts";
import { simplifySum, subtract } from "../../simplify/sum.ts";
import { type Expr, exactNum, isZero, numOf, oneExpr, zeroExpr } from "../../tree/expr.ts";
import { freeVars } from "../../tree/traversal.ts";

const HIGHEST_DEGREE = 40;
const known = new Map<number, QPoly>();

/** The coefficients of 1^m + 2^m + … + x^m as a polynomial in x, lowest power first. */
function powerSumCoefficients(m: number): QPoly {
  let polynomial = known.get(m);
  if (polynomial === undefined) {
    const places = Array.from({ length: m + 2 }, (_, t) => rat(t));
    let total: Rational = ratZero;
    const values = places.map((t, i) => {
      if (i > 0) total = ratAdd(total, ratPow(t, m));
      return total;
    });
    polynomial = newtonInterpolate(places, values);
    known.set(m, polynomial);
  }
  return polynomial;
}

/** The term as a polynomial in the index, or null. */
export function polynomialTerm(f: Expr, k: string): readonly Expr[] | null {
  return coeffList(expandExpr(f), k, HIGHEST_DEGREE);
}

/** Expanded, and factored where one variable alone is left. */
export function factored(sum: Expr): Expr {
  const expanded = expandExpr(sum);
  return freeVars(expanded).length === 1 ? factorExpr(expanded) : expanded;
}

/** 1^m + … + x^m; the polynomial has no constant term. */
function powerSum(m: number, x: Expr): Expr {
  const terms = powerSumCoefficients(m).map((c, e) =>
    e === 0 ? zeroExpr : mul(numOf(c), power(x, exactNum(e))),
  );
  return simplifySum(terms);
}

export function polynomialSum(coefficients: readonly Expr[], lo: Expr, hi: Expr): Expr {
  const before = subtract(lo, oneExpr);
  const parts = coefficients.map((c, m) =>
    isZero(c) ? c : mul(c, subtract(powerSum(m, hi), powerSum(m, before))),
  );
  return factored(simplifySum(parts));
}
