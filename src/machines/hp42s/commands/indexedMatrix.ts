/*
 * Works on a named matrix variable through a pointer to one of its elements. INDEX sets the
 * pointer, and the other commands look the matrix up again through indexed, so they fail if the
 * variable is gone or no longer a matrix. Elements lie row by row in one array, at i × columns +
 * j. Commands that change the matrix store a new one under the same name instead of writing into
 * the old array.
 */
import { clamp } from "../../../base/clamp.ts";
import { type Matrix42, type Value42, v42Matrix, v42Real } from "../../value42/index.ts";
import { variableArgument } from "../addresses.ts";
import { fail } from "../errors.ts";
import type { Hp42s } from "../machine.ts";
import { deleteRow, insertRow } from "../matrixEditor.ts";
import { withElement, withNewRow, withoutRow } from "../matrixShape.ts";
import { FLAG, type MatrixIndex } from "../state.ts";
import { type Command, type CommandTable, plain, realOf, realX, recorded, wholeNumber } from "./command.ts";

interface Indexed extends MatrixIndex {
  readonly matrix: Matrix42;
  /** The element's place, row by row. */
  readonly place: number;
}

/** The matrix that INDEX chose. It may have lost rows or columns since. */
function indexed({ index, vars }: Hp42s): Indexed {
  const matrix = index && vars.get(index.name);
  if (matrix?.t !== "m") return fail("Nonexistent");
  // With the pointer at i = 3 and only two rows left, i becomes 1. The stored pointer itself isn't
  // changed here.
  const i = clamp(index!.i, 0, matrix.r - 1);
  const j = clamp(index!.j, 0, matrix.c - 1);
  return { name: index!.name, i, j, matrix, place: i * matrix.c + j };
}

/** A row or column, counted from 1 by people and from 0 by the result. */
function place(value: Value42, count: number): number {
  const number = realOf(value);
  // Fractions, 0 and numbers beyond the count fail; with 3 rows, 1 to 3 become 0 to 2.
  const isInside = number.isInteger() && number.gte(1) && number.lte(count);
  return isInside ? number.toNumber() - 1 : fail("Dimension Error");
}

function pointTo(m: Hp42s, name: string, i: number, j: number): void {
  m.index = { name, i, j };
}

/** Moves along the rows (J) or down the columns (I), and on to the next one at their end. */
const step = (axis: "i" | "j", direction: 1 | -1): Command =>
  plain((m) => {
    const { name, matrix, i, j, place: element } = indexed(m);
    const { r, c, d } = matrix;
    // In grow mode J+ on the last element adds a row at the bottom and points to its start. The
    // other steps wrap around in either mode.
    if (axis === "j" && direction === 1 && element === d.length - 1 && m.flags[FLAG.growMatrix]) {
      m.vars.set(name, withNewRow(matrix, r));
      pointTo(m, name, r, 0);
      return;
    }
    const line = axis === "j" ? c : r;
    // Elements are numbered along the direction of travel: row by row for J, column by column for
    // I.
    const current = axis === "j" ? element : j * r + i;
    // Adding the length keeps a step back from the first element from going negative: with 6
    // elements, (0 - 1 + 6) % 6 is 5.
    const next = (current + direction + d.length) % d.length;
    // In a 2 × 3 matrix, I+ from i = 1, j = 0 has current 1 and next 2, so along is 0 and across
    // 1: the top of the second column.
    const [along, across] = [next % line, Math.floor(next / line)];
    if (axis === "j") pointTo(m, name, across, along);
    else pointTo(m, name, along, across);
  });

/** The places of a block of the matrix that begins at the pointer. */
function block({ matrix, i, j }: Indexed, rows: number, columns: number): number[] {
  // A block has to fit between the pointer and the matrix's edges; it doesn't wrap. In a 3 × 3
  // matrix, a 2 × 2 block from i = 1, j = 1 has the places 4, 5, 7 and 8.
  if (i + rows > matrix.r || j + columns > matrix.c) return fail("Dimension Error");
  return Array.from(
    { length: rows * columns },
    (_, element) => (i + Math.floor(element / columns)) * matrix.c + j + (element % columns),
  );
}

