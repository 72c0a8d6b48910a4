export { differentiate } from "./calculus/differentiate.ts";
export { degreesInRadians } from "./evaluate/anglesInExponents.ts";
export { approximate, inFractions, withExponents } from "./evaluate/approximate.ts";
export { checkArity } from "./evaluate/commands.ts";
export {
  type CasContext,
  type CasOptions,
  defaultCasOptions,
  doneExpr,
  type EvalResult,
  isReservedName,
  newContext,
  type UserFunction,
} from "./evaluate/context.ts";
export { evaluateExpr, evaluateText } from "./evaluate/evaluateText.ts";
export { contextHooks } from "./evaluate/parseHooks.ts";
export { replaceNames } from "./evaluate/replaceNames.ts";
export { rref } from "./matrices/elimination.ts";
export { parseDecimal } from "./numbers/decimals.ts";
export { Rational, rat, ratToNumber } from "./numbers/rational.ts";
export { autoSimplify } from "./simplify/autoSimplify.ts";
export { callFunction } from "./simplify/functions.ts";
export { power, squareRoot } from "./simplify/power.ts";
export { divide, mul, negate } from "./simplify/product.ts";
export { add, subtract } from "./simplify/sum.ts";
export { nSolve } from "./solve/nSolve.ts";
export { resetGeneralCounter } from "./solve/parameters.ts";
export { equationToZero } from "./solve/zerosOf.ts";
export {
  allDigits,
  defaultFloatFormat,
  type FloatFormat,
  formatFloat,
  withFloatFormat,
} from "./text/formatFloat.ts";
export { functionAliases, knownFunctions } from "./text/knownFunctions.ts";
export { toDisplayText, toText } from "./text/linearText.ts";
export { toMathNode } from "./text/mathLayout.ts";
export { type ParseHooks, parse } from "./text/parser.ts";
export { withPowersOfTen } from "./text/powersOfTen.ts";
export { CasError, toCasError } from "./tree/errors.ts";
export {
  boolOf,
  callOf,
  type Expr,
  eExpr,
  exactNum,
  type FltNode,
  flt,
  fnOf,
  halfExpr,
  iExpr,
  infExpr,
  isFlt,
  isInteger,
  isNum,
  isNumberNode,
  isOne,
  isZero,
  type ListNode,
  type LogicOperator,
  listOf,
  logicOf,
  matOf,
  minusOneExpr,
  type NumNode,
  notOf,
  numOf,
  oneExpr,
  piExpr,
  powOf,
  productOf,
  type RelationOperator,
  type RelNode,
  relOf,
  reservedSymbols,
  smallInt,
  sumOf,
  sym,
  twoExpr,
  undefExpr,
  zeroExpr,
} from "./tree/expr.ts";
export { sameExpr } from "./tree/identity.ts";
export { type CasSettings, type ComplexMode, casSettings, withSettings } from "./tree/settings.ts";
export {
  children,
  containsCall,
  containsKind,
  containsSymbol,
  freeOf,
  freeVars,
  hasFloat,
  hasImaginary,
  isConstant,
  mapChildren,
  replaceSubexpr,
  substitute,
  symbolSet,
  withChildren,
} from "./tree/traversal.ts";
export { areaBelow } from "./values/area.ts";
export type { Complex } from "./values/complex.ts";
export { compileReal, evalComplex, evalReal, numericSign, type Variables } from "./values/evaluate.ts";
export { compileWithIntegrals, namesToKnow } from "./values/integralFunction.ts";
