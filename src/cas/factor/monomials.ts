/*
 * Reads simplified terms as an exact coefficient with whole powers of symbols, and builds such
 * terms again from numbers and names. The content of a polynomial rests on that reading: one term
 * that can't be read gives null for the whole list. Perfect squares are found separately and more
 * loosely, since there any base with an even exponent will do, not just a symbol.
 */
import { bigGcd, bigLcm } from "../numbers/integers.ts";
import { type Rational, rat, ratInv, ratIsInt, ratSign } from "../numbers/rational.ts";
import { simplifyPower, squareRoot } from "../simplify/power.ts";
import { factorsOf, mul, negate, simplifyProduct } from "../simplify/product.ts";
import { add, subtract } from "../simplify/sum.ts";
import { type Expr, exactNum, numOf, smallInt, sym } from "../tree/expr.ts";
import { baseExp, splitCoef } from "../tree/order.ts";

/**
 * A symbol that is missing here counts as exponent 0, which is how `monomialContent` reads it.
 */
export type Exponents = ReadonlyMap<string, number>;

/** A term as an exact number times whole powers of symbols, or null. */
export function readMonomial(term: Expr): { coefficient: Rational; exponents: Exponents } | null {
  const [coefficient] = splitCoef(term);
  if (coefficient.k !== "num") return null;
  const exponents = new Map<string, number>();
  for (const factor of factorsOf(term)) {
    const [base, exponent] = baseExp(factor);
    const k = exponent.k === "num" ? smallInt(exponent) : null;
    // Negative and fractional exponents end the reading, as does any base that is no symbol, so
    // √x, 1/x and sin(x) all give null.
    if (base.k !== "sym" || k === null || k < 0) return null;
    // A second factor with the same symbol would replace the first exponent, so equal bases must
    // already be merged in the term.
    exponents.set(base.s, k);
  }
  return { coefficient: coefficient.q, exponents };
}

/**
 * Constant times monomial times each of the terms gives back the term at the same place in the
 * input.
 */
export interface MonomialContent {
  readonly constant: Rational;
  readonly monomial: Exponents;
  /** The terms without constant and monomial. */
  readonly terms: readonly Expr[];
}

/** What all terms of a polynomial have in common; the first term is left with a positive coefficient. */
export function monomialContent(terms: readonly Expr[]): MonomialContent | null {
  const read = [];
  for (const term of terms) {
    const monomial = readMonomial(term);
    if (monomial === null) return null;
    read.push(monomial);
  }
  const [first] = read;
  if (first === undefined) return null;
  // The greatest common divisor of the numerators over the least common multiple of the
  // denominators leaves whole coefficients: 2/3 and 4/9 give 2/9, and the terms keep 3 and 2.
  const above = read.reduce((g, { coefficient }) => bigGcd(g, coefficient.n), 0n);
  const below = read.reduce((l, { coefficient }) => bigLcm(l, coefficient.d), 1n);
  const constant = rat(ratSign(first.coefficient) < 0 ? -above : above, below);
  const monomial = new Map<string, number>();
  // A symbol common to all terms must occur in the first, so its names are enough. Sorting makes
  // the order of the map independent of the order of the factors.
  for (const name of [...first.exponents.keys()].sort()) {
    const lowest = Math.min(...read.map(({ exponents }) => exponents.get(name) ?? 0));
    if (lowest > 0) monomial.set(name, lowest);
  }
  // Dividing is multiplying by the inverse constant and by negative powers, which
  // `simplifyProduct` merges with those of each term.
  const inverse = [
    numOf(ratInv(constant)),
    ...[...monomial].map(([name, k]) => simplifyPower(sym(name), exactNum(-k))),
  ];
  return { constant, monomial, terms: terms.map((term) => simplifyProduct([term, ...inverse])) };
}

/** The root of a perfect square such as 4·x²·y⁴, or null. */
function monomialSqrt(term: Expr): Expr | null {
  const [coefficient] = splitCoef(term);
  if (coefficient.k !== "num" || ratSign(coefficient.q) <= 0) return null;
  const root = squareRoot(coefficient);
  // The root of a number that is no perfect square doesn't come out as a plain number, and then
  // the term is no square either.
  if (root.k !== "num") return null;
  const factors: Expr[] = [root];
  for (const factor of factorsOf(term)) {
    const [base, exponent] = baseExp(factor);
    if (exponent.k !== "num" || !ratIsInt(exponent.q) || exponent.q.n % 2n !== 0n) return null;
    factors.push(simplifyPower(base, exactNum(exponent.q.n / 2n)));
  }
  return simplifyProduct(factors);
}

/** a² − b² as a − b and a + b. */
export function differenceOfSquares(e: Expr): [Expr, Expr] | null {
  if (e.k !== "add" || e.a.length !== 2) return null;
  const [first, second] = e.a as [Expr, Expr];
  const [coefficient] = splitCoef(second);
  // The subtracted square has to be the second term; two positive terms give null.
  if (coefficient.k !== "num" || ratSign(coefficient.q) >= 0) return null;
  const a = monomialSqrt(first);
  // The sign is taken off before the root: for 4·x² − 9 the roots are 2·x and 3, and the answer is
  // 2·x − 3 and 2·x + 3.
  const b = a && monomialSqrt(negate(second));
  return a && b && [subtract(a, b), add(a, b)];
}

export function powerOfSymbol(name: string, exponent: number): Expr {
  return simplifyPower(sym(name), exactNum(exponent));
}

export function monomialOf(
  coefficient: Rational,
  names: readonly string[],
  exponents: readonly number[],
): Expr {
  // Exponents belong to names by position, so both lists need the same order and `exponents` must
  // reach as far as `names`.
  return mul(numOf(coefficient), ...names.map((name, j) => powerOfSymbol(name, exponents[j]!)));
}
