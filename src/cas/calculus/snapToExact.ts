import { floatToRational } from "../numbers/decimals.ts";
import { ratToNumber } from "../numbers/rational.ts";
import { mul } from "../simplify/product.ts";
import { type Expr, type NumNode, numOf, piExpr } from "../tree/expr.ts";

const LARGEST_DENOMINATOR = 1000;

/** The fraction with a small denominator that lies within the distance, or null. */
export function nearFraction(
  v: number,
  distance: number,
  largestDenominator = LARGEST_DENOMINATOR,
): NumNode | null {
  const q = floatToRational(v, largestDenominator);
  return q !== null && Math.abs(ratToNumber(q) - v) <= distance ? numOf(q) : null;
}

/** A float as a simple fraction or a simple multiple of π where it is one; anything else as it was. */
export function snapToExact(point: Expr): Expr {
  if (point.k !== "flt") return point;
  const turns = nearFraction(point.v / Math.PI, 1e-12);
  return nearFraction(point.v, 1e-12) ?? (turns ? mul(turns, piExpr) : point);
}
