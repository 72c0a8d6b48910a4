import { brentRoot } from "../../../numeric/analysis/index.ts";
import { differentiate } from "../../calculus/differentiate.ts";
import { numDen } from "../../factor/numDen.ts";
import { toSinCos } from "../../factor/rewriteSearch.ts";
import { attempt } from "../../tree/errors.ts";
import { type Expr, flt } from "../../tree/expr.ts";
import { isSearchOver } from "../../tree/searchTime.ts";
import { children, containsSymbol, freeVars } from "../../tree/traversal.ts";
import { toRadians } from "../../values/angles.ts";
import { compileReal, numericSign } from "../../values/evaluate.ts";
import { waveFunctions } from "../../values/functionTable.ts";
import { provenSign, reachOfZeros } from "../../values/range.ts";
import { intervalOf, type SolveOptions } from "../answer.ts";
import { knownBoundaries, signAt } from "../realDomain.ts";
import { shortDecimal } from "../shortDecimal.ts";
import { testPoint } from "../signChart.ts";
import type { SolveMethod } from "../solveCascade.ts";
import { FLAT_ROOT, snapRoot } from "./snapRoot.ts";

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
  /** Stretches on which doubles can't tell a zero from the places around it. */
  readonly flatParts: { left: number; right: number }[] = [];
  private readonly f: RealFunction;
  private readonly slope: RealFunction;
  private readonly isZero: (t: number, value: number) => boolean;

  constructor(e: Expr, x: string) {
    this.f = compileReal(e, x);
    // Beside 0 the values of x⁸ are tiny, but no rounding.
    this.isZero = (t, value) => Math.abs(value) < ZERO && !numericSign(e, new Map([[x, t]]));
    let slope: RealFunction | null = null;
    this.slope = (t) => {
      slope ??= attempt(() => compileReal(differentiate(e, x), x)) ?? (() => Number.NaN);
      return slope(t);
    };
  }

  get isFull(): boolean {
    return this.zeros.length > MOST_ROOTS;
  }

  walkEvenly(lo: number, hi: number, steps: number): void {
    this.walk((k) => lo + ((hi - lo) * k) / steps, steps);
  }

  /** Places in ascending order, the first of which is not tested itself. */
  walk(placeAt: (k: number) => number, steps: number): void {
    let [before, beforeValue] = [Number.NaN, Number.NaN];
    let [last, lastValue] = [placeAt(0), this.f(placeAt(0))];
    for (let k = 1; k <= steps && !this.isFull; k++) {
      if (k % STEPS_PER_CLOCK === 0 && isSearchOver()) return;
      const next = placeAt(k);
      const value = this.f(next);
      if (this.isZero(next, value)) {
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
    if (this.isFlatAround(zero, step)) this.addFlatPart(zero, step);
    else this.zeros.push(zero);
    return [zero + beside, this.f(zero + beside)];
  }

  private addFlatPart(zero: number, step: number): void {
    const part = this.flatParts.at(-1);
    if (part && part.right >= zero - 2 * step) part.right = zero + step;
    else this.flatParts.push({ left: zero - step, right: zero + step });
  }

  private isFlatAround(t: number, step: number): boolean {
    return [t - step, t + step].some((beside) => this.isZero(beside, this.f(beside)));
  }

  /** A sign change at a pole leaves a large value where the root should be. */
  private addCrossing(left: number, right: number, leftValue: number, rightValue: number): void {
    const zero = attempt(() => brentRoot(this.f, left, right, leftValue, rightValue));
    const scale = Math.max(1, Math.abs(leftValue), Math.abs(rightValue));
    if (zero !== null && Number.isFinite(zero) && Math.abs(this.f(zero)) < 1e-8 * scale)
      this.zeros.push(zero);
  }

  private addTouching(left: number, middle: number, right: number, value: number): void {
    if (this.isZero(middle, value)) return;
    const zero = attempt(() => brentRoot(this.slope, left, right));
    if (zero === null || zero === middle) return;
    const beside = Math.min(Math.abs(this.f(left)), Math.abs(this.f(right)));
    const touching = this.f(zero);
    if (Math.abs(touching) < TOUCHING * beside || this.isZero(zero, touching)) this.zeros.push(zero);
  }
}

const REACH = 100;
const FAR_STEPS = 400;
const FAR_RATIO = 1.05;

/** Goes beyond the reach of the even steps, in steps that grow with the distance. */
function walkBeyond(search: ZeroSearch): void {
  search.walk((k) => -REACH * FAR_RATIO ** (FAR_STEPS - k), FAR_STEPS);
  search.walk((k) => REACH * FAR_RATIO ** k, FAR_STEPS);
}

const NEAR_STEPS = 120;
const NEAR_RATIO = 0.75;

/**
 * Looks beside the ends of the domain, in steps that shrink towards them: ln(ln(x)) passes through most of its
 * values next to 1, where even steps would miss them.
 */
function walkBesideEnds(search: ZeroSearch, e: Expr, x: string): void {
  for (const place of knownBoundaries(e, x)) {
    search.walk((k) => place - NEAR_RATIO ** k, NEAR_STEPS);
    search.walk((k) => place + NEAR_RATIO ** (NEAR_STEPS - k), NEAR_STEPS);
  }
}

/** What the trigonometric functions in e are taken of. */
function waveArguments(e: Expr, x: string): readonly Expr[] {
  if (!containsSymbol(e, x)) return [];
  const inner = children(e).flatMap((child) => waveArguments(child, x));
  return e.k === "fn" && waveFunctions.has(e.f) ? [e.a[0]!, ...inner] : inner;
}

const STEPS = 4000;
const NEARBY = 1e-9;
/** Radians from one step to the next within which no wave passes unseen. */
const WIDEST_STEP = 1;

/** The interval that was asked for, or one beyond which the function has no zeros. */
function searchedInterval(e: Expr, x: string, options: SolveOptions): [lo: number, hi: number] | null {
  const interval = intervalOf(options, x);
  if (interval !== undefined) {
    // The search begins after its first place, and the ends of the interval belong to it.
    const step = (interval.hi - interval.lo) / (STEPS - 2);
    return [interval.lo - step, interval.hi + step];
  }
  const reach = reachOfZeros(e, x);
  return reach === null ? null : [-reach, reach];
}

/** Whether no step of the search is too long for a wave: sin(1/x) = x has no end of zeros. */
function seesEveryWave(e: Expr, x: string, lo: number, hi: number): boolean {
  return waveArguments(e, x).every((argument) => {
    const angle = compileReal(argument, x);
    const angleAt = (k: number): number => toRadians(angle(lo + ((hi - lo) * k) / STEPS));
    let last = angleAt(0);
    for (let k = 1; k <= STEPS; k++) {
      const next = angleAt(k);
      if (Math.abs(next - last) > WIDEST_STEP) return false;
      last = next;
    }
    return true;
  });
}

/**
 * The exact zero on a stretch where all doubles are noise: 0 for (1 − cos(x))⁵ = x¹². undefined when there is none,
 * null when that stays open.
 */
function zeroOnFlatPart(e: Expr, x: string, left: number, right: number): Expr | null | undefined {
  const middle = flt((left + right) / 2);
  const root = snapRoot(e, x, middle, right - left);
  if (root !== middle) return root;
  const [before, after] = [left, right].map((t) => signAt(e, x, testPoint(t, t + NEARBY)));
  return before && before === after ? undefined : null;
}

/**
 * The last resort: zeros found along the number line. Finding none proves nothing, unless the function is known
 * to keep its sign, or every wave was seen and stood out from zero.
 */
export const searchLine: SolveMethod = ({ e, x, options }) => {
  if (options.complex) return null;
  const sign = provenSign(e);
  if (sign === 1 || sign === -1) return [];
  if (options.certain || freeVars(e).length > 1) return null;
  const hasWaves = waveArguments(e, x).length > 0;
  // Beside a pole of tan(x) a zero may hide within one step; multiplied out there are no poles.
  const smooth = hasWaves ? numDen(toSinCos(e))[0] : e;
  const search = new ZeroSearch(smooth, x);
  walkBesideEnds(search, e, x);
  if (hasWaves) {
    const ends = searchedInterval(smooth, x, options);
    if (ends === null || !seesEveryWave(smooth, x, ...ends)) return null;
    search.walkEvenly(...ends, STEPS);
  } else {
    search.walkEvenly(-REACH, REACH, STEPS);
    walkBeyond(search);
  }
  if (isSearchOver() || search.isFull) return null;
  const zeros = search.zeros.map((zero) => snapRoot(smooth, x, flt(shortDecimal(zero)), FLAT_ROOT));
  for (const { left, right } of search.flatParts) {
    // Far out a function like e^(−x) has only become too small.
    if (!hasWaves && Math.max(-left, right) > REACH) continue;
    const zero = zeroOnFlatPart(smooth, x, left, right);
    if (zero === null) return null;
    if (zero) zeros.push(zero);
  }
  return zeros.length === 0 && !hasWaves ? null : zeros;
};
