/*
 * Applies the operators of the expression language to values that are already worked out. Two
 * tables map each symbol to a function, one for operators between two values and one for marks
 * behind a value, and the exported functions look the symbol up and run it. Where matrices or
 * strings have a meaning of their own, they are picked out by kind first; other values go to the
 * broadcasting helpers along with a function for plain numbers. The environment is handed through
 * for the settings that change a result, such as the angle unit.
 */
import type { DecNum } from "../decimal.ts";
import { raiseCalcError } from "../errors.ts";
import type { CalcValue, MatrixRows, NumericValue } from "../values.ts";
import {
  addValues,
  compareDec,
  DEC_ONE,
  DEC_ZERO,
  divDec,
  divValues,
  isZeroValue,
  makeComplex,
  matrixValue,
  mulValues,
  negValue,
  piInUse,
  powValues,
  realValue,
  settleDec,
  stringValue,
  subValues,
  trimLeftover,
  valuesEqual,
} from "../values.ts";
import type { NumericOperation } from "./broadcasting.ts";
import { broadcastBinary, broadcastReals, mapEntries, mapNumeric, mapReal } from "./broadcasting.ts";
import { combinationsDec, factorialDec, permutationsDec } from "./counting.ts";
import type { AngleUnit, CalcEnv } from "./environment.ts";
import { MAX_STRING_LENGTH } from "./environment.ts";
import { expectInteger, expectMatrix, expectReal } from "./expectations.ts";
import {
  matAdd,
  matInverse,
  matMul,
  matPowerDec,
  matScale,
  matSubtract,
  transposeRows,
} from "./matrixKernel.ts";
import type { BinaryOperator, PostfixOperator } from "./nodes.ts";
import { radToUnit, unitToRad } from "./trigonometry.ts";

const ONE = realValue(DEC_ONE);
const ZERO = realValue(DEC_ZERO);
const HUNDRED = realValue(100);
const LARGEST_MATRIX_POWER = 255;

function truth(holds: boolean): NumericValue {
  return holds ? ONE : ZERO;
}

/**
 * Turns a test on the sign of a comparison into an operation that gives 1 or 0. The order is
 * negative when the left side is smaller, and both sides have to pass as real numbers first.
 */
function orderTest(holds: (order: number) => boolean): NumericOperation {
  return (a, b) => truth(holds(compareDec(expectReal(a), expectReal(b))));
}

function countingOperation(count: (n: DecNum, r: DecNum) => DecNum) {
  return (a: CalcValue, b: CalcValue, env: CalcEnv): CalcValue =>
    broadcastReals(a, b, (n, r) => {
      // With `combRangeError` set, choosing more than there are, as in 3 nCr 5, stops here;
      // otherwise the counting function decides what that gives.
      if (env.combRangeError && compareDec(r, n) > 0) return raiseCalcError("DOMAIN");
      return count(n, r);
    });
}

function fromPolar(radius: DecNum, angle: DecNum): NumericValue {
  // The angle must be in radians. As π is rounded, the cosine of a right angle leaves a tiny
  // remainder instead of 0, so both parts are trimmed before they form a number.
  return makeComplex(trimLeftover(radius.times(angle.cos())), trimLeftover(radius.times(angle.sin())));
}

function rootByIndex(index: NumericValue, radicand: NumericValue, mode: string): NumericValue {
  // Tested before 1 is divided by the index, so a zeroth root raises DOMAIN. The third root of 8
  // is worked out as 8^(1/3).
  if (isZeroValue(index)) return raiseCalcError("DOMAIN");
  return powValues(radicand, divValues(ONE, index), mode);
}

function matrixPower(rows: MatrixRows, exponent: CalcValue): CalcValue {
  const times = expectInteger(exponent);
  // The bound holds in both directions: 255 and -255 pass, 256 raises the error before any product
  // is formed.
  if (Math.abs(times) > LARGEST_MATRIX_POWER) return raiseCalcError("DOMAIN");
  return matrixValue(matPowerDec(rows, times));
}

