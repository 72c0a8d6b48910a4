import { autoSimplify } from "../simplify/autoSimplify.ts";
import { infinitySign } from "../simplify/infinitySign.ts";
import { squareRoot } from "../simplify/power.ts";
import { add } from "../simplify/sum.ts";
import { requirements } from "../solve/realDomain.ts";
import { type Expr, sym, zeroExpr } from "../tree/expr.ts";
import { freeVars, hasImaginary, substitute } from "../tree/traversal.ts";
import { evalReal } from "../values/evaluate.ts";
import { isImaginary } from "../values/isImaginary.ts";

/** Without a pattern: at whole values of 1/x, even (−1)^(1/x) would look real. */
const DISTANCES = [1.37e-9, 4.19e-7, 8.53e-5, 0.00419, 0.0137];
/** Whole and both odd and even: the powers of a negative number are real there. */
const FAR_PLACES = [9999991, 85302, 1417, 138, 23];
/** The others only count where doubles can't tell the value at one of these: e^(−1/x) is 0 for them beside 0. */
const MOST_PLACES = 3;

function placesBeside(point: Expr, side: -1 | 1): number[] {
  const direction = infinitySign(point);
  if (direction !== 0) return FAR_PLACES.map((far) => direction * far);
  const place = evalReal(point);
  return DISTANCES.map((distance) => place + side * distance * (Math.abs(place) || 1));
}

/**
 * What f asks of x alone, with x counted from the point: √(x − a) has no values below a, whatever a is, while
 * √(a − 1000 + x) has some beside 0.
 */
function rootsWithoutLetters(f: Expr, variable: string, point: Expr): Expr[] {
  const place = infinitySign(point) === 0 ? add(sym(variable), point) : sym(variable);
  return requirements(f, variable)
    .filter(({ is }) => is !== "notZero")
    .map(({ of }) => autoSimplify(substitute(of, new Map([[variable, place]]))))
    .filter((of) => freeVars(of).every((name) => name === variable))
    .map(squareRoot);
}

/**
 * Whether f has complex values, and no real ones, on one side of the point, as √x has below 0. A point far out has
 * one side only.
 */
export function leavesRealsBeside(f: Expr, variable: string, point: Expr, side: -1 | 1): boolean {
  if (hasImaginary(f)) return false;
  const isNeverReal = (part: Expr, places: readonly number[]): boolean => {
    const verdicts = places
      .map((x) => isImaginary(part, new Map([[variable, x]])))
      .filter((verdict) => verdict !== null)
      .slice(0, MOST_PLACES);
    return verdicts.length > 0 && verdicts.every((verdict) => verdict);
  };
  if (freeVars(f).every((name) => name === variable)) return isNeverReal(f, placesBeside(point, side));
  const places = placesBeside(infinitySign(point) === 0 ? zeroExpr : point, side);
  return rootsWithoutLetters(f, variable, point).some((root) => isNeverReal(root, places));
}
