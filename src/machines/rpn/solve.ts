import {
  brentRoot,
  comesNearZero,
  fadesOut,
  type RealFunction,
  type SolveResult,
  safeEval,
  solveFromGuess,
  standsForZero,
  touchesZero,
} from "../../numeric/index.ts";
import { losesDigits } from "./losesDigits.ts";

interface Point {
  readonly x: number;
  /** NaN where the function has no value. */
  readonly y: number;
}

export interface SolveOutcome {
  /** The final estimate. */
  readonly x: number;
  /** The estimate before it. */
  readonly prev: number;
  /** The function's value at `x`, NaN where it has none. */
  readonly fx: number;
  /** Whether `x` is a root. */
  readonly found: boolean;
  /**
   * Set when the function changes its sign between the estimates without coming near 0, as at a pole. A root may
   * still have been found elsewhere; if not, `x` is this place.
   */
  readonly signReversal: boolean;
}

const MOST_SECANT_STEPS = 100;
const MOST_HALVINGS = 400;
/** The digits of a double: estimates closer than this can't be told apart. */
const RESOLUTION = 1e-15;
/** Beside x, where a program with its twelve digits sees another number. */
const BESIDE = 1e-9;

/** The root finder behind SOLVE, from the two guesses that a person left in the stack. Never throws. */
export function rpnSolve(f: RealFunction, guess1: number, guess2: number): SolveOutcome {
  const outcome = search(f, guess1, guess2);
  if (!outcome.found) return outcome;
  const x = confirmedRoot(f, outcome.x);
  return x === 0 ? { ...outcome, x, fx: 0 } : { ...outcome, found: x !== undefined };
}

/** The root that a place found stands for: 0 next to it, or nothing where f is 0 only for want of digits. */
export function confirmedRoot(f: RealFunction, x: number): number | undefined {
  // With a program's digits 1−cos x is 0 for a while around x = 0, and 4^x is 1.
  if (standsForZero((at) => safeEval(f, at), x)) return 0;
  // Far out xˣ has values only at whole numbers.
  const nearest = (at: number): number => {
    const y = safeEval(f, at);
    return Number.isNaN(y) ? f(Math.round(at)) : y;
  };
  const hasPoleAtZero = Number.isNaN(safeEval(f, 0));
  const isLost = losesDigits(f, x) || (hasPoleAtZero && losesDigits((at) => f(1 / at), 1 / x));
  return isLost || fadesOut(nearest, x) ? undefined : x;
}

/** How much coarser a program's digits are than those of doubles. */
const COARSER = 1000;

/** The search from one guess. A program may come as near to 0 as its digits let it and never reach it: √(7−x²), say. */
export function searchFrom(f: RealFunction, guess: number): SolveResult {
  const result = solveFromGuess(f, guess);
  const coarsely = (part: number) => f(result.x * (1 + COARSER * (part - 1)));
  return { ...result, bracketed: result.bracketed || touchesZero(coarsely, 1) };
}

function search(f: RealFunction, guess1: number, guess2: number): SolveOutcome {
  let reversal: Point | undefined;
  try {
    const end = followSecants(f, guess1, guess2);
    if (end && "found" in end) return end;
    reversal = end;
  } catch {
    // A function that fails on the way may still have a root near the second guess.
  }
  const signReversal = reversal !== undefined;
  try {
    const guess = Number.isNaN(f(guess2)) ? guess1 : guess2;
    const { x, leftMinusRight: fx, bracketed: found } = searchFrom(f, guess);
    if (found || !reversal) return { x, prev: x, fx, found, signReversal };
  } catch {
    if (!reversal) return { x: guess2, prev: guess1, fx: Number.NaN, found: false, signReversal };
  }
  return { x: reversal.x, prev: reversal.x, fx: reversal.y, found: false, signReversal };
}

/** An outcome, the place of a change of sign that is no root, or nothing when the steps lead nowhere. */
function followSecants(f: RealFunction, guess1: number, guess2: number): SolveOutcome | Point | undefined {
  let a: Point = { x: guess1, y: f(guess1) };
  let b: Point = { x: guess2, y: f(guess2) };
  if (a.y === 0) return root(a, b.x);
  if (b.y === 0) return root(b, a.x);
  if (a.y * b.y < 0) return closeIn(f, a, b);
  for (let i = 0; i < MOST_SECANT_STEPS && !Number.isNaN(a.y + b.y) && a.y !== b.y; i++) {
    const target = b.x - (b.y * (b.x - a.x)) / (b.y - a.y);
    if (!Number.isFinite(target)) return undefined;
    const reach = 100 * Math.max(1, Math.abs(b.x), Math.abs(b.x - a.x));
    const x = Math.abs(target - b.x) > reach ? b.x + Math.sign(target - b.x) * reach : target;
    const c: Point = { x, y: f(x) };
    if (Number.isNaN(c.y)) return undefined;
    if (c.y === 0) return root(c, b.x);
    if (b.y * c.y < 0) return closeIn(f, b, c);
    // Towards a double root at 0 the steps shrink for ever.
    if (Math.abs(c.x) < RESOLUTION && f(0) === 0) return root({ x: 0, y: 0 }, b.x);
    if (Math.abs(c.x - b.x) <= RESOLUTION * Math.abs(c.x)) {
      const [left, right] = [1 - BESIDE, 1 + BESIDE].map((part) => ({ x: part * c.x, y: f(part * c.x) }));
      if (left!.y * right!.y < 0) return closeIn(f, left!, right!);
      return touchesZero(f, c.x) ? root(c, b.x) : undefined;
    }
    a = b;
    b = c;
  }
  return undefined;
}

function root({ x, y }: Point, prev: number): SolveOutcome {
  return { x, prev, fx: y, found: true, signReversal: false };
}

/** Finds the place where f changes its sign between p and q: a root, or else only a point. */
function closeIn(f: RealFunction, p: Point, q: Point): SolveOutcome | Point {
  const [left, right] = p.x <= q.x ? [p, q] : [q, p];
  let x: number;
  try {
    x = brentRoot(f, left.x, right.x, left.y, right.y);
  } catch (failure) {
    if (!(failure instanceof RangeError)) throw failure;
    x = halve(f, left, right);
  }
  const end: Point = { x, y: f(x) };
  // Between whole numbers xˣ has no values far out, and the ends of the search are no measure for it.
  const isAlone = [-BESIDE, BESIDE].every((part) => Number.isNaN(f(x * (1 + part))));
  const [below, above] = isAlone ? [f(x - 1), f(x + 1)] : [left.y, right.y];
  return comesNearZero(end.y, below, above) ? root(end, x) : end;
}

/** Bisection that steps around the points where f has no value. */
function halve(f: RealFunction, left: Point, right: Point): number {
  let [a, b] = [left, right];
  for (let i = 0; i < MOST_HALVINGS; i++) {
    const width = b.x - a.x;
    if (width <= RESOLUTION * Math.max(Math.abs(a.x), Math.abs(b.x))) break;
    let middle = a.x + width / 2;
    let y = f(middle);
    for (let k = 1; k <= 8 && Number.isNaN(y); k++) {
      middle = a.x + width * (0.5 + (((k % 2 === 1 ? 1 : -1) * 0.37) / 8) * k);
      y = f(middle);
    }
    if (Number.isNaN(y)) break;
    if (y === 0) return middle;
    if (y < 0 === a.y < 0) a = { x: middle, y };
    else b = { x: middle, y };
  }
  return Math.abs(a.y) <= Math.abs(b.y) ? a.x : b.x;
}
