/*
 * Computes dot products, cross products and norms. Lists, rows and columns are first brought to
 * plain items by vectorItems, so they can be mixed freely.
 */
import { absRule } from "../simplify/absoluteValue.ts";
import { simplifyPower } from "../simplify/power.ts";
import { simplifySum, subtract } from "../simplify/sum.ts";
import { casFail } from "../tree/errors.ts";
import { type Expr, halfExpr, listOf, matOf, twoExpr } from "../tree/expr.ts";
import { hasImaginary } from "../tree/traversal.ts";
import { matRows, multiplyEntries, type Row } from "./algebra.ts";

/** The items of a list, a row or a column. */
function vectorItems(x: Expr): Row {
  if (x.k === "list") return x.a;
  const rows = matRows(x);
  if (rows.length === 1) return rows[0]!;
  // Several rows are accepted only as a column.
  if ((rows[0]?.length ?? 0) > 1) casFail("Dimension error");
  return rows.flat();
}

export function dotProduct(a: Expr, b: Expr): Expr {
  const left = vectorItems(a);
  const right = vectorItems(b);
  if (left.length !== right.length) casFail("Dimension error");
  return simplifySum(left.map((item, i) => multiplyEntries(item, right[i]!)));
}

export function crossProduct(a: Expr, b: Expr): Expr {
  const u = vectorItems(a);
  const v = vectorItems(b);
  if (u.length !== 3 || v.length !== 3) casFail("Dimension error");
  const items = [0, 1, 2].map((i) => {
    // The other two places in cyclic order: for i = 1 they are 2 and 0.
    const [j, k] = [(i + 1) % 3, (i + 2) % 3];
    return subtract(multiplyEntries(u[j]!, v[k]!), multiplyEntries(u[k]!, v[j]!));
  });
  // The first argument decides the form; a column also gives a row.
  return a.k === "list" ? listOf(items) : matOf([items]);
}

export function norm(x: Expr): Expr {
  // A matrix of any shape is taken entry by entry.
  const items = x.k === "mat" ? x.rows.flat() : vectorItems(x);
  // Complex items need their absolute value: {1,i} sums to 1 + 1, where plain squares would cancel
  // to 0.
  const squares = items.map((item) => simplifyPower(hasImaginary(item) ? absRule(item) : item, twoExpr));
  return simplifyPower(simplifySum(squares), halfExpr);
}
