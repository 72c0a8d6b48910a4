import { writtenRational } from "../numbers/decimals.ts";
import {
  type Rational,
  ratAdd,
  ratIsZero,
  ratMul,
  ratNeg,
  ratSign,
  ratToNumber,
} from "../numbers/rational.ts";
import { type Expr, type FltNode, flt, isNegativeNumber, type NumNode, numOf } from "../tree/expr.ts";

export type NumberNode = NumNode | FltNode;

export function numValue(x: NumberNode): number {
  return x.k === "num" ? ratToNumber(x.q) : x.v;
}

const exactValue = (x: NumberNode): Rational | null =>
  x.k === "num" ? x.q : Number.isFinite(x.v) ? writtenRational(x.v) : null;

/** The double, or the exact result of the written digits where no double can hold it: 2.5·10^400 isn't infinite. */
function floatResult(
  v: number,
  a: NumberNode,
  b: NumberNode,
  exactly: (p: Rational, q: Rational) => Rational,
): NumberNode {
  if (Number.isFinite(v)) return flt(v);
  const p = exactValue(a);
  const q = exactValue(b);
  return p && q ? numOf(exactly(p, q)) : flt(v);
}

/** Exact while both are exact; a float makes a float. */
export function numAdd(a: NumberNode, b: NumberNode): NumberNode {
  if (a.k === "num" && b.k === "num") {
    if (ratIsZero(a.q)) return b;
    return ratIsZero(b.q) ? a : numOf(ratAdd(a.q, b.q));
  }
  return floatResult(numValue(a) + numValue(b), a, b, ratAdd);
}

export function numMul(a: NumberNode, b: NumberNode): NumberNode {
  if (a.k === "num" && b.k === "num") {
    if (a.q.smallN === 1 && a.q.smallD === 1) return b;
    return b.q.smallN === 1 && b.q.smallD === 1 ? a : numOf(ratMul(a.q, b.q));
  }
  return floatResult(numValue(a) * numValue(b), a, b, ratMul);
}

export function numNegate(x: NumberNode): NumberNode {
  return x.k === "num" ? numOf(ratNeg(x.q)) : flt(-x.v);
}

export function numSign(x: NumberNode): -1 | 0 | 1 {
  if (x.k === "num") return ratSign(x.q);
  return x.v > 0 ? 1 : x.v < 0 ? -1 : 0;
}

export function isPositiveExact(x: Expr): x is NumNode {
  return x.k === "num" && ratSign(x.q) > 0;
}

/** Reads with a leading minus: a negative number, a product led by one, or a sum that begins so. */
export function looksNegative(x: Expr): boolean {
  if (x.k === "add") return looksNegative(x.a[0]!);
  return isNegativeNumber(x.k === "mul" ? x.a[0]! : x);
}
