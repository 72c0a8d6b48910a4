/*
 * Builds the specs of the numeric functions: trigonometry, logarithms, roots, rounding, extremes,
 * divisors and the parts of complex numbers. The builders near the top wrap an operation on one or
 * two plain numbers in a spec and leave lists and matrices to the broadcasting helpers. Which
 * builder a function uses decides what it accepts and whether its argument is trimmed first. Modes
 * such as the angle unit and the complex setting are read from the environment at each call, so
 * the specs themselves hold no state.
 */
import type { DecNum } from "../decimal.ts";
import { raiseCalcError } from "../errors.ts";
import { constantInUse } from "../moreDigits.ts";
import type { CalcValue, NumericValue } from "../values.ts";
import {
  absValue,
  argDec,
  checkRange,
  complexParts,
  DEC_ZERO,
  divValues,
  expValue,
  gcdDec,
  isZeroValue,
  lnValue,
  log10Value,
  makeComplex,
  modulusDec,
  mulDec,
  piInUse,
  powValues,
  realValue,
  settleDec,
  sqrtValue,
  toDec,
  trimLeftover,
} from "../values.ts";
import { broadcastBinary, broadcastReals, mapEntries, mapNumeric, mapReal } from "./broadcasting.ts";
import type { CalcEnv } from "./environment.ts";
import { expectInteger, listReals } from "./expectations.ts";
import type { EagerFunctionSpec } from "./registry.ts";
import type { InverseTrigName, TrigName } from "./trigonometry.ts";
import { inverseTrig, isLeftoverOfAngle, radToUnit, trigExact } from "./trigonometry.ts";

/**
 * `xroot` divides ONE by its index to get the exponent, and `tenpow` raises TEN to its argument.
 */
const ONE = realValue(1);
const TEN = realValue(10);
/**
 * `third` and `halfPi` are functions, called at the moment of calculation, so no digits are fixed
 * when the module loads.
 */
const third = constantInUse(() => toDec(1).div(3));
const halfPi = constantInUse(() => piInUse().div(2));

function functionOfReals(operation: (x: DecNum, env: CalcEnv) => DecNum): EagerFunctionSpec {
  return {
    min: 1,
    max: 1,
    // The operation sees its argument after `trimLeftover`. The builder for pairs of reals passes
    // its arguments on as they are, so those operations settle or trim for themselves where they
    // need it.
    impl: ([value], { env }) => mapReal(value!, (x) => operation(trimLeftover(x), env)),
  };
}

function functionOfNumbers(operation: (x: NumericValue, env: CalcEnv) => NumericValue): EagerFunctionSpec {
  return {
    min: 1,
    max: 1,
    impl: ([value], { env }) => mapNumeric(value!, (x) => operation(x, env)),
  };
}

function functionOfPairs(operation: (a: NumericValue, b: NumericValue, env: CalcEnv) => NumericValue) {
  return {
    min: 2,
    max: 2,
    impl: ([a, b], { env }) => broadcastBinary(a!, b!, (x, y) => operation(x, y, env)),
  } satisfies EagerFunctionSpec;
}

function functionOfRealPairs(operation: (a: DecNum, b: DecNum, env: CalcEnv) => DecNum): EagerFunctionSpec {
  return {
    min: 2,
    max: 2,
    impl: ([a, b], { env }) => broadcastReals(a!, b!, (x, y) => operation(x, y, env)),
  };
}

function partByPart(operation: (x: DecNum) => DecNum): (x: NumericValue) => NumericValue {
  return (x) => (x.k === "real" ? realValue(operation(x.v)) : makeComplex(operation(x.re), operation(x.im)));
}

/** Numbers, lists and matrices, a complex number part by part. */
function functionOfParts(operation: (x: DecNum) => DecNum): EagerFunctionSpec {
  return { min: 1, max: 1, impl: ([value]) => mapEntries(value!, partByPart(operation)) };
}

function functionOfRealEntries(operation: (x: DecNum) => DecNum): EagerFunctionSpec {
  return {
    min: 1,
    max: 1,
    // A complex entry is an error here, whereas `functionOfParts` would work on both of its parts.
    // That is the difference between `floor` and `int`, which share `roundDown`.
    impl: ([value]) =>
      mapEntries(value!, (x) => (x.k === "real" ? realValue(operation(x.v)) : raiseCalcError("DATA TYPE"))),
  };
}

