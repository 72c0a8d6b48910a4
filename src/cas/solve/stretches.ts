import { differentiate } from "../calculus/differentiate.ts";
import { isIdenticallyZero } from "../matrices/zeroTest.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { attempt } from "../tree/errors.ts";
import { type Expr, exactNum } from "../tree/expr.ts";
import { isSearchOver } from "../tree/searchTime.ts";
import { freeVars, isConstant } from "../tree/traversal.ts";
import { compileReal, evalReal } from "../values/evaluate.ts";
import { hasNoZeroBetween, reachOfZeros } from "../values/range.ts";
import { intervalOf, realOnly } from "./answer.ts";
import { membersBetween, sortRoots } from "./families.ts";
import { containsAbs } from "./methods/absoluteValue.ts";
import { domainBoundaries, domainOk, hasJumps, signAt } from "./realDomain.ts";
import { buildIntervals, intervalsBetween, testPoint } from "./signChart.ts";
import { placesWithin } from "./signSamples.ts";
import type { SolveMethod } from "./solveCascade.ts";

/** Farther out doubles die away: tanh(x) is 1 there, which says nothing about the equation. */
const REACH = 5;
const STEPS = 1000;
/** So many steps without a value are no zero that a curve only touches. */
const LONGEST_TOUCH = 10;
const NOTHING = 1e-12;
const BESIDE = [0.031, 0.058, 0.097];
const DIGITS = 1e6;

const isZeroAt = (e: Expr, x: string, t: number): boolean => {
  const place = exactNum(Math.round(t * DIGITS), DIGITS);
  return domainOk(e, x, place) === true && signAt(e, x, place) === 0;
};

function isZeroBeside(e: Expr, x: string, t: number): boolean {
  const size = Math.max(1, Math.sqrt(Math.abs(t)));
  return [-1, 1].some((side) => BESIDE.every((part) => isZeroAt(e, x, t + side * part * size)));
}

function hasFlatPart(e: Expr, x: string, lo = -REACH, hi = REACH): boolean {
  const f = compileReal(e, x);
  // No step falls on a whole number, where steps and tips of curves like to be.
  const placeAt = (k: number): number => lo + ((hi - lo) * (k + 0.37)) / STEPS;
  let run = 0;
  for (let k = 0; k < STEPS; k++) {
    // What a system leaves may be so long that each value takes milliseconds. Nothing is known about it then.
    if (isSearchOver()) return true;
    run = Math.abs(f(placeAt(k))) < NOTHING ? run + 1 : 0;
    if (run > 0 && run % LONGEST_TOUCH === 0) {
      const places = [k - LONGEST_TOUCH + 1, k - LONGEST_TOUCH / 2, k].map(placeAt);
      if (places.every((place) => isZeroAt(e, x, place))) return true;
    }
  }
  return false;
}

/**
 * Rounding makes roots of any places along a stretch where the equation holds, or the search finds none at all:
 * neither is an answer.
 */
export const unlessFlat =
  (method: SolveMethod): SolveMethod =>
  (problem) => {
    const { e, x, options } = problem;
    if (options.complex || freeVars(e).length !== 1) return method(problem);
    const interval = intervalOf(options, x);
    if (hasFlatPart(e, x, interval?.lo, interval?.hi)) return null;
    const answer = method(problem);
    const isFlat =
      answer !== null &&
      answer !== "all" &&
      answer.some((root) => isConstant(root) && isZeroBeside(e, x, evalReal(root)));
    return isFlat ? null : answer;
  };

/** Rounding beside the ends of a domain stays below this. */
const CLEARLY_MORE = 1e-6;
/** Slow waves leave their first stretch only out there. */
const FAR = 1000;

/**
 * Whether an equation that seems to hold everywhere fails somewhere after all: asin(2x·√(1 − x²)) is 2·asin(x) up to
 * √2/2 only.
 */
export function failsSomewhere(e: Expr, x: string): boolean {
  if (freeVars(e).length !== 1) return false;
  const f = compileReal(e, x);
  const everywhere = placesWithin(Number.NEGATIVE_INFINITY, Number.POSITIVE_INFINITY);
  return [...placesWithin(-1, 1), ...everywhere, ...everywhere.map((t) => FAR * t)].some((t) => {
    if (!(Math.abs(f(t)) > CLEARLY_MORE)) return false;
    const place = exactNum(Math.round(t * DIGITS), DIGITS);
    const sign = domainOk(e, x, place) === true ? signAt(e, x, place) : null;
    return sign === 1 || sign === -1;
  });
}

/** The places where a function may change from one formula to another, and how far out they are all known. */
function edgesOf(e: Expr, x: string): { points: readonly Expr[]; reach: number } | null {
  const edges = domainBoundaries(e, x, { ...realOnly, certain: true });
  if (edges === null) return null;
  if (edges.every(isConstant)) return { points: sortRoots(edges), reach: Number.POSITIVE_INFINITY };
  const reach = reachOfZeros(e, x);
  if (reach === null) return null;
  const members = edges.map((edge) => (isConstant(edge) ? [edge] : membersBetween(edge, [-reach, reach])));
  if (members.includes(null)) return null;
  return { points: sortRoots((members as readonly (readonly Expr[])[]).flat()), reach };
}

/**
 * Where an equation holds on stretches: between two edges of its parts it holds everywhere or at single places only.
 * atan(x) + atan(1/x) has one value for all x > 0 and another for x < 0; acosh(cosh(x)) is x for x ≥ 0.
 * null when there may be single places too, and for any other function.
 */
export function zerosByStretches(e: Expr, x: string): Expr | null {
  return attempt(() => {
    if (freeVars(e).length !== 1 || hasJumps(e, x) || containsAbs(e, x)) return null;
    const edges = edgesOf(e, x);
    if (edges === null) return null;
    const { points, reach } = edges;
    const isLevel = isIdenticallyZero(autoSimplify(differentiate(e, x)));
    const f = compileReal(e, x);
    const intervalFlags: boolean[] = [];
    for (const [from, to] of intervalsBetween(points)) {
      const [left, right] = [Math.max(from, -reach), Math.min(to, reach)];
      const place = testPoint(left, right);
      const isDefined = domainOk(e, x, place) === true;
      const sign = isDefined ? signAt(e, x, place) : 1;
      // An edge that the domain doesn't tell would show in the values.
      const isZero = (t: number): boolean => Math.abs(f(t)) < CLEARLY_MORE;
      if (sign === null || placesWithin(left, right).some((t) => isZero(t) !== (sign === 0))) return null;
      // The place may be a single root of a function with small values.
      if (sign === 0 && signAt(e, x, testPoint(left, evalReal(place))) !== 0) return null;
      const isOpen = from !== left || to !== right;
      if (sign === 0 ? isOpen : isDefined && !isLevel && !hasNoZeroBetween(e, x, left, right)) return null;
      intervalFlags.push(sign === 0);
    }
    const pointFlags = points.map((point) => domainOk(e, x, point) === true && signAt(e, x, point) === 0);
    return buildIntervals(x, points, intervalFlags, pointFlags);
  });
}
