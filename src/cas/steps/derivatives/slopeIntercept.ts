import { coeffList } from "../../polynomials/coefficients.ts";
import type { Expr } from "../../tree/expr.ts";
import { freeOf } from "../../tree/traversal.ts";

/** a and b of a·x + b; null for anything else, constants included. */
export function slopeIntercept(u: Expr, x: string): readonly [slope: Expr, intercept: Expr] | null {
  const list = coeffList(u, x, 1);
  if (list?.length !== 2) return null;
  const [intercept, slope] = list as [Expr, Expr];
  return freeOf(intercept, x) && freeOf(slope, x) ? [slope, intercept] : null;
}
