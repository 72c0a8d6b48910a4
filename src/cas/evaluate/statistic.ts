import { expandExpr } from "../factor/expand.ts";
import { power, squareRoot } from "../simplify/power.ts";
import { divide, mul } from "../simplify/product.ts";
import { simplifySum, subtract } from "../simplify/sum.ts";
import { casFail } from "../tree/errors.ts";
import { type Expr, exactNum, halfExpr, twoExpr } from "../tree/expr.ts";
import { evalReal } from "../values/evaluate.ts";

export type StatisticName = "mean" | "median" | "varpop" | "varsamp" | "stdevpop" | "stdevsamp";

/** Sorted by real value; equal values keep their order. Items that can't be compared are refused. */
export function sortByValue(items: readonly Expr[]): Expr[] {
  const ranked = items.map((item) => ({ item, value: evalReal(item) }));
  if (items.length > 1 && ranked.some(({ value }) => Number.isNaN(value))) casFail("Argument error");
  return ranked.sort((a, b) => a.value - b.value || 0).map(({ item }) => item);
}

const meanOf = (items: readonly Expr[]): Expr => divide(simplifySum(items), exactNum(items.length));

function medianOf(items: readonly Expr[]): Expr {
  // Two items have the same middle in either order, also when nobody knows which is larger.
  const sorted = items.length === 2 ? items : sortByValue(items);
  const middle = Math.floor(items.length / 2);
  return items.length % 2 === 1
    ? sorted[middle]!
    : mul(halfExpr, simplifySum(sorted.slice(middle - 1, middle + 1)));
}

/** A statistic of a non-empty sample; exact items give exact answers. */
export function statistic(name: StatisticName, items: readonly Expr[]): Expr {
  if (name === "mean") return meanOf(items);
  if (name === "median") return medianOf(items);
  const isSample = name === "varsamp" || name === "stdevsamp";
  if (items.length < 2 && name !== "varpop") casFail("Argument error");
  const mean = meanOf(items);
  const squares = expandExpr(simplifySum(items.map((item) => power(subtract(item, mean), twoExpr))));
  const variance = divide(squares, exactNum(isSample ? items.length - 1 : items.length));
  return name === "varpop" || name === "varsamp" ? variance : squareRoot(variance);
}
