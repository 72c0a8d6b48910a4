/*
 * Finds the lowest or highest point of a function on an interval. A grid picks the lowest sample,
 * then Brent's method searches the cells beside it, once coarsely and once to the last digits. NaN
 * is skipped on the grid and becomes +∞ in the search, which so turns away from it. A maximum is
 * the minimum of −f with its sign turned back.
 */
import { sampleGrid } from "./grid.ts";
import { requireDomain } from "./requirements.ts";
import { type RealFunction, safeEval } from "./safeEval.ts";

export interface ExtremumResult {
  readonly x: number;
  readonly y: number;
}

const GOLDEN = 0.381966011250105;
const MOST_ITERATIONS = 500;

/** Brent's minimiser. f gives +∞ where it has no finite value. */
export function brentMinimize(f: RealFunction, from: number, to: number, tol = 3e-8): ExtremumResult {
  let a = Math.min(from, to);
  let b = Math.max(from, to);
  let x = a + GOLDEN * (b - a);
  // x is the lowest point so far, `second` the runner-up and `third` the former runner-up.
  let second = x;
  let third = x;
  let fx = f(x);
  let fSecond = fx;
  let fThird = fx;
  let step = 0;
  let stepBefore = 0;
  for (let i = 0; i < MOST_ITERATIONS; i++) {
    const middle = (a + b) / 2;
    const tolerance = tol * Math.abs(x) + 1e-20;
    // Stops once the farther end of the bracket is within 2 · tolerance of x.
    if (Math.abs(x - middle) <= 2 * tolerance - (b - a) / 2) break;
    let golden = true;
    if (Math.abs(stepBefore) > tolerance) {
      // The vertex of the parabola through the three points is x + p/q. For (t − 2)² with x = 1,
      // second = 4 and third = 0, r = 9 and q = −3, then p = 24 and q = 24: a step of 1, right to
      // 2.
      const r = (x - second) * (fx - fThird);
      let q = (x - third) * (fx - fSecond);
      let p = (x - third) * q - (x - second) * r;
      q = 2 * (q - r);
      if (q > 0) p = -p;
      q = Math.abs(q);
      const previous = stepBefore;
      stepBefore = step;
      // The parabola counts only if its step is under half the step before last and lands inside
      // the bracket. Infinite values fail these comparisons, which leaves the golden step.
      if (Math.abs(p) < Math.abs((q * previous) / 2) && p > q * (a - x) && p < q * (b - x)) {
        golden = false;
        step = p / q;
        const at = x + step;
        if (at - a < 2 * tolerance || b - at < 2 * tolerance) step = middle >= x ? tolerance : -tolerance;
      }
    }
    if (golden) {
      stepBefore = x >= middle ? a - x : b - x;
      step = GOLDEN * stepBefore;
    }
    // Moving by less than the tolerance would compare little but rounding.
    const next = x + (Math.abs(step) >= tolerance ? step : step > 0 ? tolerance : -tolerance);
    const fNext = f(next);
    if (fNext <= fx) {
      if (next >= x) a = x;
      else b = x;
      [third, second, x] = [second, x, next];
      [fThird, fSecond, fx] = [fSecond, fx, fNext];
      continue;
    }
    if (next < x) a = next;
    else b = next;
    if (fNext <= fSecond || second === x) {
      [third, second] = [second, next];
      [fThird, fSecond] = [fSecond, fNext];
    } else if (fNext <= fThird || third === x || third === second) {
      third = next;
      fThird = fNext;
    }
  }
  return { x, y: fx };
}

/** The minimum of f on [lo, hi]; between equal minima the one nearest the guess. */
export function fMinOn(f: RealFunction, lo: number, hi: number, guess = (lo + hi) / 2): ExtremumResult {
  const grid = sampleGrid((x) => safeEval(f, x), lo, hi);
  let best = -1;
  grid.forEach(({ x, y }, i) => {
    if (Number.isNaN(y)) return;
    const rival = grid[best];
    if (!rival) {
      best = i;
      return;
    }
    // Values this close count as equal, so of the two minima of cos x on [−4, 4] the one nearer
    // the guess wins.
    const margin = 1e-15 * Math.abs(y);
    const nearer = Math.abs(x - guess) < Math.abs(rival.x - guess);
    if (y < rival.y - margin || (y <= rival.y + margin && nearer)) best = i;
  });
  const bestPoint = grid[best];
  requireDomain(bestPoint !== undefined);
  const defined = (x: number) => {
    const y = safeEval(f, x);
    return Number.isNaN(y) ? Number.POSITIVE_INFINITY : y;
  };
  // The bracket is the cell on each side of the best sample, or a single cell at an end of the
  // interval.
  const from = grid[Math.max(0, best - 1)]!.x;
  const to = grid[Math.min(grid.length - 1, best + 1)]!.x;
  const near = brentMinimize(defined, from, to);
  // The tip of |x−1| is at 1 exactly. At a pole or a jump, the last digits of x may lead to the other side.
  const closest = brentMinimize(defined, from, to, 2 * Number.EPSILON);
  const isPole = Math.abs(closest.y) > 10 * Math.abs(near.y);
  const isJump = [1 - 1e-12, 1 + 1e-12].some((part) => safeEval(f, part * closest.x) > near.y);
  const refined = isPole || isJump ? near : closest;
  // The search stays off the ends of its bracket, so for f(x) = x on [0, 1] the sample at 0 wins.
  return refined.y <= bestPoint!.y ? refined : bestPoint!;
}

export function fMaxOn(f: RealFunction, lo: number, hi: number, guess?: number): ExtremumResult {
  const { x, y } = fMinOn((at) => -f(at), lo, hi, guess);
  // Subtracting from 0 keeps a maximum of 0 from becoming −0.
  return { x, y: 0 - y };
}
