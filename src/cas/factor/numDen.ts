/*
 * Brings an expression over one common denominator. Each term is first split into a numerator, a
 * whole number and a map of denominator bases with their exponents; a sum then takes the least
 * common multiple of the numbers and the highest exponent of each base. Splitting a product and
 * handling a sum call each other, so sums nested as factors are worked through from the inside.
 * Bases are matched by key alone, so x and x^2+x count as unrelated.
 */
import { bigLcm } from "../numbers/integers.ts";
import {
  type Rational,
  ratAdd,
  ratCmp,
  ratIsInt,
  ratIsZero,
  ratNeg,
  ratOne,
  ratSign,
  ratSub,
} from "../numbers/rational.ts";
import { simplifyPower } from "../simplify/power.ts";
import { simplifyProduct } from "../simplify/product.ts";
import { simplifySum } from "../simplify/sum.ts";
import { type Expr, exactNum, numOf, oneExpr } from "../tree/expr.ts";
import { canonicalKey } from "../tree/identity.ts";
import { baseExp } from "../tree/order.ts";

/** The bases of a denominator by their keys, with positive exponents, in the order in which they came. */
type Bases = Map<string, readonly [base: Expr, exponent: Rational]>;

/**
 * Stands for n / (dint · product of the bases in den). The whole number is kept apart because it
 * is combined by common multiples and not by matching keys.
 */
interface SplitProduct {
  readonly n: Expr;
  readonly den: Bases;
  readonly dint: bigint;
}

/**
 * Shared by all terms without a denominator, so it must never be written to; `addBase` is only
 * given maps made freshly in `splitProductDenominators`.
 */
const NO_BASES: Bases = new Map();

function addBase(den: Bases, base: Expr, exponent: Rational): void {
  // Exponents of an equal base add up: 1/x and 1/x^2 in one product give x with exponent 3.
  const key = canonicalKey(base);
  const known = den.get(key);
  den.set(key, [base, known ? ratAdd(known[1], exponent) : exponent]);
}

/**
 * A sum counts as a possible fraction because its terms may hold denominators; only the call of
 * `numDen` tells whether they do.
 */
const isFraction = (factor: Expr): boolean =>
  factor.k === "num"
    ? !ratIsInt(factor.q)
    : factor.k === "add" || (factor.k === "pow" && factor.e.k === "num" && ratSign(factor.e.q) < 0);

/** The numerator and the parts of the denominator of an expression that is no sum. */
function splitProductDenominators(e: Expr): SplitProduct {
  const factors = e.k === "mul" ? e.a : [e];
  if (!factors.some(isFraction)) return { n: e, den: NO_BASES, dint: 1n };
  const numerator: Expr[] = [];
  const den: Bases = new Map();
  let dint = 1n;
  for (const factor of factors) {
    if (factor.k === "num") {
      dint *= factor.q.d;
      numerator.push(exactNum(factor.q.n));
    } else if (factor.k === "pow" && factor.e.k === "num" && ratSign(factor.e.q) < 0)
      addBase(den, factor.b, ratNeg(factor.e.q));
    else if (factor.k === "add") {
      // The inner denominator is taken apart again, so that its bases can merge with those of the
      // other factors instead of staying one opaque product.
      const [n, d] = numDen(factor);
      numerator.push(n);
      for (const part of d.k === "mul" ? d.a : [d]) {
        const [base, exponent] = baseExp(part);
        // The number in a denominator made by `denominatorOf` is whole, so its numerator is all
        // there is to multiply in.
        if (part.k === "num") dint *= part.q.n;
        else if (exponent.k === "num") addBase(den, base, exponent.q);
        else addBase(den, part, ratOne);
      }
    } else numerator.push(factor);
  }
  return { n: simplifyProduct(numerator), den, dint };
}

function denominatorOf(dint: bigint, den: Bases): Expr {
  if (den.size === 0) return exactNum(dint);
  const powers = [...den.values()].map(([base, exponent]) => simplifyPower(base, numOf(exponent)));
  return simplifyProduct([exactNum(dint), ...powers]);
}

/** Numerator and denominator of the expression over one common denominator; nothing is expanded. */
export function numDen(e: Expr): [numerator: Expr, denominator: Expr] {
  if (e.k !== "add") {
    const { n, den, dint } = splitProductDenominators(e);
    return [n, denominatorOf(dint, den)];
  }
  const terms = e.a.map(splitProductDenominators);
  // Without any denominator the numerators are just added, and the caller gets exactly 1 as the
  // denominator.
  if (terms.every((term) => term.dint === 1n && term.den.size === 0))
    return [simplifySum(terms.map((term) => term.n)), oneExpr];
  // For a/(b·c^2) − 1/(b^3·c) this collects b with 3 and c with 2, so the numerators become a·b^2
  // and −c.
  const common: Bases = new Map();
  let dint = 1n;
  for (const term of terms) {
    dint = bigLcm(dint, term.dint);
    for (const [key, entry] of term.den) {
      const known = common.get(key);
      if (!known || ratCmp(entry[1], known[1]) > 0) common.set(key, entry);
    }
  }
  const numerators = terms.map((term) => {
    // The division is exact, since `dint` is a multiple of each term's number: in x/2 + 1/3 it is
    // 6, and the terms are multiplied by 3 and 2.
    const factors = [term.n, exactNum(dint / term.dint)];
    for (const [key, [base, exponent]] of common) {
      const own = term.den.get(key);
      // Never negative, because `common` holds the highest exponent of each base; a term that
      // lacks the base needs the full power.
      const missing = own ? ratSub(exponent, own[1]) : exponent;
      if (!ratIsZero(missing)) factors.push(simplifyPower(base, numOf(missing)));
    }
    return simplifyProduct(factors);
  });
  return [simplifySum(numerators), denominatorOf(dint, common)];
}
