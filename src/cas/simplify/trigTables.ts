/*
 * Holds closed forms of sines and tangents and answers them by their step number n, which stands
 * for the angle n·π/120. An entry is a function that builds a raw tree; lookUp runs it when n is
 * first asked for, simplifies the tree and keeps the result. Steps without an entry give null, so
 * the caller has to look for another way.
 */
import { type Expr, exactNum, powOf, productOf, sumOf } from "../tree/expr.ts";
import { autoSimplify } from "./autoSimplify.ts";

const half = exactNum(1, 2);
/**
 * This and the helpers below only build nodes. Nothing is simplified until lookUp hands the
 * finished tree to autoSimplify.
 */
const root = (x: Expr | number): Expr => powOf(typeof x === "number" ? exactNum(x) : x, half);
const times = (...factors: Expr[]): Expr => productOf(factors);
const plus = (...terms: Expr[]): Expr => sumOf(terms);
const quarter = exactNum(1, 4);
const minus = exactNum(-1);

/** sin(n·π/120) for the angles from 0° to 90° that have a closed form in square roots. */
const SINES: readonly (readonly [n: number, value: () => Expr])[] = [
  [0, () => exactNum(0)],
  [10, () => times(quarter, plus(root(6), times(minus, root(2))))],
  [12, () => times(quarter, plus(root(5), minus))],
  [15, () => times(half, root(plus(exactNum(2), times(minus, root(2)))))],
  [20, () => half],
  [24, () => times(quarter, root(plus(exactNum(10), times(exactNum(-2), root(5)))))],
  [30, () => times(half, root(2))],
  [36, () => times(quarter, plus(root(5), exactNum(1)))],
  [40, () => times(half, root(3))],
  [45, () => times(half, root(plus(exactNum(2), root(2))))],
  [48, () => times(quarter, root(plus(exactNum(10), times(exactNum(2), root(5)))))],
  [50, () => times(quarter, plus(root(6), root(2)))],
  [60, () => exactNum(1)],
];

/** tan(n·π/120) where the ratio of the sines would stay nested. */
const TANGENTS: readonly (readonly [n: number, value: () => Expr])[] = [
  [12, () => root(plus(exactNum(1), times(exactNum(-2, 5), root(5))))],
  [15, () => plus(root(2), minus)],
  [24, () => root(plus(exactNum(5), times(exactNum(-2), root(5))))],
  [36, () => root(plus(exactNum(1), times(exactNum(2, 5), root(5))))],
  [45, () => plus(root(2), exactNum(1))],
  [48, () => root(plus(exactNum(5), times(exactNum(2), root(5))))],
];

function lookUp(table: typeof SINES): (n: number) => Expr | null {
  // Built at the first question: while the modules load, the simplifier isn't complete yet.
  const built = new Map<number, Expr>();
  const makers = new Map(table);
  // Step 45 is 67.5°: the first question for it in the tangent table builds √2+1, and later ones
  // return the same node.
  return (n) => {
    const known = built.get(n);
    if (known) return known;
    const make = makers.get(n);
    if (!make) return null;
    const value = autoSimplify(make());
    built.set(n, value);
    return value;
  };
}

export const sinTable = lookUp(SINES);
/**
 * Steps such as 20, 30 and 40 are missing here because the sine table gives a simple ratio for
 * them.
 */
export const tanTable = lookUp(TANGENTS);
