/*
 * Works out a sign by recursion over the tree, with null for a sign that is unknown and for a
 * constant that is zero.
 */
import { isPositiveSymbol } from "../tree/assumedSymbol.ts";
import { type Expr, eExpr, isInteger } from "../tree/expr.ts";
import { hasImaginary, isConstant } from "../tree/traversal.ts";
import { numericSign } from "../values/evaluate.ts";

/** The sign that an expression has for all values of its letters but single ones: a² + 1 and a² are positive. */
export function usualSign(e: Expr): -1 | 1 | null {
  if (isConstant(e)) return numericSign(e) || null;
  if (hasImaginary(e)) return null;
  switch (e.k) {
    case "add": {
      const signs = new Set(e.a.map(usualSign));
      const [only] = signs;
      return signs.size === 1 ? (only ?? null) : null;
    }
    case "mul":
      // Equal signs give 1 and unequal ones −1, so −1 and −1 make 1. One null stays null to the
      // end, because product && then skips the other factors.
      return e.a.reduce<-1 | 1 | null>((product, factor) => {
        const sign = product && usualSign(factor);
        return sign && (product === sign ? 1 : -1);
      }, 1);
    case "pow":
      if (e.b === eExpr || (isInteger(e.e) && e.e.k === "num" && e.e.q.n % 2n === 0n)) return 1;
      return usualSign(e.b) === 1 ? 1 : null;
    default:
      return (e.k === "fn" && e.f === "abs") || isPositiveSymbol(e) ? 1 : null;
  }
}
