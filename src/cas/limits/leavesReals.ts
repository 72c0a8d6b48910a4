import { infinitySign } from "../simplify/infinitySign.ts";
import type { Expr } from "../tree/expr.ts";
import { freeVars, hasImaginary } from "../tree/traversal.ts";
import { evalReal } from "../values/evaluate.ts";
import { isImaginary } from "../values/isImaginary.ts";
import { letterSamples } from "../values/letterSamples.ts";

/** Without a pattern: at whole values of 1/x, even (−1)^(1/x) would look real. */
const DISTANCES = [1.37e-9, 4.19e-7, 8.53e-5, 0.00419, 0.0137];
/** Whole and both odd and even: the powers of a negative number are real there. */
const FAR_PLACES = [9999991, 85302, 1417, 138, 23];
/** The others only count where doubles can't tell the value at one of these: e^(−1/x) is 0 for them beside 0. */
const MOST_PLACES = 3;

/**
 * Whether f has complex values, and no real ones, on one side of the point, as √x has below 0. A point far out has
 * one side only.
 */
export function leavesRealsBeside(f: Expr, variable: string, point: Expr, side: -1 | 1): boolean {
  if (hasImaginary(f)) return false;
  const direction = infinitySign(point);
  const letters = freeVars(f).filter((name) => name !== variable);
  const samples = letters.length === 0 ? [new Map<string, number>()] : letterSamples(letters);
  const verdicts = samples.flatMap((values) => {
    const place = evalReal(point, values);
    const places =
      direction === 0
        ? DISTANCES.map((distance) => place + side * distance * (Math.abs(place) || 1))
        : FAR_PLACES.map((far) => direction * far);
    return places
      .map((x) => isImaginary(f, new Map([...values, [variable, x]])))
      .filter((verdict) => verdict !== null)
      .slice(0, MOST_PLACES);
  });
  return verdicts.length > 0 && verdicts.every((verdict) => verdict);
}
