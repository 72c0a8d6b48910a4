import { type Expr, flt, iExpr, productOf, sumOf } from "../tree/expr.ts";
import { substitute } from "../tree/traversal.ts";
import { complexSize } from "../values/complex.ts";
import { evalComplex } from "../values/evaluate.ts";

const STEP = 1e-6;
const CLOSE = 1e-3;

function sizeAt(e: Expr, x: string, re: number, im: number): number {
  const place = im === 0 ? flt(re) : sumOf([flt(re), productOf([flt(im), iExpr])]);
  return complexSize(evalComplex(substitute(e, new Map([[x, place]]))));
}

/**
 * Whether e vanishes so near the place that doubles can't tell them apart: a step by a millionth changes the
 * value a thousandfold. No fixed bound could do this for values of every size. Where the values around are zero
 * as well, a function like e^(−x) has only become too small for a double.
 */
export function almostVanishes(e: Expr, x: string, place: Expr): boolean {
  const { re, im } = evalComplex(place);
  const value = sizeAt(e, x, re, im);
  return [-STEP, STEP].some((step) => {
    const beside =
      re === 0 && im === 0 ? sizeAt(e, x, step, 0) : sizeAt(e, x, re * (1 + step), im * (1 + step));
    return value < CLOSE * beside;
  });
}
