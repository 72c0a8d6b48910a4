import { brentRoot } from "../../numeric/analysis/index.ts";
import { differentiate } from "../calculus/differentiate.ts";
import { numDen } from "../factor/numDen.ts";
import { toSinCos } from "../factor/rewriteSearch.ts";
import { attempt } from "../tree/errors.ts";
import { type Expr, flt } from "../tree/expr.ts";
import { isSearchOver } from "../tree/searchTime.ts";
import { children, containsSymbol, freeVars, isConstant } from "../tree/traversal.ts";
import { compileReal, evalReal } from "../values/evaluate.ts";
import { toRadians } from "../values/functions.ts";
import { intervalOf, type SolveOptions } from "./answer.ts";
import { hasNoZeroBeyond, provenSign } from "./range.ts";
import { domainBoundaries } from "./realDomain.ts";
import { shortDecimal } from "./shortDecimal.ts";
import { snapRoot } from "./snapRoot.ts";
import type { SolveMethod } from "./solveCascade.ts";

/** A search that meets more roots than this stops: the equation probably has no end of them. */
const MOST_ROOTS = 50;
const ZERO = 1e-14;
/** What a function that touches zero keeps of the values beside it is no more than rounding. */
const TOUCHING = 1e-11;

/** The part of a step that is taken as the place beside a zero. */
const BESIDE = 1e-4;

const STEPS_PER_CLOCK = 64;

type RealFunction = (t: number) => number;

/** An infinite value stands beside a pole. */
const signsDiffer = (a: number, b: number): boolean =>
  Number.isFinite(a) && Number.isFinite(b) && ((a < 0 && b > 0) || (a > 0 && b < 0));

/** Walks over neighbouring places and keeps what lies between them where a function passes or touches zero. */
class ZeroSearch {
  readonly zeros: number[] = [];
  private readonly f: RealFunction;
  private readonly slope: RealFunction;

  constructor(e: Expr, x: string) {
    this.f = compileReal(e, x);
    let slope: RealFunction | null = null;
    this.slope = (t) => {
      slope ??= attempt(() => compileReal(differentiate(e, x), x)) ?? (() => Number.NaN);
      return slope(t);
    };
  }

  get isFull(): boolean {
    return this.zeros.length > MOST_ROOTS;
  }

  /** Places in ascending order, the first of which is not tested itself. */
  walk(placeAt: (k: number) => number, steps: number): void {
    let [before, beforeValue] = [Number.NaN, Number.NaN];
    let [last, lastValue] = [placeAt(0), this.f(placeAt(0))];
    for (let k = 1; k <= steps && !this.isFull; k++) {
      if (k % STEPS_PER_CLOCK === 0 && isSearchOver()) return;
      const next = placeAt(k);
      const value = this.f(next);
      if (Number.isFinite(value) && Math.abs(value) < ZERO) {
        [before, beforeValue] = [Number.NaN, Number.NaN];
        [last, lastValue] = this.passZero(last, next, lastValue);
        continue;
      }
      if (signsDiffer(lastValue, value)) this.addCrossing(last, next, lastValue, value);
      else if (Math.abs(lastValue) < Math.abs(beforeValue) && Math.abs(lastValue) <= Math.abs(value))
        this.addTouching(before, last, next, lastValue);
      [before, beforeValue, last, lastValue] = [last, lastValue, next, value];
    }
  }

  /** A zero on a step hides the signs around it, and with them another zero close by. */
  private passZero(last: number, zero: number, lastValue: number): [place: number, value: number] {
    const step = zero - last;
    const beside = BESIDE * step;
    const leftValue = this.f(zero - beside);
    if (signsDiffer(lastValue, leftValue)) this.addCrossing(last, zero - beside, lastValue, leftValue);
    if (!this.isFlatAround(zero, step)) this.zeros.push(zero);
    return [zero + beside, this.f(zero + beside)];
  }

  private isFlatAround(t: number, step: number): boolean {
    return [t - step, t + step].some((beside) => Math.abs(this.f(beside)) < ZERO);
  }

  /** A sign change at a pole leaves a large value where the root should be. */
  private addCrossing(left: number, right: number, leftValue: number, rightValue: number): void {
    const zero = attempt(() => brentRoot(this.f, left, right, leftValue, rightValue));
    const scale = Math.max(1, Math.abs(leftValue), Math.abs(rightValue));
    if (zero !== null && Number.isFinite(zero) && Math.abs(this.f(zero)) < 1e-8 * scale)
      this.zeros.push(zero);
  }

  private addTouching(left: number, middle: number, right: number, value: number): void {
    if (Math.abs(value) < ZERO) return;
    const zero = attempt(() => brentRoot(this.slope, left, right));
    if (zero === null) return;
    const beside = Math.min(Math.abs(this.f(left)), Math.abs(this.f(right)));
    if (zero !== middle && Math.abs(this.f(zero)) < TOUCHING * beside) this.zeros.push(zero);
  }
}

