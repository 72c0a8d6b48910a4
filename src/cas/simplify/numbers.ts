import { ratAdd, ratIsZero, ratMul, ratNeg, ratSign, ratToNumber } from "../numbers/rational.ts";
import { type Expr, type FltNode, flt, isNegativeNumber, type NumNode, numOf } from "../tree/expr.ts";

export type NumberNode = NumNode | FltNode;

export function numValue(x: NumberNode): number {
  return x.k === "num" ? ratToNumber(x.q) : x.v;
}

/** Exact while both are exact; a float makes a float. */
export function numAdd(a: NumberNode, b: NumberNode): NumberNode {
  if (a.k === "num" && b.k === "num") {
    if (ratIsZero(a.q)) return b;
    return ratIsZero(b.q) ? a : numOf(ratAdd(a.q, b.q));
  }
  return flt(numValue(a) + numValue(b));
}

export function numMul(a: NumberNode, b: NumberNode): NumberNode {
  if (a.k === "num" && b.k === "num") {
    if (a.q.smallN === 1 && a.q.smallD === 1) return b;
    return b.q.smallN === 1 && b.q.smallD === 1 ? a : numOf(ratMul(a.q, b.q));
  }
  return flt(numValue(a) * numValue(b));
}

export function numNegate(x: NumberNode): NumberNode {
  return x.k === "num" ? numOf(ratNeg(x.q)) : flt(-x.v);
}

export function numSign(x: NumberNode): -1 | 0 | 1 {
  if (x.k === "num") return ratSign(x.q);
  return x.v > 0 ? 1 : x.v < 0 ? -1 : 0;
}

/** Reads with a leading minus: a negative number, a product led by one, or a sum that begins so. */
export function looksNegative(x: Expr): boolean {
  if (x.k === "add") return looksNegative(x.a[0]!);
  return isNegativeNumber(x.k === "mul" ? x.a[0]! : x);
}
