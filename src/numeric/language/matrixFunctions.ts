/*
 * Lists the one-argument matrix functions by name: each checks its raw argument, hands it to the
 * matrix kernel and wraps the outcome as a calculator value. `ref` and `rref` share one
 * elimination and differ only in its flag.
 */
import { matrixValue, realValue } from "../values.ts";
import { expectInteger, expectMatrix } from "./expectations.ts";
import { determinantDec, identityRows, rowEchelonDec } from "./matrixKernel.ts";
import type { EagerFunctionSpec } from "./registry.ts";

const ofOne = (impl: EagerFunctionSpec["impl"]): EagerFunctionSpec => ({ min: 1, max: 1, impl });

export const matrixFunctions: Readonly<Record<string, EagerFunctionSpec>> = {
  det: ofOne(([matrix]) => realValue(determinantDec(expectMatrix(matrix)))),
  identity: ofOne(([size]) => matrixValue(identityRows(expectInteger(size)))),
  ref: ofOne(([matrix]) => matrixValue(rowEchelonDec(expectMatrix(matrix), false))),
  rref: ofOne(([matrix]) => matrixValue(rowEchelonDec(expectMatrix(matrix), true))),
};