const asRoots = (zeros: readonly number[]): readonly Expr[] => zeros.map((zero) => flt(shortDecimal(zero)));

/** The zeros between two bounds in ascending order; more than `MOST_ROOTS` of them when the search gave up. */
export function numericScan(e: Expr, x: string, lo = -100, hi = 100, steps = 4000): readonly Expr[] {
  const search = new ZeroSearch(e, x);
  search.walk((k) => lo + ((hi - lo) * k) / steps, steps);
  return asRoots(search.zeros);
}

const REACH = 100;
const FAR_STEPS = 400;
const FAR_RATIO = 1.05;

/** The zeros beyond the reach of the even steps, in steps that grow with the distance. */
function scanBeyond(e: Expr, x: string): readonly Expr[] {
  const search = new ZeroSearch(e, x);
  search.walk((k) => -REACH * FAR_RATIO ** (FAR_STEPS - k), FAR_STEPS);
  search.walk((k) => REACH * FAR_RATIO ** k, FAR_STEPS);
  return asRoots(search.zeros);
}

const NEAR_STEPS = 120;
const NEAR_RATIO = 0.75;

/**
 * The zeros beside the ends of the domain, in steps that shrink towards them: ln(ln(x)) passes through most of its
 * values next to 1, where even steps would miss them.
 */
function scanBesideEnds(e: Expr, x: string): readonly Expr[] {
  const search = new ZeroSearch(e, x);
  for (const end of domainBoundaries(e, x, { complex: false, certain: true }) ?? []) {
    const place = evalReal(end);
    if (!isConstant(end) || !Number.isFinite(place)) continue;
    search.walk((k) => place - NEAR_RATIO ** k, NEAR_STEPS);
    search.walk((k) => place + NEAR_RATIO ** (NEAR_STEPS - k), NEAR_STEPS);
  }
  return asRoots(search.zeros);
}

const WAVES = new Set(["sin", "cos", "tan", "cot", "sec", "csc"]);

/** What the trigonometric functions in e are taken of. */
function waveArguments(e: Expr, x: string): readonly Expr[] {
  if (!containsSymbol(e, x)) return [];
  const inner = children(e).flatMap((child) => waveArguments(child, x));
  return e.k === "fn" && WAVES.has(e.f) ? [e.a[0]!, ...inner] : inner;
}

const REACHES = [2, 5, 10, 20, 50, 100, 200, 500, 1000];
const STEPS = 4000;
/** Radians from one step to the next within which no wave passes unseen. */
const WIDEST_STEP = 1;

/** The interval that was asked for, or one beyond which the function has no zeros. */
function searchedInterval(e: Expr, x: string, options: SolveOptions): [lo: number, hi: number] | null {
  const interval = intervalOf(options, x);
  if (interval !== undefined) {
    // The search begins after its first place, and the ends of the interval belong to it.
    const step = (interval.hi - interval.lo) / STEPS;
    return [interval.lo - step, interval.hi + step];
  }
  const reach = REACHES.find((distance) => hasNoZeroBeyond(e, x, distance));
  return reach === undefined ? null : [-reach, reach];
}

/**
 * The zeros of a function with waves. They are all found only where the steps are short beside every wave:
 * sin(1/x) = x has no end of them.
 */
function zerosOfWaves(e: Expr, x: string, options: SolveOptions): readonly Expr[] | null {
  const ends = searchedInterval(e, x, options);
  if (ends === null) return null;
  const [lo, hi] = ends;
  const placeAt = (k: number): number => lo + ((hi - lo) * k) / STEPS;
  for (const argument of waveArguments(e, x)) {
    const angle = compileReal(argument, x);
    let last = toRadians(angle(placeAt(0)));
    for (let k = 1; k <= STEPS; k++) {
      const next = toRadians(angle(placeAt(k)));
      if (Math.abs(next - last) > WIDEST_STEP) return null;
      last = next;
    }
  }
  return numericScan(e, x, lo, hi, STEPS);
}

/**
 * The last resort: zeros found along the number line. Finding none proves nothing, unless the function is known
 * to keep its sign.
 */
export const searchLine: SolveMethod = ({ e, x, options }) => {
  if (options.complex) return null;
  const sign = provenSign(e);
  if (sign === 1 || sign === -1) return [];
  if (options.certain || freeVars(e).length > 1) return null;
  const hasWaves = waveArguments(e, x).length > 0;
  // Beside a pole of tan(x) a zero may hide within one step; multiplied out there are no poles.
  const smooth = hasWaves ? numDen(toSinCos(e))[0] : e;
  const found = hasWaves
    ? zerosOfWaves(smooth, x, options)
    : [...scanBesideEnds(e, x), ...numericScan(e, x), ...scanBeyond(e, x)];
  if (found === null || isSearchOver() || found.length > MOST_ROOTS || (found.length === 0 && !hasWaves))
    return null;
  return found.map((root) => snapRoot(smooth, x, root));
};
