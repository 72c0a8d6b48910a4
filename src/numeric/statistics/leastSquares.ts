import { numlibFail } from "../errors.ts";

const NEGLIGIBLE_PIVOT = 1e-14;

/**
 * The coefficients of the weighted least-squares problem rows · coefficients ≈ y, by Householder
 * reflections on columns scaled to a largest magnitude of 1.
 */
export function leastSquaresQR(
  rows: readonly (readonly number[])[],
  y: readonly number[],
  w?: readonly number[],
): number[] {
  const columnCount = rows[0]?.length ?? 0;
  const roots = w && Float64Array.from(rows, (_, i) => Math.sqrt(w[i]!));
  const weighted = (value: number, i: number) => (roots ? value * roots[i]! : value);
  const columns = Array.from({ length: columnCount }, (_, j) =>
    Float64Array.from(rows, (row, i) => weighted(row[j]!, i)),
  );
  return solveColumns(
    columns,
    Float64Array.from(rows, (_, i) => weighted(y[i]!, i)),
  );
}

/** The same for a design given by its columns. Columns and targets are used up as working space. */
export function solveColumns(columns: readonly Float64Array[], target: Float64Array): number[] {
  const size = columns.length;
  if (size === 0 || target.length < size) numlibFail("STAT");
  const scales = columns.map(scaleToOne);
  const diagonal = columns.map((column, j) => {
    const pivot = makeReflector(column, j);
    for (let k = j + 1; k < size; k++) reflect(column, j, columns[k]!);
    reflect(column, j, target);
    return pivot;
  });
  const solution = new Array<number>(size).fill(0);
  for (let j = size - 1; j >= 0; j--) {
    if (Math.abs(diagonal[j]!) < NEGLIGIBLE_PIVOT) numlibFail("SINGULAR MAT");
    let rest = target[j]!;
    for (let k = j + 1; k < size; k++) rest -= columns[k]![j]! * solution[k]!;
    solution[j] = rest / diagonal[j]!;
  }
  return solution.map((value, j) => value / scales[j]!);
}

function scaleToOne(column: Float64Array): number {
  let largest = 0;
  for (let i = 0; i < column.length; i++) largest = Math.max(largest, Math.abs(column[i]!));
  const scale = largest || 1;
  for (let i = 0; i < column.length; i++) column[i]! /= scale;
  return scale;
}

/**
 * Turns the part of the column from `start` down into the mirror vector (scaled to squared length 2) that
 * maps this part onto its first entry, and returns that entry.
 */
function makeReflector(column: Float64Array, start: number): number {
  let squares = 0;
  for (let i = start; i < column.length; i++) squares += column[i]! ** 2;
  const norm = Math.sqrt(squares);
  if (norm === 0) numlibFail("SINGULAR MAT");
  const first = column[start]!;
  const alpha = first > 0 ? -norm : norm;
  const scale = Math.sqrt(norm * (norm + Math.abs(first)));
  column[start] = first - alpha;
  for (let i = start; i < column.length; i++) column[i]! /= scale;
  return alpha;
}

function reflect(mirror: Float64Array, start: number, vector: Float64Array): void {
  let product = 0;
  for (let i = start; i < vector.length; i++) product += mirror[i]! * vector[i]!;
  for (let i = start; i < vector.length; i++) vector[i]! -= product * mirror[i]!;
}
