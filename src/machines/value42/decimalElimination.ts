import { checkTimeBudget, DEC_ONE, DEC_ZERO, DecNum } from "../../numeric/index.ts";
import type { Rows } from "./matrix.ts";

const SMALLEST_PIVOT = "1e-28";

const powerOfTen = (exponent: number): DecNum => new DecNum(`1e${exponent}`);

function largestExponent(entries: readonly DecNum[]): number {
  const exponents = entries.filter((entry) => !entry.isZero()).map((entry) => entry.e);
  return exponents.length === 0 ? 0 : Math.max(...exponents);
}

interface ScaledRows {
  readonly rows: DecNum[][];
  /** The powers of ten that were taken off each row and then off each column. */
  readonly rowExponents: readonly number[];
  readonly columnExponents: readonly number[];
}

/** Entries of like size, so that the threshold for a pivot says the same in every column. */
function scaled(matrix: Rows): ScaledRows {
  const rowExponents = matrix.map(largestExponent);
  const evenRows = matrix.map((row, index) =>
    row.map((entry) => entry.div(powerOfTen(rowExponents[index]!))),
  );
  const columnExponents = matrix.map((_, column) => largestExponent(evenRows.map((row) => row[column]!)));
  const rows = evenRows.map((row) =>
    row.map((entry, column) => entry.div(powerOfTen(columnExponents[column]!))),
  );
  return { rows, rowExponents, columnExponents };
}

/**
 * Brings the largest entry at or below the diagonal onto it, and clears the column below it, or in all other
 * rows. Returns nothing when no usable pivot is left, or else whether rows were swapped.
 */
function clearColumn(
  rows: DecNum[][],
  column: number,
  everywhere: boolean,
): { swapped: boolean } | undefined {
  let place = column;
  for (let row = column + 1; row < rows.length; row++) {
    if (rows[row]![column]!.abs().gt(rows[place]![column]!.abs())) place = row;
  }
  const pivotRow = rows[place]!;
  const pivot = pivotRow[column]!;
  if (pivot.abs().lte(SMALLEST_PIVOT)) return undefined;
  rows[place] = rows[column]!;
  rows[column] = pivotRow;
  for (let row = everywhere ? 0 : column + 1; row < rows.length; row++) {
    checkTimeBudget();
    const other = rows[row]!;
    if (row === column || other[column]!.isZero()) continue;
    const factor = other[column]!.div(pivot);
    rows[row] = other.map((entry, index) =>
      index <= column && !everywhere ? DEC_ZERO : entry.minus(factor.times(pivotRow[index]!)),
    );
    rows[row]![column] = DEC_ZERO;
  }
  return { swapped: place !== column };
}

export function determinantByDecimals(matrix: Rows): DecNum {
  const { rows, rowExponents, columnExponents } = scaled(matrix);
  let product = DEC_ONE;
  for (let column = 0; column < rows.length; column++) {
    const step = clearColumn(rows, column, false);
    if (!step) return DEC_ZERO;
    product = product.times(rows[column]![column]!);
    if (step.swapped) product = product.neg();
  }
  const shift = [...rowExponents, ...columnExponents].reduce((sum, exponent) => sum + exponent, 0);
  return product.times(powerOfTen(shift));
}

/** The rows X with a·X = b, or nothing when a is singular. */
export function solveByDecimals(a: Rows, b: Rows): Rows | undefined {
  const { rows: left, rowExponents, columnExponents } = scaled(a);
  const rows = left.map((row, index) => {
    const unit = powerOfTen(rowExponents[index]!);
    return [...row, ...b[index]!.map((entry) => entry.div(unit))];
  });
  for (let column = 0; column < a.length; column++) {
    if (!clearColumn(rows, column, true)) return undefined;
  }
  return rows.map((row, index) => {
    const unit = row[index]!.times(powerOfTen(columnExponents[index]!));
    return row.slice(a.length).map((entry) => entry.div(unit));
  });
}
