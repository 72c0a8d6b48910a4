import type { Expr } from "../tree/expr.ts";
import { hasImaginary } from "../tree/traversal.ts";
import { evalComplex, evalReal } from "../values/evaluate.ts";

/** Without a pattern: at whole values of 1/x, even (−1)^(1/x) would look real. */
const DISTANCES = [0.0137, 0.00419, 0.000853];

/** Whether f has complex values, and no real ones, on one side of the point, as √x has below 0. */
export function leavesRealsBeside(f: Expr, variable: string, point: Expr, side: -1 | 1): boolean {
  const place = evalReal(point);
  if (Number.isNaN(place) || hasImaginary(f)) return false;
  const values = DISTANCES.map((distance) => {
    const x = place + side * distance * Math.max(1, Math.abs(place));
    return evalComplex(f, new Map([[variable, x]]));
  });
  // Values too large or too small for a float tell nothing.
  const known = values.filter(({ re, im }) => Number.isFinite(re) && Number.isFinite(im) && (re || im));
  return known.length > 0 && known.every(({ re, im }) => Math.abs(im) > 1e-9 * Math.abs(re));
}
