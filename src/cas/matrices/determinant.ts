/*
 * Works out determinants, choosing the method by the kind of entries. Sizes up to 2 are written
 * out directly. Larger matrices of exact numbers go through fraction-free elimination, and decimal
 * ones above a size limit through elimination in doubles. Everything else, symbols and small
 * decimal matrices alike, is expanded by minors, which needs no test whether a symbolic pivot is
 * zero.
 */
import { type NumberNode, numValue } from "../simplify/numbers.ts";
import { simplifyProduct } from "../simplify/product.ts";
import { simplifySum, subtract } from "../simplify/sum.ts";
import { casFail } from "../tree/errors.ts";
import {
  type Expr,
  exactNum,
  flt,
  isNumberNode,
  isZero,
  minusOneExpr,
  oneExpr,
  zeroExpr,
} from "../tree/expr.ts";
import { multiplyEntries, type Row, type Rows, requireSquare } from "./algebra.ts";
import { type ExactRows, fractionFree, isExactMatrix } from "./fractionFree.ts";

/** Minors worked out before the expansion gives up. */
const MINOR_BUDGET = 20000;
/** Small matrices with decimals are expanded, which leaves a singular one exactly 0. */
const MOST_EXPANDED_FLOATS = 6;

export function determinant(m: Expr): Expr {
  return determinantOf(requireSquare(m));
}

export function determinantOf(rows: Rows): Expr {
  // The empty product. The inverse of a 1 by 1 symbolic matrix relies on it: its only minor has no
  // rows left, so [x] gives 1/x.
  if (rows.length === 0) return oneExpr;
  if (rows.length === 1) return rows[0]![0]!;
  if (rows.length === 2) {
    const [[a, b], [c, d]] = rows as unknown as [[Expr, Expr], [Expr, Expr]];
    return subtract(multiplyEntries(a, d), multiplyEntries(b, c));
  }
  if (isExactMatrix(rows)) return exactDeterminant(rows);
  const isNumeric = rows.length > MOST_EXPANDED_FLOATS && rows.every((row) => row.every(isNumberNode));
  return isNumeric ? floatDeterminant(rows as readonly (readonly NumberNode[])[]) : expandByMinors(rows);
}

function exactDeterminant(rows: ExactRows): Expr {
  const { rows: reduced, pivots, scale, hasOddSwaps } = fractionFree(rows, false);
  const size = rows.length;
  if (pivots.length < size) return zeroExpr;
  const last = reduced[size - 1]![size - 1]!;
  // The last pivot is the determinant of the matrix with every row multiplied by `scale`, hence
  // the division by scale to the power of the size. The diagonal 1/2, 1/3, 1 has scale 6 and
  // becomes 3, 2, 6; the last pivot is 36, and 36/216 is 1/6.
  return exactNum(hasOddSwaps ? -last : last, scale ** BigInt(size));
}

/** Elimination in doubles, the largest entry of each column first. */
function floatDeterminant(rows: readonly (readonly NumberNode[])[]): Expr {
  const work = rows.map((row) => row.map(numValue));
  let product = 1;
  for (let k = 0; k < work.length; k++) {
    let place = k;
    for (let row = k + 1; row < work.length; row++)
      if (Math.abs(work[row]![k]!) > Math.abs(work[place]![k]!)) place = row;
    const pivotRow = work[place]!;
    // Row k needn't be stored in its new place, because the rows above k + 1 aren't read again.
    work[place] = work[k]!;
    const pivot = pivotRow[k]!;
    // The largest entry left in the column is 0, so the matrix is singular and dividing by the
    // pivot must be avoided.
    if (pivot === 0) return flt(0);
    product *= place === k ? pivot : -pivot;
    for (let row = k + 1; row < work.length; row++) {
      const other = work[row]!;
      const factor = other[k]! / pivot;
      for (let c = k; c < work.length; c++) other[c]! -= factor * pivotRow[c]!;
    }
  }
  return flt(product);
}

/**
 * Expansion along the rows from the top. A minor depends only on the columns that are left,
 * so each is worked out once: 2ⁿ of them instead of n! products.
 */
function expandByMinors(rows: Rows): Expr {
  const known = new Map<string, Expr>();
  const minor = (top: number, columns: readonly number[]): Expr => {
    if (top === rows.length) return oneExpr;
    // The columns are enough as a key: their number settles which row is on top.
    const key = columns.join();
    const found = known.get(key);
    if (found) return found;
    // A matrix without zeros needs 2ⁿ − 1 stored minors: 16383 for size 14 still fit, 32767 for
    // size 15 don't.
    if (known.size >= MINOR_BUDGET) casFail("Too complex");
    const row: Row = rows[top]!;
    const terms: Expr[] = [];
    columns.forEach((column, place) => {
      const entry = row[column]!;
      // Skips the minor as well, so zeros save the whole branch below them.
      if (isZero(entry)) return;
      const rest = minor(
        top + 1,
        columns.filter((other) => other !== column),
      );
      // The sign follows the place among the columns left, not the column's own number: with
      // columns 0 and 2 left, column 2 has place 1 and counts negative.
      terms.push(simplifyProduct(place % 2 === 0 ? [entry, rest] : [minusOneExpr, entry, rest]));
    });
    const value = terms.length === 0 ? zeroExpr : simplifySum(terms);
    known.set(key, value);
    return value;
  };
  return minor(
    0,
    rows.map((_, i) => i),
  );
}
