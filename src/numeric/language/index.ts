import "./builtIns.ts";

export { broadcastBinary, mapEntries, mapNumeric, mapReal } from "./broadcasting.ts";
export { combinationsDec, factorialDec, permutationsDec } from "./counting.ts";
export type { AngleUnit, CalcEnv, YFunction } from "./environment.ts";
export { createEnv, MAX_LIST_LENGTH } from "./environment.ts";
export type { EvaluationOptions } from "./evaluator.ts";
export { Evaluator, evalTree, evaluateSource } from "./evaluator.ts";
export {
  expectInteger,
  expectList,
  expectListLength,
  expectMatrix,
  expectMatrixSize,
  expectReal,
  expectText,
  listReals,
} from "./expectations.ts";
export { withParts } from "./expressionParts.ts";
export { compileFloat, compileFloat2 } from "./floatCompiler.ts";
export type { BoundCompiler, FloatFn, FloatFnFactory } from "./floatFunctions.ts";
export { floatComb, floatFactorial, floatGcd, floatPerm, floatPow } from "./floatMath.ts";
export {
  determinantDec,
  matAdd,
  matInverse,
  matMul,
  matPowerDec,
  matScale,
  rowEchelonDec,
  transposeRows,
} from "./matrixKernel.ts";
export type { BinaryOperator, CallNode, ExprNode, ParseOptions } from "./nodes.ts";
export { DEFAULT_PARSE } from "./nodes.ts";
export { binary, negate, postfix } from "./operators.ts";
export { ExprParser, parseExpr, parseInEnv } from "./parser.ts";
export type { EagerFunctionSpec, FunctionSpec, LazyFunctionSpec } from "./registry.ts";
export { commonFunctions, FunctionTable } from "./registry.ts";
export type { EnvSnapshot, SnapValue } from "./snapshot.ts";
export { restoreEnv, serializeEnv, snapToValue, valueToSnap } from "./snapshot.ts";
export type { Token } from "./token.ts";
export { symbolTable, tokenizeExpr } from "./tokenizer.ts";
export type { TrigName } from "./trigonometry.ts";
export { inverseTrig, radToUnit, trigExact, unitToRad } from "./trigonometry.ts";
export { functionAliases, functionNames, nullaryFunctions } from "./vocabulary.ts";
