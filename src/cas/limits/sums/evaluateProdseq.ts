/*
 * Evaluates a product over an index. A range that shortRange accepts is multiplied out term by
 * term, with 1 for an empty one. Other ranges go to closedForm, directly for a finite bound and
 * through partialLimit with a symbolic last index for an infinite one. What stays unsolved comes
 * back as a prodseq call.
 */
import { factorsIn } from "../../calculus/factorsIn.ts";
import { callFunction } from "../../simplify/functions.ts";
import { infinitySign } from "../../simplify/infinitySign.ts";
import { power } from "../../simplify/power.ts";
import { mul, simplifyProduct } from "../../simplify/product.ts";
import { add, subtract } from "../../simplify/sum.ts";
import { callOf, type Expr, oneExpr, smallInt, sym } from "../../tree/expr.ts";
import { containsCall, freeOf, isConstant } from "../../tree/traversal.ts";
import { evaluateSigma } from "./evaluateSigma.ts";
import { partialLimit } from "./partialLimit.ts";
import { rationalProduct } from "./rationalProduct.ts";
import { mayBeWhole, shortRange, termByTerm } from "./termByTerm.ts";

const LOWEST_START = -1000;

function closedForm(f: Expr, k: string, lo: Expr, hi: Expr): Expr | null {
  const constants = factorsIn(f).filter((factor) => freeOf(factor, k) && !isConstant(factor));
  // Both groups must be non-empty: without constants the recursion would get the same product
  // again, and a product of constants alone is left to the freeOf branch below. For a·k from 1 to
  // n, a gives a^n and the rest gives n!.
  if (constants.length > 0 && constants.length < factorsIn(f).length) {
    const rest = simplifyProduct(factorsIn(f).filter((factor) => !constants.includes(factor)));
    const product = closedForm(rest, k, lo, hi);
    return product && mul(power(simplifyProduct(constants), add(subtract(hi, lo), oneExpr)), product);
  }
  if (f.k === "sym" && f.s === k && lo === oneExpr) return callFunction("factorial", hi);
  if (freeOf(f, k)) return power(f, add(subtract(hi, lo), oneExpr));
  if (f.k === "pow" && freeOf(f.b, k)) {
    // Factors with a fixed base multiply by adding exponents: 2^k from 1 to n becomes 2^(n·(n +
    // 1)/2). An exponent sum that is still a sigma call counts as no closed form.
    const exponent = evaluateSigma(f.e, k, lo, hi);
    return containsCall(exponent, "sigma") ? null : power(f.b, exponent);
  }
  const first = smallInt(lo);
  return first === null || first < LOWEST_START ? null : rationalProduct(f, k, first, hi);
}

/** The product of the factor over the index; the call itself when it can't be told. */
export function evaluateProdseq(factor: Expr, index: string, lo: Expr, hi: Expr): Expr {
  const range = shortRange(lo, hi);
  if (range !== null)
    return range[1] < range[0] ? oneExpr : simplifyProduct(termByTerm(factor, index, range));
  const product = !mayBeWhole(lo)
    ? null
    : infinitySign(hi) > 0
      ? partialLimit((last) => closedForm(factor, index, lo, last))
      : mayBeWhole(hi)
        ? closedForm(factor, index, lo, hi)
        : null;
  // 5000! is larger than every float, but it isn't infinite.
  const hasOverflowed = product?.k === "flt" && !Number.isFinite(product.v);
  return product && !hasOverflowed ? product : callOf("prodseq", [factor, sym(index), lo, hi]);
}
