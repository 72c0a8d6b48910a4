/*
 * Does the matrix and vector work on flat entry lists, which rowsOf cuts into rows for products
 * and eliminations. Wrong shapes raise "Dimension Error" before any arithmetic. Products and norms
 * are summed at working precision and rounded to the kept digits at the end. Determinants and
 * systems are tried in exact fractions up to a size limit, then in decimals.
 */
import { checkTimeBudget, DEC_ONE, DEC_ZERO, DecNum } from "../../numeric/index.ts";
import { determinantByDecimals, solveByDecimals } from "./decimalElimination.ts";
import { exactDeterminant, solveExactly } from "./exactElimination.ts";
import { type Matrix42, v42Matrix, v42Raise, v42Round, v42WithinRange } from "./value.ts";

export type Rows = readonly (readonly DecNum[])[];

/** Larger systems and determinants would keep a person waiting when they are worked out in fractions. */
const MOST_EXACT_UNKNOWNS = 10;
const MOST_EXACT_ROWS = 40;

export function rowsOf(m: Matrix42): DecNum[][] {
  return Array.from({ length: m.r }, (_, row) => m.d.slice(row * m.c, (row + 1) * m.c));
}

function requireSquare(m: Matrix42): Matrix42 {
  return m.r === m.c ? m : v42Raise("Dimension Error");
}

function sumOfProducts(a: readonly DecNum[], b: readonly DecNum[]): DecNum {
  return a.reduce((sum, entry, index) => sum.plus(entry.times(b[index]!)), DEC_ZERO);
}

function identity(size: number): Matrix42 {
  // The diagonal places lie size + 1 apart: 0, 4 and 8 for size 3.
  const entries = Array.from({ length: size * size }, (_, place) =>
    place % (size + 1) === 0 ? DEC_ONE : DEC_ZERO,
  );
  return v42Matrix(size, size, entries);
}

/** The product with all digits of the working precision. */
function fullProduct(a: Matrix42, b: Matrix42): Matrix42 {
  if (a.c !== b.r) return v42Raise("Dimension Error");
  const columns = rowsOf(v42Transpose(b));
  const entries = rowsOf(a).flatMap((row) => {
    checkTimeBudget();
    // Limits the range without rounding, so even an intermediate square in matrixPower can raise
    // "Out of Range".
    return columns.map((column) => v42WithinRange(sumOfProducts(row, column)));
  });
  return v42Matrix(a.r, b.c, entries);
}

const rounded = (m: Matrix42): Matrix42 => v42Matrix(m.r, m.c, m.d.map(v42Round));

export function v42MatMul(a: Matrix42, b: Matrix42): Matrix42 {
  return rounded(fullProduct(a, b));
}

/** The exponent is a whole number. Only the end result is rounded, so that large entries keep their digits. */
export function matrixPower(m: Matrix42, exponent: DecNum): Matrix42 {
  let square = exponent.isNeg() ? v42MatInv(requireSquare(m)) : requireSquare(m);
  let result = identity(m.r);
  let rest = exponent.abs();
  // Goes through the exponent's binary digits from the lowest. For 60 it squares up to m^32 and
  // multiplies m^4, m^8, m^16 and m^32 together; exponent 0 leaves the identity.
  while (!rest.isZero()) {
    if (!rest.mod(2).isZero()) result = fullProduct(result, square);
    rest = rest.div(2).floor();
    // The square after the last digit would go unused, yet could still overflow and fail a result
    // that fits.
    if (!rest.isZero()) square = fullProduct(square, square);
  }
  return rounded(result);
}

export function v42Transpose(m: Matrix42): Matrix42 {
  // Each new row holds m.r entries, so the remainder is the old row and the quotient the old
  // column. In a 2×3 matrix, new place 1 reads old place 3.
  const entries = m.d.map((_, place) => m.d[(place % m.r) * m.c + Math.floor(place / m.r)]!);
  return v42Matrix(m.c, m.r, entries);
}

export function v42Det(m: Matrix42): DecNum {
  const rows = rowsOf(requireSquare(m));
  const exact = m.r <= MOST_EXACT_ROWS ? exactDeterminant(rows) : undefined;
  return v42Round(exact ?? determinantByDecimals(rows));
}

export function v42MatInv(m: Matrix42): Matrix42 {
  return v42Solve(m, identity(requireSquare(m).r));
}

/** The X with a·X = b. */
export function v42Solve(a: Matrix42, b: Matrix42): Matrix42 {
  if (a.r !== a.c || b.r !== a.r) return v42Raise("Dimension Error");
  const solution = solveRows(rowsOf(a), rowsOf(b));
  return solution ? v42Matrix(b.r, b.c, solution.flat().map(v42Round)) : v42Raise("Singular Matrix");
}

function solveRows(a: Rows, b: Rows): Rows | undefined {
  // Here undefined means singular, while "too long" sends the system on to decimals. From 11 to 40
  // rows only the determinant is tried exactly, because rounding in decimals can hide a zero
  // pivot.
  if (a.length <= MOST_EXACT_UNKNOWNS) {
    const exact = solveExactly(a, b);
    if (exact !== "too long") return exact;
  } else if (a.length <= MOST_EXACT_ROWS && exactDeterminant(a)?.isZero()) return undefined;
  return solveByDecimals(a, b);
}

const isVector = (m: Matrix42): boolean => m.r === 1 || m.c === 1;

export function v42Dot(a: Matrix42, b: Matrix42): DecNum {
  if (!isVector(a) || !isVector(b) || a.d.length !== b.d.length) return v42Raise("Dimension Error");
  return v42Round(sumOfProducts(a.d, b.d));
}

/** Has the shape of the first vector. */
export function v42Cross(a: Matrix42, b: Matrix42): Matrix42 {
  if (a.d.length !== 3 || b.d.length !== 3) return v42Raise("Dimension Error");
  // The indices run in a circle: for 1 2 3 and 4 5 6, place 0 gives 2·6 − 3·5 = −3.
  const entries = [0, 1, 2].map((place) => {
    const [next, last] = [(place + 1) % 3, (place + 2) % 3];
    return v42Round(a.d[next]!.times(b.d[last]!).minus(a.d[last]!.times(b.d[next]!)));
  });
  return v42Matrix(a.r, a.c, entries);
}

/** The Frobenius norm. */
export function v42Fnorm(m: Matrix42): DecNum {
  return v42Round(fullNorm(m));
}

const fullNorm = (m: Matrix42): DecNum => DecNum.sqrt(sumOfProducts(m.d, m.d));

export function v42Uvec(m: Matrix42): Matrix42 {
  const norm = fullNorm(m);
  if (norm.isZero()) return v42Raise("Invalid Data");
  return v42Matrix(
    m.r,
    m.c,
    m.d.map((entry) => v42Round(entry.div(norm))),
  );
}
