import { infinitySign } from "../../calculus/infinitySign.ts";
import { callFunction } from "../../simplify/functions.ts";
import { power } from "../../simplify/power.ts";
import { simplifyProduct } from "../../simplify/product.ts";
import { add, subtract } from "../../simplify/sum.ts";
import { callOf, type Expr, infExpr, oneExpr, smallInt, sym } from "../../tree/expr.ts";
import { containsCall, freeOf, isConstant } from "../../tree/traversal.ts";
import { computeLimit } from "../computeLimit.ts";
import { rationalProduct } from "./rationalProduct.ts";
import { shortRange, termByTerm } from "./termByTerm.ts";

const LOWEST_START = -1000;
/** Stands for the last index while it grows; nobody can type it. */
const LAST = "last#";

function closedForm(f: Expr, k: string, lo: Expr, hi: Expr): Expr | null {
  if (f.k === "sym" && f.s === k && lo === oneExpr) return callFunction("factorial", hi);
  if (freeOf(f, k)) return power(f, add(subtract(hi, lo), oneExpr));
  const first = smallInt(lo);
  return first === null || first < LOWEST_START ? null : rationalProduct(f, k, first, hi);
}

function infiniteProduct(f: Expr, k: string, lo: Expr): Expr | null {
  const partial = closedForm(f, k, lo, sym(LAST));
  const limit = partial && computeLimit(partial, LAST, infExpr);
  return limit && !containsCall(limit, "limit") ? limit : null;
}

/** The product of the factor over the index; the call itself when it can't be told. */
export function evaluateProdseq(factor: Expr, index: string, lo: Expr, hi: Expr): Expr {
  const range = shortRange(lo, hi);
  if (range !== null)
    return range[1] < range[0] ? oneExpr : simplifyProduct(termByTerm(factor, index, range));
  const isUsable = (bound: Expr): boolean => !isConstant(bound) || smallInt(bound) !== null;
  const product = !isUsable(lo)
    ? null
    : infinitySign(hi) > 0
      ? infiniteProduct(factor, index, lo)
      : isUsable(hi)
        ? closedForm(factor, index, lo, hi)
        : null;
  // 5000! is larger than every float, but it isn't infinite.
  const hasOverflowed = product?.k === "flt" && !Number.isFinite(product.v);
  return product && !hasOverflowed ? product : callOf("prodseq", [factor, sym(index), lo, hi]);
}
