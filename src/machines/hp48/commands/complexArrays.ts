/*
 * Arithmetic for arrays as soon as complex numbers are involved. Entries are spread into rows of
 * pairs, worked on, and packed again by makeComplexArray, which rounds them and checks the size.
 * Real arrays get imaginary parts of 0 on the way in, so the same code serves mixed operands.
 * eliminate is the shared core behind determinants, inverses, quotients and negative powers, and
 * complexArrayArith chooses the operation for a sign.
 */
import { checkTimeBudget, DEC_ZERO, type DecNum } from "../../../numeric/index.ts";
import {
  cleaned,
  complexMinus,
  complexOne,
  complexOver,
  complexPlus,
  complexTimes,
  isComplexZero,
} from "../../value42/complex.ts";
import { type Complex42, type ComplexParts, v42Complex, v42Round } from "../../value42/index.ts";
import { rplRaise } from "../objects/errors.ts";
import { type ComplexArray, isArray, type RplArray, type RplObject, realArray } from "../objects/objects.ts";
import { checkSize } from "../objects/size.ts";

/**
 * Arithmetic of arrays with complex entries, and of real arrays with complex numbers. Entries keep all digits until
 * an array is finished.
 */

type Rows = readonly (readonly ComplexParts[])[];

const complexZero: ComplexParts = { re: DEC_ZERO, im: DEC_ZERO };

const negated = (z: ComplexParts): ComplexParts => ({ re: z.re.neg(), im: z.im.neg() });
const conjugated = (z: ComplexParts): ComplexParts => ({ re: z.re, im: z.im.neg() });

/** A real or complex number as a pair of parts. */
export function partsOf(object: RplObject): ComplexParts | undefined {
  if (object.t === "r") return { re: object.v, im: DEC_ZERO };
  // Other objects give undefined instead of an error, so that callers can also ask whether an
  // operand is a number at all.
  return object.t === "c" ? object : undefined;
}

const requireParts = (object: RplObject): ComplexParts => partsOf(object) ?? rplRaise("Bad Argument Type");

function makeComplexArray(r: number, c: number, entries: readonly ComplexParts[], vec = false): ComplexArray {
  const re = entries.map((entry) => v42Round(entry.re));
  const im = entries.map((entry) => v42Round(entry.im));
  // The key vec is present only on vectors. Code that compares two arrays therefore has to treat a
  // missing mark like false.
  return checkSize({ t: "cm", r, c, re, im, ...(vec && { vec }) });
}

/** An array of numbers of which one is complex. */
export const complexArrayOf = (
  r: number,
  c: number,
  objects: readonly RplObject[],
  vec: boolean,
): ComplexArray => makeComplexArray(r, c, objects.map(requireParts), vec);

const entriesOf = (array: RplArray): ComplexParts[] =>
  array.t === "m"
    ? array.d.map((re) => ({ re, im: DEC_ZERO }))
    : array.re.map((re, place) => ({ re, im: array.im[place]! }));

function rowsOf(array: RplArray): ComplexParts[][] {
  const entries = entriesOf(array);
  return Array.from({ length: array.r }, (_, row) => entries.slice(row * array.c, (row + 1) * array.c));
}

/** A vector stands upright where a product or a system needs a column. */
const columnsOf = (array: RplArray): ComplexParts[][] =>
  array.vec ? entriesOf(array).map((entry) => [entry]) : rowsOf(array);

/**
 * Reverses columnsOf for a vector: rows of one entry each become the entries of a single marked
 * row. Without any rows the width is taken as 0.
 */
const arrayOfRows = (rows: Rows, vec = false): ComplexArray =>
  vec
    ? makeComplexArray(1, rows.length, rows.flat(), true)
    : makeComplexArray(rows.length, rows[0]?.length ?? 0, rows.flat());

const mapped = (array: RplArray, change: (entry: ComplexParts) => ComplexParts): ComplexArray =>
  makeComplexArray(array.r, array.c, entriesOf(array).map(change), array.vec);

