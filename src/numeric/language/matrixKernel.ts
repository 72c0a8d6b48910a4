/*
 * Does matrix arithmetic on plain arrays of decimal rows and raises a calculator error for sizes
 * that don't fit. Determinant, inverse and echelon form drive the same elimination object: for
 * each column they pick a pivot row, swap it into place and subtract multiples of it from other
 * rows, in that order. The rows and their recorded sizes must change together, because the test
 * for what counts as 0 reads both. Powers are built from repeated products, starting from the
 * inverse when the exponent is negative.
 */
import type { DecNum } from "../decimal.ts";
import { raiseCalcError } from "../errors.ts";
import { checkTimeBudget } from "../timeBudget.ts";
import type { MatrixRows } from "../values.ts";
import { addDec, checkRange, DEC_ONE, DEC_ZERO, isNegligibleBeside, mulDec, subDec } from "../values.ts";
import { MAX_MATRIX_SIZE } from "./environment.ts";

type Rows = DecNum[][];

/** A pivot that lost this many digits against its row and column is what rounding left of 0. */
const PIVOT_DIGITS = 24;
/**
 * The limit for entries changed by a subtraction. It lies further down than the pivot limit, so an
 * entry can stay in the matrix and still be refused as a pivot.
 */
const ENTRY_DIGITS = 28;

export function columnCount(rows: MatrixRows): number {
  // Only the first row is measured, so callers rely on rows of equal length. Without rows the
  // count is 0.
  return rows[0]?.length ?? 0;
}

function expectSquare(rows: MatrixRows): void {
  // An empty matrix has 0 rows and 0 columns and would pass as square, hence the test of its own.
  if (rows.length === 0 || rows.length !== columnCount(rows)) raiseCalcError("INVALID DIM");
}

function combineEntries(a: MatrixRows, b: MatrixRows, operation: (x: DecNum, y: DecNum) => DecNum): Rows {
  if (a.length !== b.length || columnCount(a) !== columnCount(b)) return raiseCalcError("DIM MISMATCH");
  return a.map((row, r) => row.map((entry, c) => operation(entry, b[r]![c]!)));
}

export function matAdd(a: MatrixRows, b: MatrixRows): Rows {
  return combineEntries(a, b, addDec);
}

export function matSubtract(a: MatrixRows, b: MatrixRows): Rows {
  return combineEntries(a, b, subDec);
}

export function matScale(rows: MatrixRows, factor: DecNum): Rows {
  return rows.map((row) => row.map((entry) => mulDec(entry, factor)));
}

function largestOf(terms: readonly DecNum[]): DecNum {
  // Compares magnitudes but returns the term with its sign; an empty list gives 0.
  return terms.reduce((largest, term) => (term.abs().gt(largest.abs()) ? term : largest), DEC_ZERO);
}

function rowTimesColumn(row: readonly DecNum[], b: MatrixRows, column: number): DecNum {
  checkTimeBudget();
  const terms = row.map((entry, k) => entry.times(b[k]![column]!));
  const sum = terms.reduce((total, term) => total.plus(term), DEC_ZERO);
  // When large terms cancel, the sum may be mere rounding noise. It is measured against the
  // largest term and becomes an exact 0 if negligible; otherwise the range is checked once, on the
  // finished sum.
  return isNegligibleBeside(sum, largestOf(terms)) ? DEC_ZERO : checkRange(sum);
}

export function matMul(a: MatrixRows, b: MatrixRows): Rows {
  if (columnCount(a) !== b.length) return raiseCalcError("DIM MISMATCH");
  const columns = [...(b[0] ?? []).keys()];
  return a.map((row) => columns.map((column) => rowTimesColumn(row, b, column)));
}

export function transposeRows(rows: MatrixRows): Rows {
  return (rows[0] ?? []).map((_, column) => rows.map((row) => row[column]!));
}

