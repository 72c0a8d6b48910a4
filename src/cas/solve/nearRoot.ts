import { type Expr, flt, iExpr, productOf, sumOf } from "../tree/expr.ts";
import { substitute } from "../tree/traversal.ts";
import { complexSize } from "../values/complex.ts";
import { compileReal, evalComplex } from "../values/evaluate.ts";

const STEP = 1e-6;
const CLOSE = 1e-3;

function sizeAt(e: Expr, x: string, re: number, im: number): number {
  const place = im === 0 ? flt(re) : sumOf([flt(re), productOf([flt(im), iExpr])]);
  return complexSize(evalComplex(substitute(e, new Map([[x, place]]))));
}

const ULP = 2 ** -52;
const STEEP = 0.05;

/** On a slope as steep as that of tan(x) = 10^10 the next doubles miss the root by far, but lie on both sides of it. */
export function isCrossedSteeply(e: Expr, x: string, place: number): boolean {
  const f = compileReal(e, x);
  const [value, before, after] = [0, -4, 4].map((steps) => f(place * (1 + steps * ULP))) as [
    number,
    number,
    number,
  ];
  const far = Math.min(...[-STEP, STEP].map((step) => Math.abs(f(place * (1 + step)))));
  return before < 0 !== after < 0 && Math.abs(before) + Math.abs(value) + Math.abs(after) < STEEP * far;
}

/**
 * Whether e vanishes so near the place that doubles can't tell them apart: a step by a millionth changes the
 * value a thousandfold. No fixed bound could do this for values of every size. Where the values around are zero
 * as well, a function like e^(−x) has only become too small for a double.
 */
export function almostVanishes(e: Expr, x: string, place: Expr): boolean {
  const { re, im } = evalComplex(place);
  const value = sizeAt(e, x, re, im);
  const isNear = [-STEP, STEP].some((step) => {
    const beside =
      re === 0 && im === 0 ? sizeAt(e, x, step, 0) : sizeAt(e, x, re * (1 + step), im * (1 + step));
    return value < CLOSE * beside;
  });
  return isNear || (im === 0 && isCrossedSteeply(e, x, re));
}
