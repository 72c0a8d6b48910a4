export { angleFactor, inverseAngleFactor } from "./calculus/angleFactor.ts";
export { antiderivative } from "./calculus/antiderivative.ts";
export { combineIfShorter } from "./calculus/combineIfShorter.ts";
export { definiteIntegral } from "./calculus/definiteIntegral.ts";
export { differentiate } from "./calculus/differentiate.ts";
export { infinitySign } from "./calculus/infinitySign.ts";
export { nthDerivative } from "./calculus/nthDerivative.ts";
export {
  approximate,
  approximateConstants,
  clampInfinity,
  snapFloat,
  toExactForm,
} from "./evaluate/approximate.ts";
export { commandArity, formKeepingCommands, registerCommand } from "./evaluate/commands.ts";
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
export { CasEvaluator } from "./evaluate/evaluator.ts";
export { numericallyEqual } from "./evaluate/numericallyEqual.ts";
export { isUndefinedCallName } from "./evaluate/parseHooks.ts";
export { type StatisticName, statistic } from "./evaluate/statistic.ts";
export { expandExpr } from "./factor/expand.ts";
export { factorExpr, integerFactorExpr } from "./factor/factorExpr.ts";
export { type FactorDomain, factorOver } from "./factor/factorOver.ts";
export { factorQPoly, type QFactorization } from "./factor/factorQPoly.ts";
export { numDen } from "./factor/numDen.ts";
export { expandCommand, partialFractions, partialFractionsPoly } from "./factor/partialFractions.ts";
export { properFraction, symbolicDivide } from "./factor/properFraction.ts";
export {
  cancelCommonFactor,
  combineSameDenominator,
  commonDenominator,
  hasNegativePower,
  rawFraction,
  togetherCancel,
} from "./factor/rationalExpressions.ts";
export { rationalRoots } from "./factor/rationalRoots.ts";
export { rewriteSearch } from "./factor/rewriteSearch.ts";
export { trigCollect } from "./factor/trigCollect.ts";
export { trigExpand } from "./factor/trigExpand.ts";
export { computeLimit } from "./limits/computeLimit.ts";
export { evaluateProdseq } from "./limits/sums/evaluateProdseq.ts";
export { evaluateSigma } from "./limits/sums/evaluateSigma.ts";
export { taylorPolynomial, taylorTerms } from "./limits/taylorPolynomial.ts";
export {
  filledMatrix,
  identityMatrix,
  matAdd,
  matPow,
  matRows,
  matrixProduct,
  matScale,
  matSize,
  trace,
  transpose,
} from "./matrices/algebra.ts";
export { determinant } from "./matrices/determinant.ts";
export { matRank, rref } from "./matrices/elimination.ts";
export {
  assembleBlocks,
  checkIndices,
  type ElementwiseOperator,
  elementwise,
  type IndexList,
  indexValue,
  rangeRow,
} from "./matrices/indexing.ts";
export { inverse, leftDivide } from "./matrices/inverse.ts";
export { crossProduct, dotProduct, norm, vectorItems } from "./matrices/vectors.ts";
export { isIdenticallyZero } from "./matrices/zeroTest.ts";
export { floatToRational, parseDecimal } from "./numbers/decimals.ts";
export {
  divisors,
  type Factorization,
  factorInteger,
  isPrime,
  pollardBrent,
} from "./numbers/factorInteger.ts";
export {
  bigAbs,
  bigFactorial,
  bigGcd,
  bigLcm,
  bigPow,
  binomial,
  digitCount,
  exactRoot,
  intRoot,
  modPow,
} from "./numbers/integers.ts";
export {
  Rational,
  rat,
  ratAbs,
  ratAdd,
  ratCmp,
  ratDiv,
  ratEq,
  ratFloor,
  ratFrac,
  ratGcd,
  ratInv,
  ratIsInt,
  ratIsZero,
  ratLcm,
  ratMul,
  ratNeg,
  ratOne,
  ratPow,
  ratSign,
  ratSub,
  ratText,
  ratToNumber,
  ratZero,
} from "./numbers/rational.ts";
export { type CoeffList, coeffList, fromQPoly, toQPoly } from "./polynomials/coefficients.ts";
export {
  bigMod,
  bigModInverse,
  log10Abs,
  modPolyToZ,
  type ZPoly,
  zPolyExactDiv,
  zPolyGcd,
  zPolyMul,
  zPolyPrimitive,
  zPolyToMod,
  zPolyTrim,
} from "./polynomials/integerPoly.ts";
export {
  FACTOR_PRIMES,
  type ModPoly,
  modInverse,
  modPolyAdd,
  modPolyDeriv,
  modPolyDivMod,
  modPolyExtGcd,
  modPolyGcd,
  modPolyMonic,
  modPolyMul,
  modPolyPowMod,
  modPolyRem,
  modPolySub,
  modPolyTrim,
} from "./polynomials/modularPoly.ts";
export {
  polyAdd,
  polyContent,
  polyDegree,
  polyDeriv,
  polyDivMod,
  polyEval,
  polyGcd,
  polyIsZero,
  polyLead,
  polyMonic,
  polyMul,
  polyPow,
  polyPrimitive,
  polyScale,
  polySub,
  polyToIntegers,
  polyTrim,
  type QPoly,
} from "./polynomials/rationalPoly.ts";
export { squareFreeSplit } from "./polynomials/squareFree.ts";
export { absRule } from "./simplify/absoluteValue.ts";
export { autoSimplify } from "./simplify/autoSimplify.ts";
export { splitImaginary } from "./simplify/complexParts.ts";
export {
  denestRoot,
  intCbrt,
  ratSqrt,
  reciprocalOfSum,
  type SurdParts,
  surdSplit,
} from "./simplify/denest.ts";
export { callFunction, listFunctions, numericFunctions, simplifyFunction } from "./simplify/functions.ts";
export { isKnownPositive } from "./simplify/known.ts";
export { lnRule, logRule } from "./simplify/logarithms.ts";
export {
  looksNegative,
  type NumberNode,
  numAdd,
  numMul,
  numNegate,
  numSign,
  numValue,
} from "./simplify/numbers.ts";
export { numericPower, powerDigitCap } from "./simplify/numericPower.ts";
export { eulerPower, power, simplifyPower, squareRoot } from "./simplify/power.ts";
export { divide, factorsOf, mul, negate, simplifyProduct } from "./simplify/product.ts";
export { mirrored, simplifyLogic, simplifyNot, simplifyRelation } from "./simplify/relations.ts";
export { add, simplifySum, subtract } from "./simplify/sum.ts";
export {
  angleOf,
  complexArcsin,
  exactInverseTrig,
  exactTrig,
  inverseOfTrig,
  piMultiple,
  shiftAngleSum,
  sinOfPiMultiple,
  tanOfPiMultiple,
} from "./simplify/trigonometry.ts";
export type { SolveOptions, SolverAnswer } from "./solve/answer.ts";
export { nSolve } from "./solve/nSolve.ts";
export { freshInteger, resetGeneralCounter } from "./solve/parameters.ts";
export { solveEquation } from "./solve/solveEquation.ts";
export { solveSystem } from "./solve/solveSystem.ts";
export { solveZero } from "./solve/solveZero.ts";
export { equationToZero, zerosOf } from "./solve/zerosOf.ts";
export { defaultFloatFormat, type FloatFormat, formatFloat } from "./text/formatFloat.ts";
export { functionAliases, knownFunctions } from "./text/knownFunctions.ts";
export { toDisplayText, toText } from "./text/linearText.ts";
export { toMathNode } from "./text/mathLayout.ts";
export { type ParseHooks, Parser, parse } from "./text/parser.ts";
export { type CasToken, tokenizeCas } from "./text/tokenizer.ts";
export { CasError, type CasMessage, casFail, toCasError } from "./tree/errors.ts";
export {
  type AddNode,
  type BoolNode,
  boolOf,
  callOf,
  type Expr,
  eExpr,
  exactNum,
  type FltNode,
  type FnNode,
  falseExpr,
  flt,
  fnOf,
  halfExpr,
  iExpr,
  infExpr,
  isExactAlgebraic,
  isExactOne,
  isFlt,
  isInteger,
  isNegativeNumber,
  isNum,
  isNumberNode,
  isOne,
  isZero,
  type ListNode,
  type LogicNode,
  type LogicOperator,
  listOf,
  logicOf,
  type MatNode,
  type MulNode,
  matOf,
  minusOneExpr,
  type NodeKind,
  type NotNode,
  type NumNode,
  notOf,
  numOf,
  oneExpr,
  type PowNode,
  piExpr,
  powOf,
  productOf,
  type RelationOperator,
  type RelNode,
  relOf,
  reservedSymbols,
  type StrNode,
  type SymNode,
  smallInt,
  strOf,
  sumOf,
  sym,
  trueExpr,
  twoExpr,
  type UndefNode,
  undefExpr,
  zeroExpr,
} from "./tree/expr.ts";
export { ExprIndex, ExprMap } from "./tree/exprMap.ts";
export { canonicalKey, sameExpr } from "./tree/identity.ts";
export { baseExp, factorOrder, splitCoef, type TermRank, termOrder } from "./tree/order.ts";
export {
  type AngleMode,
  type CasSettings,
  type ComplexMode,
  casSettings,
  withSettings,
} from "./tree/settings.ts";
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
export { type Complex, complexNaN, complexPow } from "./values/complex.ts";
export {
  compileReal,
  evalComplex,
  evalReal,
  evalTruth,
  numericSign,
  type Variables,
} from "./values/evaluate.ts";
export {
  evalFunction,
  fromRadians,
  type NumericRule,
  registerNumericCommand,
  toRadians,
} from "./values/functions.ts";
export { gammaLanczos } from "./values/gamma.ts";
