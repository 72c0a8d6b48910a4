/*
 * Arithmetic, powers, logarithms, trigonometry and rounding for the top of the stack. Most entries
 * hand a v42 function to a wrapper from the command module, which takes the operands from the
 * stack, puts the result back and marks the command for the history. The four basic operations
 * also pass through wholeInBaseMode. Functions written here for real numbers get their type check
 * and rounding from ofReal, ofReals or elementwise.
 */
import { DEC_ONE, DecNum, hasMoreDigits, piInUse } from "../../../numeric/index.ts";
import { hmsToHours } from "../../rpn/functions.ts";
import { modulo } from "../../value42/arithmetic.ts";
import {
  type Value42,
  v42Abs,
  v42Acos,
  v42Acosh,
  v42Add,
  v42Alog,
  v42Asin,
  v42Asinh,
  v42Atan,
  v42Atanh,
  v42Complex,
  v42Cos,
  v42Cosh,
  v42Div,
  v42Exp,
  v42FromInt,
  v42Inv,
  v42Ln,
  v42Log,
  v42Mul,
  v42Neg,
  v42Pow,
  v42RoundDisplay,
  v42Sin,
  v42Sinh,
  v42Sq,
  v42Sqrt,
  v42Sub,
  v42Tan,
  v42Tanh,
} from "../../value42/index.ts";
import { fail } from "../errors.ts";
import type { Hp42s } from "../machine.ts";
import {
  binary,
  type CommandTable,
  elementwise,
  ofElements,
  ofReal,
  ofReals,
  plain,
  real,
  realOf,
  recorded,
  unary,
} from "./command.ts";
import { hoursToHms } from "./hours.ts";

/** In the base modes results are whole numbers of 36 bits. */
function wholeInBaseMode(m: Hp42s, result: Value42): Value42 {
  // Complex numbers and matrices keep their fractions in the base modes too. In base 16, 7 ÷ 2
  // gives 3, since trunc cuts towards zero.
  if (m.base === 10 || result.t !== "r") return result;
  return v42FromInt(BigInt(result.v.trunc().toFixed()));
}

/**
 * Wraps the four basic operations; powers, percentages and the rest aren't cut to whole numbers.
 */
const operation = (compute: (y: Value42, x: Value42) => Value42) =>
  recorded(binary((y, x, m) => wholeInBaseMode(m, compute(y, x))));

function sign(x: Value42): Value42 {
  // Numbers and matrix elements become -1, 0 or 1; a text fails inside elementwise.
  if (x.t !== "c")
    return elementwise(x, (value) => (value.cmp(0) === 0 ? value : DEC_ONE.times(value.cmp(0))));
  // A complex number keeps its direction and gets size 1: 3 + 4i has size 5 and becomes 0.6 +
  // 0.8i. Zero has no direction and is returned as it is, which also avoids dividing by zero.
  const size = DecNum.hypot(x.re, x.im);
  return size.isZero() ? x : v42Complex(x.re.div(size), x.im.div(size));
}

/** Where 1 + x would lose the digits of x, its first two terms are the whole series, but for more digits than usual. */
const isBelowOne = (x: DecNum): boolean => !hasMoreDigits() && x.abs().lt("1e-15");
const halfSquare = (x: DecNum): DecNum => x.times(x).div(2);

function ln1plus(x: DecNum): DecNum {
  // The logarithm needs 1 + x above zero, so -1 itself fails too.
  if (x.lte(-1)) return fail("Invalid Data");
  // For x = 1e-20 the series gives 1e-20 - 5e-41, where adding 1 first would lose x.
  return isBelowOne(x) ? x.minus(halfSquare(x)) : x.plus(1).ln();
}

function expMinus1(x: DecNum): DecNum {
  if (x.gt(1152)) return fail("Out of Range");
  // The power is far too small here to change the -1.
  if (x.lt(-1152)) return DEC_ONE.neg();
  return isBelowOne(x) ? x.plus(halfSquare(x)) : x.exp().minus(1);
}

/** Y stays, so that the percentage can be added to it. */
const percentage = (compute: (y: DecNum, x: DecNum) => DecNum) =>
  recorded((m) => m.st.keepY((y, x) => real(compute(realOf(y), realOf(x)))));

/**
 * The percentage change is taken relative to Y: with 50 in Y and 60 in X, %CH gives 10 × 100 / 50
 * = 20. The HMS commands go through decimal hours, so that minutes and seconds carry at 60.
 */
export const arithmeticCommands: CommandTable = {
  "+/-": plain(unary(v42Neg)),
  PI: plain((m) => m.st.push(real(piInUse()))),
  "+": operation(v42Add),
  "-": operation(v42Sub),
  "×": operation(v42Mul),
  "÷": operation(v42Div),
  "Y↑X": recorded(binary(v42Pow)),
  "%": percentage((y, x) => y.times(x).div(100)),
  "%CH": percentage((y, x) => (y.isZero() ? fail("Divide by 0") : x.minus(y).times(100).div(y))),
  MOD: ofReals(modulo),
  "1/X": recorded(unary(v42Inv)),
  SQRT: recorded(unary(v42Sqrt)),
  "X↑2": recorded(unary((x) => (x.t === "m" ? elementwise(x, (value) => value.times(value)) : v42Sq(x)))),
  LOG: recorded(unary(v42Log)),
  "10↑X": recorded(unary(v42Alog)),
  LN: recorded(unary(v42Ln)),
  "E↑X": recorded(unary(v42Exp)),
  "LN1+X": ofReal(ln1plus),
  "E↑X-1": ofReal(expMinus1),
  SIN: recorded(unary(v42Sin)),
  COS: recorded(unary(v42Cos)),
  TAN: recorded(unary(v42Tan)),
  ASIN: recorded(unary(v42Asin)),
  ACOS: recorded(unary(v42Acos)),
  ATAN: recorded(unary(v42Atan)),
  SINH: recorded(unary(v42Sinh)),
  COSH: recorded(unary(v42Cosh)),
  TANH: recorded(unary(v42Tanh)),
  ASINH: recorded(unary(v42Asinh)),
  ACOSH: recorded(unary(v42Acosh)),
  ATANH: recorded(unary(v42Atanh)),
  ABS: recorded(unary((x) => (x.t === "m" ? elementwise(x, (value) => value.abs()) : v42Abs(x)))),
  IP: ofElements((x) => x.trunc()),
  FP: ofElements((x) => x.minus(x.trunc())),
  RND: recorded(unary((x, m) => elementwise(x, (value) => v42RoundDisplay(value, m.disp)))),
  SIGN: recorded(unary(sign)),
  "HMS+": ofReals((y, x) => hoursToHms(hmsToHours(y).plus(hmsToHours(x)))),
  "HMS-": ofReals((y, x) => hoursToHms(hmsToHours(y).minus(hmsToHours(x)))),
};
