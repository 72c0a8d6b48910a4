import { type Expr, flt, type MatNode, matOf, oneExpr, zeroExpr } from "../tree/expr.ts";
import { hasFloat, isConstant } from "../tree/traversal.ts";
import { evalReal } from "../values/evaluate.ts";
import type { Rows } from "./algebra.ts";
import { workLimit } from "./workLimit.ts";

/** What is left of a difference counts as zero beside the numbers that it was made of, however small they are. */
const NOISE = 1e-14;

/** The entries as doubles, or null for a matrix without decimals or with anything but real numbers. */
export function floatEntries(rows: Rows): number[][] | null {
  if (!rows.some((row) => row.some(hasFloat)) || !rows.every((row) => row.every(isConstant))) return null;
  const values = rows.map((row) => row.map((entry) => evalReal(entry)));
  return values.every((row) => row.every(Number.isFinite)) ? values : null;
}

/** The echelon form in doubles. Zeros and leading ones are exact, so that they can be told from small numbers. */
export function floatEchelonForm(rows: number[][], full: boolean): MatNode {
  const checkTime = workLimit();
  const width = rows[0]?.length ?? 0;
  /** For each entry the largest number whose rounding went into it. */
  const sizes = rows.map((row) => row.map(Math.abs));
  const isNothing = (row: number, column: number): boolean =>
    Math.abs(rows[row]![column]!) <= NOISE * sizes[row]![column]!;
  let top = 0;
  for (let column = 0; column < width && top < rows.length; column++) {
    let place = -1;
    for (let row = top; row < rows.length; row++) {
      if (isNothing(row, column)) rows[row]![column] = 0;
      else if (place < 0 || Math.abs(rows[row]![column]!) > Math.abs(rows[place]![column]!)) place = row;
    }
    if (place < 0) continue;
    [rows[top], rows[place]] = [rows[place]!, rows[top]!];
    [sizes[top], sizes[place]] = [sizes[place]!, sizes[top]!];
    const pivotRow = rows[top]!;
    const pivotSizes = sizes[top]!;
    const pivot = pivotRow[column]!;
    const spread = pivotSizes[column]! / Math.abs(pivot);
    for (let c = column; c < width; c++) {
      pivotRow[c]! /= pivot;
      pivotSizes[c] = Math.max(pivotSizes[c]! / Math.abs(pivot), spread * Math.abs(pivotRow[c]!));
    }
    for (let row = full ? 0 : top + 1; row < rows.length; row++) {
      checkTime();
      const other = rows[row]!;
      const otherSizes = sizes[row]!;
      const factor = other[column]!;
      const factorSize = otherSizes[column]!;
      if (row === top || factor === 0) continue;
      for (let c = column; c < width; c++) {
        other[c]! -= factor * pivotRow[c]!;
        otherSizes[c] = Math.max(
          otherSizes[c]!,
          Math.abs(factor) * pivotSizes[c]!,
          factorSize * Math.abs(pivotRow[c]!),
        );
      }
      other[column] = 0;
    }
    top++;
  }
  const asExpr = (value: number, row: number, column: number): Expr =>
    isNothing(row, column) ? zeroExpr : value === 1 ? oneExpr : flt(value);
  return matOf(rows.map((row, i) => row.map((value, j) => asExpr(value, i, j))));
}