export function identityRows(size: number): Rows {
  // Written as a negated range so that NaN, which fails every comparison, is refused too.
  if (!(size >= 1 && size <= MAX_MATRIX_SIZE)) return raiseCalcError("INVALID DIM");
  return Array.from({ length: size }, (_, r) =>
    Array.from({ length: size }, (_, c) => (r === c ? DEC_ONE : DEC_ZERO)),
  );
}

function largestExponent(entries: readonly DecNum[], ownSizes?: readonly number[]): number {
  let largest = Number.NEGATIVE_INFINITY;
  entries.forEach((entry, index) => {
    // Zeros are skipped, as their exponent says nothing about size. With `ownSizes` each exponent
    // is taken relative to its row's size.
    if (!entry.isZero()) largest = Math.max(largest, entry.e - (ownSizes?.[index] ?? 0));
  });
  // With nothing but zeros the maximum stays at minus infinity; 0 keeps the later sums of sizes
  // finite.
  return Number.isFinite(largest) ? largest : 0;
}

/**
 * Gaussian elimination on a copy of a matrix. Each row and each column has a size (a power of ten), and an
 * entry counts as 0 when it is negligible beside its row's times its column's: so neither [[ᴇ30]] nor a
 * matrix with one row in millimetres and one in light years is taken for singular.
 */
class Elimination {
  readonly rows: Rows;
  private readonly rowSizes: number[];
  private readonly columnSizes: readonly number[];

  constructor(rows: MatrixRows, right: MatrixRows = []) {
    this.rows = rows.map((row, r) => [...row, ...(right[r] ?? [])]);
    // Row sizes come from the left matrix alone, without the appended columns, and must exist
    // before the column sizes, which are relative to them. For [[1ᴇ30]] the row size is 30 and the
    // column size 0, so an entry counts as 0 below exponent 30 + 0 - 24 = 6.
    this.rowSizes = rows.map((row) => largestExponent(row));
    this.columnSizes = transposeRows(this.rows).map((column) => largestExponent(column, this.rowSizes));
  }

  private isNegligible(r: number, c: number, digits: number): boolean {
    const entry = this.rows[r]![c]!;
    return entry.isZero() || entry.e < this.rowSizes[r]! + this.columnSizes[c]! - digits;
  }

  /** The row from `first` down with the largest entry in column `c`, or nothing when all are negligible. */
  pivotRow(first: number, c: number): number | undefined {
    let found: number | undefined;
    for (let r = first; r < this.rows.length; r++) {
      if (this.isNegligible(r, c, PIVOT_DIGITS)) continue;
      // Strictly greater, so on a tie the upper row stays.
      if (found === undefined || this.rows[r]![c]!.abs().gt(this.rows[found]![c]!.abs())) found = r;
    }
    return found;
  }

  swap(a: number, b: number): void {
    if (a === b) return;
    // A row's size has to travel with it, or later tests would measure the row by another one's
    // scale.
    for (const entries of [this.rows, this.rowSizes] as unknown[][]) {
      [entries[a], entries[b]] = [entries[b], entries[a]];
    }
  }

  divideByPivot(r: number, c: number): void {
    const row = this.rows[r]!;
    const pivot = row[c]!;
    this.rows[r] = row.map((entry, column) => (column === c ? DEC_ONE : entry.div(pivot)));
    // Division lowers the row's exponents by about the pivot's, so the size follows: a row of size
    // 30 divided by 2ᴇ30 has size 0.
    this.rowSizes[r]! -= pivot.e;
  }

  /** Subtracts `factor` times row `source` from row `r`, whose entry in column `c` becomes 0 by that. */
  subtractRow(r: number, source: number, factor: DecNum, c: number): void {
    checkTimeBudget();
    const [row, other] = [this.rows[r]!, this.rows[source]!];
    row[c] = DEC_ZERO;
    // The size may grow here but never shrinks. When entries cancel, the remainder is thus still
    // measured against the numbers it came from.
    this.rowSizes[r] = Math.max(this.rowSizes[r]!, factor.e + this.rowSizes[source]!);
    for (let column = 0; column < row.length; column++) {
      if (column === c || other[column]!.isZero()) continue;
      row[column] = row[column]!.minus(factor.times(other[column]!));
      if (this.isNegligible(r, column, ENTRY_DIGITS)) row[column] = DEC_ZERO;
    }
  }

