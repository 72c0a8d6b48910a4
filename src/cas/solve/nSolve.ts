import { solveFromGuess } from "../../numeric/analysis/index.ts";
import { attempt, casFail } from "../tree/errors.ts";
import { type Expr, flt } from "../tree/expr.ts";
import { withSearchTime } from "../tree/searchTime.ts";
import { freeVars } from "../tree/traversal.ts";
import { compileReal, evalReal } from "../values/evaluate.ts";
import { numericScan } from "./methods/numericScan.ts";
import { almostVanishes } from "./nearRoot.ts";
import { shortDecimal } from "./shortDecimal.ts";

const CLOSE = 1e-8;

function rootFromGuess(e: Expr, x: string, guess: number): Expr | null {
  const f = compileReal(e, x);
  const found = attempt(() => solveFromGuess(f, guess));
  if (found === null || !Number.isFinite(found.x)) return null;
  const value = Math.abs(f(found.x));
  // Being small is not enough: some functions are small everywhere, and e^(−x) becomes 0 among the doubles.
  const isRoot = almostVanishes(e, x, flt(found.x)) || (found.bracketed && value > 0);
  return value < CLOSE && isRoot ? flt(shortDecimal(found.x)) : null;
}

const SEARCH_TIME = 3000;

/** One root of e in doubles: the leftmost between two bounds, else one near the guess. */
export function nSolve(e: Expr, x: string, guess?: number, lo?: number, hi?: number): Expr {
  if (freeVars(e).some((name) => name !== x)) casFail("No solution found");
  return withSearchTime(SEARCH_TIME, () => search(e, x, guess ?? 0, lo, hi));
}

function search(e: Expr, x: string, start: number, lo?: number, hi?: number): Expr {
  if (lo !== undefined && hi !== undefined) {
    const [first] = numericScan(e, x, lo, hi, 2000);
    if (first !== undefined) return first;
    return compileReal(e, x)(lo) === 0 ? flt(lo) : casFail("No solution found");
  }
  const near = rootFromGuess(e, x, start);
  if (near !== null) return near;
  const distance = (root: Expr): number => Math.abs(evalReal(root) - start);
  const [nearest] = [...numericScan(e, x, -1000, 1000, 20000)].sort((a, b) => distance(a) - distance(b));
  return nearest ?? casFail("No solution found");
}
