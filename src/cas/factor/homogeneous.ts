/*
 * Factors a polynomial in two variables whose terms share one total degree by turning it into a
 * polynomial in one variable. Setting y to 1 loses nothing, because the common degree tells which
 * power of y belongs to each term. The image is factored over the rationals, and each factor then
 * gets its powers of y back.
 */
import { type Rational, ratIsZero } from "../numbers/rational.ts";
import { toQPoly } from "../polynomials/coefficients.ts";
import { polyDegree, type QPoly } from "../polynomials/rationalPoly.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { simplifySum } from "../simplify/sum.ts";
import { type Expr, oneExpr } from "../tree/expr.ts";
import { substitute } from "../tree/traversal.ts";
import { termsOf } from "./expand.ts";
import { factorOver } from "./factorOver.ts";
import { monomialOf, powerOfSymbol, readMonomial } from "./monomials.ts";

/** A constant and the factors with their multiplicities, in their order of printing. */
export interface SplitPolynomial {
  readonly constant: Rational;
  readonly factors: readonly (readonly [factor: Expr, multiplicity: number])[];
}

function commonDegree(terms: readonly Expr[]): number | null {
  let common: number | null = null;
  for (const term of terms) {
    // A term that is no monomial, or one of another degree, ends the check with null: x^2+2x·y+y^2
    // has degree 2, while x^2·y+x mixes 3 and 1.
    const monomial = readMonomial(term);
    if (monomial === null) return null;
    let degree = 0;
    for (const exponent of monomial.exponents.values()) degree += exponent;
    if (common !== null && degree !== common) return null;
    common = degree;
  }
  return common;
}

/** Factors a polynomial in x and y whose terms all have the same total degree, as one in x/y. */
export function homogeneousFactor(e: Expr, x: string, y: string): SplitPolynomial | null {
  const degree = commonDegree(termsOf(e));
  if (degree === null) return null;
  const image = toQPoly(autoSimplify(substitute(e, new Map([[y, oneExpr]]))), x);
  if (image === null || polyDegree(image) < 1) return null;
  const { c, entries } = factorOver(image, x, "rational");
  // A single factor of multiplicity 1 is no split, and null lets the caller try other methods. A
  // lone factor with a higher multiplicity still counts, as in (x+y)^2.
  if (entries.length < 2 && entries.every(({ m }) => m === 1)) return null;
  let total = 0;
  const factors = entries.map(({ f, m }): [Expr, number] => {
    const factor = toQPoly(f, x)!;
    total += polyDegree(factor) * m;
    return [homogenise(factor, x, y), m];
  });
  // Setting y to 1 hides factors of y, and the missing degree reveals them: x^2·y-y^3 becomes
  // x^2-1, of degree 2 instead of 3, so one y is put in front.
  if (total < degree) factors.unshift([powerOfSymbol(y, degree - total), 1]);
  return { constant: c, factors };
}

function homogenise(factor: QPoly, x: string, y: string): Expr {
  const degree = polyDegree(factor);
  // The coefficient of x^r gets y^(degree-r), so x-1 turns back into x-y; zero coefficients give
  // no term.
  const terms = factor.flatMap((c, r) => (ratIsZero(c) ? [] : [monomialOf(c, [x, y], [r, degree - r])]));
  return simplifySum(terms);
}
