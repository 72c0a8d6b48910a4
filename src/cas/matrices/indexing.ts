/*
 * Selects parts of lists and matrices, combines them entry by entry, joins blocks and builds
 * ranges. Indices are 0-based here and pass checkIndices before any entry is read. Lists and
 * matrices mix by one rule: beside a matrix, a list counts as a single row. Shapes that don't fit
 * fail with an error and are never stretched or padded.
 */
import { simplifyPower } from "../simplify/power.ts";
import { divide, simplifyProduct } from "../simplify/product.ts";
import { simplifySum } from "../simplify/sum.ts";
import { casFail } from "../tree/errors.ts";
import { type Expr, exactNum, listOf, type MatNode, matOf } from "../tree/expr.ts";
import { evalReal } from "../values/evaluate.ts";
import { matRows, matSize, multiplyEntries, type Row } from "./algebra.ts";

/** 0-based indices along one dimension; null for all of them. */
export type IndexList = readonly number[] | null;

function checkIndices(list: IndexList, size: number): readonly number[] {
  if (list === null) return Array.from({ length: size }, (_, i) => i);
  // Order and repetition are free: [2,0] picks the third column and then the first, and a repeated
  // index repeats its entry.
  if (list.some((index) => !Number.isInteger(index) || index < 0 || index >= size)) casFail("Invalid index");
  return list;
}

/** An entry, the selected items, or the selected part of a matrix. */
export function indexValue(x: Expr, lists: readonly IndexList[]): Expr {
  if (lists.length === 0 || lists.length > 2) casFail("Invalid index");
  const first = lists[0]!;
  if (x.k === "list") {
    if (lists.length !== 1) casFail("Invalid index");
    const items = checkIndices(first, x.a.length).map((index) => x.a[index]!);
    // Only an explicit single index gives the bare item; null on a list of one item still gives a
    // list.
    return first?.length === 1 ? items[0]! : listOf(items);
  }
  const rows = matRows(x);
  const [height, width] = matSize(x);
  if (lists.length === 1) return entriesByNumber(rows, height, width, first);
  const second = lists[1]!;
  const rowIndices = checkIndices(first, height);
  const columnIndices = checkIndices(second, width);
  // Both indices must be explicit and single for a bare entry. One row index with null for the
  // columns gives a one-row matrix.
  if (first?.length === 1 && second?.length === 1) return rows[rowIndices[0]!]![columnIndices[0]!]!;
  return matOf(rowIndices.map((row) => columnIndices.map((column) => rows[row]![column]!)));
}

/** A single index counts the entries column by column. */
function entriesByNumber(rows: readonly Row[], height: number, width: number, list: IndexList): Expr {
  // In [1,2,3;4,5,6] index 1 is row 1, column 0, the entry 4; index 2 is row 0, column 1, the
  // entry 2. With no rows the list is empty, so there is no division by a height of 0.
  const entries = checkIndices(list, height * width).map(
    (index) => rows[index % height]![Math.floor(index / height)]!,
  );
  if (list?.length === 1) return entries[0]!;
  // Taking all entries of a 2 by 3 matrix gives a column of six, while the explicit list [0,1]
  // gives a row of two. A matrix of one row stays a row.
  const isColumn = width === 1 || (height !== 1 && list === null);
  return isColumn ? matOf(entries.map((entry) => [entry])) : matOf([entries]);
}

const OPERATIONS = { "*": multiplyEntries, "/": divide, "^": simplifyPower } as const;
export type ElementwiseOperator = keyof typeof OPERATIONS;

/** Entry by entry; a scalar goes with every entry on its own side. */
export function elementwise(op: ElementwiseOperator, a: Expr, b: Expr): Expr {
  const combine = OPERATIONS[op];
  const isArray = (x: Expr) => x.k === "list" || x.k === "mat";
  if (!isArray(a) && !isArray(b)) return combine(a, b);
  if (a.k !== "mat" && b.k !== "mat") {
    if (a.k === "list" && b.k === "list") {
      if (a.a.length !== b.a.length) casFail("Dimension error");
      return listOf(a.a.map((item, i) => combine(item, b.a[i]!)));
    }
    if (a.k === "list") return listOf(a.a.map((item) => combine(item, b)));
    // At least one side is an array and neither is a matrix, so with `a` ruled out `b` must be the
    // list; the compiler can't follow that.
    return listOf((b as Expr & { k: "list" }).a.map((item) => combine(a, item)));
  }
  // [1,2] with "^" and {3,2} gives [1,4].
  const left = a.k === "list" ? matOf([a.a]) : a;
  const right = b.k === "list" ? matOf([b.a]) : b;
  // `left` is a scalar here, so `right` is the matrix. The operands keep their sides, which
  // matters for "/" and "^".
  if (left.k !== "mat") return matOf(matRows(right).map((row) => row.map((entry) => combine(left, entry))));
  if (right.k !== "mat") return matOf(left.rows.map((row) => row.map((entry) => combine(entry, right))));
  if (left.rows.length !== right.rows.length || left.rows[0]?.length !== right.rows[0]?.length)
    casFail("Dimension error");
  return matOf(left.rows.map((row, i) => row.map((entry, j) => combine(entry, right.rows[i]![j]!))));
}

/** Joins a matrix of matrices and scalars into one matrix. */
export function assembleBlocks(m: Expr): MatNode {
  const rows = matRows(m);
  const joined = rows.some((row) => row.some((entry) => entry.k === "mat"))
    ? rows.flatMap(joinBlockRow)
    : rows;
  if (joined.some((row) => row.length !== joined[0]!.length)) casFail("Dimension error");
  // Without blocks `joined` is the same array as before, and the given node is returned instead of
  // a copy.
  return joined === rows && m.k === "mat" ? m : matOf(joined);
}

function joinBlockRow(blocks: Row): Row[] {
  // Anything but a matrix is a 1 by 1 block, even a list. The blocks of one row must be equally
  // high, but [1,2;3,4] may stand beside [5;6] to give the rows 1,2,5 and 3,4,6.
  const parts = blocks.map((block) => (block.k === "mat" ? block.rows : [[block]]));
  const height = parts[0]?.length ?? 0;
  if (parts.some((part) => part.length !== height)) casFail("Dimension error");
  return Array.from({ length: height }, (_, i) => parts.flatMap((part) => part[i]!));
}

const LONGEST_RANGE = 10000;

/** The arithmetic sequence from start to end as a one-row matrix; an empty one is an empty list. */
export function rangeRow(start: Expr, step: Expr, end: Expr): Expr {
  const [from, by, to] = [evalReal(start), evalReal(step), evalReal(end)];
  if (![from, by, to].every(Number.isFinite) || by === 0) casFail("Argument error");
  // The small addend catches rounding: from 0 to 0.3 by 0.1 the quotient is 2.9999999999999996,
  // which would lose the last of the four items.
  const count = Math.floor((to - from) / by + 1e-10) + 1;
  if (count > LONGEST_RANGE) casFail("Too complex");
  // From 3 to 1 by 1 the count is -1.
  if (count <= 0) return listOf([]);
  // Each item is worked out from the start and step as given, not from their doubles, so fractions
  // stay exact and rounding doesn't build up.
  return matOf([
    Array.from({ length: count }, (_, k) => simplifySum([start, simplifyProduct([exactNum(k), step])])),
  ]);
}
