import { partFactor, sidesMerge, solveFromGuess, touchesZero } from "../../numeric/analysis/index.ts";
import { attempt, casFail } from "../tree/errors.ts";
import { type Expr, flt, type NodeKind, productOf } from "../tree/expr.ts";
import { withSearchTime } from "../tree/searchTime.ts";
import { freeVars, mapChildren } from "../tree/traversal.ts";
import { compileReal, evalReal } from "../values/evaluate.ts";
import { numericScan } from "./methods/numericScan.ts";
import { almostVanishes } from "./nearRoot.ts";
import { shortDecimal } from "./shortDecimal.ts";

const ROUNDED: readonly NodeKind[] = ["add", "mul", "pow", "fn"];

/** The expression with each of its parts changed a little. */
function variantOf(whole: Expr, seed: number): Expr {
  let next = seed;
  const change = (e: Expr): Expr => {
    const part = mapChildren(e, change);
    return ROUNDED.includes(e.k) ? productOf([flt(partFactor(next++)), part]) : part;
  };
  return change(whole);
}

const CLOSE = 1e-8;
const NEXT_TO_ZERO = 1e-15;
const BESIDE = 1e-9;

/** Whether every term is real at the place or, at the end of a curve, next to it: √(x+1) and √x at −10^20 aren't. */
function isRealAt(e: Expr, x: string, place: number): boolean {
  const terms = (e.k === "add" ? e.a : [e]).map((term) => compileReal(term, x));
  return [0, -BESIDE, BESIDE].some((step) => terms.every((f) => !Number.isNaN(f(place * (1 + step)))));
}

/** Far out, the two sides of an equation may differ by less than the last digit. */
const isApartAround = (e: Expr, x: string, place: number): boolean =>
  !sidesMerge(compileReal(e, x), (seed) => compileReal(variantOf(e, seed), x), place);

function rootFromGuess(e: Expr, x: string, guess: number): Expr | null {
  const f = compileReal(e, x);
  const found = attempt(() => solveFromGuess(f, guess));
  if (found === null || !Number.isFinite(found.x) || !isRealAt(e, x, found.x)) return null;
  // Steps towards a double root at 0 shrink for ever.
  const root = flt(Math.abs(found.x) < NEXT_TO_ZERO && f(0) === 0 ? 0 : shortDecimal(found.x));
  const value = Math.abs(found.leftMinusRight);
  // Being small is not enough: some functions are small everywhere, and e^(−x) becomes 0 among the doubles.
  const isRoot = found.bracketed
    ? almostVanishes(e, x, root) || (value > 0 && value < CLOSE)
    : almostVanishes(e, x, root) && touchesZero(f, root.v === 0 ? 0 : found.x);
  return isRoot && isApartAround(e, x, found.x) ? root : null;
}

const SEARCH_TIME = 3000;

/** One root of e in doubles: the leftmost between two bounds, else one near the guess. */
export function nSolve(e: Expr, x: string, guess?: number, lo?: number, hi?: number): Expr {
  if (freeVars(e).some((name) => name !== x)) casFail("No solution found");
  return withSearchTime(SEARCH_TIME, () => search(e, x, guess ?? 0, lo, hi));
}

function search(e: Expr, x: string, start: number, lo?: number, hi?: number): Expr {
  const isSolution = (root: Expr): boolean => isApartAround(e, x, evalReal(root));
  if (lo !== undefined && hi !== undefined) {
    const first = numericScan(e, x, lo, hi, 2000).find(isSolution);
    if (first !== undefined) return first;
    return compileReal(e, x)(lo) === 0 ? flt(lo) : casFail("No solution found");
  }
  const near = rootFromGuess(e, x, start);
  if (near !== null) return near;
  const distance = (root: Expr): number => Math.abs(evalReal(root) - start);
  const roots = [...numericScan(e, x, -1000, 1000, 20000)].sort((a, b) => distance(a) - distance(b));
  return roots.find(isSolution) ?? casFail("No solution found");
}