function requireSquare(array: RplArray): RplArray {
  return array.vec || array.r !== array.c ? rplRaise("Invalid Dimension") : array;
}

const identity = (size: number): Rows =>
  Array.from({ length: size }, (_, row) =>
    Array.from({ length: size }, (_, column) => (row === column ? complexOne : complexZero)),
  );

/**
 * The sum of the absolute parts is enough to rank pivots and needs no square root: 3 − 4i has size
 * 7.
 */
const sizeOf = (z: ComplexParts): DecNum => z.re.abs().plus(z.im.abs());

/** The determinant, and the X with a·X = b unless it is 0. */
function eliminate(a: RplArray, b: Rows): { det: ComplexParts; solution?: ComplexParts[][] } {
  // Each row of b is joined to the row of a with the same number, so one row operation changes
  // both sides. b needs as many rows as a, though they may be empty.
  const rows = rowsOf(requireSquare(a)).map((row, place) => [...row, ...b[place]!]);
  const count = rows.length;
  let det = complexOne;
  for (let column = 0; column < count; column++) {
    let place = column;
    for (let row = column + 1; row < count; row++) {
      // The largest entry from the diagonal down becomes the pivot, which keeps rounding errors
      // small. On a tie the upper row stays.
      if (sizeOf(rows[row]![column]!).gt(sizeOf(rows[place]![column]!))) place = row;
    }
    const pivotRow = rows[place]!;
    const pivot = pivotRow[column]!;
    // If even the largest candidate is 0, the matrix is singular. The solution is left out, which
    // solved turns into an error, while the determinant is simply 0.
    if (isComplexZero(pivot)) return { det: complexZero };
    // Each exchange of two rows changes the sign of the determinant.
    if (place !== column) det = negated(det);
    // pivotRow still holds the chosen row, so its old place can be overwritten first. If no
    // exchange is needed, these two steps change nothing.
    rows[place] = rows[column]!;
    rows[column] = pivotRow;
    det = complexTimes(det, pivot);
    for (let row = column + 1; row < count; row++) {
      checkTimeBudget();
      const factor = complexOver(rows[row]![column]!, pivot);
      if (isComplexZero(factor)) continue;
      // Entries left of the pivot column are not read again and can stay as they are. With pivot
      // row [2 4] and row [1 3] the factor is 1/2, and the row becomes [0 1].
      rows[row] = rows[row]!.map((entry, i) =>
        i < column ? entry : complexMinus(entry, complexTimes(factor, pivotRow[i]!)),
      );
    }
  }
  const solution: ComplexParts[][] = [];
  // Goes from the last row up, because each row needs the unknowns of the rows below it.
  for (let row = count - 1; row >= 0; row--) {
    checkTimeBudget();
    const left = rows[row]!;
    // What stands after the first count entries are the right-hand sides, and each column of them
    // is solved separately. For [2 4 | 10] and [0 1 | 2] the second unknown is 2, and the first is
    // (10 − 4·2) / 2 = 1.
    solution[row] = left.slice(count).map((right, column) => {
      let rest = right;
      for (let i = row + 1; i < count; i++)
        rest = complexMinus(rest, complexTimes(left[i]!, solution[i]![column]!));
      return complexOver(rest, left[row]!);
    });
  }
  return { det, solution: solution.map((row) => row.map(cleaned)) };
}

const solved = (a: RplArray, b: Rows): ComplexParts[][] =>
  eliminate(a, b).solution ?? rplRaise("Infinite Result");

/**
 * A vector is accepted only on the right, where it acts as a column. The result is then a vector
 * too: 2×3 times 3 entries gives 2 entries.
 */
function product(x: RplArray, y: RplArray): ComplexArray {
  if (x.vec) return rplRaise("Invalid Dimension");
  const right = columnsOf(y);
  if (x.c !== right.length) return rplRaise("Invalid Dimension");
  return arrayOfRows(multiplied(rowsOf(x), right), y.vec);
}

/**
 * The rows on the left have to be as long as the right side has rows. product checks this
 * beforehand, and powerOf multiplies only square matrices of one size.
 */
