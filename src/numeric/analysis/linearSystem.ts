import { clamp } from "../../base/clamp.ts";
import { numlibFail } from "../errors.ts";

export type LinearSystemResult =
  | { readonly kind: "none"; readonly rref: number[][] }
  | { readonly kind: "unique"; readonly x: number[]; readonly rref: number[][] }
  | {
      readonly kind: "infinite";
      /** The solution with every free variable 0. */
      readonly particular: number[];
      readonly free: number[];
      readonly rref: number[][];
    };

interface Reduction {
  readonly R: number[][];
  /** The pivot column of each pivot row. */
  readonly pivots: number[];
}

/** `size` is the largest magnitude from which the entry was formed by subtraction. */
type Negligible = (entry: number, size: number) => boolean;

function largestMagnitude(rows: readonly (readonly number[])[]): number {
  return rows.reduce((largest, row) => row.reduce((most, x) => Math.max(most, Math.abs(x)), largest), 0);
}

function reduceRows(matrix: readonly (readonly number[])[], negligible: Negligible): Reduction {
  const R = matrix.map((row) => [...row]);
  const sizes = matrix.map((row) => row.map(Math.abs));
  const columns = R[0]?.length ?? 0;
  const pivots: number[] = [];
  for (let column = 0; column < columns && pivots.length < R.length; column++) {
    const top = pivots.length;
    let best = top;
    for (let row = top; row < R.length; row++) {
      if (negligible(R[row]![column]!, sizes[row]![column]!)) R[row]![column] = 0;
      if (Math.abs(R[row]![column]!) > Math.abs(R[best]![column]!)) best = row;
    }
    if (R[best]![column] === 0) continue;
    [R[top], R[best]] = [R[best]!, R[top]!];
    [sizes[top], sizes[best]] = [sizes[best]!, sizes[top]!];
    const pivotRow = R[top]!;
    const pivotSizes = sizes[top]!;
    const pivot = pivotRow[column]!;
    for (let j = column; j < columns; j++) {
      pivotRow[j] = pivotRow[j]! / pivot;
      pivotSizes[j] = pivotSizes[j]! / Math.abs(pivot);
    }
    pivotRow[column] = 1;
    R.forEach((row, i) => {
      const factor = row[column]!;
      if (i === top || factor === 0) return;
      const rowSizes = sizes[i]!;
      for (let j = column; j < columns; j++) {
        row[j] = row[j]! - factor * pivotRow[j]!;
        rowSizes[j] = Math.max(rowSizes[j]!, Math.abs(factor) * pivotSizes[j]!);
      }
      row[column] = 0;
    });
    pivots.push(column);
  }
  R.forEach((row, i) => {
    row.forEach((entry, j) => {
      if (negligible(entry, sizes[i]![j]!)) row[j] = 0;
    });
  });
  return { R, pivots };
}

/** The reduced row echelon form; entries up to the tolerance count as 0. */
export function rrefTol(matrix: readonly (readonly number[])[], tol?: number): Reduction {
  const longestSide = Math.max(matrix.length, matrix[0]?.length ?? 0);
  const limit = tol ?? longestSide * Number.EPSILON * 16 * largestMagnitude(matrix);
  return reduceRows(matrix, (entry) => Math.abs(entry) <= limit);
}

/** Scaling by a power of two changes no digit, and lets rows of any size compete for the pivot. */
function balancedRow(coefficients: readonly number[], right: number): number[] {
  const largest = largestMagnitude([coefficients]);
  const scale = largest > 0 ? 2 ** clamp(-Math.floor(Math.log2(largest)), -1000, 1000) : 1;
  return [...coefficients, right].map((x) => x * scale);
}

/**
 * Solves A·x = b. What elimination leaves is judged against the numbers that it was formed from, right-hand
 * sides included, so neither large nor tiny data are taken for rounding noise.
 */
export function solveLinearSystem(
  A: readonly (readonly number[])[],
  b: readonly number[],
): LinearSystemResult {
  const unknowns = A[0]?.length ?? 0;
  if (A.length === 0 || b.length !== A.length || A.some((row) => row.length !== unknowns)) {
    numlibFail("DIM MISMATCH");
  }
  const relative = Math.max(A.length, unknowns) * Number.EPSILON * 64;
  const { R: rref, pivots } = reduceRows(
    A.map((row, i) => balancedRow(row, b[i]!)),
    (entry, size) => Math.abs(entry) <= relative * size,
  );
  if (pivots.at(-1) === unknowns) return { kind: "none", rref };
  const x = new Array<number>(unknowns).fill(0);
  pivots.forEach((column, row) => {
    x[column] = rref[row]![unknowns]!;
  });
  if (pivots.length === unknowns) return { kind: "unique", x, rref };
  const free = x.map((_, column) => column).filter((column) => !pivots.includes(column));
  return { kind: "infinite", particular: x, free, rref };
}
