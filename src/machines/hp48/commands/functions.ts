/*
 * Applies functions of one argument to numbers, arrays, lists, names and algebraics. Each table
 * entry joins a numeric rule with optional rules for symbolic arguments and complex arrays, and
 * one dispatcher picks among them by the type of the untagged argument. Numeric rules can be
 * wrapped, either to work on each array entry or to raise an error at a pole before the
 * computation starts. Angle unit and other settings reach the numeric rules through a context
 * taken from the runtime.
 */
import {
  callOf,
  type Expr,
  exactNum,
  halfExpr,
  minusOneExpr,
  negate,
  power,
  powOf,
  twoExpr,
} from "../../../cas/index.ts";
import { DEC_ONE, DEC_ZERO, type DecNum, hasMoreDigits } from "../../../numeric/index.ts";
import {
  type Value42,
  type Value42Context,
  v42Abs,
  v42Acos,
  v42Acosh,
  v42Alog,
  v42AngleUnit,
  v42Asin,
  v42Asinh,
  v42Atan,
  v42Atanh,
  v42Complex,
  v42Cos,
  v42Cosh,
  v42Div,
  v42Exp,
  v42Gamma,
  v42Inv,
  v42Ln,
  v42Log,
  v42Matrix,
  v42Neg,
  v42Parts,
  v42Real,
  v42Round,
  v42Sin,
  v42Sinh,
  v42Sq,
  v42Sqrt,
  v42Tan,
  v42Tanh,
  v42Zero,
} from "../../value42/index.ts";
import { rplRaise } from "../objects/errors.ts";
import { type ComplexArray, type RplObject, realArray, rplList, untag } from "../objects/objects.ts";
import type { RplRuntime } from "../runtime/runtime.ts";
import { objectToExpr } from "../symbolic/convert.ts";
import { counted } from "../symbolic/truth.ts";
import { simplifiedWaiting } from "../symbolic/waiting.ts";
import { isSymbolic, valueContext } from "./arguments.ts";
import { isNumeric, type NumericObject } from "./arithmetic.ts";
import { type Command, type CommandFamily, command } from "./command.ts";
import {
  complexConjugate,
  complexInverse,
  complexNegative,
  complexNorm,
  complexSquare,
  imaginaryParts,
  realParts,
} from "./complexArrays.ts";

type NumericRule = (x: NumericObject, context: Value42Context) => Value42;
type SymbolicRule = (x: Expr) => Expr;
type ArrayRule = (x: ComplexArray) => RplObject;

/** What a function does with a name or an algebraic, and with a complex array; it refuses what it has no rule for. */
interface FurtherRules {
  /**
   * A string names the function to wrap around the argument; a function builds the resulting
   * expression itself.
   */
  readonly symbolic?: SymbolicRule | string;
  readonly array?: ArrayRule;
}

/**
 * The order of the tests matters: lists recurse item by item, complex arrays and symbolic
 * arguments go to their own rules, and only what `isNumeric` accepts reaches the numeric rule. The
 * result carries no tag from the argument.
 */
function applied(rpl: RplRuntime, object: RplObject, numeric: NumericRule, further: FurtherRules): RplObject {
  const x = untag(object);
  if (x.t === "l") return rplList(x.a.map((item) => applied(rpl, item, numeric, further)));
  if (x.t === "cm") return further.array?.(x) ?? rplRaise("Bad Argument Type");
  if (isSymbolic(x)) {
    // The default makes a function without a symbolic rule refuse names and algebraics.
    const { symbolic = () => rplRaise("Bad Argument Type") } = further;
    const rule =
      typeof symbolic === "string" ? (e: Expr) => simplifiedWaiting(callOf(symbolic, [e])) : symbolic;
    const e = counted(objectToExpr(x));
    return rpl.objectOf(rpl.cas(() => rule(e)));
  }
  if (!isNumeric(x)) return rplRaise("Bad Argument Type");
  const result = numeric(x, valueContext(rpl));
  // Matrix results such as those of `entrywise` are built from rows, columns and entries without
  // the vector mark. It is put back when a vector gave as many entries as it had, so a vector of 3
  // stays a vector of 3; a single number, as from ABS, passes unchanged.
  const isVector = x.t === "m" && x.vec && result.t === "m" && result.d.length === x.d.length;
  return isVector ? realArray(1, result.d.length, result.d, true) : result;
}

const rule = (numeric: NumericRule, further: FurtherRules = {}): Command =>
  command(1, (rpl, x) => applied(rpl, x, numeric, further));