function trigFunction(name: TrigName): EagerFunctionSpec {
  return functionOfReals((x, env) => {
    // The pole test runs just in radians and just for environments that ask for it. It must come
    // before `trigExact`, which would otherwise already have produced a value.
    if (name === "tan" && env.tanPoleError && env.angle === "RAD") rejectTangentPole(x);
    return trigExact(name, x, env.angle);
  });
}

function rejectTangentPole(x: DecNum): void {
  // The tangent has its poles at the odd multiples of π/2 and its zeros at the even ones. For x
  // near 4.712 the quotient rounds to 3, so the distance from 3·π/2 is tested; for x near 3.1416
  // it rounds to 2 and the check ends.
  const nearest = x.div(halfPi()).round();
  if (nearest.mod(2).isZero()) return;
  // An x written with finitely many digits never equals the pole exactly, so the difference is
  // judged against the size of x instead of being compared with zero.
  if (isLeftoverOfAngle(x.minus(nearest.times(halfPi())), x)) raiseCalcError("DOMAIN");
}

function inverseTrigFunction(name: InverseTrigName): EagerFunctionSpec {
  return functionOfReals((x, env) => inverseTrig(name, x, env.angle));
}

/**
 * Change of base: the logarithm of 8 to base 2 is ln 8 / ln 2 = 3. Both logarithms get the complex
 * mode, since the base may be negative as well.
 */
const logarithmToBase = (x: NumericValue, base: NumericValue, env: CalcEnv): NumericValue =>
  divValues(lnValue(x, env.complex), lnValue(base, env.complex));

const logarithm: EagerFunctionSpec = {
  min: 1,
  max: 2,
  // Without a base this is the logarithm to base ten, which has a routine of its own and doesn't
  // go through the quotient of two natural logarithms.
  impl: ([value, base], { env }) =>
    base
      ? broadcastBinary(value!, base, (x, y) => logarithmToBase(x, y, env))
      : mapNumeric(value!, (x) => log10Value(x, env.complex)),
};

/**
 * A real number keeps its real root, so -8 gives -2. A complex one is raised to the power of one
 * third.
 */
const cubeRoot = (x: NumericValue): NumericValue =>
  x.k === "real" ? realValue(x.v.cbrt()) : powValues(x, realValue(third()));

const rounding: EagerFunctionSpec = {
  min: 1,
  max: 2,
  impl: ([value, places]) => {
    // Nine decimals are both the default and the most that can be asked for. A negative number of
    // places is refused too, so rounding to tens isn't possible this way.
    const decimals = places ? expectInteger(places) : 9;
    if (decimals < 0 || decimals > 9) return raiseCalcError("DOMAIN");
    return mapEntries(
      value!,
      partByPart((x) => settleDec(x).toDecimalPlaces(decimals)),
    );
  },
};

function extremeFunction(isBetter: (candidate: DecNum, best: DecNum) => boolean): EagerFunctionSpec {
  // The best value so far comes first, as `reduce` passes it. The comparisons given are strict, so
  // on a tie the earlier value stays.
  const better = (best: DecNum, candidate: DecNum) => (isBetter(candidate, best) ? candidate : best);
  return {
    min: 1,
    max: 2,
    impl: ([a, b]): CalcValue => {
      // Two arguments are compared pair by pair; a single one must supply a list of reals, which
      // is reduced to one number.
      if (b) return broadcastReals(a!, b, better);
      const items = listReals(a);
      // An empty list has no extreme, and `reduce` without a starting value would throw a plain
      // TypeError on it, so it gets a calculator error instead.
      return items.length > 0 ? realValue(items.reduce(better)) : raiseCalcError("INVALID DIM");
    },
  };
}

/**
 * Returns the settled numbers, not the ones passed in. Callers must go on with the returned pair,
 * because only that one has been tested to be whole.
 */
function wholePair(a: DecNum, b: DecNum): readonly [DecNum, DecNum] {
  const [x, y] = [settleDec(a), settleDec(b)];
  return x.isInteger() && y.isInteger() ? [x, y] : raiseCalcError("DOMAIN");
}

function greatestDivisor(a: DecNum, b: DecNum): DecNum {
  return gcdDec(...wholePair(a, b));
}

