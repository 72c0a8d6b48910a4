import { usualSign } from "../../calculus/usualSign.ts";
import { callFunction } from "../../simplify/functions.ts";
import { infinitySign, signedInfinity } from "../../simplify/infinitySign.ts";
import { mul } from "../../simplify/product.ts";
import { type Expr, infExpr, oneExpr, sym, undefExpr } from "../../tree/expr.ts";
import { children, containsCall, freeOf, hasFloat, isConstant } from "../../tree/traversal.ts";
import { numericSign } from "../../values/evaluate.ts";
import { computeLimit } from "../computeLimit.ts";

/** The sign of a limit that isn't 0; null when it is 0 or unknown. */
function signOfLimit(limit: Expr): number | null {
  if (limit.k === "undef" || hasFloat(limit) || containsCall(limit, "limit")) return null;
  return infinitySign(limit) || numericSign(limit) || null;
}

/** A limit takes a^k for the power of a positive number; among the terms of a sum, a may be negative. */
function mayAlternate(f: Expr, k: string): boolean {
  if (freeOf(f, k)) return false;
  if (f.k === "pow" && !freeOf(f.e, k) && freeOf(f.b, k) && !isConstant(f.b) && usualSign(f.b) !== 1)
    return true;
  return children(f).some((child) => mayAlternate(child, k));
}

/**
 * Terms that don't tend to 0 have no sum, and neither have terms that stay above a multiple of 1/k or 1/(k·ln(k)).
 * Null when nothing of the kind is known.
 */
export function divergenceTest(f: Expr, k: string): Expr | null {
  if (mayAlternate(f, k)) return null;
  const index = sym(k);
  const limit = computeLimit(f, k, infExpr);
  if (limit.k === "undef") return undefExpr;
  for (const weight of [oneExpr, index, mul(index, callFunction("ln", index))]) {
    const sign = signOfLimit(computeLimit(mul(weight, f), k, infExpr));
    if (sign !== null) return signedInfinity(sign);
  }
  return null;
}
