/*
 * Inverts matrices and solves linear systems. Numeric matrices are eliminated with the right-hand
 * side attached, while symbolic ones up to a small size are inverted through minors. leftDivide
 * sorts out scalars, lists and tall matrices first, then passes on to inverse or
 * solveByElimination. Both ways report a singular matrix as an error.
 */
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { simplifyPower } from "../simplify/power.ts";
import { divide, simplifyProduct } from "../simplify/product.ts";
import { casFail } from "../tree/errors.ts";
import {
  type Expr,
  isNumberNode,
  isZero,
  listOf,
  type MatNode,
  matOf,
  minusOneExpr,
  zeroExpr,
} from "../tree/expr.ts";
import { identityMatrix, matRows, matrixProduct, type Rows, requireSquare, transpose } from "./algebra.ts";
import { determinantOf } from "./determinant.ts";
import { rref } from "./elimination.ts";
import { floatEntries } from "./floatElimination.ts";
import { isIdenticallyZero } from "./zeroTest.ts";

const LARGEST_ADJUGATE = 4;

const isNumeric = (rows: Rows): boolean =>
  rows.every((row) => row.every(isNumberNode)) || floatEntries(rows) !== null;

export function inverse(m: Expr): MatNode {
  const rows = requireSquare(m);
  const size = rows.length;
  if (size <= LARGEST_ADJUGATE && !isNumeric(rows)) return inverseByMinors(rows);
  const unit = identityMatrix(size).rows;
  // Elimination turns the matrix beside the identity into the identity beside the inverse. For
  // [1,2;2,4] the second row becomes 0,0,1,-1/2: its left half is empty, which shows that the
  // matrix is singular.
  const reduced = rref(matOf(rows.map((row, i) => [...row, ...unit[i]!]))).rows;
  if (reduced.some((row) => row.slice(0, size).every(isZero))) casFail("Singular matrix");
  return matOf(reduced.map((row) => row.slice(size)));
}

function inverseByMinors(rows: Rows): MatNode {
  const whole = determinantOf(rows);
  // A plain isZero could miss a determinant that vanishes only as an identity.
  if (isIdenticallyZero(whole)) casFail("Singular matrix");
  const reciprocal = simplifyPower(whole, minusOneExpr);
  const minor = (row: number, column: number) =>
    determinantOf(rows.filter((_, i) => i !== row).map((entries) => entries.filter((_, j) => j !== column)));
  return matOf(
    rows.map((_, i) =>
      rows.map((_, j) => {
        // Row and column are swapped on purpose, as the adjugate is the transpose of the
        // cofactors. For [a,b;c,d] the entry at row 0, column 1 uses the minor without row 1 and
        // column 0, which is b, and becomes -b over the determinant.
        const value = minor(j, i);
        return simplifyProduct((i + j) % 2 === 0 ? [value, reciprocal] : [minusOneExpr, value, reciprocal]);
      }),
    ),
  );
}

/** The solution X of a·X = b; least squares when there are more equations than unknowns. */
export function leftDivide(a: Expr, b: Expr): Expr {
  if (a.k !== "mat") {
    if (b.k === "mat") return matOf(b.rows.map((row) => row.map((entry) => divide(entry, a))));
    return b.k === "list" ? listOf(b.a.map((item) => divide(item, a))) : divide(b, a);
  }
  if (b.k === "list") {
    const column = leftDivide(a, matOf(b.a.map((item) => [item])));
    // A list is solved as a column and comes back as a list.
    return listOf(matRows(column).map((row) => row[0]!));
  }
  if (b.k !== "mat" || b.rows.length !== a.rows.length) casFail("Dimension error");
  const width = a.rows[0]?.length ?? 0;
  if (a.rows.length > width) {
    const turned = transpose(a);
    // Solves aᵀa·X = aᵀb, which is square, so this happens once. For [1;1] and [1;3] it is 2·X =
    // 4, so X is 2. Dependent columns in `a` end as a singular matrix.
    return leftDivide(matrixProduct(turned, a), matrixProduct(turned, b));
  }
  const isSquare = a.rows.length === width;
  if (isSquare && !isNumeric(a.rows)) return matrixProduct(inverse(a), b);
  return solveByElimination(a.rows, b.rows, isSquare);
}

function solveByElimination(a: Rows, b: Rows, isSquare: boolean): MatNode {
  const width = a[0]?.length ?? 0;
  const reduced = rref(matOf(a.map((row, i) => [...row, ...b[i]!]))).rows;
  // Unknowns without a pivot keep the value 0: [1,1] with right-hand side [3] gives 3 and 0.
  const solution: Expr[][] = Array.from({ length: width }, () => (b[0] ?? []).map(() => zeroExpr));
  let pivots = 0;
  for (const row of reduced) {
    const pivot = row.slice(0, width).findIndex((entry) => !isZero(entry));
    const right = row.slice(width);
    if (pivot >= 0) {
      pivots++;
      // The pivot's column, not the row's number, tells which unknown the row solves.
      solution[pivot] = right.map(autoSimplify);
    } else if (!right.every(isZero)) casFail(isSquare ? "Singular matrix" : "No solution found");
  }
  // Catches singular systems whose equations agree, such as [1,1;1,1] with [1;1], where no row
  // contradicts another.
  if (isSquare && pivots < width) casFail("Singular matrix");
  return matOf(solution);
}
