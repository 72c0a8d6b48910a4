import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { casFail } from "../../tree/errors.ts";
import { type Expr, exactNum, isInteger, smallInt } from "../../tree/expr.ts";
import { isSearchOver, withSearchTime } from "../../tree/searchTime.ts";
import { isConstant, substitute } from "../../tree/traversal.ts";

const MILLISECONDS = 2500;
const LONGEST_RANGE = 2000;

/** The whole numbers at both ends of a range that is short enough to be written out, or null. */
export function shortRange(lo: Expr, hi: Expr): [first: number, last: number] | null {
  const [first, last] = [smallInt(lo), smallInt(hi)];
  return first !== null && last !== null && last - first <= LONGEST_RANGE ? [first, last] : null;
}

/** A bound between two whole numbers, or without an end below, has no rule. */
export function mayBeWhole(bound: Expr): boolean {
  return !isConstant(bound) || isInteger(bound) || smallInt(bound) !== null;
}

/** The term at every index of the range. */
export function termByTerm(f: Expr, k: string, [first, last]: readonly [number, number]): Expr[] {
  return withSearchTime(MILLISECONDS, () =>
    Array.from({ length: last - first + 1 }, (_, i) => {
      if (isSearchOver()) casFail("Too complex");
      return autoSimplify(substitute(f, new Map([[k, exactNum(first + i)]])));
    }),
  );
}
