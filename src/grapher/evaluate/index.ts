export type { NumberCode } from "./compile/code.ts";
export { compileCode, compileNode, evaluateNode } from "./compileNode.ts";
export { isLate, OutOfTime, runUntil, spendSteps, startEvaluation } from "./effort.ts";
export type {
  Cell,
  EvalEnv,
  GraphFunction,
  GraphScope,
  VariableAccessor,
} from "./environment.ts";
export {
  angleAccessor,
  angleDegreesAccessor,
  cellAccessor,
  EMPTY_SCOPE,
  newEvalEnv,
  radiusAccessor,
  tAccessor,
  thetaAccessor,
  xAccessor,
  yAccessor,
} from "./environment.ts";
export type { GraphErrorInfo } from "./graphError.ts";
export { errorInfo, GraphError } from "./graphError.ts";
export type { GraphPoint, GraphValue } from "./graphValue.ts";
export { isList, isPoint, toNumber, toNumberList, toPointList } from "./graphValue.ts";
export { isDefinedEverywhere } from "./isDefinedEverywhere.ts";
export { freeNames, freeVariables, reachedFunctions, substituteIds } from "./names.ts";
export { readCellNumber, readPlainNumber, withCommonPoint } from "./readCellNumber.ts";
export { compileRows } from "./rows.ts";
export { nodeSignature, numberText, valueSignature } from "./signatures.ts";
export { withoutSinglePoints } from "./withoutSinglePoints.ts";
