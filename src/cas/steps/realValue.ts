import type { Expr } from "../tree/expr.ts";
import { evalComplex, type Variables } from "../values/evaluate.ts";

/** The value, for the given values of its letters; null where it isn't a real number. */
export function realValue(e: Expr, point?: Variables): number | null {
  try {
    const { re, im } = evalComplex(e, point);
    return Number.isFinite(re) && Math.abs(im) <= 1e-9 ? re : null;
  } catch {
    return null;
  }
}
