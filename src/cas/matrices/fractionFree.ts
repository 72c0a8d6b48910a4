import { bigAbs, bigLcm } from "../numbers/integers.ts";
import type { Expr, NumNode } from "../tree/expr.ts";
import { workLimit } from "./workLimit.ts";

export type ExactRows = readonly (readonly NumNode[])[];

export function isExactMatrix(rows: readonly (readonly Expr[])[]): rows is ExactRows {
  return rows.every((row) => row.every((entry) => entry.k === "num"));
}

export interface FractionFree {
  /** The reduced rows; each is a multiple of the row that ordinary elimination leaves. */
  readonly rows: readonly (readonly bigint[])[];
  /** The column of each pivot; the rows below hold zeros only. */
  readonly pivots: readonly number[];
  /** The number that made all entries whole before. */
  readonly scale: bigint;
  readonly hasOddSwaps: boolean;
}

function largestBelow(rows: readonly (readonly bigint[])[], top: number, column: number): number {
  let best = top;
  for (let row = top + 1; row < rows.length; row++)
    if (bigAbs(rows[row]![column]!) > bigAbs(rows[best]![column]!)) best = row;
  return best;
}

/**
 * Elimination without fractions (Bareiss): every entry is a minor of the matrix, so the numbers grow no longer than
 * the answer. Fractions would have to be reduced at every step. With `full` the entries above the pivots go, too.
 */
export function fractionFree(matrix: ExactRows, full: boolean): FractionFree {
  const checkTime = workLimit();
  const scale = matrix.flat().reduce((multiple, { q }) => bigLcm(multiple, q.d), 1n);
  const rows = matrix.map((row) => row.map(({ q }) => q.n * (scale / q.d)));
  const width = rows[0]?.length ?? 0;
  const pivots: number[] = [];
  let previous = 1n;
  let hasOddSwaps = false;
  for (let column = 0; column < width && pivots.length < rows.length; column++) {
    const top = pivots.length;
    const place = largestBelow(rows, top, column);
    const pivotRow = rows[place]!;
    const pivot = pivotRow[column]!;
    if (pivot === 0n) continue;
    if (place !== top) {
      rows[place] = rows[top]!;
      rows[top] = pivotRow;
      hasOddSwaps = !hasOddSwaps;
    }
    for (let row = full ? 0 : top + 1; row < rows.length; row++) {
      if (row === top) continue;
      checkTime();
      const other = rows[row]!;
      const factor = other[column]!;
      for (let c = 0; c < width; c++) other[c] = (other[c]! * pivot - factor * pivotRow[c]!) / previous;
    }
    previous = pivot;
    pivots.push(column);
  }
  return { rows, pivots, scale, hasOddSwaps };
}
