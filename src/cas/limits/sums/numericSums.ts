import { type Expr, flt, infExpr, zeroExpr } from "../../tree/expr.ts";
import { compileReal } from "../../values/evaluate.ts";
import { computeLimit } from "../computeLimit.ts";
import { extrapolate } from "../extrapolate.ts";

/** 2^17 terms, with a partial sum at every power of 2. */
const DOUBLINGS = 17;
const FIRST_PARTIAL_SUM = 3;
const AGREEMENT = 1e-12;
/** In a row: a wave may be near 0 now and then. */
const ENOUGH_NEGLIGIBLE = 10;
const MOST_TERMS = 5000000;

/** Adds without losing the digits that a large total would swallow. */
class ExactTotal {
  private sum = 0;
  private lost = 0;

  add(term: number): void {
    const next = this.sum + term;
    this.lost += Math.abs(this.sum) >= Math.abs(term) ? this.sum - next + term : term - next + this.sum;
    this.sum = next;
  }

  get value(): number {
    return this.sum + this.lost;
  }
}

/** The sum to ∞ as a float, when the partial sums show where they are going. */
export function numericSeries(f: Expr, k: string, lo: number): Expr | null {
  const term = compileReal(f, k);
  const last = 2 ** DOUBLINGS;
  if (computeLimit(f, k, infExpr) !== zeroExpr) return null;
  const total = new ExactTotal();
  const partialSums: number[] = [];
  let negligible = 0;
  for (let count = 1; count <= last; count++) {
    const value = term(lo + count - 1);
    if (!Number.isFinite(value)) return null;
    total.add(value);
    // Further out, k! and k^k have no values left that could be divided.
    negligible = Math.abs(value) * count * count < 1e-17 * Math.abs(total.value) ? negligible + 1 : 0;
    if (negligible === ENOUGH_NEGLIGIBLE) return flt(total.value);
    if (count >= 2 ** FIRST_PARTIAL_SUM && (count & (count - 1)) === 0) partialSums.push(total.value);
  }
  const limit = extrapolate(partialSums, AGREEMENT);
  return limit === null ? null : flt(limit);
}

/** A long range, term by term; null where a term has no value or the range would keep the page waiting. */
export function numericSum(f: Expr, k: string, lo: number, hi: number): Expr | null {
  if (hi - lo >= MOST_TERMS) return null;
  const term = compileReal(f, k);
  const total = new ExactTotal();
  for (let i = lo; i <= hi; i++) total.add(term(i));
  return Number.isFinite(total.value) ? flt(total.value) : null;
}