function multiplied(left: Rows, right: Rows): ComplexParts[][] {
  return left.map((row) => {
    checkTimeBudget();
    return (right[0] ?? []).map((_, column) =>
      row.reduce((sum, entry, i) => complexPlus(sum, complexTimes(entry, right[i]![column]!)), complexZero),
    );
  });
}

export const complexInverse = (a: RplArray): ComplexArray =>
  arrayOfRows(solved(requireSquare(a), identity(a.r)));

export function complexDeterminant(a: RplArray): Complex42 {
  // Only the determinant is wanted, so every row gets an empty right-hand side and the back
  // substitution has nothing to work out.
  const { re, im } = cleaned(
    eliminate(
      a,
      rowsOf(a).map(() => []),
    ).det,
  );
  return v42Complex(re, im);
}

export const complexSquare = (a: RplArray): ComplexArray => product(requireSquare(a), a);
export const complexNegative = (a: ComplexArray): ComplexArray => mapped(a, negated);
export const complexConjugate = (a: ComplexArray): ComplexArray => mapped(a, conjugated);

export function conjugateTranspose(a: ComplexArray): ComplexArray {
  // A vector of n entries becomes a matrix of n rows and one column.
  if (a.vec) return arrayOfRows(columnsOf(complexConjugate(a)));
  const rows = rowsOf(a);
  const columns = Array.from({ length: a.c }, (_, column) => rows.map((row) => conjugated(row[column]!)));
  // Each old column is now a row, so joining them gives row order again, with the numbers of rows
  // and columns exchanged.
  return makeComplexArray(a.c, a.r, columns.flat());
}

/**
 * Neither operand is conjugated: the vector [(0,1)] with itself gives −1. Only the number of
 * entries has to agree, and the sum is rounded once at the end.
 */
export function complexDot(x: RplArray, y: RplArray): Complex42 {
  const others = entriesOf(y);
  const entries = entriesOf(x);
  if (entries.length !== others.length) return rplRaise("Invalid Dimension");
  const sum = entries.reduce(
    (total, entry, place) => complexPlus(total, complexTimes(entry, others[place]!)),
    complexZero,
  );
  const { re, im } = cleaned(sum);
  return v42Complex(re, im);
}

/** The entries of a vector in space; one in the plane has a last entry 0. */
function spaceVector(array: RplArray): [ComplexParts, ComplexParts, ComplexParts] {
  // The default fills in z for two entries, and a fourth entry lands in others and raises an
  // error. A matrix is refused whatever its size.
  const [x, y, z = complexZero, ...others] = entriesOf(array);
  return array.vec && x && y && others.length === 0 ? [x, y, z] : rplRaise("Invalid Dimension");
}

export function complexCross(x: RplArray, y: RplArray): ComplexArray {
  const [a, b] = [spaceVector(x), spaceVector(y)];
  // The index pairs (1,2), (2,0) and (0,1) go round in a circle, which gives each entry its sign:
  // [1 0 0] and [0 1 0] give [0 0 1].
  const entry = (i: 0 | 1 | 2, j: 0 | 1 | 2) =>
    complexMinus(complexTimes(a[i], b[j]), complexTimes(a[j], b[i]));
  return makeComplexArray(1, 3, [entry(1, 2), entry(2, 0), entry(0, 1)], true);
}

export function complexNorm(a: ComplexArray): DecNum {
  // Squares of real and imaginary parts can be summed alike, since |z|² = re² + im². A single
  // entry 3 + 4i gives 5.
  const squares = [...a.re, ...a.im].reduce((sum, part) => sum.plus(part.times(part)), DEC_ZERO);
  return v42Round(squares.sqrt());
}

export const realParts = (a: ComplexArray): RplArray => realArray(a.r, a.c, a.re, a.vec);
export const imaginaryParts = (a: ComplexArray): RplArray => realArray(a.r, a.c, a.im, a.vec);