function joinStrings(a: string, b: string): CalcValue {
  // The length is tested before the strings are joined; a result of exactly the maximum length is
  // allowed.
  return a.length + b.length > MAX_STRING_LENGTH ? raiseCalcError("MEMORY") : stringValue(a + b);
}

/**
 * Sizes are compared first, so the lookups in `b` can't miss. Matrices of different sizes are
 * unequal, not an error.
 */
function matricesEqual(a: MatrixRows, b: MatrixRows): boolean {
  return (
    a.length === b.length &&
    a[0]?.length === b[0]?.length &&
    a.every((row, r) => row.every((entry, c) => compareDec(entry, b[r]![c]!) === 0))
  );
}

/** Whether two matrices or two texts are equal; nothing for all other pairs. */
function wholeEquality(a: CalcValue, b: CalcValue): boolean | undefined {
  if (a.k === "mat" && b.k === "mat") return matricesEqual(a.v, b.v);
  if (a.k === "str" && b.k === "str") return a.v === b.v;
  return undefined;
}

const isLess = orderTest((order) => order < 0);
const isGreater = orderTest((order) => order > 0);
const isAtMost = orderTest((order) => order <= 0);
const isAtLeast = orderTest((order) => order >= 0);

type Operation = (a: CalcValue, b: CalcValue, env: CalcEnv) => CalcValue;

const BINARY_OPERATIONS: Record<BinaryOperator, Operation> = {
  "+": (a, b) => {
    if (a.k === "mat" && b.k === "mat") return matrixValue(matAdd(a.v, b.v));
    if (a.k === "str" && b.k === "str") return joinStrings(a.v, b.v);
    return broadcastBinary(a, b, addValues);
  },
  "-": (a, b) => {
    if (a.k === "mat" && b.k === "mat") return matrixValue(matSubtract(a.v, b.v));
    return broadcastBinary(a, b, subValues);
  },
  "*": (a, b) => {
    // Two matrices give the matrix product, where order matters. Beside a matrix, anything else
    // must be a real number and scales every entry.
    if (a.k === "mat") return matrixValue(b.k === "mat" ? matMul(a.v, b.v) : matScale(a.v, expectReal(b)));
    if (b.k === "mat") return matrixValue(matScale(b.v, expectReal(a)));
    return broadcastBinary(a, b, mulValues);
  },
  "/": (a, b) => {
    // The reciprocal is worked out once, and then each entry is multiplied by it.
    if (a.k === "mat") return matrixValue(matScale(a.v, divDec(DEC_ONE, expectReal(b))));
    return broadcastBinary(a, b, divValues);
  },
  "^": (a, b, env) => {
    if (a.k === "mat") return matrixPower(a.v, b);
    return broadcastBinary(a, b, (base, exponent) => powValues(base, exponent, env.complex));
  },
  // The index stands on the left and the radicand on the right, the reverse of the base and
  // exponent of a power.
  xroot: (a, b, env) => broadcastBinary(a, b, (index, radicand) => rootByIndex(index, radicand, env.complex)),
  nPr: countingOperation(permutationsDec),
  nCr: countingOperation(combinationsDec),
  "∠": (a, b, env) =>
    broadcastBinary(a, b, (radius, angle) =>
      fromPolar(expectReal(radius), unitToRad(expectReal(angle), env.angle)),
    ),
  "=": (a, b) => {
    const equal = wholeEquality(a, b);
    // The test is for undefined, not for a falsy value: false is an answer too, and two unequal
    // matrices must give 0 here instead of going on to broadcasting.
    return equal === undefined ? broadcastBinary(a, b, (x, y) => truth(valuesEqual(x, y))) : truth(equal);
  },
  "≠": (a, b) => {
    const equal = wholeEquality(a, b);
    return equal === undefined ? broadcastBinary(a, b, (x, y) => truth(!valuesEqual(x, y))) : truth(!equal);
  },
  "<": (a, b) => broadcastBinary(a, b, isLess),
  ">": (a, b) => broadcastBinary(a, b, isGreater),
  "≤": (a, b) => broadcastBinary(a, b, isAtMost),
  "≥": (a, b) => broadcastBinary(a, b, isAtLeast),
  // Any number but 0 counts as true, so 2 and 3 gives 1.
  and: (a, b) => broadcastBinary(a, b, (x, y) => truth(!isZeroValue(x) && !isZeroValue(y))),
  or: (a, b) => broadcastBinary(a, b, (x, y) => truth(!isZeroValue(x) || !isZeroValue(y))),
  // True when exactly one side is 0: 2 xor 0 gives 1, and 2 xor 3 gives 0.
  xor: (a, b) => broadcastBinary(a, b, (x, y) => truth(isZeroValue(x) !== isZeroValue(y))),
};

