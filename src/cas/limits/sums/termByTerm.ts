import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { casFail } from "../../tree/errors.ts";
import { type Expr, exactNum, FACT_UNDEF, isInteger, smallInt } from "../../tree/expr.ts";
import { isSearchOver, withSearchTime } from "../../tree/searchTime.ts";
import { isConstant, substitute } from "../../tree/traversal.ts";
import { compileReal } from "../../values/evaluate.ts";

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

const BEGINNING = 1000;

/** Whether a series begins with a term like 1/√0, of which a comparison of the terms far out says nothing. */
export function hasUndefinedTerm(f: Expr, k: string, first: number): boolean {
  const value = compileReal(f, k);
  for (let i = first; i < first + BEGINNING; i++) {
    if (Number.isFinite(value(i))) continue;
    // Further out, k! and k^k only have no doubles.
    return termByTerm(f, k, [i, i]).some((term) => (term.facts & FACT_UNDEF) !== 0);
  }
  return false;
}
