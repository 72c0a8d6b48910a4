import { clamp } from "../../base/clamp.ts";
import {
  brentRoot,
  comesNearZero,
  confirmedRoot,
  DecNum,
  noteDouble,
  type RealFunction,
  rootNear,
  withDigits,
  withTimeBudget,
} from "../../numeric/index.ts";

/** A program as a function of a number. It fails where it has no real value. */
export type ProgramFunction = (x: DecNum) => DecNum;

/** More than the models and the calculators' numbers have, so that nothing is rounded. */
const SEARCH_DIGITS = 34;
const OWN_DIGITS = 12;
const LONGEST_RUN = 200;
/** No difference or quotient of such values is too large for a double. */
const LARGEST_VALUE = 1e150;
const noValue = new DecNum(Number.NaN);

/** The function of a program whose root is sought, with its own digits and with more. */
export class SoughtFunction {
  readonly #program: ProgramFunction;
  /** With more digits a loop that goes on until a term is 0 may never end. Then there are only the program's own. */
  #isEndless = false;

  constructor(program: ProgramFunction) {
    this.#program = program;
  }

  /** What the program leaves when it runs by itself; NaN where it has no value. */
  readonly shown: RealFunction = (x) => inDoubles(this.#program, x);

  /** For the search: a function in doubles, as others are. */
  readonly value: RealFunction = (x) => {
    const y = withDigits(SEARCH_DIGITS, () => inDoubles(this.precise, x));
    return this.#isEndless ? this.#betweenSteps(x) : clamp(y, -LARGEST_VALUE, LARGEST_VALUE);
  };

  /** A straight line between the nearest two numbers of the model: on its steps alone, f may never come near 0. */
  #betweenSteps(x: number): number {
    const step = 10 ** (Math.floor(Math.log10(Math.abs(x))) - OWN_DIGITS + 1) || 1;
    const below = Math.floor(x / step) * step;
    const part = (x - below) / step;
    return part === 0 ? this.shown(x) : (1 - part) * this.shown(below) + part * this.shown(below + step);
  }

  /** For the judge, who asks for as many digits as a verdict takes. */
  readonly precise: ProgramFunction = (x) => {
    const end = Date.now() + LONGEST_RUN;
    try {
      return this.#isEndless ? noValue : withTimeBudget(LONGEST_RUN, () => this.#program(x));
    } finally {
      this.#isEndless ||= Date.now() >= end;
      if (this.#isEndless) noteDouble();
    }
  };
}

function inDoubles(program: ProgramFunction, x: number): number {
  if (!Number.isFinite(x)) return Number.NaN;
  try {
    return program(new DecNum(x)).toNumber();
  } catch {
    return Number.NaN;
  }
}

interface Point {
  readonly x: number;
  /** NaN where the function has no value. */
  readonly y: number;
}

/** Where the steps from the guesses end. */
interface Place {
  readonly x: number;
  /** The estimate before it. */
  readonly prev: number;
  /** Whether the function changes its sign there without coming near 0, as at a pole. */
  readonly isJump: boolean;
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

/**
 * The root finder behind SOLVE, from the two guesses that a person left in the stack. With `staysBetween` no root
 * beyond them is an answer. Never throws.
 */
export function rpnSolve(
  program: ProgramFunction,
  guess1: number,
  guess2: number,
  staysBetween = false,
): SolveOutcome {
  const { value: f, precise, shown } = new SoughtFunction(program);
  const bounds = staysBetween ? ([Math.min(guess1, guess2), Math.max(guess1, guess2)] as const) : [];
  const place = followSecants(f, guess1, guess2);
  const signReversal = place?.isJump ?? false;
  // Runs the program once more with its own digits, so that nothing longer stays in a register or variable.
  const outcome = (x: number, prev: number, found: boolean): SolveOutcome => {
    return { x, prev, fx: shown(x), found, signReversal };
  };
  try {
    const root = place && confirmedRoot(precise, f, place.x, ...bounds)?.toNumber();
    if (root !== undefined) {
      return outcome(root, place!.prev === place!.x ? root : place!.prev, true);
    }
    const better = Math.abs(f(guess2)) <= Math.abs(f(guess1)) ? guess2 : guess1;
    const near = rootNear(precise, f, staysBetween ? (guess1 + guess2) / 2 : better, ...bounds);
    const x = near.root?.toNumber() ?? near.x;
    if (near.root || !signReversal) return outcome(x, x, near.root !== undefined);
  } catch {
    // The search has no place to name where the function has no value.
  }
  return signReversal ? outcome(place!.x, place!.x, false) : outcome(guess2, guess1, false);
}

function followSecants(f: RealFunction, guess1: number, guess2: number): Place | undefined {
  const ending = ({ x }: Point, prev: number): Place => ({ x, prev, isJump: false });
  let a: Point = { x: guess1, y: f(guess1) };
  let b: Point = { x: guess2, y: f(guess2) };
  if (a.y === 0) return ending(a, b.x);
  if (b.y === 0) return ending(b, a.x);
  if (a.y * b.y < 0) return closeIn(f, a, b);
  for (let i = 0; i < MOST_SECANT_STEPS && !Number.isNaN(a.y + b.y) && a.y !== b.y; i++) {
    const target = b.x - (b.y * (b.x - a.x)) / (b.y - a.y);
    if (!Number.isFinite(target)) return undefined;
    const reach = 100 * Math.max(1, Math.abs(b.x), Math.abs(b.x - a.x));
    const x = Math.abs(target - b.x) > reach ? b.x + Math.sign(target - b.x) * reach : target;
    const c: Point = { x, y: f(x) };
    if (Number.isNaN(c.y)) return undefined;
    if (c.y === 0) return ending(c, b.x);
    if (b.y * c.y < 0) return closeIn(f, b, c);
    if (Math.abs(c.x - b.x) <= RESOLUTION * Math.abs(c.x)) return ending(c, b.x);
    a = b;
    b = c;
  }
  return Number.isNaN(b.y) ? undefined : ending(b, a.x);
}

/** The place where f changes its sign between p and q. */
function closeIn(f: RealFunction, p: Point, q: Point): Place {
  const [left, right] = p.x <= q.x ? [p, q] : [q, p];
  let x: number;
  try {
    x = brentRoot(f, left.x, right.x, left.y, right.y);
  } catch {
    x = halve(f, left, right);
  }
  return { x, prev: x, isJump: !comesNearZero(f(x), left.y, right.y) };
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
