import { ratAbs, ratNeg, ratSign } from "../numbers/rational.ts";
import { looksNegative } from "../simplify/numbers.ts";
import {
  type Expr,
  exactNum,
  flt,
  isExactOne,
  isNegativeNumber,
  type NumNode,
  numOf,
  type PowNode,
  powOf,
  productOf,
  sumOf,
} from "../tree/expr.ts";
import { isConstant } from "../tree/traversal.ts";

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

/** √2 − 1 instead of −1 + √2: a constant sum begins with a term that doesn't read negative. */
export function positiveFirst(x: Expr): Expr {
  if (x.k !== "add" || !isConstant(x) || !looksNegative(x.a[0]!)) return x;
  const place = x.a.findIndex((term) => !looksNegative(term));
  return place < 0 ? x : sumOf([x.a[place]!, ...x.a.filter((_, i) => i !== place)]);
}

/** The opposite of a term that reads negative, written without its minus. */
export function withoutMinus(x: Expr): Expr {
  if (x.k === "num") return numOf(ratNeg(x.q));
  if (x.k === "flt") return flt(-x.v);
  if (x.k !== "mul") return x;
  const first = withoutMinus(x.a[0]!);
  return productOf(isExactOne(first) ? x.a.slice(1) : [first, ...x.a.slice(1)]);
}

/** A term of a sum reads negative as a negative number or a product led by one. */
export function readsNegative(term: Expr): boolean {
  return term.k !== "add" && looksNegative(term);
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
