import {
  brentRoot,
  comesNearZero,
  fadesOut,
  type RealFunction,
  solveFromGuess,
} from "../../numeric/index.ts";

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
/** A value without a change of sign beside it is a root only when it is this small. */
const TINY = 1e-12;
/** The digits of a double: estimates closer than this can't be told apart. */
const RESOLUTION = 1e-15;

/** The root finder behind SOLVE, from the two guesses that a person left in the stack. Never throws. */
export function rpnSolve(f: RealFunction, guess1: number, guess2: number): SolveOutcome {
  const outcome = search(f, guess1, guess2);
  // Far enough out eˣ and 1/x are as good as 0, but there is no root.
  return outcome.found && fadesOut(f, outcome.x) ? { ...outcome, found: false } : outcome;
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
    const { x, leftMinusRight: fx, bracketed } = solveFromGuess(f, guess2);
    const found = bracketed || (Math.abs(fx) < TINY && !signReversal);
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
    if (Math.abs(c.x - b.x) <= RESOLUTION * Math.max(1, Math.abs(c.x))) {
      return { ...root(c, b.x), found: Math.abs(c.y) < TINY };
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
  return comesNearZero(end.y, left.y, right.y) ? root(end, x) : end;
}

/** Bisection that steps around the points where f has no value. */
function halve(f: RealFunction, left: Point, right: Point): number {
  let [a, b] = [left, right];
  for (let i = 0; i < MOST_HALVINGS; i++) {
    const width = b.x - a.x;
    if (width <= RESOLUTION * Math.max(1, Math.abs(a.x), Math.abs(b.x))) break;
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