export function binary(op: BinaryOperator, a: CalcValue, b: CalcValue, env: CalcEnv): CalcValue {
  // The parser casts token text to the operator type without a check, so a symbol that has no
  // entry is caught here.
  const operation = BINARY_OPERATIONS[op] ?? raiseCalcError("SYNTAX");
  return operation(a, b, env);
}

export function negate(value: CalcValue): CalcValue {
  return mapEntries(value, negValue);
}

function degreesToUnit(degrees: DecNum, unit: AngleUnit): DecNum {
  if (unit === "DEG") return degrees;
  // Multiplying first keeps round results exact: 90 degrees are 900/9 = 100 grads, while 10/9 on
  // its own would be rounded. Units other than DEG and GRAD are treated as radians.
  return unit === "GRAD" ? degrees.times(10).div(9) : degrees.times(piInUse()).div(180);
}

/**
 * The marks °, ' and " read a number as degrees, minutes or seconds and convert it to the unit in
 * use; with DEG, 30' becomes 30/60 = 0.5.
 */
const POSTFIX_OPERATIONS: Record<PostfixOperator, (value: CalcValue, env: CalcEnv) => CalcValue> = {
  "²": (value) => {
    // The square of a matrix is a matrix product, not the square of each entry, so the matrix has
    // to be square.
    if (value.k === "mat") return matrixValue(matPowerDec(value.v, 2));
    return mapNumeric(value, (x) => mulValues(x, x));
  },
  "³": (value) => {
    if (value.k === "mat") return matrixValue(matPowerDec(value.v, 3));
    return mapNumeric(value, (x) => mulValues(mulValues(x, x), x));
  },
  "⁻¹": (value) => {
    if (value.k === "mat") return matrixValue(matInverse(value.v));
    return mapNumeric(value, (x) => divValues(ONE, x));
  },
  "!": (value, env) =>
    mapReal(value, (x) => {
      // Only the integer test looks at the settled value; the factorial gets the number as it
      // came.
      if (env.intFactorial && !settleDec(x).isInteger()) return raiseCalcError("DOMAIN");
      return factorialDec(x);
    }),
  "%": (value) => mapNumeric(value, (x) => divValues(x, HUNDRED)),
  ᵀ: (value) => matrixValue(transposeRows(expectMatrix(value))),
  "°": (value, env) => mapReal(value, (x) => degreesToUnit(x, env.angle)),
  "'": (value, env) => mapReal(value, (x) => degreesToUnit(x.div(60), env.angle)),
  '"': (value, env) => mapReal(value, (x) => degreesToUnit(x.div(3600), env.angle)),
  // Works the other way round from °: the number is in radians and is converted to the unit in
  // use.
  ʳ: (value, env) => mapReal(value, (x) => radToUnit(x, env.angle)),
};

export function postfix(op: PostfixOperator, value: CalcValue, env: CalcEnv): CalcValue {
  const operation = POSTFIX_OPERATIONS[op] ?? raiseCalcError("SYNTAX");
  return operation(value, env);
}
