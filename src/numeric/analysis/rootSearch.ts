import { clamp } from "../../base/clamp.ts";
import { numlibFail } from "../errors.ts";
import type { ExtremumResult } from "./extrema.ts";
import { fadesOut } from "./fadesOut.ts";
import { sampleGrid } from "./grid.ts";
import { requireDomain } from "./requirements.ts";
import { type Point, RootFinder, signsDiffer } from "./rootFinder.ts";
import { type RealFunction, safeEval } from "./safeEval.ts";
import { isOnAxis, touchingRoot } from "./touchingRoot.ts";

export interface SolveResult {
  readonly x: number;
  readonly leftMinusRight: number;
  /** False when x is only the best point of a failed search. */
  readonly bracketed: boolean;
}

/** Whether f has a root at a place that the search comes to. */
export type RootTest = (place: number) => boolean;

const BESIDE = [0.9999, 0.9, 1.1];

/** For functions of which only doubles are known: whether f is much smaller there than beside it. */
export const touchesAxis =
  (f: RealFunction): RootTest =>
  (place) => {
    if (place === 0) return isOnAxis(f, 0);
    const height = (part: number): number => Math.abs(safeEval(f, part * place));
    // In a wave far out the last digits of x change everything, but f is no smaller than elsewhere.
    return BESIDE.some((part) => height(1) <= 0.01 * height(part)) && isOnAxis(height, 1);
  };

const MOST_DESCENT_STEPS = 500;
/** Where the difference of two sides has fallen off the last digit, each place looks like a root. */
const MOST_REFUSALS = 4;
const LOW = 0.01;
/** What counts as 0, as a part of the start of a walk there or when a search ends without a change of sign. */
const NEXT_TO_ZERO = 1e-9;
/** Less than this is 0 on a calculator. */
const LEAST = 1e-99;
const WIDENING = 1.6;
/** The same root, found again from another side, is no nearer one. */
const NEARER = 1 - 1e-6;
/** Where the look for a nearer root begins, as a part of the guess or of the way to the root found. */
const FIRST_LOOK = 1e-3;
const SLOWER_WIDENING = 1.3;

/** The solvers' search for the root beside the guess: secant steps, then a look around. */
export function solveFromGuess(
  f: RealFunction,
  guess: number,
  lo = -1e99,
  hi = 1e99,
  isRoot = touchesAxis(f),
): SolveResult {
  requireDomain(lo < hi);
  return new GuessSearch(f, guess, lo, hi, isRoot).run();
}

class GuessSearch {
  readonly #f: RealFunction;
  readonly #guess: number;
  readonly #lo: number;
  readonly #hi: number;
  readonly #roots: RootFinder;
  readonly #test: RootTest;
  #refusals = 0;
  /** How far from the guess the root found is. */
  #reach = Number.POSITIVE_INFINITY;
  /** Whether f is 0 somewhere for want of digits, which explains more than a gap that the search met as well. */
  #isLost = false;
  #best: Point = { x: Number.NaN, y: Number.POSITIVE_INFINITY };

  constructor(f: RealFunction, guess: number, lo: number, hi: number, test: RootTest) {
    this.#f = (x) => safeEval(f, x);
    this.#lo = lo;
    this.#hi = hi;
    this.#guess = this.#clamp(guess);
    this.#roots = new RootFinder(this.#f, true);
    this.#test = test;
  }

