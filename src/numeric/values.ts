/** The import address of everything that makes, tests, rounds and combines calculator values. */
export type {
  CalcValue,
  ComplexValue,
  DoneValue,
  ListValue,
  MatrixRows,
  MatrixValue,
  NumericValue,
  RealValue,
  StringValue,
  ValueHint,
} from "./calcValue.ts";
export {
  complexParts,
  DONE_VALUE,
  isNumeric,
  isZeroValue,
  listValue,
  makeComplex,
  matrixValue,
  realValue,
  roundValue,
  stringValue,
  stripHint,
  valuesEqual,
  withAllDigits,
  withHint,
} from "./calcValue.ts";
export { noteDouble, withDoubts } from "./doubts.ts";
export { constantInUse, eInUse, hasMoreDigits, leftoverInUse, piInUse, withDigits } from "./moreDigits.ts";
export type { SeededRandom } from "./random.ts";
export { createRandom } from "./random.ts";
export {
  addDec,
  checkRange,
  compareDec,
  DEC_ONE,
  DEC_PI,
  DEC_ZERO,
  divDec,
  gcdDec,
  isNegligibleBeside,
  mulDec,
  rationalize,
  round14,
  settleDec,
  subDec,
  toDec,
  trimLeftover,
} from "./rangeRules.ts";
export type { ComplexMode } from "./valueArithmetic.ts";
export {
  absValue,
  addValues,
  argDec,
  divValues,
  expValue,
  lnValue,
  log10Value,
  modulusDec,
  mulValues,
  negValue,
  powValues,
  sqrtValue,
  subValues,
} from "./valueArithmetic.ts";
