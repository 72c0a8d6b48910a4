/*
 * Does the basic arithmetic on matrix nodes: sums, products, powers, the transpose and the trace.
 * Matrix arguments go through matRows, which refuses other kinds of nodes, and results are built
 * as new nodes with matOf. Widths are read from the first row alone, so the rows of a matrix must
 * be equally long. This module and inverse.ts import each other, which works because neither calls
 * the other while the modules load.
 */
import { ratAdd, ratMul, ratToNumber, ratZero } from "../numbers/rational.ts";
import { type NumberNode, numMul, numValue } from "../simplify/numbers.ts";
import { simplifyProduct } from "../simplify/product.ts";
import { simplifySum } from "../simplify/sum.ts";
import { casFail } from "../tree/errors.ts";
import { type Expr, flt, isNumberNode, type MatNode, matOf, numOf, oneExpr, zeroExpr } from "../tree/expr.ts";
import { inverse } from "./inverse.ts";
import { workLimit } from "./workLimit.ts";

export type Row = readonly Expr[];
export type Rows = readonly Row[];

export function matRows(x: Expr): Rows {
  return x.k === "mat" ? x.rows : casFail("Data type");
}

export function matSize(x: Expr): readonly [rows: number, columns: number] {
  const rows = matRows(x);
  // A matrix without rows has size 0 by 0, since there is no first row to give a width.
  return [rows.length, rows[0]?.length ?? 0];
}

export function multiplyEntries(a: Expr, b: Expr): Expr {
  return isNumberNode(a) && isNumberNode(b)
    ? numMul(a as NumberNode, b as NumberNode)
    : simplifyProduct([a, b]);
}

export function matAdd(a: Expr, b: Expr): MatNode {
  const left = matRows(a);
  const right = matRows(b);
  if (left.length !== right.length || left[0]?.length !== right[0]?.length) casFail("Dimension error");
  return matOf(left.map((row, i) => row.map((entry, j) => simplifySum([entry, right[i]![j]!]))));
}

export function matScale(m: Expr, factor: Expr): MatNode {
  return matOf(matRows(m).map((row) => row.map((entry) => simplifyProduct([factor, entry]))));
}

/** A row times a column. Numbers are summed without a node for each product: large matrices hold little else. */
function productEntry(row: Row, other: Rows, column: number): Expr {
  let exact = ratZero;
  let float: number | null = null;
  // The first pair with a symbolic factor drops both sums, and the whole entry is worked out again
  // as a symbolic sum.
  for (let k = 0; k < row.length; k++) {
    const a = row[k]!;
    const b = other[k]![column]!;
    // Exact products are summed apart from the decimals and rounded once, at the end. A single
    // decimal factor makes the entry a decimal: the row [0] times the column [2.5] sets `float` to
    // 0 and gives flt(0), not an exact 0.
    if (a.k === "num" && b.k === "num") exact = ratAdd(exact, ratMul(a.q, b.q));
    else if (isNumberNode(a) && isNumberNode(b)) float = (float ?? 0) + numValue(a) * numValue(b);
    else return simplifySum(row.map((entry, place) => multiplyEntries(entry, other[place]![column]!)));
  }
  return float === null ? numOf(exact) : flt(float + ratToNumber(exact));
}

/**
 * matPow hands in its own checkTime so that one limit spans all its products; the default starts a
 * new one for each call.
 */
export function matrixProduct(a: Expr, b: Expr, checkTime = workLimit()): MatNode {
  const left = matRows(a);
  const right = matRows(b);
  if ((left[0]?.length ?? 0) !== right.length) casFail("Dimension error");
  return matOf(
    left.map((row) => {
      checkTime();
      return (right[0] ?? []).map((_, column) => productEntry(row, right, column));
    }),
  );
}

export function filledMatrix(rows: number, columns: number, value: Expr): MatNode {
  return matOf(Array.from({ length: rows }, () => Array.from({ length: columns }, () => value)));
}

export function identityMatrix(rows: number, columns = rows): MatNode {
  return matOf(
    Array.from({ length: rows }, (_, i) =>
      Array.from({ length: columns }, (_, j) => (i === j ? oneExpr : zeroExpr)),
    ),
  );
}

export function transpose(m: Expr): MatNode {
  const rows = matRows(m);
  return matOf((rows[0] ?? []).map((_, j) => rows.map((row) => row[j]!)));
}

export function requireSquare(m: Expr): Rows {
  const rows = matRows(m);
  if (rows.length !== (rows[0]?.length ?? 0)) casFail("Dimension error");
  return rows;
}

const LARGEST_POWER = 100000;

export function matPow(m: Expr, exponent: number): MatNode {
  const size = requireSquare(m).length;
  // Tested before the inverse is taken, so that a hopeless exponent costs no elimination.
  if (Math.abs(exponent) > LARGEST_POWER) casFail("Too complex");
  if (exponent < 0) return matPow(inverse(m), -exponent);
  const checkTime = workLimit();
  let result = identityMatrix(size);
  let square = matOf(matRows(m));
  // Reads the binary digits of the exponent, which must be whole. For 5 the result takes m, then
  // skips m², then takes m⁴. The last squaring is left out, as m⁸ would be the largest product and
  // go unused.
  for (let rest = exponent; rest > 0; rest = Math.floor(rest / 2)) {
    if (rest % 2 === 1) result = matrixProduct(result, square, checkTime);
    if (rest > 1) square = matrixProduct(square, square, checkTime);
  }
  return result;
}

export function trace(m: Expr): Expr {
  return simplifySum(requireSquare(m).map((row, i) => row[i]!));
}
