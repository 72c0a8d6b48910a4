/*
 * Supplies the comparators that put the terms of sums and the factors of products into a fixed
 * order. `termOrder` compares ranks: a term loses its numeric coefficient, the other factors are
 * weighed by base, and the result is stored on the node, so a sort builds it once. `factorOrder`
 * compares classes of bases, then uses `termOrder` for two sums and canonical keys as the last
 * resort. Stored ranks are never refreshed, so nodes must not change afterwards.
 */
import { ratToNumber } from "../numbers/rational.ts";
import { type Expr, isNumberNode, oneExpr, productOf } from "./expr.ts";
import { canonicalKey } from "./identity.ts";

export function baseExp(x: Expr): [base: Expr, exponent: Expr] {
  return x.k === "pow" ? [x.b, x.e] : [x, oneExpr];
}

/** The numeric coefficient and what it multiplies; a pure number multiplies nothing. */
export function splitCoef(x: Expr): [coefficient: Expr, rest: Expr | null] {
  if (isNumberNode(x)) return [x, null];
  // Only the first factor is looked at, so a product must already have its number in front: 3*x*y
  // splits into 3 and x*y.
  if (x.k === "mul" && isNumberNode(x.a[0]!)) return [x.a[0]!, productOf(x.a.slice(1))];
  return [oneExpr, x];
}

/** What decides a term's place in a sum; worked out once a term. */
export interface TermRank {
  readonly total: number;
  /** Plain names first, each group in the order of its characters. */
  readonly weights: readonly (readonly [key: string, weight: number])[];
  readonly termClass: number;
  readonly key: string;
}

const compareText = (a: string, b: string): number => (a < b ? -1 : a > b ? 1 : 0);
const isDerived = (key: string): boolean => key.charCodeAt(0) === 126;

function compareKeys(a: string, b: string): number {
  const derived = Number(isDerived(a)) - Number(isDerived(b));
  return derived !== 0 ? derived : compareText(a, b);
}

/**
 * Adds one factor's exponent to the weight of its base. Numbers and i add nothing. A base that is
 * e or no symbol at all gets a key starting with `~`, which sorts it behind plain names. A
 * symbolic exponent counts as 1: x^n adds 1 to x, while sin(x)^2 adds 2 to `~sin(x)`.
 */
function weigh(factor: Expr, weights: Map<string, number>): void {
  const [base, exponent] = baseExp(factor);
  if (isNumberNode(base) || (base.k === "sym" && base.s === "i")) return;
  const exact = exponent.k === "num" ? ratToNumber(exponent.q) : 1;
  let key: string;
  let weight = exact;
  if (base.k !== "sym") key = `~${canonicalKey(base)}`;
  else if (base.s === "e") {
    key = "~e";
    weight = 1;
  } else {
    key = base.s;
    if (exponent.k === "flt") weight = exponent.v;
  }
  weights.set(key, (weights.get(key) ?? 0) + weight);
}

function classOf(factors: readonly Expr[], isNumber: boolean): number {
  if (factors.some((factor) => factor.k === "sym" && factor.s === "i")) return 3;
  if (isNumber) return 2;
  return factors.some((factor) => factor.k === "pow" && isNumberNode(factor.b)) ? 1 : 0;
}

function makeRank(x: Expr): TermRank {
  const rest = splitCoef(x)[1];
  const factors = rest === null ? [] : rest.k === "mul" ? rest.a : [rest];
  const weights = new Map<string, number>();
  for (const factor of factors) weigh(factor, weights);
  let total = 0;
  // Derived keys and negative weights count half their size: x^2*sin(x) totals 2 + 1/2 = 2.5, and
  // e^x totals 0.5, below x but above a plain number.
  for (const [key, weight] of weights) total += !isDerived(key) && weight > 0 ? weight : Math.abs(weight) / 2;
  return {
    total,
    weights: [...weights].sort((a, b) => compareKeys(a[0], b[0])),
    termClass: classOf(factors, rest === null),
    key: canonicalKey(rest ?? x),
  };
}

function rankOf(x: Expr): TermRank {
  x.cachedRank ??= makeRank(x);
  return x.cachedRank;
}

function compareWeights(key: string, a: number, b: number): number {
  return isDerived(key) || a < 0 || b < 0 ? Math.abs(b) - Math.abs(a) : b - a;
}

/** Orders the terms of a sum: descending degree, then names, surds before plain numbers, i last. */
export function termOrder(x: Expr, y: Expr): number {
  const a = rankOf(x);
  const b = rankOf(y);
  if (a.total !== b.total) return b.total - a.total;
  let i = 0;
  let j = 0;
  // Walks both sorted lists in step; a key missing on one side weighs 0 there. For x^2 against x*y
  // the totals tie at 2, then x weighs 2 against 1, so x^2 goes first.
  while (i < a.weights.length || j < b.weights.length) {
    const left = a.weights[i];
    const right = b.weights[j];
    const side = left === undefined ? 1 : right === undefined ? -1 : compareKeys(left[0], right[0]);
    const key = (side <= 0 ? left : right)![0];
    const order = compareWeights(key, side <= 0 ? left![1] : 0, side >= 0 ? right![1] : 0);
    if (order !== 0) return order;
    if (side <= 0) i++;
    if (side >= 0) j++;
  }
  // Terms that differ only in their coefficient, such as 2*x and 3*x, end here with 0.
  return a.termClass - b.termClass || compareText(a.key, b.key);
}

function factorClass(base: Expr): number {
  switch (base.k) {
    case "num":
    case "flt":
      return 1;
    case "sym":
      return base.s === "i" ? 2 : base.s === "π" ? 3 : base.s === "e" ? 7 : 4;
    case "add":
      return 5;
    case "fn":
      return 6;
    default:
      return 8;
  }
}

/** Orders the factors of a product: numbers, surds, i, π, symbols, sums, calls, powers of e. */
export function factorOrder(a: Expr, b: Expr): number {
  const baseA = a.k === "pow" ? a.b : a;
  const baseB = b.k === "pow" ? b.b : b;
  const classA = isNumberNode(a) ? 0 : factorClass(baseA);
  const classB = isNumberNode(b) ? 0 : factorClass(baseB);
  if (classA !== classB) return classA - classB;
  if (baseA.k === "add" && baseB.k === "add") {
    // The swapped arguments turn the order round: the sum with the lower leading term comes first,
    // x+1 before x^2+1.
    const first = termOrder(baseB.a[0]!, baseA.a[0]!);
    if (first !== 0) return first;
  }
  return (
    compareText(canonicalKey(baseA), canonicalKey(baseB)) || compareText(canonicalKey(a), canonicalKey(b))
  );
}
