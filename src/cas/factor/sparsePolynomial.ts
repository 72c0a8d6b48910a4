import { type Rational, ratAdd, ratIsZero, ratMul } from "../numbers/rational.ts";
import { simplifySum } from "../simplify/sum.ts";
import type { Expr } from "../tree/expr.ts";
import { type Exponents, monomialOf, readMonomial } from "./monomials.ts";

/** Coefficients by the code of their monomial; codes of factors add up to the code of the product. */
export type SparsePoly = ReadonlyMap<number, Rational>;

interface ReadTerm {
  readonly coefficient: Rational;
  readonly exponents: Exponents;
}

/** Several polynomials in one code, in which their product still fits. */
export interface CodedPolynomials {
  readonly polys: readonly SparsePoly[];
  readonly write: (p: SparsePoly) => Expr;
}

export function multiplySparse(a: SparsePoly, b: SparsePoly): SparsePoly {
  const product = new Map<number, Rational>();
  for (const [left, c] of a)
    for (const [right, d] of b) {
      const code = left + right;
      const known = product.get(code);
      product.set(code, known ? ratAdd(known, ratMul(c, d)) : ratMul(c, d));
    }
  for (const [code, c] of product) if (ratIsZero(c)) product.delete(code);
  return product;
}

function readTerms(terms: readonly Expr[]): ReadTerm[] | null {
  const read: ReadTerm[] = [];
  for (const term of terms) {
    const monomial = readMonomial(term);
    if (monomial === null) return null;
    read.push(monomial);
  }
  return read;
}

/**
 * Reads sums of exact monomials for a product in which each of them stands `times` times; null for anything else.
 * Each variable has a place in the code, wide enough for its highest power in the product.
 */
export function codePolynomials(sums: readonly (readonly Expr[])[], times = 1): CodedPolynomials | null {
  const read: ReadTerm[][] = [];
  const highest = new Map<string, number>();
  for (const sum of sums) {
    const terms = readTerms(sum);
    if (terms === null) return null;
    read.push(terms);
    const own = new Map<string, number>();
    for (const { exponents } of terms)
      for (const [name, k] of exponents) own.set(name, Math.max(k, own.get(name) ?? 0));
    for (const [name, k] of own) highest.set(name, (highest.get(name) ?? 0) + k * times);
  }
  const weights = new Map<string, number>();
  let size = 1;
  for (const [name, k] of highest) {
    weights.set(name, size);
    size *= k + 1;
  }
  if (size > Number.MAX_SAFE_INTEGER) return null;

  const names = [...weights.keys()];
  const places = [...weights.values()];
  const codeOf = (exponents: Exponents): number => {
    let code = 0;
    for (const [name, k] of exponents) code += k * weights.get(name)!;
    return code;
  };
  const exponentsOf = (code: number): number[] =>
    places.map((place, j) => Math.floor((code % (places[j + 1] ?? size)) / place));
  return {
    polys: read.map((terms) => new Map(terms.map((term) => [codeOf(term.exponents), term.coefficient]))),
    write: (p) => simplifySum([...p].map(([code, c]) => monomialOf(c, names, exponentsOf(code)))),
  };
}