function leastMultiple(a: DecNum, b: DecNum): DecNum {
  const [x, y] = wholePair(a, b);
  // This must come before the division: with two zeros the greatest common divisor is 0 as well.
  if (x.isZero() || y.isZero()) return DEC_ZERO;
  // Dividing before multiplying keeps the intermediate value small: for 4 and 6 it is 4 / 2 · 6 =
  // 12. The product can still leave the calculator's range, hence the check.
  return checkRange(x.abs().div(gcdDec(x, y)).times(y.abs()));
}

function remainderOf(dividend: DecNum, divisor: DecNum): DecNum {
  if (divisor.isZero()) return raiseCalcError("DIVIDE BY 0");
  return settleDec(dividend).mod(settleDec(divisor));
}

/**
 * Makes both halves of the conversion from polar coordinates: in degrees, radius 2 and angle 60
 * give 1 with "cos" and about 1.732 with "sin". The trimming applies to the finished product.
 */
const fromPolar = (name: "cos" | "sin") =>
  functionOfRealPairs((radius, angle, env) =>
    trimLeftover(mulDec(radius, trigExact(name, angle, env.angle))),
  );

/**
 * `truncate` cuts towards zero and `roundDown` goes towards minus infinity, so they differ below
 * zero: -2.5 becomes -2 here and -3 there. `fPart` subtracts the truncated value and so gives
 * -0.5.
 */
const truncate = (x: DecNum): DecNum => settleDec(x).trunc();
const roundDown = (x: DecNum): DecNum => settleDec(x).floor();

/** The order is the one in which a catalogue of functions lists them. */
export const scalarFunctions: Readonly<Record<string, EagerFunctionSpec>> = {
  sin: trigFunction("sin"),
  cos: trigFunction("cos"),
  tan: trigFunction("tan"),
  asin: inverseTrigFunction("asin"),
  acos: inverseTrigFunction("acos"),
  atan: inverseTrigFunction("atan"),
  sinh: functionOfReals((x) => checkRange(x.sinh())),
  cosh: functionOfReals((x) => checkRange(x.cosh())),
  tanh: functionOfReals((x) => x.tanh()),
  asinh: functionOfReals((x) => x.asinh()),
  acosh: functionOfReals((x) => (x.lt(1) ? raiseCalcError("DOMAIN") : x.acosh())),
  atanh: functionOfReals((x) => (x.abs().gte(1) ? raiseCalcError("DOMAIN") : x.atanh())),
  log: logarithm,
  logBASE: functionOfPairs(logarithmToBase),
  ln: functionOfNumbers((x, env) => lnValue(x, env.complex)),
  exp: functionOfNumbers(expValue),
  tenpow: functionOfNumbers((x) => powValues(TEN, x)),
  sqrt: functionOfNumbers((x, env) => sqrtValue(x, env.complex)),
  cbrt: functionOfNumbers(cubeRoot),
  xroot: functionOfPairs((index, x, env) => powValues(x, divValues(ONE, index), env.complex)),
  abs: { min: 1, max: 1, impl: ([value]) => mapEntries(value!, absValue) },
  round: rounding,
  iPart: functionOfParts(truncate),
  fPart: functionOfParts((x) => settleDec(x).minus(truncate(x))),
  int: functionOfParts(roundDown),
  floor: functionOfRealEntries(roundDown),
  ceil: functionOfRealEntries((x) => settleDec(x).ceil()),
  min: extremeFunction((candidate, best) => candidate.lt(best)),
  max: extremeFunction((candidate, best) => candidate.gt(best)),
  gcd: functionOfRealPairs(greatestDivisor),
  lcm: functionOfRealPairs(leastMultiple),
  remainder: functionOfRealPairs(remainderOf),
  not: functionOfNumbers((x) => realValue(isZeroValue(x) ? 1 : 0)),
  real: functionOfNumbers((x) => realValue(complexParts(x)[0])),
  imag: functionOfNumbers((x) => realValue(complexParts(x)[1])),
  conj: functionOfNumbers((x) => (x.k === "real" ? x : makeComplex(x.re, x.im.neg()))),
  angle: functionOfNumbers((x, env) =>
    realValue(trimLeftover(radToUnit(argDec(complexParts(x)), env.angle))),
  ),
  RtoPr: functionOfRealPairs((x, y) => modulusDec([x, y])),
  RtoPth: functionOfRealPairs((x, y, env) => trimLeftover(radToUnit(argDec([x, y]), env.angle))),
  PtoRx: fromPolar("cos"),
  PtoRy: fromPolar("sin"),
};
