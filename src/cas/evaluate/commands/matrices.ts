/*
 * Connects the matrix and vector commands to the algebra modules. Simple commands pass their
 * evaluated arguments straight on, while the named handlers add what the algebra leaves open:
 * shapes for lists and single values, default sizes, limits and the form of the result. Sizes
 * travel as pairs with rows first, and they become exact numbers only when a result is built.
 */
import { expandExpr } from "../../factor/expand.ts";
import { numDen } from "../../factor/numDen.ts";
import { filledMatrix, identityMatrix, matRows, matSize, trace, transpose } from "../../matrices/algebra.ts";
import { determinant } from "../../matrices/determinant.ts";
import { matRank, rref } from "../../matrices/elimination.ts";
import { inverse } from "../../matrices/inverse.ts";
import { crossProduct, dotProduct, norm } from "../../matrices/vectors.ts";
import { divide, mul } from "../../simplify/product.ts";
import { add, subtract } from "../../simplify/sum.ts";
import { casFail } from "../../tree/errors.ts";
import { type Expr, exactNum, listOf, matOf, oneExpr } from "../../tree/expr.ts";
import { isConstant } from "../../tree/traversal.ts";
import { type CommandCall, dimArg } from "../commandCall.ts";
import { registerCommand } from "../commands.ts";
import { transposed } from "../transposed.ts";

function det(call: CommandCall): Expr {
  const value = determinant(call.value(0));
  if (isConstant(value)) return value;
  const expanded = expandExpr(value);
  // The expanded form is kept only if its denominator is constant. With a letter in the
  // denominator, expanding could spread one fraction over many terms, so the determinant is
  // returned as it was computed.
  return isConstant(numDen(expanded)[1]) ? expanded : value;
}

const LARGEST_IDENTITY = 30;

function identity(call: CommandCall): Expr {
  const n = call.intArg(0, 1);
  // The limit holds for this command alone: eye builds its matrix through filled and reads its
  // sizes with dimArg.
  return n > LARGEST_IDENTITY ? casFail("Argument error") : identityMatrix(n);
}

function sizeOf(value: Expr): readonly [rows: number, columns: number] {
  if (value.k === "mat") return matSize(value);
  // A list counts as one row, so four items give 1 and 4, and a single value gives 1 and 1.
  return [1, value.k === "list" ? value.a.length : 1];
}

function size(call: CommandCall): Expr {
  return matOf([sizeOf(call.value(0)).map((count) => exactNum(count))]);
}

function dimensions(call: CommandCall): Expr {
  const value = call.value(0);
  if (value.k === "list") return exactNum(value.a.length);
  // Spreading goes by code points, so a character stored as two UTF-16 units counts once, where
  // s.length would count two.
  if (value.k === "str") return exactNum([...value.s].length);
  return value.k === "mat" ? listOf(matSize(value).map((count) => exactNum(count))) : casFail("Data type");
}

const dimension =
  (place: 0 | 1) =>
  (call: CommandCall): Expr =>
    exactNum(matSize(call.value(0))[place]);

const filled =
  (make: (rows: number, columns: number) => Expr) =>
  (call: CommandCall): Expr => {
    // With one argument the matrix is square: 3 gives 3 by 3, while 2 and 3 give two rows and
    // three columns.
    const [rows, columns] = [call.value(0), call.optional(1) ?? call.value(0)].map(dimArg);
    return rows && columns ? make(rows, columns) : casFail("Argument error");
  };

function linspace(call: CommandCall): Expr {
  call.require(2);
  const [from, to] = [call.value(0), call.value(1)];
  const count = dimArg(call.optional(2) ?? exactNum(100)) ?? casFail("Argument error");
  // The last place is the end value itself, not a computed one. This also covers a count of 1,
  // where k = 0 is already the last and the division by count − 1 = 0 is never reached. From 0 to
  // 1 with 5 places, k = 1 gives 0 + 1·1/4.
  const place = (k: number) =>
    k === count - 1 ? to : add(from, divide(mul(exactNum(k), subtract(to, from)), exactNum(count - 1)));
  return matOf([Array.from({ length: count }, (_, k) => place(k))]);
}

function cross(call: CommandCall): Expr {
  const [a, b] = [call.value(0), call.value(1)];
  const product = crossProduct(a, b);
  // The first argument alone decides the shape: if it is a matrix of three rows, the product is
  // transposed. The crossp command leaves out this step.
  return a.k === "mat" && a.rows.length === 3 ? transpose(product) : product;
}

function augment(call: CommandCall): Expr {
  const [a, b] = [call.value(0), call.value(1)];
  if (a.k === "list" && b.k === "list") return listOf([...a.a, ...b.a]);
  if (a.k !== "mat" || b.k !== "mat") return casFail("Data type");
  // Equal row counts guarantee that b has a row for each index used below. Column counts may
  // differ: 2 by 2 beside 2 by 1 gives 2 by 3.
  if (a.rows.length !== b.rows.length) casFail("Dimension error");
  return matOf(a.rows.map((row, i) => [...row, ...matRows(b)[i]!]));
}

export function registerMatrices(): void {
  registerCommand("det", det);
  registerCommand("rref", (call) => rref(call.value(0)));
  registerCommand("ref", (call) => rref(call.value(0), false));
  registerCommand("identity", identity);
  registerCommand("transpose", (call) => transposed(call.value(0)));
  for (const name of ["inverse", "inv"]) registerCommand(name, (call) => inverse(call.value(0)));
  registerCommand("rank", (call) => matRank(call.value(0)));
  registerCommand("trace", (call) => trace(call.value(0)));
  registerCommand("size", size);
  registerCommand("dim", dimensions);
  registerCommand("rowdim", dimension(0));
  registerCommand("coldim", dimension(1));
  registerCommand("eye", filled(identityMatrix));
  registerCommand(
    "ones",
    filled((rows, columns) => filledMatrix(rows, columns, oneExpr)),
  );
  registerCommand("linspace", linspace);
  for (const name of ["dot", "dotp"])
    registerCommand(name, (call) => dotProduct(call.value(0), call.value(1)));
  registerCommand("cross", cross);
  registerCommand("crossp", (call) => crossProduct(call.value(0), call.value(1)));
  registerCommand("norm", (call) => norm(call.value(0)));
  registerCommand("augment", augment);
}
