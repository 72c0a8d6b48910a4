import { fadesOut, partFactor, sidesMerge, solveFromGuess, tidyRoot } from "../../numeric/index.ts";
import { attempt, casFail } from "../tree/errors.ts";
import { type Expr, flt, type NodeKind, productOf } from "../tree/expr.ts";
import { withSearchTime } from "../tree/searchTime.ts";
import { containsSymbol, freeVars, mapChildren } from "../tree/traversal.ts";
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
const HALF_THE_DIGITS = 1e-10;
const BESIDE = 1e-9;

/** Whether every term is real at the place or, at the end of a curve, next to it: √(x+1) and √x at −10^20 aren't. */
function isRealAt(e: Expr, x: string, place: number): boolean {
  const terms = (e.k === "add" ? e.a : [e]).map((term) => compileReal(term, x));
  return [0, -BESIDE, BESIDE].some((step) => terms.every((f) => !Number.isNaN(f(place * (1 + step)))));
}

/** Far out, the two sides of an equation may differ by less than the last digit. */
const isApartAround = (e: Expr, x: string, place: number): boolean =>
  !sidesMerge(compileReal(e, x), (seed) => compileReal(variantOf(e, seed), x), place);

/** Where a curve only touches zero, a search by its values finds half the digits, and its shape tells the others. */
function withAllDigits(f: (x: number) => number, found: number): number {
  const tidied = tidyRoot(f, found);
  return Math.abs(tidied - found) > HALF_THE_DIGITS * Math.abs(found) ? tidied : shortDecimal(found);
}

function rootFromGuess(e: Expr, x: string, guess: number): Expr | null {
  const f = compileReal(e, x);
  const found = attempt(() => solveFromGuess(f, guess));
  if (found === null || !Number.isFinite(found.x) || !isRealAt(e, x, found.x)) return null;
  const root = flt(withAllDigits(f, found.x));
  const isSmall = Math.abs(found.leftMinusRight) < CLOSE && !fadesOut(f, found.x);
  const isRoot = found.bracketed && (isSmall || almostVanishes(e, x, root));
  return isRoot && isApartAround(e, x, found.x) ? root : null;
}

const SEARCH_TIME = 3000;

/** One root of e in doubles: the leftmost between two bounds, else one near the guess. */
export function nSolve(e: Expr, x: string, guess?: number, lo?: number, hi?: number): Expr {
  if (!containsSymbol(e, x) || freeVars(e).length > 1) casFail("No solution found");
  return withSearchTime(SEARCH_TIME, () => search(e, x, guess ?? 0, lo, hi));
}

function search(e: Expr, x: string, start: number, lo?: number, hi?: number): Expr {
  const isSolution = (root: Expr): boolean =>
    almostVanishes(e, x, root) && isApartAround(e, x, evalReal(root));
  if (lo !== undefined && hi !== undefined) {
    const first = numericScan(e, x, lo, hi, 2000).find(isSolution);
    if (first !== undefined) return first;
    return compileReal(e, x)(lo) === 0 && isApartAround(e, x, lo) ? flt(lo) : casFail("No solution found");
  }
  const near = rootFromGuess(e, x, start);
  if (near !== null) return near;
  const distance = (root: Expr): number => Math.abs(evalReal(root) - start);
  // A scan ends after some fifty roots, and begins with the lowest.
  const scans = [
    [start - 10, start + 10],
    [-1000, 1000],
  ] as const;
  for (const [from, to] of scans) {
    const roots = [...numericScan(e, x, from, to, 10 * (to - from))].sort(
      (a, b) => distance(a) - distance(b),
    );
    const nearest = roots.find(isSolution);
    if (nearest !== undefined) return nearest;
  }
  return casFail("No solution found");
}