  /**
   * Used where a column has no usable pivot: what is left there is negligible and must read as
   * exactly 0.
   */
  clearColumn(first: number, c: number): void {
    for (let r = first; r < this.rows.length; r++) this.rows[r]![c] = DEC_ZERO;
  }
}

export function determinantDec(matrix: MatrixRows): DecNum {
  expectSquare(matrix);
  const work = new Elimination(matrix);
  let product = DEC_ONE;
  for (let c = 0; c < matrix.length; c++) {
    const pivotRow = work.pivotRow(c, c);
    if (pivotRow === undefined) return DEC_ZERO;
    work.swap(c, pivotRow);
    const pivot = work.rows[c]![c]!;
    // The determinant is the product of the pivots, and each real swap flips its sign. For
    // [[0,2],[3,4]] the 3 is swapped up and gives -3, then the pivot 2 gives -6.
    product = product.times(pivotRow === c ? pivot : pivot.neg());
    for (let r = c + 1; r < matrix.length; r++) {
      const entry = work.rows[r]![c]!;
      if (!entry.isZero()) work.subtractRow(r, c, entry.div(pivot), c);
    }
  }
  return checkRange(product.toSignificantDigits(30));
}

export function matInverse(matrix: MatrixRows): Rows {
  expectSquare(matrix);
  const size = matrix.length;
  // The identity is appended on the right. Once the left half has been turned into the identity,
  // the right half holds the inverse, which the final slice cuts out.
  const work = new Elimination(matrix, identityRows(size));
  for (let c = 0; c < size; c++) {
    const pivotRow = work.pivotRow(c, c) ?? raiseCalcError("SINGULAR MAT");
    work.swap(c, pivotRow);
    work.divideByPivot(c, c);
    for (let r = 0; r < size; r++) {
      const entry = work.rows[r]![c]!;
      // The pivot is already 1, so the entry itself is the factor that clears it. Rows above the
      // pivot are cleared as well.
      if (r !== c && !entry.isZero()) work.subtractRow(r, c, entry, c);
    }
  }
  return work.rows.map((row) => row.slice(size).map(checkRange));
}

/** The row echelon form with leading ones, or with `reduced` the one that is also 0 above them. */
export function rowEchelonDec(matrix: MatrixRows, reduced: boolean): Rows {
  const work = new Elimination(matrix);
  // Counts the finished rows, which is also the row where the next pivot goes. A column without a
  // pivot uses up no row: [[1,2],[2,4]] ends as [[1,2],[0,0]] with one pivot.
  let pivots = 0;
  for (let c = 0; c < columnCount(matrix) && pivots < matrix.length; c++) {
    const pivotRow = work.pivotRow(pivots, c);
    if (pivotRow === undefined) {
      work.clearColumn(pivots, c);
      continue;
    }
    work.swap(pivots, pivotRow);
    work.divideByPivot(pivots, c);
    for (let r = reduced ? 0 : pivots + 1; r < matrix.length; r++) {
      const entry = work.rows[r]![c]!;
      if (r !== pivots && !entry.isZero()) work.subtractRow(r, pivots, entry, c);
    }
    pivots++;
  }
  return work.rows.map((row) => row.map(checkRange));
}

export function matPowerDec(matrix: MatrixRows, exponent: number): Rows {
  expectSquare(matrix);
  let result = identityRows(matrix.length);
  let square: MatrixRows = exponent < 0 ? matInverse(matrix) : matrix;
  // Walks through the exponent's bits from the lowest. For 5, `result` takes M, skips M² and takes
  // M⁴. Exponent 0 never enters the loop and gives the identity.
  for (let left = Math.abs(exponent); left > 0; left = Math.floor(left / 2)) {
    if (left % 2 === 1) result = matMul(result, square);
    // The square behind the last bit isn't used, and could overflow.
    if (left > 1) square = matMul(square, square);
  }
  return result;
}
