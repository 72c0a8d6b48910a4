import { type DecNum, matInverse, matMul, raiseCalcError, solveLinearSystem } from "../../numeric/index.ts";
import { wholeCoefficients } from "./quadratic.ts";

/** Solves a system of linear equations whose rows end with their constants. */
export function solveSimultaneous(equations: readonly (readonly DecNum[])[]): DecNum[] {
  // Whole numbers tell a row that repeats another from one that contradicts it; 0.33333333333333 wouldn't.
  const rows = equations.map((equation) => wholeCoefficients(equation).coefficients);
  const matrix = rows.map((row) => row.slice(0, -1));
  const constants = rows.map((row) => row.slice(-1));
  const { kind } = solveLinearSystem(
    matrix.map((row) => row.map((x) => x.toNumber())),
    constants.map(([x]) => x!.toNumber()),
  );
  if (kind !== "unique") return raiseCalcError(kind === "none" ? "No Solution" : "Infinite Solution");
  return matMul(matInverse(matrix), constants).map(([x]) => x!);
}
