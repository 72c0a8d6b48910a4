import type { DecNum } from "../decimal.ts";
import { raiseCalcError } from "../errors.ts";
import type { CalcValue, MatrixRows, NumericValue } from "../values.ts";
import { isNumeric, settleDec } from "../values.ts";
import { MAX_LIST_LENGTH, MAX_MATRIX_SIZE } from "./environment.ts";
import type { Evaluator } from "./evaluator.ts";
import type { CallNode, ExprNode } from "./nodes.ts";
import { addFunctionName } from "./vocabulary.ts";

interface ArgumentCount {
  readonly min: number;
  readonly max: number;
}

/** Takes the values of its arguments. */
export interface EagerFunctionSpec extends ArgumentCount {
  readonly lazy?: false | undefined;
  readonly impl: (args: readonly CalcValue[], evaluator: Evaluator, node: CallNode) => CalcValue;
}

/** Takes its arguments unevaluated, to bind variables or to see which of them name lists. */
export interface LazyFunctionSpec extends ArgumentCount {
  readonly lazy: true;
  readonly impl: (args: readonly ExprNode[], evaluator: Evaluator, node: CallNode) => CalcValue;
}

export type FunctionSpec = EagerFunctionSpec | LazyFunctionSpec;

const registeredFunctions = new Map<string, FunctionSpec>();

/** Adds a function to the language, or replaces the one of that name. The tokenizer knows it from then on. */
export function registerFunction(name: string, spec: FunctionSpec, alias?: string): void {
  registeredFunctions.set(name, spec);
  addFunctionName(name, alias);
}

export function getFunction(name: string): FunctionSpec | undefined {
  return registeredFunctions.get(name);
}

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