/** A function of real numbers, of each entry where it is an array. */
const entrywise =
  (compute: (x: DecNum) => DecNum): NumericRule =>
  (x) => {
    // Rounding comes after `compute`, so the rule works with the unrounded result of its own
    // steps.
    if (x.t === "r") return v42Real(v42Round(compute(x.v)));
    if (x.t === "c") return rplRaise("Bad Argument Type");
    return v42Matrix(
      x.r,
      x.c,
      x.d.map((entry) => v42Round(compute(entry))),
    );
  };

const isReal = (x: NumericObject, value: number): boolean => x.t === "r" && x.v.eq(value);

/** The function, but for numbers at which it grows beyond all bounds. */
const withPoles =
  (isPole: (x: NumericObject, context: Value42Context) => boolean, numeric: NumericRule): NumericRule =>
  (x, context) =>
    isPole(x, context) ? rplRaise("Infinite Result") : numeric(x, context);

/**
 * Matches real numbers only; a complex zero goes on to the numeric function.
 */
const atZero = (x: NumericObject): boolean => isReal(x, 0);
/**
 * A complex number with imaginary part 0 counts as well, so (−1,0) is a pole just like −1.
 */
const atOne = (x: NumericObject): boolean =>
  isReal(x, 1) || isReal(x, -1) || (x.t === "c" && x.im.isZero() && x.re.abs().eq(1));
/**
 * The poles here are i and −i, which no real argument can hit.
 */
const atUnit = (x: NumericObject): boolean => x.t === "c" && x.re.isZero() && x.im.abs().eq(1);

/**
 * In radians a quarter turn is π/2, which no decimal number equals, so there is no value to test
 * for.
 */
const quarterTurns = { DEG: 90, GRAD: 100, RAD: undefined } as const;

/**
 * Finds odd multiples of a quarter turn. In degrees 270 mod 180 leaves 90, a pole, while 180
 * leaves 0; `abs` lets −90 match whatever the sign of the remainder.
 */
function atOddQuarter(x: NumericObject, { angle }: Value42Context): boolean {
  const quarter = quarterTurns[angle];
  return (
    x.t === "r" &&
    quarter !== undefined &&
    x.v
      .mod(2 * quarter)
      .abs()
      .eq(quarter)
  );
}

/** Then the first terms of a series say more than a logarithm or a power, which would cancel. */
const isSmall = (x: DecNum): boolean => !hasMoreDigits() && x.abs().lte("1e-9");

function lnOneMore(x: DecNum): DecNum {
  if (x.lte(-1)) return rplRaise("Bad Argument Value");
  if (!isSmall(x)) return x.plus(1).ln();
  // Uses x − x²/2 + x³/3. The first term left out is x⁴/4, at most 2.5e-28 of x itself when x is
  // 1e-9, whereas 1 + x would lose the low digits of x before the logarithm.
  return x.minus(x.pow(2).div(2)).plus(x.pow(3).div(3));
}

/**
 * Limits the argument in both directions, so `exp` is called only between the two bounds.
 */
const LARGEST_EXPONENT = 1152;

function expLessOne(x: DecNum): DecNum {
  if (x.gt(LARGEST_EXPONENT)) return rplRaise("Overflow");
  // Here e^x is below 1e-500, so −1 stands for the whole result.
  if (x.lt(-LARGEST_EXPONENT)) return DEC_ONE.neg();
  if (!isSmall(x)) return x.exp().minus(1);
  // The series of e^x without its leading 1: x + x²/2 + x³/6.
  return x.plus(x.pow(2).div(2)).plus(x.pow(3).div(6));
}

/**
 * Goes through the gamma function of x + 1, so 5 gives gamma(6) = 120 and fractions work too.
 * Negative integers would land on poles of gamma and are turned away first.
 */
const factorial: NumericRule = (x) => {
  if (x.t !== "r") return rplRaise("Bad Argument Type");
  if (x.v.isNeg() && x.v.isInteger()) return rplRaise("Infinite Result");
  return v42Real(v42Gamma(x.v.plus(1)));
};

/**
 * Divides by the absolute value: −7 gives −1 and 3+4i gives 0.6+0.8i. Zero has no direction, so a
 * real zero is divided by 1 instead and a complex zero is returned as it is.
 */