/** The array with another entry, complex as soon as one is. */
export function withComplexEntry(array: RplArray, place: number, value: RplObject): ComplexArray {
  // This is a fresh list, so the array passed in stays unchanged. Places count from 0 in row
  // order.
  const entries = entriesOf(array);
  entries[place] = requireParts(value);
  return makeComplexArray(array.r, array.c, entries, array.vec);
}

const LARGEST_POWER = 100_000;

function powerOf(x: RplArray, y: RplObject): ComplexArray {
  const exponent = requireParts(y);
  if (!exponent.im.isZero() || !exponent.re.isInteger()) return rplRaise("Bad Argument Type");
  requireSquare(x);
  // The limit is tested before any multiplication, and before a singular matrix could raise its
  // own error.
  if (exponent.re.abs().gt(LARGEST_POWER)) return rplRaise("Bad Argument Value");
  // A negative exponent starts from the inverse, after which the loop only needs the absolute
  // value.
  let square: Rows = exponent.re.isNeg() ? solved(x, identity(x.r)) : rowsOf(x);
  // The identity is also the answer for exponent 0, where the loop does not run.
  let result = identity(x.r);
  // Repeated squaring follows the binary digits of the exponent. For 5, the first round takes x
  // and squares to x², the second only squares to x⁴, and the third multiplies to x⁵. The last
  // round skips the square, which nothing would use.
  for (let rest = Math.abs(exponent.re.toNumber()); rest > 0; rest = Math.floor(rest / 2)) {
    if (rest % 2 === 1) result = multiplied(result, square);
    if (rest > 1) square = multiplied(square, square);
  }
  return arrayOfRows(result);
}

function sumOf(x: RplArray, y: RplArray, combine: typeof complexPlus): ComplexArray {
  // The negations make a missing mark equal to false. A vector and a matrix of one row are still
  // kept apart, though their r and c agree.
  if (x.r !== y.r || x.c !== y.c || !x.vec !== !y.vec) return rplRaise("Invalid Dimension");
  const others = entriesOf(y);
  return makeComplexArray(
    x.r,
    x.c,
    entriesOf(x).map((entry, place) => combine(entry, others[place]!)),
    x.vec,
  );
}

function quotient(x: RplObject, y: RplObject): ComplexArray {
  if (isArray(y)) {
    if (y.vec) return rplRaise("Bad Argument Type");
    const factor = partsOf(x);
    // A number divided by a matrix is that number times the inverse.
    if (factor) return mapped(complexInverse(y), (entry) => complexTimes(factor, entry));
    if (!isArray(x)) return rplRaise("Bad Argument Type");
    const right = columnsOf(x);
    if (right.length !== y.r) return rplRaise("Invalid Dimension");
    // Division by a matrix answers the X with y·X = x, so the divisor acts from the left. Solving
    // directly avoids building the inverse, and a vector x gives a vector.
    return arrayOfRows(solved(y, right), x.vec);
  }
  const divisor = requireParts(y);
  return isArray(x) ? mapped(x, (entry) => complexOver(entry, divisor)) : rplRaise("Bad Argument Type");
}

export type ArithmeticSign = "+" | "-" | "*" | "/" | "^";

/** `x` is the deeper operand. */
export function complexArrayArith(sign: ArithmeticSign, x: RplObject, y: RplObject): ComplexArray {
  // Division and powers come first because they allow a number on one side, which the check for
  // two arrays further down would refuse.
  if (sign === "/") return quotient(x, y);
  if (sign === "^") return isArray(x) ? powerOf(x, y) : rplRaise("Bad Argument Type");
  if (sign === "*") {
    // A number may stand on either side of a product and scales each entry. What is left after
    // this has to be two arrays.
    const [left, right] = [partsOf(x), partsOf(y)];
    if (left && isArray(y)) return mapped(y, (entry) => complexTimes(left, entry));
    if (right && isArray(x)) return mapped(x, (entry) => complexTimes(entry, right));
  }
  if (!isArray(x) || !isArray(y)) return rplRaise("Bad Argument Type");
  if (sign === "*") return product(x, y);
  return sumOf(x, y, sign === "+" ? complexPlus : complexMinus);
}
