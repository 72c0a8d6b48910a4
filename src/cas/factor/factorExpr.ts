/*
 * Factors whole expressions: numbers into primes, polynomials into irreducible parts, and
 * fractions above and below the line. An expression is first split into its sides, then brought to
 * one cancelled fraction, and numerator and denominator are factored apart before shared factors
 * are taken out. A polynomial in one variable goes to factorOver. One in several loses its common
 * monomial first and then passes through the homogeneous, difference-of-squares and Kronecker
 * methods in turn. Products are put together without the simplifier, which would change their
 * order.
 */
import { factorInteger } from "../numbers/factorInteger.ts";
import { bigAbs } from "../numbers/integers.ts";
import { type Rational, rat, ratEq, ratMul, ratNeg, ratOne, ratSign, ratSub } from "../numbers/rational.ts";
import { toQPoly } from "../polynomials/coefficients.ts";
import { simplifySum } from "../simplify/sum.ts";
import {
  type Expr,
  exactNum,
  isExactOne,
  isNumberNode,
  minusOneExpr,
  numOf,
  oneExpr,
  powOf,
  productOf,
  sym,
  zeroExpr,
} from "../tree/expr.ts";
import { sameExpr } from "../tree/identity.ts";
import { baseExp } from "../tree/order.ts";
import { freeVars } from "../tree/traversal.ts";
import { expandExpr, termsOf } from "./expand.ts";
import { type FactorDomain, factorOver } from "./factorOver.ts";
import { homogeneousFactor, type SplitPolynomial } from "./homogeneous.ts";
import { kroneckerMultivariate } from "./kroneckerMultivariate.ts";
import { differenceOfSquares, monomialContent } from "./monomials.ts";
import { eachSide, rawFraction, togetherCancel } from "./rationalExpressions.ts";

const powerOrBase = (base: Expr, exponent: Rational): Expr =>
  ratEq(exponent, ratOne) ? base : powOf(base, numOf(exponent));

/** The product in the order given, as the simplifier would not leave it. */
function assembleFactors({ constant, factors }: SplitPolynomial): Expr {
  // A multiplicity of 1 leaves the bare factor, and a constant of 1 is left out.
  const written = factors.map(([factor, multiplicity]) => powerOrBase(factor, rat(multiplicity)));
  return productOf(ratEq(constant, ratOne) ? written : [numOf(constant), ...written]);
}

/** A number as the product of the powers of its primes. */
export function integerFactorExpr(r: Rational): Expr {
  if (ratSign(r) === 0) return zeroExpr;
  const factors: Expr[] = ratSign(r) < 0 ? [minusOneExpr] : [];
  const write = (part: bigint, direction: 1 | -1) => {
    // Primes are written in ascending order, and those of the denominator get negative exponents:
    // -1/12 becomes -1, 2^-2, 3^-1.
    const primes = [...factorInteger(part)].sort(([a], [b]) => (a < b ? -1 : 1));
    for (const [prime, k] of primes) factors.push(powerOrBase(exactNum(prime), rat(direction * k)));
  };
  write(bigAbs(r.n), 1);
  write(r.d, -1);
  // Only 1 and -1 reach this point without a prime; for 1 the list would otherwise be empty.
  if (factors.length === (ratSign(r) < 0 ? 1 : 0)) factors.push(oneExpr);
  return productOf(factors);
}

function factorUnivariate(e: Expr, x: string, domain: FactorDomain): SplitPolynomial | null {
  // Null means that the expression can't be read as a polynomial in x with rational coefficients;
  // the callers then keep it whole.
  const poly = toQPoly(e, x);
  if (poly === null) return null;
  const { c, entries } = factorOver(poly, x, domain);
  return { constant: c, factors: entries.map(({ f, m }) => [f, m]) };
}

const whole = (e: Expr): SplitPolynomial => ({ constant: ratOne, factors: [[e, 1]] });