const signOf: NumericRule = (x) => {
  if (x.t === "m") return rplRaise("Bad Argument Type");
  if (x.t === "r") return v42Real(v42Round(x.v.div(x.v.isZero() ? DEC_ONE : x.v.abs())));
  return x.re.isZero() && x.im.isZero() ? x : v42Div(x, v42Abs(x));
};

/**
 * Vectors are refused before `v42Sq` is called; matrices and numbers pass through.
 */
const squareOf: NumericRule = (x) => (x.t === "m" && x.vec ? rplRaise("Invalid Dimension") : v42Sq(x));

const imaginaryPart: NumericRule = (x) => {
  if (x.t === "c") return v42Real(x.im);
  return x.t === "r" ? v42Zero : v42Matrix(x.r, x.c);
};

const argument: NumericRule = (x, { angle }) => {
  if (x.t === "m") return rplRaise("Bad Argument Type");
  // A real becomes a complex number with imaginary part 0, so both kinds share one conversion,
  // which gets the angle unit of the context.
  const z = x.t === "c" ? x : { re: x.v, im: DEC_ZERO };
  return v42Real(v42Parts(z, true, angle)[1]);
};

/**
 * An entry without `symbolic`, such as LNP1, refuses names and algebraics; one without `array`,
 * such as SIN, refuses complex arrays.
 */
export const functionCommands: CommandFamily = {
  NEG: rule(v42Neg, { symbolic: negate, array: complexNegative }),
  INV: rule(withPoles(atZero, v42Inv), { symbolic: (x) => power(x, minusOneExpr), array: complexInverse }),
  SQ: rule(squareOf, { symbolic: (x) => power(x, twoExpr), array: complexSquare }),
  "√ SQRT": rule(v42Sqrt, { symbolic: (x) => simplifiedWaiting(powOf(x, halfExpr)) }),
  ABS: rule(v42Abs, { symbolic: "abs", array: (x) => v42Real(complexNorm(x)) }),
  SIGN: rule(signOf, { symbolic: "sign" }),
  IP: rule(
    entrywise((x) => x.trunc()),
    { symbolic: "ipart" },
  ),
  FP: rule(
    entrywise((x) => x.minus(x.trunc())),
    { symbolic: "fpart" },
  ),
  FLOOR: rule(
    entrywise((x) => x.floor()),
    { symbolic: "floor" },
  ),
  CEIL: rule(
    entrywise((x) => x.ceil()),
    { symbolic: "ceiling" },
  ),
  "D→R": rule(entrywise((x) => x.times(v42AngleUnit("DEG")))),
  "R→D": rule(entrywise((x) => x.div(v42AngleUnit("DEG")))),
  "! FACT": rule(factorial, { symbolic: "factorial" }),
  SIN: rule(v42Sin, { symbolic: "sin" }),
  COS: rule(v42Cos, { symbolic: "cos" }),
  TAN: rule(withPoles(atOddQuarter, v42Tan), { symbolic: "tan" }),
  ASIN: rule(v42Asin, { symbolic: "asin" }),
  ACOS: rule(v42Acos, { symbolic: "acos" }),
  ATAN: rule(withPoles(atUnit, v42Atan), { symbolic: "atan" }),
  SINH: rule(v42Sinh, { symbolic: "sinh" }),
  COSH: rule(v42Cosh, { symbolic: "cosh" }),
  TANH: rule(v42Tanh, { symbolic: "tanh" }),
  ASINH: rule(v42Asinh, { symbolic: "asinh" }),
  ACOSH: rule(v42Acosh, { symbolic: "acosh" }),
  ATANH: rule(withPoles(atOne, v42Atanh), { symbolic: "atanh" }),
  LN: rule(withPoles(atZero, v42Ln), { symbolic: "ln" }),
  LOG: rule(withPoles(atZero, v42Log), { symbolic: "log" }),
  EXP: rule(v42Exp, { symbolic: "exp" }),
  ALOG: rule(v42Alog, { symbolic: (x) => power(exactNum(10), x) }),
  LNP1: rule(entrywise(lnOneMore)),
  EXPM: rule(entrywise(expLessOne)),
  RE: rule((x) => (x.t === "c" ? v42Real(x.re) : x), { symbolic: "real", array: realParts }),
  IM: rule(imaginaryPart, { symbolic: "imag", array: imaginaryParts }),
  CONJ: rule((x) => (x.t === "c" ? v42Complex(x.re, x.im.neg()) : x), {
    symbolic: "conj",
    array: complexConjugate,
  }),
  ARG: rule(argument, { symbolic: "angle" }),
};
