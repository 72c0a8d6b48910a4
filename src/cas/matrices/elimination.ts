/*
 * Brings matrices to echelon form and reads the rank from it. rref tries exact numbers first, then
 * doubles, and leaves the rest to symbolic elimination with simplified entries. In that last case
 * an entry may vanish without looking like zero, so pivots are tested with isIdenticallyZero and
 * cleared entries are overwritten with zeroExpr. Callers can therefore find empty rows with the
 * plain isZero.
 */
import { divide } from "../simplify/product.ts";
import { subtract } from "../simplify/sum.ts";
import { type Expr, exactNum, isZero, type MatNode, matOf, oneExpr, zeroExpr } from "../tree/expr.ts";
import { evalReal } from "../values/evaluate.ts";
import { matRows, multiplyEntries, type Rows } from "./algebra.ts";
import { floatEchelonForm, floatEntries } from "./floatElimination.ts";
import { type ExactRows, fractionFree, isExactMatrix } from "./fractionFree.ts";
import { workLimit } from "./workLimit.ts";
import { isIdenticallyZero } from "./zeroTest.ts";

/** The row of the largest known size at or below the given one; a symbolic entry only for want of a number. */
function findPivot(rows: readonly (readonly Expr[])[], from: number, column: number): number {
  let best = -1;
  let largest = -1;
  for (let row = from; row < rows.length; row++) {
    const entry = rows[row]![column]!;
    if (isIdenticallyZero(entry)) continue;
    const size = Math.abs(evalReal(entry));
    // The first entry that isn't zero stays the choice until one with a finite value turns up. The
    // result is -1 if all entries vanish.
    if (best < 0) best = row;
    if (Number.isFinite(size) && size > largest) {
      largest = size;
      best = row;
    }
  }
  return best;
}

/** Reduced row echelon form; with `full` false the row echelon form with leading ones. */
export function rref(m: Expr, full = true): MatNode {
  const given = matRows(m);
  if (isExactMatrix(given)) return exactEchelonForm(given, full);
  const floats = floatEntries(given);
  return floats === null ? reduceEntries(given, full) : floatEchelonForm(floats, full);
}

function exactEchelonForm(matrix: ExactRows, full: boolean): MatNode {
  const { rows, pivots } = fractionFree(matrix, full);
  const checkTime = workLimit();
  return matOf(
    rows.map((row, i) => {
      checkTime();
      // The rows come with whole entries and pivots other than 1: [2,4;1,3] is reduced to
      // [2,0;0,2], and dividing by the pivots gives the identity. Rows past the last pivot hold
      // zeros, so 1 serves as their divisor.
      const pivot = i < pivots.length ? row[pivots[i]!]! : 1n;
      return row.map((entry) => (entry === 0n ? zeroExpr : exactNum(entry, pivot)));
    }),
  );
}

function reduceEntries(given: Rows, full: boolean): MatNode {
  const checkTime = workLimit();
  // The rows are written to below, so the argument's own arrays must be copied.
  const rows = given.map((row) => [...row]);
  const width = rows[0]?.length ?? 0;
  let top = 0;
  for (let column = 0; column < width && top < rows.length; column++) {
    const place = findPivot(rows, top, column);
    if (place < 0) {
      // What only looks like an entry is written as the zero it is.
      for (let row = top; row < rows.length; row++) rows[row]![column] = zeroExpr;
      // `top` stays where it is, so the same row looks for its pivot in the next column.
      continue;
    }
    [rows[top], rows[place]] = [rows[place]!, rows[top]!];
    const pivotRow = rows[top]!;
    const pivot = pivotRow[column]!;
    for (let c = column + 1; c < width; c++) pivotRow[c] = divide(pivotRow[c]!, pivot);
    // Set directly, as is the 0 further down; a quotient or difference might simplify to something
    // that isn't recognized as 1 or 0.
    pivotRow[column] = oneExpr;
    for (let row = full ? 0 : top + 1; row < rows.length; row++) {
      checkTime();
      const other = rows[row]!;
      const factor = other[column]!;
      if (row === top || isZero(factor)) continue;
      for (let c = column + 1; c < width; c++) {
        if (!isZero(pivotRow[c]!)) other[c] = subtract(other[c]!, multiplyEntries(factor, pivotRow[c]!));
      }
      other[column] = zeroExpr;
    }
    top++;
  }
  return matOf(rows);
}

export function matRank(m: Expr): Expr {
  // Relies on the elimination having written true zeros: in [x+1,x^2-1;1,x-1] the second row
  // vanishes only as an identity, and the rank is 1.
  return exactNum(rref(m).rows.filter((row) => !row.every(isZero)).length);
}
