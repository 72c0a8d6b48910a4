import {
  fadesOut,
  judgeRoot,
  type PreciseFunction,
  type RealFunction,
  type SolveResult,
  safeEval,
  solveFromGuess,
  touchesAxis,
} from "../analysis/index.ts";
import { DecNum } from "../decimal.ts";
import { tidyRoot } from "./tidyRoot.ts";

/** Beyond a place that is no root for want of digits, f stays 0. */
const staysZero = (f: RealFunction, x: number): boolean =>
  x !== 0 && [1, 1.5, 2].every((part) => safeEval(f, part * x) === 0);

/** With so many digits before the point, no model shows one behind it. */
const FAR_OUT = 1e12;

/** Far out a wave is narrower than the last digit that anybody sees of x, and every place is beside a root. */
function isBlurred(f: RealFunction, x: number): boolean {
  if (Math.abs(x) < FAR_OUT) return false;
  const heightsBeside = (size: number): number[] =>
    [-3, -1, 1, 3]
      .map((step) => Math.abs(safeEval(f, x * (1 + step * size))))
      .filter((y) => !Number.isNaN(y));
  const [near, farther] = [heightsBeside(1e-14), heightsBeside(1e-6)];
  return !near.length || !farther.length || 10 * Math.max(...near) > Math.min(...farther);
}

/** A bound such as π is rounded to a double, and may lie just before the root that is meant. */
const isWithin = (root: DecNum, lower: number, upper: number): boolean => {
  const rounding = root.abs().times(4 * Number.EPSILON);
  return root.plus(rounding).gte(lower) && root.minus(rounding).lte(upper);
};

/** The digits that a display has room for: a decimal as long as that is no rounder than the place itself. */
const SHOWN_DIGITS = 10;

function rootInDoubles(f: RealFunction, place: number, lower: number, upper: number): DecNum {
  const tidied = new DecNum(tidyRoot(f, place, lower, upper).toPrecision(15));
  const isSamePlace = tidied
    .minus(place)
    .abs()
    .lte(Math.abs(place) * 1e-12);
  return isSamePlace && tidied.sd() > SHOWN_DIGITS ? new DecNum(place.toPrecision(15)) : tidied;
}

/**
 * The root for which a place found in doubles stands, with all its digits, or nothing where there is none. What only
 * doubles know, such as a distribution, they decide.
 */
export function confirmedRoot(
  precise: PreciseFunction,
  f: RealFunction,
  place: number,
  lower = Number.NEGATIVE_INFINITY,
  upper = Number.POSITIVE_INFINITY,
): DecNum | undefined {
  if (isBlurred(f, place)) return undefined;
  const verdict = judgeRoot(precise, place);
  if (verdict === "doubles") {
    const isRoot = touchesAxis(f)(place) && !staysZero(f, place) && !fadesOut(f, place);
    return isRoot ? rootInDoubles(f, place, lower, upper) : undefined;
  }
  return verdict && isWithin(verdict, lower, upper) ? verdict : undefined;
}

export interface RootNearGuess extends SolveResult {
  /** Nothing when x is only the best point of a failed search. */
  readonly root: DecNum | undefined;
}

/** The root beside a guess. The search in doubles goes on where more digits tell that it has found none. */
export function rootNear(
  precise: PreciseFunction,
  f: RealFunction,
  guess: number,
  lower?: number,
  upper?: number,
): RootNearGuess {
  const roots = new Map<number, DecNum>();
  const found = solveFromGuess(f, guess, lower, upper, (place) => {
    const root = confirmedRoot(precise, f, place, lower, upper);
    if (root) roots.set(place, root);
    return root !== undefined;
  });
  return { ...found, root: found.bracketed ? roots.get(found.x) : undefined };
}
