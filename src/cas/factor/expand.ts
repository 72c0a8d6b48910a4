/*
 * Multiplies out products and whole powers of sums from the inside outwards. Expansion first asks
 * whether anything in the tree can open, and hands the expression to the simplifier if not.
 * Otherwise children are expanded before their parent, and products and powers go to their own
 * routines. Both of these try the sparse polynomial form first and fall back on multiplying term
 * by term with the simplifier. That slower way ends in a last pass, which reopens sums that the
 * simplifier brought back.
 */
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { simplifyFunction } from "../simplify/functions.ts";
import { simplifyPower } from "../simplify/power.ts";
import { simplifyProduct } from "../simplify/product.ts";
import { simplifySum } from "../simplify/sum.ts";
import { type Expr, type MulNode, oneExpr, type PowNode, smallInt } from "../tree/expr.ts";
import { sameExpr } from "../tree/identity.ts";
import { mapChildren } from "../tree/traversal.ts";
import { codePolynomials, multiplySparse, type SparsePoly } from "./sparsePolynomial.ts";

/**
 * Bounds the term products formed at one go, counted before like terms are collected. Beyond it
 * the product or power stays unexpanded.
 */
const MOST_TERMS = 20000;
const HIGHEST_POWER = 64;

export function termsOf(e: Expr): readonly Expr[] {
  return e.k === "add" ? e.a : [e];
}

/** The factors of all terms. */
const partsOf = (e: Expr): readonly Expr[] =>
  termsOf(e).flatMap((term) => (term.k === "mul" ? term.a : [term]));

/**
 * Gives the exponent as a number from 2 to 64, and null for anything else, so negative, fractional
 * and symbolic powers are left closed.
 */
function expandablePower(exponent: Expr): number | null {
  const k = smallInt(exponent);
  return k !== null && k > 1 && k <= HIGHEST_POWER ? k : null;
}

const isSumPower = (e: Expr): boolean => e.k === "pow" && e.b.k === "add" && expandablePower(e.e) !== null;

/** A product with a sum in it, or a whole power of a sum. */
function multipliesOut(e: Expr): boolean {
  return e.k === "mul" ? e.a.some((factor) => factor.k === "add" || isSumPower(factor)) : isSumPower(e);
}

function canExpand(e: Expr): boolean {
  switch (e.k) {
    case "add":
    case "fn":
      return e.a.some(canExpand);
    case "mul":
      return multipliesOut(e) || e.a.some(canExpand);
    case "pow":
      return isSumPower(e) || canExpand(e.b);
    // These kinds are always entered: expandExpr passes them to mapChildren, and each child then
    // decides for itself.
    case "rel":
    case "list":
    case "mat":
    case "logic":
      return true;
    default:
      return false;
  }
}

/**
 * Products of radicals can bring back a sum: √(x+1)·(y·√(x+1)+1) holds y·(x+1).
 * A power that was too large to multiply out before stays as it is.
 */
function settle(e: Expr, before: readonly Expr[]): Expr {
  // Without the comparison with the old factors, a power left closed for its size would count as
  // new, and expandExpr would be called on the same term without end.
  const isNew = (factor: Expr) =>
    (factor.k === "add" || isSumPower(factor)) && !before.some((old) => sameExpr(old, factor));
  const isOpen = (term: Expr) => (term.k === "mul" ? term.a.some(isNew) : term.k === "pow" && isNew(term));
  const terms = termsOf(e);
  return terms.some(isOpen) ? simplifySum(terms.map((term) => (isOpen(term) ? expandExpr(term) : term))) : e;
}

function expandProduct(e: MulNode): Expr {
  const factors = e.a.map(expandExpr);
  let count = 1;
  for (const factor of factors) {
    count *= termsOf(factor).length;
    // Gives back the product as it came, not the expanded factors. Two sums of 200 terms would
    // make 40000 products and stop here.
    if (count > MOST_TERMS) return e;
  }
  const exact = codePolynomials(factors.map(termsOf));
  if (exact !== null) return exact.write(exact.polys.reduce(multiplySparse));
  let products: Expr[] = [oneExpr];
  for (const factor of factors) {
    const terms = termsOf(factor);
    products = products.flatMap((product) => terms.map((term) => simplifyProduct([product, term])));
  }
  return settle(simplifySum(products), factors.flatMap(partsOf));
}

function expandPower(e: PowNode): Expr {
  const base = expandExpr(e.b);
  const k = expandablePower(e.e);
  // Expanding the base can collapse it to a single term, which leaves nothing to multiply out.
  if (k === null || base.k !== "add") return simplifyPower(base, e.e);
  const exact = codePolynomials([base.a], k);
  if (exact !== null) {
    const [factor] = exact.polys as [SparsePoly];
    let power = factor;
    for (let done = 1; done < k; done++) {
      // Checked before each multiplication: 6 terms times a base of 3 count as 18, even if fewer
      // remain after collecting.
      if (power.size * factor.size > MOST_TERMS) return simplifyPower(base, e.e);
      power = multiplySparse(power, factor);
    }
    return exact.write(power);
  }
  // The sum starts as the first power, so an exponent of 3 takes two rounds.
  let sum: Expr = base;
  for (let done = 1; done < k; done++) {
    const terms = termsOf(sum);
    if (terms.length * base.a.length > MOST_TERMS) return simplifyPower(base, e.e);
    sum = simplifySum(terms.flatMap((term) => base.a.map((other) => simplifyProduct([term, other]))));
  }
  return settle(sum, partsOf(base));
}

/** Multiplies out products and whole powers of sums, everywhere but in exponents. */
export function expandExpr(e: Expr): Expr {
  if (!canExpand(e)) return autoSimplify(e);
  switch (e.k) {
    case "add":
      return simplifySum(e.a.map(expandExpr));
    case "mul":
      return expandProduct(e);
    case "pow":
      return expandPower(e);
    case "fn":
      return simplifyFunction(e.f, e.a.map(expandExpr));
    default:
      return mapChildren(e, expandExpr);
  }
}
