import { clamp } from "../../base/clamp.ts";
import { numlibFail } from "../errors.ts";
import type { ExtremumResult } from "./extrema.ts";
import { fadesOut } from "./fadesOut.ts";
import { sampleGrid } from "./grid.ts";
import { requireDomain } from "./requirements.ts";
import { type Point, RootFinder, signsDiffer } from "./rootFinder.ts";
import { type RealFunction, safeEval } from "./safeEval.ts";
import { standsForZero, touchesZero } from "./touchesZero.ts";
import { touchingRoot } from "./touchingRoot.ts";

export interface SolveResult {
  readonly x: number;
  readonly leftMinusRight: number;
  /** False when x is only the best point of a failed search. */
  readonly bracketed: boolean;
}

const MOST_DESCENT_STEPS = 500;

/** The solvers' search: secant steps from the guess, then a widening search on both sides of it. */
export function solveFromGuess(f: RealFunction, guess: number, lo = -1e99, hi = 1e99): SolveResult {
  requireDomain(lo < hi);
  return new GuessSearch(f, guess, lo, hi).run();
}

class GuessSearch {
  readonly #f: RealFunction;
  readonly #guess: number;
  readonly #lo: number;
  readonly #hi: number;
  readonly #roots: RootFinder;
  /** Where the secant steps came to a root without a change of sign. There may be another one nearer to the guess. */
  #touching: Point | undefined;
  #best: Point = { x: Number.NaN, y: Number.POSITIVE_INFINITY };

  constructor(f: RealFunction, guess: number, lo: number, hi: number) {
    this.#f = (x) => safeEval(f, x);
    this.#lo = lo;
    this.#hi = hi;
    this.#guess = this.#clamp(guess);
    this.#roots = new RootFinder(this.#f);
  }

  run(): SolveResult {
    const start = this.#firstFinitePoint();
    this.#best = Number.isNaN(start.y) ? { x: start.x, y: Number.POSITIVE_INFINITY } : start;
    const root =
      start.y === 0
        ? start
        : (this.#secantPhase(start) ??
          this.#nearer(this.#touching, this.#wideningPhase() ?? this.#descent(start)) ??
          this.#descent(this.#best));
    if (root) {
      const zero = this.#at(0);
      const { x, y } = zero.x === 0 && standsForZero(this.#f, root.x) ? zero : root;
      return { x, leftMinusRight: y, bracketed: true };
    }
    if (this.#best.y === Number.POSITIVE_INFINITY) numlibFail("BAD GUESS");
    this.#roots.requireDefined();
    return { x: this.#best.x, leftMinusRight: this.#best.y, bracketed: false };
  }

  #clamp(x: number): number {
    return clamp(x, this.#lo, this.#hi);
  }

  #at(x: number): Point {
    const clamped = this.#clamp(x);
    return { x: clamped, y: this.#f(clamped) };
  }

  #nearer(p: Point | undefined, q: Point | undefined): Point | undefined {
    return p && q && Math.abs(q.x - this.#guess) < Math.abs(p.x - this.#guess) ? q : (p ?? q);
  }

  #consider(point: Point): void {
    if (Math.abs(point.y) < Math.abs(this.#best.y)) this.#best = point;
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
      if (signsDiffer(before.y, at.y)) return this.#roots.between(before, at);
      const target = at.x - (at.y * (at.x - before.x)) / (at.y - before.y);
      if (at.y === 0 || !Number.isFinite(target)) break;
      const reach = 100 * Math.max(1, Math.abs(at.x));
      const next = this.#at(clamp(target, at.x - reach, at.x + reach));
      if (Number.isNaN(next.y)) return undefined;
      if (signsDiffer(at.y, next.y)) return this.#roots.between(at, next);
      const settled = Math.abs(next.x - at.x) <= 4 * Number.EPSILON * Math.abs(next.x);
      before = at;
      at = next;
      if (settled) break;
    }
    this.#consider(at);
    // Steps that come from one side may end next to the root and never reach it.
    const reach = 1e-12 * Math.max(1, Math.abs(at.x));
    const crossing = this.#roots.between(this.#at(at.x - reach), this.#at(at.x + reach));
    if (!crossing && touchesZero(this.#f, at.x)) this.#touching = at.y === 0 ? at : this.#descent(at);
    return crossing && at.y === 0 ? at : crossing;
  }

  #wideningPhase(): Point | undefined {
    const centre = this.#at(this.#guess);
    let offset = 0.001 * Math.max(1, Math.abs(centre.x));
    const last = [centre, centre];
    for (let i = 0; i < 400; i++) {
      for (const side of [0, 1]) {
        const point = this.#at(side === 0 ? centre.x + offset : centre.x - offset);
        this.#consider(point);
        const root = point.y === 0 ? point : this.#roots.between(last[side]!, point);
        if (root) return root;
        last[side] = point;
      }
      if (centre.x + offset >= this.#hi && centre.x - offset <= this.#lo) break;
      offset *= 1.6;
    }
    return undefined;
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
      // Around 0 steps could shrink for ever.
      const isTiny = step < 1e-9 * Math.max(1, Math.abs(at.x));
      if (sides.every(({ x, y }) => x === at.x || (isTiny && y === at.y))) break;
      for (const side of sides) {
        if (side.y === 0) return side;
        if (signsDiffer(at.y, side.y)) return this.#roots.between(at, side);
      }
      const lower = sides.find(({ y }) => Math.abs(y) < Math.abs(at.y));
      step *= lower ? 2 : 0.5;
      at = lower ?? at;
      this.#consider(at);
    }
    return touchesZero(this.#f, at.x) ? at : undefined;
  }
}

/** What counts as 0 when a search ends without a change of sign. */
const NEXT_TO_ZERO = 1e-9;

/** Throws for a search that followed f to where it is next to 0 but never becomes it. */
export function requireSolvable(f: RealFunction, { x, leftMinusRight }: SolveResult): void {
  if (Math.abs(leftMinusRight) < NEXT_TO_ZERO && fadesOut(f, x)) numlibFail("NO SIGN CHNG");
}

/** Throws as well for a search that ended where f comes nearest to 0, which an answer without f's value can't tell. */
export function requireRoot(f: RealFunction, found: SolveResult): void {
  requireSolvable(f, found);
  if (!found.bracketed) numlibFail("NO SIGN CHNG");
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
