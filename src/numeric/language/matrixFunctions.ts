import { matrixValue, realValue } from "../values.ts";
import { expectInteger, expectMatrix } from "./expectations.ts";
import { determinantDec, identityRows, rowEchelonDec } from "./matrixKernel.ts";
import type { EagerFunctionSpec } from "./registry.ts";
import { registerFunction } from "./registry.ts";

const MATRIX_FUNCTIONS: Readonly<Record<string, EagerFunctionSpec["impl"]>> = {
  det: ([matrix]) => realValue(determinantDec(expectMatrix(matrix))),
  identity: ([size]) => matrixValue(identityRows(expectInteger(size))),
  ref: ([matrix]) => matrixValue(rowEchelonDec(expectMatrix(matrix), false)),
  rref: ([matrix]) => matrixValue(rowEchelonDec(expectMatrix(matrix), true)),
};

export function registerMatrixFunctions(): void {
  for (const [name, impl] of Object.entries(MATRIX_FUNCTIONS))
    registerFunction(name, { min: 1, max: 1, impl });
}
