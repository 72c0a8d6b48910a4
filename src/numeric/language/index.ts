import "./builtIns.ts";

export { mapEntries } from "./broadcasting.ts";
export { factorialDec } from "./counting.ts";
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
export { floatGcd } from "./floatMath.ts";
export { matAdd, matInverse, matMul, matScale, transposeRows } from "./matrixKernel.ts";
export type { BinaryOperator, CallNode, ExprNode, ParseOptions } from "./nodes.ts";
export { binary, negate, postfix } from "./operators.ts";
export { parseExpr, parseInEnv } from "./parser.ts";
export type { EagerFunctionSpec, FunctionSpec, LazyFunctionSpec } from "./registry.ts";
export { commonFunctions, FunctionTable } from "./registry.ts";
export { restoreEnv, serializeEnv } from "./snapshot.ts";
export type { Token } from "./token.ts";
export { tokenizeExpr } from "./tokenizer.ts";
export type { TrigName } from "./trigonometry.ts";
export { inverseTrig, radToUnit, trigExact, unitToRad } from "./trigonometry.ts";
export { functionAliases, functionNames } from "./vocabulary.ts";
