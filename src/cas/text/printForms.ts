import { ratAbs, ratNeg, ratSign, ratText } from "../numbers/rational.ts";
import { looksNegative } from "../simplify/numbers.ts";
import {
  type Expr,
  exactNum,
  flt,
  isExactOne,
  isInteger,
  isNegativeNumber,
  type NumNode,
  numOf,
  type PowNode,
  powOf,
  productOf,
  smallInt,
  sumOf,
} from "../tree/expr.ts";
import { isConstant } from "../tree/traversal.ts";
import { formatFloat } from "./formatFloat.ts";

/** Printing levels: a form gets parentheses where its place asks for a higher one. */
export const LEVEL = {
  top: 0,
  and: 1,
  relation: 2,
  sum: 3,
  product: 4,
  factor: 5,
  power: 6,
  base: 7,
  atom: 8,
} as const;

const isRoot = (x: Expr): boolean => x.k === "pow" && x.e.k === "num" && !isInteger(x.e);

/**
 * Inside another form a sum begins with a term that doesn't read negative: √(1 − x²). With letters a root stays
 * behind, as in (−b + √(b² − 4ac))/(2a), and a longer sum keeps its powers in order.
 */
export function positiveFirst(x: Expr): Expr {
  if (x.k !== "add" || !looksNegative(x.a[0]!)) return x;
  const place = x.a.findIndex((term) => !looksNegative(term));
  if (place < 0 || ((isRoot(x.a[place]!) || x.a.length > 2) && !isConstant(x))) return x;
  return sumOf([x.a[place]!, ...x.a.filter((_, i) => i !== place)]);
}

/** √2 − 1 instead of −1 + √2, while −x² + 1 keeps its powers in order. */
export const constantFirst = (x: Expr): Expr => (isConstant(x) ? positiveFirst(x) : x);

/** The opposite of a term that reads negative, written without its minus. */
export function withoutMinus(x: Expr): Expr {
  if (x.k === "num") return numOf(ratNeg(x.q));
  if (x.k === "flt") return flt(-x.v);
  if (x.k !== "mul") return x;
  const first = withoutMinus(x.a[0]!);
  return positiveFirst(productOf(isExactOne(first) ? x.a.slice(1) : [first, ...x.a.slice(1)]));
}

/** A term of a sum reads negative as a negative number or a product led by one. */
export function readsNegative(term: Expr): boolean {
  return term.k !== "add" && looksNegative(term);
}

/** 2.5·10^400, which no double holds, is printed as a float is: 2.5E400. */
export function longFloat(x: Expr): string | null {
  if (x.k !== "mul" || x.a.length !== 2) return null;
  const [mantissa, power] = x.a as [Expr, Expr];
  if (mantissa.k !== "flt" || power.k !== "pow" || power.e.k !== "num") return null;
  const isTen = power.b.k === "flt" ? power.b.v === 10 : smallInt(power.b) === 10;
  return isTen && isInteger(power.e)
    ? `${formatFloat(mantissa.v).replace("E0", "")}E${ratText(power.e.q)}`
    : null;
}

export interface Fraction {
  readonly isNegative: boolean;
  readonly above: readonly Expr[];
  readonly below: readonly Expr[];
}

/** A product, or a power with a negative exponent, as sign, numerator and denominator. */
export function splitFraction(x: Expr): Fraction {
  const factors = x.k === "mul" ? x.a : [x];
  const above: Expr[] = [];
  const below: Expr[] = [];
  let isNegative = false;
  for (const factor of factors) {
    if (factor.k === "num") {
      const size = ratAbs(factor.q);
      if (ratSign(factor.q) < 0) isNegative = !isNegative;
      if (size.n !== 1n) above.push(exactNum(size.n));
      if (size.d !== 1n) below.push(exactNum(size.d));
    } else if (factor.k === "flt") {
      if (factor.v < 0) isNegative = !isNegative;
      if (Math.abs(factor.v) !== 1 || factors.length === 1) above.push(flt(Math.abs(factor.v)));
    } else if (factor.k === "pow" && isNegativeNumber(factor.e)) {
      const exponent = withoutMinus(factor.e);
      below.push(isExactOne(exponent) ? factor.b : powOf(factor.b, exponent));
    } else above.push(factor);
  }
  return { isNegative, above, below };
}

/** The n of an exponent 1/n that is written as a root. */
export function rootIndex({ e }: PowNode): number | null {
  if (e.k !== "num" || e.q.smallN !== 1) return null;
  return e.q.smallD >= 2 && e.q.smallD < 1000 ? e.q.smallD : null;
}

const BARE_CALLS = new Set(["abs", "factorial"]);

/** A base that needs parentheses though its own level is high enough: (sin(x))^2, (1/2)^x. */
export function needsParentheses(base: Expr): boolean {
  return base.k === "fn" ? !BARE_CALLS.has(base.f) : base.k === "num" && !isWhole(base);
}

const isWhole = (x: NumNode): boolean => x.q.d === 1n;

/** A radicand that may stand bare under a root sign: √2, √x. */
export function isSimpleRadicand(x: Expr): boolean {
  return x.k === "sym" || (x.k === "num" && isWhole(x) && ratSign(x.q) >= 0);
}

export const isNegativePower = (x: PowNode): boolean => isNegativeNumber(x.e);