/** The factors of a sum without a common monomial. */
function factorSum(e: Expr, domain: FactorDomain): SplitPolynomial {
  const names = freeVars(e);
  if (e.k !== "add" || names.length === 0) return whole(e);
  // With a single name y is undefined, so it may be used only after the check for two names below.
  const [x, y] = names as [string, string];
  if (names.length === 1) return factorUnivariate(e, x, domain) ?? whole(e);
  // The order matters: the homogeneous method needs exactly two variables and returns null if it
  // finds no split, which leaves the sum to the methods after it.
  const homogeneous = names.length === 2 ? homogeneousFactor(e, x, y) : null;
  if (homogeneous !== null) return homogeneous;
  const squares = differenceOfSquares(e);
  if (squares === null) return kroneckerMultivariate(e, names) ?? whole(e);
  // Each side may well be a difference of squares or of cubes itself.
  const [difference, sum] = squares.map((side) => factorSum(side, domain)) as [
    SplitPolynomial,
    SplitPolynomial,
  ];
  // The constants of both sides multiply, and the factors of the difference stay before those of
  // the sum, as in (x·y-1)·(x·y+1)·(x^2·y^2+1).
  return {
    constant: ratMul(difference.constant, sum.constant),
    factors: [...difference.factors, ...sum.factors],
  };
}

/** The factors of a polynomial; what is none comes back expanded. */
export function factorPolynomialExpr(e: Expr, domain: FactorDomain): Expr {
  const expanded = expandExpr(e);
  const names = freeVars(expanded);
  if (names.length === 0) return expanded;
  if (names.length === 1) {
    const split = factorUnivariate(expanded, names[0]!, domain);
    return split === null ? expanded : assembleFactors(split);
  }
  // For 6x^2·y^3-9x·y^2 the content is 3·x·y^2, and the sum left to factor is 2·x·y-3.
  const content = monomialContent(termsOf(expanded));
  if (content === null) return expanded;
  const { constant, factors } = factorSum(simplifySum(content.terms), domain);
  // The monomial's variables come before the factors of the sum, and a factor of 1 is dropped so
  // that it isn't printed.
  return assembleFactors({
    constant: ratMul(content.constant, constant),
    factors: [
      ...[...content.monomial].map(([name, k]) => [sym(name), k] as const),
      ...factors.filter(([factor]) => !isExactOne(factor)),
    ],
  });
}

/** Takes out the factors that numerator and denominator share, which only shows once both are factored. */
function cancelFactors(numerator: Expr, denominator: Expr): [numerator: Expr, denominator: Expr] {
  // Both lists are copies because the loop below overwrites their places. Cancelled factors become
  // 1 instead of being removed, which keeps the indices valid.
  const above = [...(numerator.k === "mul" ? numerator.a : [numerator])];
  const below = [...(denominator.k === "mul" ? denominator.a : [denominator])];
  below.forEach((factor, i) => {
    const [base, exponent] = baseExp(factor);
    // Numbers and factors with a symbolic exponent are left alone, since only numeric exponents
    // can be subtracted.
    if (isNumberNode(base) || exponent.k !== "num") return;
    const place = above.findIndex((other) => sameExpr(baseExp(other)[0], base));
    const other = place < 0 ? null : baseExp(above[place]!)[1];
    if (other?.k !== "num") return;
    // The difference decides which side keeps the base: x^3 over x^5 gives -2, so 1 stays above
    // and x^2 below. Equal exponents leave 1 on both sides.
    const left = ratSub(other.q, exponent.q);
    above[place] = ratSign(left) > 0 ? powerOrBase(base, left) : oneExpr;
    below[i] = ratSign(left) < 0 ? powerOrBase(base, ratNeg(left)) : oneExpr;
  });
  // Compares by identity, which works because the loop puts in the shared oneExpr object itself.
  const written = (factors: readonly Expr[]) => productOf(factors.filter((factor) => factor !== oneExpr));
  return [written(above), written(below)];
}

/**
 * The `factor` and `cfactor` commands. Naming a variable allows square roots in the factors.
 * The product stays in the order built here.
 */
export function factorExpr(
  e: Expr,
  x?: string,
  domain: FactorDomain = x === undefined ? "rational" : "real",
): Expr {
  // Each side is factored on its own with the same domain. The name x serves only to choose the
  // default domain; the variables to factor in are read from the expression.
  const sides = eachSide(e, (side) => factorExpr(side, x, domain));
  if (sides !== null) return sides;
  if (e.k === "num") return integerFactorExpr(e.q);
  if (e.k === "flt") return e;
  const [n, d] = togetherCancel(e);
  const numerator = factorPolynomialExpr(n, domain);
  if (isExactOne(d)) return numerator;
  // A plain number below the line shares no polynomial factor, so it is written as it is, without
  // splitting it into primes.
  if (isNumberNode(d)) return rawFraction(numerator, d);
  return rawFraction(...cancelFactors(numerator, factorPolynomialExpr(d, domain)));
}
