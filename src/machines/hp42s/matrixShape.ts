/*
 * Builds changed copies of matrices and leaves the given ones as they were. Elements lie row after
 * row in one flat list, so a row starts at its number times the column count.
 */
import { DEC_ZERO, type DecNum } from "../../numeric/index.ts";
import { type Matrix42, v42Matrix } from "../value42/index.ts";
import { fail } from "./errors.ts";

/**
 * Checked before the list is allocated: 100 by 100 still passes, 101 by 100 fails.
 */
const MOST_ELEMENTS = 10_000;

/** A matrix whose first elements are given; the others are 0. */
export function matrixOfSize(rows: number, columns: number, first: readonly DecNum[] = []): Matrix42 {
  if (rows * columns > MOST_ELEMENTS) return fail("Insufficient Memory");
  const elements = Array.from({ length: rows * columns }, (_, place) => first[place] ?? DEC_ZERO);
  return v42Matrix(rows, columns, elements);
}

export function withElement(m: Matrix42, place: number, element: DecNum): Matrix42 {
  return v42Matrix(
    m.r,
    m.c,
    m.d.map((old, index) => (index === place ? element : old)),
  );
}

/** With a row of zeros that becomes row number `row`, counted from 0. */
export function withNewRow(m: Matrix42, row: number): Matrix42 {
  // With 3 columns and row 1, start is 3: three old elements, three zeros, then the rest.
  const start = row * m.c;
  const zeros = matrixOfSize(1, m.c).d;
  return matrixOfSize(m.r + 1, m.c, [...m.d.slice(0, start), ...zeros, ...m.d.slice(start)]);
}

/**
 * Keeps no minimum: deleteRow refuses a matrix of one row before calling this.
 */
export function withoutRow(m: Matrix42, row: number): Matrix42 {
  const start = row * m.c;
  return v42Matrix(m.r - 1, m.c, [...m.d.slice(0, start), ...m.d.slice(start + m.c)]);
}