function getBlock(m: Hp42s, y: Value42, x: Value42): Value42 {
  // Y holds the rows and X the columns. Both are checked before the matrix is looked up.
  const columns = size(x);
  const rows = size(y);
  const source = indexed(m);
  return v42Matrix(
    rows,
    columns,
    block(source, rows, columns).map((element) => source.matrix.d[element]!),
  );
}

/** A count of rows or columns. */
export function size(value: Value42): number {
  const count = realOf(value);
  return count.isInteger() && count.gte(1) ? count.toNumber() : fail("Invalid Data");
}

function putBlock(m: Hp42s): void {
  const x = m.st.x.t === "m" ? m.st.x : fail("Invalid Type");
  const target = indexed(m);
  // Maps each place in the target to the element of X that goes there. Both sides run row by row,
  // so the block's running number is also the index into X. The fit is checked here, before
  // anything is stored.
  const places = new Map(block(target, x.r, x.c).map((element, source) => [element, x.d[source]!]));
  const { r, c, d } = target.matrix;
  m.vars.set(
    target.name,
    v42Matrix(
      r,
      c,
      d.map((old, element) => places.get(element) ?? old),
    ),
  );
}

function exchangeRows(m: Hp42s): void {
  const { name, matrix } = indexed(m);
  const [a, b] = [place(m.st.y, matrix.r), place(m.st.x, matrix.r)];
  // Tells which old row supplies each new one; the same row given twice leaves the matrix as it
  // was.
  const source = (row: number) => (row === a ? b : row === b ? a : row);
  const elements = matrix.d.map(
    (_, element) => matrix.d[source(Math.floor(element / matrix.c)) * matrix.c + (element % matrix.c)]!,
  );
  m.vars.set(name, v42Matrix(matrix.r, matrix.c, elements));
}

const growing = (wanted: boolean): Command =>
  plain((m) => {
    m.flags[FLAG.growMatrix] = wanted;
  });

export const indexedMatrixCommands: CommandTable = {
  INDEX: plain((m, { arg }) => {
    const name = variableArgument(m, arg);
    const value = m.vars.get(name) ?? fail("Nonexistent");
    // A failure here comes before pointTo, so the earlier pointer survives.
    if (value.t !== "m") fail("Invalid Type");
    pointTo(m, name, 0, 0);
  }),
  STOIJ: plain((m) => {
    const { name, matrix } = indexed(m);
    // Both numbers are checked before the pointer moves, so a bad column doesn't leave it half
    // changed.
    pointTo(m, name, place(m.st.y, matrix.r), place(m.st.x, matrix.c));
  }),
  RCLIJ: plain((m) => {
    const { i, j } = indexed(m);
    m.st.push2(wholeNumber(i + 1), wholeNumber(j + 1));
  }),
  STOEL: plain((m) => {
    const { name, matrix, place: element } = indexed(m);
    m.vars.set(name, withElement(matrix, element, realX(m)));
  }),
  RCLEL: plain((m) => {
    const { matrix, place: element } = indexed(m);
    m.st.push(v42Real(matrix.d[element]!));
  }),
  PUTM: plain(putBlock),
  GETM: recorded((m) => m.st.binary((y, x) => getBlock(m, y, x))),
  "R<>R": plain(exchangeRows),
  "I+": step("i", 1),
  "I-": step("i", -1),
  "J+": step("j", 1),
  "J-": step("j", -1),
  INSR: plain((m) => {
    // While the matrix editor is open, the row goes into the matrix being edited, not the one
    // INDEX chose.
    if (m.editor) return insertRow(m);
    const { name, matrix, i } = indexed(m);
    m.vars.set(name, withNewRow(matrix, i));
  }),
  DELR: plain((m) => {
    if (m.editor) return deleteRow(m);
    const { name, matrix, i, j } = indexed(m);
    // A matrix keeps at least one row.
    if (matrix.r === 1) fail("Dimension Error");
    m.vars.set(name, withoutRow(matrix, i));
    // matrix is still the old one, so r - 2 is the last row of the new: deleting i = 3 of 4 rows
    // moves the pointer to 2.
    pointTo(m, name, Math.min(i, matrix.r - 2), j);
  }),
  GROW: growing(true),
  WRAP: growing(false),
};
