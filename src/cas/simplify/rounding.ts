/*
 * Rewrites rounding calls on constants. An exact number is rounded in rational arithmetic; another
 * constant is judged by its double, and where that double lies too near an integer, preciseFloor
 * is asked instead. A null answer means that no rule applied.
 */
import {
  type Rational,
  rat,
  ratAbs,
  ratAdd,
  ratFloor,
  ratIsInt,
  ratNeg,
  ratSign,
  ratSub,
} from "../numbers/rational.ts";
import { type Expr, exactNum, flt, numOf, smallInt } from "../tree/expr.ts";
import { isConstant } from "../tree/traversal.ts";
import { evalReal } from "../values/evaluate.ts";
import { roundTo } from "../values/functionTable.ts";
import { preciseFloor } from "../values/precise.ts";
import { negate } from "./product.ts";

export type RoundingName = "floor" | "ceiling" | "ipart" | "fpart" | "round";

/**
 * ratFloor goes down, so a negative number is mirrored to cut towards zero: -7/2 gives -3, which
 * leaves -1/2 for fpart.
 */
const truncate = (q: Rational): Rational =>
  ratSign(q) < 0 ? ratNeg(rat(ratFloor(ratNeg(q)))) : rat(ratFloor(q));

/** Halves go away from zero. */
function roundExact(q: Rational): Rational {
  // For -5/2 the size is floor(5/2 + 1/2) = 3, and the sign then makes it -3.
  const size = rat(ratFloor(ratAdd(ratAbs(q), rat(1, 2))));
  return ratSign(q) < 0 ? ratNeg(size) : size;
}

const EXACT: Readonly<Record<RoundingName, (q: Rational) => Rational>> = {
  floor: (q) => rat(ratFloor(q)),
  // An integer must come back as it is, since floor plus one would be one too high.
  ceiling: (q) => (ratIsInt(q) ? q : rat(ratFloor(q) + 1n)),
  ipart: truncate,
  fpart: (q) => ratSub(q, truncate(q)),
  round: roundExact,
};

const WHOLE = { floor: Math.floor, ceiling: Math.ceil, ipart: Math.trunc } as const;

/** So near to an integer, or so large, that the double may lie on the wrong side. */
const isNearWhole = (value: number): boolean =>
  Math.abs(value - Math.round(value)) <= 1e-9 * Math.max(1, Math.abs(value));

/**
 * Only a precise floor is at hand, so ceiling(x) is taken as -floor(-x), and so is ipart of a
 * value that isn't positive. A null from preciseFloor falls back to rounding the double.
 */
function preciseWhole(name: keyof typeof WHOLE, x: Expr, value: number): bigint | number {
  const isDown = name === "floor" || (name === "ipart" && value > 0);
  const whole = preciseFloor(isDown ? x : negate(x));
  return whole === null ? WHOLE[name](value) : isDown ? whole : -whole;
}

export function roundingRule(name: RoundingName, args: readonly Expr[]): Expr | null {
  const [x, places] = args;
  if (x === undefined) return null;
  // A rounding to given places skips the exact path, so round(1/3,2) becomes the float 0.33.
  if (x.k === "num" && (name !== "round" || places === undefined)) return numOf(EXACT[name](x.q));
  if (!isConstant(x) || name === "fpart") return null;
  const value = evalReal(x);
  if (!Number.isFinite(value)) return null;
  if (name !== "round")
    return exactNum(isNearWhole(value) ? preciseWhole(name, x, value) : WHOLE[name](value));
  return flt(roundTo(value, (places && smallInt(places)) ?? 0));
}
