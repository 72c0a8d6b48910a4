/*
 * Rebuilds expression trees from the leaves up, either to turn written-out markers back into
 * ordinary nodes or to tidy a state for display. Tidying removes zeros and ones and multiplies
 * numeric factors together, but it doesn't collect like terms, which stay visible for a later
 * step.
 */
import { type Rational, ratIsZero, ratMul, ratOne } from "../../numbers/rational.ts";
import {
  type Expr,
  exactNum,
  isExactOne,
  isNum,
  isZero,
  minusOneExpr,
  numOf,
  oneExpr,
  powOf,
  productOf,
  sumOf,
  zeroExpr,
} from "../../tree/expr.ts";
import { mapChildren } from "../../tree/traversal.ts";

/** Ordinary nodes in place of the markers that stand for a value; ± and bounds have none. */
export function stripMarkers(e: Expr): Expr {
  const stripped = mapChildren(e, stripMarkers);
  if (stripped.k !== "fn") return stripped;
  const { f, a } = stripped;
  if (f === "_grp") return a[0]!;
  if (f === "_neg") return productOf([minusOneExpr, a[0]!]);
  if (f === "_pct") return productOf([a[0]!, exactNum(1, 100)]);
  if (f === "_sub") return sumOf([a[0]!, productOf([minusOneExpr, a[1]!])]);
  // Markers without a plain value, such as ± and bounds, pass through unchanged, as do ordinary
  // functions.
  return f === "_mul" ? productOf(a) : stripped;
}

function cleanSum(items: readonly Expr[]): Expr {
  // Flattening one level is enough, because the terms were cleaned before their sum.
  return sumOf(items.flatMap((term) => (isZero(term) ? [] : term.k === "add" ? term.a : [term])));
}

function cleanProduct(items: readonly Expr[]): Expr {
  if (items.some(isZero)) return zeroExpr;
  // Numeric factors are gathered into one coefficient in front, so 4·(3x+1)^3·3 becomes
  // 12·(3x+1)^3. A coefficient of 1 is left out.
  let coefficient: Rational = ratOne;
  const others: Expr[] = [];
  for (const factor of items.flatMap((item) => (item.k === "mul" ? item.a : [item])))
    if (isNum(factor)) coefficient = ratMul(coefficient, factor.q);
    else others.push(factor);
  if (ratIsZero(coefficient)) return zeroExpr;
  const number = numOf(coefficient);
  return productOf(isExactOne(number) ? others : [number, ...others]);
}

/** Drops what nobody writes: added zeros, factors 1, exponents 1, nested sums and products. */
export function cleanDisplayTree(e: Expr): Expr {
  const clean = mapChildren(e, cleanDisplayTree);
  if (clean.k === "add") return cleanSum(clean.a);
  if (clean.k === "mul") return cleanProduct(clean.a);
  if (clean.k !== "pow") return clean;
  if (isExactOne(clean.e)) return clean.b;
  // A power with exponent 0 becomes 1 unless its base is 0 too; 0^0 stays as it is.
  return isZero(clean.e) && !isZero(clean.b) ? oneExpr : powOf(clean.b, clean.e);
}
