import {
  type Rational,
  ratDiv,
  ratIsZero,
  ratMul,
  ratNeg,
  ratOne,
  ratSub,
  ratZero,
} from "../numbers/rational.ts";
import { simplifyProduct } from "../simplify/product.ts";
import { simplifySum } from "../simplify/sum.ts";
import { casFail } from "../tree/errors.ts";
import {
  type Expr,
  isNum,
  isZero,
  minusOneExpr,
  type NumNode,
  numOf,
  oneExpr,
  zeroExpr,
} from "../tree/expr.ts";
import { multiplyEntries, type Row, type Rows, requireSquare, subtractEntries } from "./algebra.ts";

/** Minors worked out before the expansion gives up. */
const MINOR_BUDGET = 20000;

export function determinant(m: Expr): Expr {
  return determinantOf(requireSquare(m));
}

export function determinantOf(rows: Rows): Expr {
  if (rows.length === 0) return oneExpr;
  if (rows.length === 1) return rows[0]![0]!;
  if (rows.length === 2) {
    const [[a, b], [c, d]] = rows as unknown as [[Expr, Expr], [Expr, Expr]];
    return subtractEntries(multiplyEntries(a, d), multiplyEntries(b, c));
  }
  const exact = rows.every((row) => row.every(isNum));
  return exact ? numOf(eliminate(rows as readonly (readonly NumNode[])[])) : expandByMinors(rows);
}

/** Fraction-free elimination: integer matrices keep integer entries. */
function eliminate(rows: readonly (readonly NumNode[])[]): Rational {
  const work = rows.map((row) => row.map((entry) => entry.q));
  const size = work.length;
  let previous = ratOne;
  let isNegative = false;
  for (let k = 0; k < size - 1; k++) {
    const place = work.findIndex((row, i) => i >= k && !ratIsZero(row[k]!));
    if (place < 0) return ratZero;
    if (place !== k) {
      [work[k], work[place]] = [work[place]!, work[k]!];
      isNegative = !isNegative;
    }
    const pivotRow = work[k]!;
    const pivot = pivotRow[k]!;
    for (let r = k + 1; r < size; r++) {
      const row = work[r]!;
      const first = row[k]!;
      for (let c = k + 1; c < size; c++)
        row[c] = ratDiv(ratSub(ratMul(row[c]!, pivot), ratMul(first, pivotRow[c]!)), previous);
    }
    previous = pivot;
  }
  const result = work[size - 1]![size - 1]!;
  return isNegative ? ratNeg(result) : result;
}

/**
 * Expansion along the rows from the top. A minor depends only on the columns that are left,
 * so each is worked out once: 2ⁿ of them instead of n! products.
 */
function expandByMinors(rows: Rows): Expr {
  const known = new Map<string, Expr>();
  const minor = (top: number, columns: readonly number[]): Expr => {
    if (top === rows.length) return oneExpr;
    const key = columns.join();
    const found = known.get(key);
    if (found) return found;
    if (known.size >= MINOR_BUDGET) casFail("Too complex");
    const row: Row = rows[top]!;
    const terms: Expr[] = [];
    columns.forEach((column, place) => {
      const entry = row[column]!;
      if (isZero(entry)) return;
      const rest = minor(
        top + 1,
        columns.filter((other) => other !== column),
      );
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
