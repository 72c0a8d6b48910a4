import type { DecNum } from "../decimal.ts";
import { raiseCalcError } from "../errors.ts";
import type { CalcValue, MatrixRows, NumericValue } from "../values.ts";
import { isNumeric, settleDec } from "../values.ts";
import { MAX_LIST_LENGTH, MAX_MATRIX_SIZE } from "./environment.ts";

export function expectNumeric(value: CalcValue): NumericValue {
  return isNumeric(value) ? value : raiseCalcError("DATA TYPE");
}

export function expectReal(value: CalcValue | undefined): DecNum {
  return value?.k === "real" ? value.v : raiseCalcError("DATA TYPE");
}

export function expectInteger(value: CalcValue | undefined): number {
  const settled = settleDec(expectReal(value));
  return settled.isInteger() ? settled.toNumber() : raiseCalcError("DOMAIN");
}

export function expectText(value: CalcValue | undefined): string {
  return value?.k === "str" ? value.v : raiseCalcError("DATA TYPE");
}

export function expectList(value: CalcValue | undefined): readonly NumericValue[] {
  return value?.k === "list" ? value.v : raiseCalcError("DATA TYPE");
}

export function listReals(value: CalcValue | undefined): DecNum[] {
  return expectList(value).map(expectReal);
}

export function expectMatrix(value: CalcValue | undefined): MatrixRows {
  return value?.k === "mat" ? value.v : raiseCalcError("DATA TYPE");
}

/** Call it before a list is built: a count from a user can ask for more memory than there is. */
export function expectListLength(length: number): void {
  if (!(length >= 0 && length <= MAX_LIST_LENGTH)) raiseCalcError("INVALID DIM");
}

/** Call it before a matrix is built, for its rows and for its columns. */
export function expectMatrixSize(size: number): void {
  if (!(size >= 1 && size <= MAX_MATRIX_SIZE)) raiseCalcError("INVALID DIM");
}