  run(): SolveResult {
    const start = this.#firstFinitePoint();
    this.#best = Number.isNaN(start.y) ? { x: start.x, y: Number.POSITIVE_INFINITY } : start;
    const isInGap = start.x !== this.#guess;
    const found =
      this.#ifRoot(start.y === 0 ? start : undefined) ??
      (isInGap ? this.#wideningPhase() : undefined) ??
      this.#secantPhase(start) ??
      this.#descent(start) ??
      (isInGap ? undefined : this.#wideningPhase()) ??
      this.#descent(this.#best);
    if (found) {
      this.#keep(found);
      this.#keep(this.#descent(start));
      this.#lookNearer(start);
      return { x: this.#best.x, leftMinusRight: this.#best.y, bracketed: true };
    }
    if (this.#best.y === Number.POSITIVE_INFINITY) numlibFail("BAD GUESS");
    if (!this.#isLost) this.#roots.requireDefined();
    return { x: this.#best.x, leftMinusRight: this.#best.y, bracketed: false };
  }

  #clamp(x: number): number {
    return clamp(x, this.#lo, this.#hi);
  }

  #at(x: number): Point {
    const clamped = this.#clamp(x);
    return { x: clamped, y: this.#f(clamped) };
  }

  #ifRoot(place: Point | undefined): Point | undefined {
    if (!place || this.#refusals >= MOST_REFUSALS) return undefined;
    if (Math.abs(place.x - this.#guess) > NEARER * this.#reach) return undefined;
    if (this.#test(place.x)) return place;
    this.#refusals++;
    this.#isLost ||= place.y === 0;
    return undefined;
  }

  /** Where the way from a start ends without a change of sign, there may be a root if f is much lower than elsewhere. */
  #ifLow(end: Point, start: Point): Point | undefined {
    const others = [start.y, ...BESIDE.map((part) => this.#f(part * end.x))];
    return others.some((y) => Math.abs(end.y) <= LOW * Math.abs(y)) ? this.#ifRoot(end) : undefined;
  }

  /** A root between two neighbouring points, or at the second. */
  #rootBetween(from: Point, to: Point): Point | undefined {
    return this.#ifRoot(to.y === 0 ? to : this.#roots.between(from, to));
  }

  /** From now on only roots count that are nearer to the guess. */
  #keep(root: Point | undefined): void {
    if (!root) return;
    this.#best = root;
    this.#reach = Math.abs(root.x - this.#guess);
  }

  #consider(point: Point): void {
    const isSearching = this.#reach === Number.POSITIVE_INFINITY;
    if (isSearching && Math.abs(point.y) < Math.abs(this.#best.y)) this.#best = point;
  }

  #firstFinitePoint(): Point {
    const start = this.#at(this.#guess);
    if (!Number.isNaN(start.y)) return start;
    const scale = Math.max(1, Math.abs(start.x));
    for (const offset of [1e-6, -1e-6, 0.001, -0.001, 1, -1]) {
      const probe = this.#at(start.x + offset * scale);
      if (!Number.isNaN(probe.y)) return probe;
    }
    return start;
  }

  #secantPhase(start: Point): Point | undefined {
    if (Number.isNaN(start.y)) return undefined;
    const offset = 1e-4 * Math.max(1, Math.abs(start.x));
    let before = start;
    let at = this.#at(start.x + offset);
    if (at.x === start.x) at = this.#at(start.x - offset);
    for (let i = 0; i < 60 && !Number.isNaN(at.y); i++) {
      this.#consider(at);
      if (signsDiffer(before.y, at.y)) return this.#rootBetween(before, at);
      const target = at.x - (at.y * (at.x - before.x)) / (at.y - before.y);
      if (at.y === 0 || !Number.isFinite(target)) break;
      const reach = 100 * Math.max(1, Math.abs(at.x));
      const next = this.#at(clamp(target, at.x - reach, at.x + reach));
      if (Number.isNaN(next.y)) return undefined;
      if (signsDiffer(at.y, next.y)) return this.#rootBetween(at, next);
      const settled = Math.abs(next.x - at.x) <= 4 * Number.EPSILON * Math.abs(next.x);
      before = at;
      at = next;
      if (settled) break;
    }
    this.#consider(at);
    // Steps that come from one side may end next to the root and never reach it.
    return this.#ifLow(at, start);
  }

  #wideningPhase(): Point | undefined {
    const centre = this.#at(this.#guess);
    let offset = 0.001 * Math.max(1, Math.abs(centre.x));
    const last = [centre, centre];
    for (let i = 0; i < 400; i++) {
      for (const side of [0, 1]) {
        const point = this.#at(side === 0 ? centre.x + offset : centre.x - offset);
        this.#consider(point);
        const root = this.#rootBetween(last[side]!, point);
        if (root) return root;
        last[side] = point;
      }
      if (centre.x + offset >= this.#hi && centre.x - offset <= this.#lo) break;
      offset *= WIDENING;
    }
    return undefined;
  }

  /**
   * Looks for a root that lies nearer to the guess than the one found: from the top of a wave the first step leads past
   * thousands of them, and over gaps. A pole ends the look to its side, and so does the end of the curve, which may hide
   * a root just before it.
   */
  #lookNearer(start: Point): void {
    const reach = NEARER * Math.abs(this.#best.x - start.x);
    const first = Math.max(LEAST, FIRST_LOOK * Math.min(Math.max(1, Math.abs(start.x)), reach));
    let sides = [1, -1].map((direction) => ({ direction, last: start }));
    let isFound = false;
    for (let offset = 0; offset < reach && !isFound; ) {
      offset = Math.min(reach, Math.max(first, SLOWER_WIDENING * offset));
      for (const side of sides) {
        const point = this.#at(start.x + side.direction * offset);
        const isLast = point.y === 0 || signsDiffer(side.last.y, point.y) || Number.isNaN(point.y);
        const root = isLast ? this.#rootBetween(side.last, point) : undefined;
        this.#keep(root);
        isFound ||= root !== undefined;
        if (isLast) sides = sides.filter((other) => other !== side);
        side.last = point;
      }
    }
  }

  /**
   * Walks to where |f| is smallest, in steps that grow while it falls: to a root that hid between two samples
   * of equal sign, else to the point nearest to one.
   */
  #descent(start: Point): Point | undefined {
    let at = start;
    let step = 0.01 * Math.max(1, Math.abs(at.x));
    for (let i = 0; i < MOST_DESCENT_STEPS; i++) {
      const sides = [this.#at(at.x + step), this.#at(at.x - step)];
      const isTiny = step < 1e-9 * Math.max(1, Math.abs(at.x));
      if (sides.every(({ x, y }) => x === at.x || (isTiny && y === at.y))) break;
      for (const side of sides) {
        if (side.y === 0 || signsDiffer(at.y, side.y)) return this.#rootBetween(at, side);
      }
      // Towards 0 the steps would shrink for ever.
      if (Math.abs(at.x) < NEXT_TO_ZERO * Math.abs(start.x) && this.#f(0) === 0)
        return this.#ifRoot(this.#at(0));
      const lower = sides.find(({ y }) => Math.abs(y) < Math.abs(at.y));
      step *= lower ? 2 : 0.5;
      at = lower ?? at;
      this.#consider(at);
    }
    return this.#ifLow(at, start);
  }
}

/** Throws for a search without a root that followed f to where it is next to 0, or 0 for want of digits. */
export function requireSolvable(f: RealFunction, { x, leftMinusRight }: SolveResult): void {
  const height = Math.abs(leftMinusRight);
  if (height < LEAST || (height < NEXT_TO_ZERO && fadesOut(f, x))) numlibFail("NO SIGN CHNG");
}

/** The root in [lo, hi] nearest the guess; poles don't count, touching roots do. */
export function rootOnInterval(f: RealFunction, lo: number, hi: number, guess = (lo + hi) / 2): number {
  const safe = (x: number) => safeEval(f, x);
  const grid = sampleGrid(safe, lo, hi);
  const candidates: { centre: number; root: () => number | undefined }[] = [];
  const roots = new RootFinder(safe);
  grid.forEach((point, i) => {
    if (point.y === 0 && !fadesOut(safe, point.x)) {
      candidates.push({ centre: point.x, root: () => point.x });
    }
    const next = grid[i + 1];
    if (next && point.y !== 0 && next.y !== 0) {
      candidates.push({ centre: (point.x + next.x) / 2, root: () => roots.between(point, next)?.x });
    }
  });
  candidates.sort((p, q) => Math.abs(p.centre - guess) - Math.abs(q.centre - guess));
  for (const candidate of candidates) {
    const root = candidate.root();
    if (root !== undefined) return root;
  }
  const touching = touchingRoot(safe, grid, guess);
  if (touching !== undefined) return touching;
  roots.requireDefined();
  numlibFail("NO SIGN CHNG");
}

export function intersectOn(
  f: RealFunction,
  g: RealFunction,
  lo: number,
  hi: number,
  guess?: number,
): ExtremumResult {
  const x = rootOnInterval((at) => f(at) - g(at), lo, hi, guess);
  return { x, y: f(x) };
}
