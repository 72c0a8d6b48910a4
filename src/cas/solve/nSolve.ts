import { clamp } from "../../base/clamp.ts";
import {
  confirmedRoot,
  DecNum,
  type PreciseFunction,
  type RealFunction,
  rootNear,
  rootsInWindow,
} from "../../numeric/index.ts";
import { attempt, casFail } from "../tree/errors.ts";
import { type Expr, flt, isZero, trueExpr } from "../tree/expr.ts";
import { isSearchOver, withSearchTime } from "../tree/searchTime.ts";
import { hasImaginary } from "../tree/traversal.ts";
import { compileReal } from "../values/evaluate.ts";
import { compilePrecise } from "../values/precise.ts";
import { provenSign } from "../values/range.ts";
import { halvesOf } from "./halves.ts";
import { almostVanishes } from "./nearRoot.ts";
import { domainOk } from "./realDomain.ts";

/** Which root is asked for: the one beside the guess. Without a guess it is the leftmost between two bounds. */
export interface RootWish {
  readonly guess?: number | undefined;
  readonly lo?: number;
  readonly hi?: number;
  /** What else is asked of a root, such as x≠1. */
  readonly allows?: (root: number) => boolean;
}

const MILLISECONDS = 3000;
/** Where a search from the guess finds nothing, these distances from it are looked through. */
const REACHES = [
  { reach: 10, windows: 1 },
  { reach: 1000, windows: 20 },
];

/** One root of e. Where only commands know the values of e, they are given as a function. */
export function nSolve(e: Expr, x: string, wish: RootWish, byCommands?: RealFunction): Expr {
  const root = withSearchTime(MILLISECONDS, () => {
    if (e === trueExpr || isZero(e)) return anyNumber(wish);
    const halves = hasImaginary(e) && !byCommands ? halvesOf(e) : null;
    if (halves !== null) return rootOfHalves(halves, x, wish);
    if (provenSign(e)) return undefined;
    const search = new RootSearch(
      byCommands ?? compileReal(e, x),
      compilePrecise(e, x),
      realWish(e, x, wish),
    );
    // Commands are too slow for so many places.
    return search.run(byCommands ? [] : REACHES);
  });
  return root === undefined ? casFail("No solution found") : flt(root);
}

/** A root of one half for which the other vanishes, too. */
function rootOfHalves([re, im]: readonly [Expr, Expr], x: string, wish: RootWish): number | undefined {
  if (isZero(re) && isZero(im)) return anyNumber(wish);
  if (provenSign(re) || provenSign(im)) return undefined;
  for (const [half, other] of [
    [re, im],
    [im, re],
  ] as const) {
    const allows = (root: number): boolean =>
      wish.allows?.(root) !== false && (isZero(other) || almostVanishes(other, x, flt(root)));
    const search = new RootSearch(compileReal(half, x), compilePrecise(half, x), { ...wish, allows });
    // Farther away, a wave has hundreds of roots to be tried in the other half.
    const root = isZero(half) ? undefined : search.run(REACHES.slice(0, 1));
    if (root !== undefined) return root;
  }
  return undefined;
}

/** Complex doubles would let ln(−2) = ln(−2) pass. */
function realWish(e: Expr, x: string, wish: RootWish): RootWish {
  if (!hasImaginary(e)) return wish;
  return { ...wish, allows: (root) => wish.allows?.(root) !== false && domainOk(e, x, flt(root)) !== false };
}

/** The answer to an equation that holds everywhere. */
function anyNumber(wish: RootWish): number | undefined {
  const f = (x: number): number => (wish.allows?.(x) === false ? Number.NaN : 0);
  return new RootSearch(f, (x) => new DecNum(f(x.toNumber())), wish).run(REACHES);
}

class RootSearch {
  private readonly f: RealFunction;
  private readonly precise: PreciseFunction;
  private readonly wish: RootWish;

  constructor(f: RealFunction, precise: PreciseFunction, wish: RootWish) {
    this.f = (x) => (isSearchOver() ? Number.NaN : f(x));
    this.precise = precise;
    this.wish = wish;
  }

  run(reaches: typeof REACHES): number | undefined {
    const { lo = Number.NEGATIVE_INFINITY, hi = Number.POSITIVE_INFINITY } = this.wish;
    if (this.wish.guess === undefined && Number.isFinite(hi - lo)) {
      if (reaches.length === 0) return this.near(lo, lo, hi) ?? this.among(lo, hi, lo, 1);
      const first = this.among(lo, hi, lo, 3);
      return this.near(lo, lo, first ?? hi) ?? first;
    }
    const guess = clamp(this.wish.guess ?? 0, lo, hi);
    const near = this.near(guess, lo, hi);
    if (near !== undefined) return near;
    for (const { reach, windows } of reaches) {
      const root = this.among(Math.max(lo, guess - reach), Math.min(hi, guess + reach), guess, windows);
      if (root !== undefined) return root;
    }
    return undefined;
  }

  private near(guess: number, lo: number, hi: number): number | undefined {
    return this.allowed(attempt(() => rootNear(this.precise, this.f, guess, lo, hi).root ?? null));
  }

  /** The root between two places that is the nearest to a third one. */
  private among(from: number, to: number, place: number, windows: number): number | undefined {
    const width = (to - from) / windows;
    const places = Array.from({ length: windows }, (_, k) =>
      rootsInWindow(this.f, from + k * width, k === windows - 1 ? to : from + (k + 1) * width),
    ).flat();
    places.sort((a, b) => Math.abs(a - place) - Math.abs(b - place));
    for (const found of places) {
      if (isSearchOver()) return undefined;
      const root = this.allowed(confirmedRoot(this.precise, this.f, found, from, to));
      if (root !== undefined) return root;
    }
    return undefined;
  }

  private allowed(root: DecNum | null | undefined): number | undefined {
    const double = root?.toNumber();
    return double !== undefined && this.wish.allows?.(double) !== false ? double : undefined;
  }
}
