/*
 * Calculates the mathematical functions on decimal numbers and returns the results without
 * touching a stack. Arguments outside a domain throw through `hpFail(0)`, results known to be too
 * large end in `saturateHp`, and those known to be too small become zero. What remains is computed
 * and as a rule passes through `normaliseHp` last; `trigonometric` and `hmsToHours` skip that step
 * so that their callers round once. The arithmetic takes Y before X, as `FourLevels.binary` passes
 * them, while `toPolar` and `toRect` take and return pairs with X or the radius first.
 */
import {
  type AngleUnit,
  DEC_ONE,
  DEC_ZERO,
  DecNum,
  factorialDec,
  gammaFn,
  hasMoreDigits,
  inverseTrig,
  noteDouble,
  piInUse,
  radToUnit,
  type TrigName,
  trigExact,
} from "../../numeric/index.ts";
import { guardHp, hpFromNumber, normaliseHp, saturateHp } from "./arithmetic.ts";
import { hpFail } from "./errors.ts";
import type { RegisterArithmetic } from "./listing.ts";

/** Beyond these arguments a result is out of range anyway, and computing it would only take time. */
const LARGEST_EXPONENT = 231;
/**
 * One more than for the exponential, because sinh and cosh grow like half of it: e^232 / 2 is
 * about 2.9E100.
 */
const LARGEST_HYPERBOLIC = 232;
const LARGEST_POWER_OF_TEN = 200;

/**
 * While `hasMoreDigits()` holds, there is no shortcut and the caller computes the result in full.
 */
const isBeyond = (exponent: number, limit: number): boolean => exponent > limit && !hasMoreDigits();

export const hpAdd = (y: DecNum, x: DecNum): DecNum => normaliseHp(y.plus(x));
export const hpSub = (y: DecNum, x: DecNum): DecNum => normaliseHp(y.minus(x));
export const hpMul = (y: DecNum, x: DecNum): DecNum => normaliseHp(y.times(x));
export const hpDiv = (y: DecNum, x: DecNum): DecNum => (x.isZero() ? hpFail(0) : normaliseHp(y.div(x)));

export function hpPow(y: DecNum, x: DecNum): DecNum {
  // Zero to a positive power is 0; 0^0 and zero to a negative power fail.
  if (y.isZero()) return x.gt(0) ? DEC_ZERO : hpFail(0);
  if (y.isNeg() && !x.isInteger()) return hpFail(0);
  // The power is taken of the absolute value and the sign put back for odd exponents: (-2)^3
  // becomes 8, then -8. For -3 the remainder is -1, which also counts as odd.
  const negative = y.isNeg() && !x.mod(2).isZero();
  const size = y.abs();
  // A rough estimate in doubles is enough, as the limit of 200 lies far outside the range. 2^-1000
  // gives about -301 and returns zero without computing the power.
  const powerOfTen = Math.log10(size.toNumber()) * x.toNumber();
  if (isBeyond(powerOfTen, LARGEST_POWER_OF_TEN)) return saturateHp(negative);
  if (isBeyond(-powerOfTen, LARGEST_POWER_OF_TEN)) return DEC_ZERO;
  const power = size.pow(x);
  return normaliseHp(negative ? power.neg() : power);
}

export const hpSqrt = (x: DecNum): DecNum => (x.isNeg() ? hpFail(0) : normaliseHp(x.sqrt()));
export const hpSquare = (x: DecNum): DecNum => normaliseHp(x.times(x));
export const hpInv = (x: DecNum): DecNum => hpDiv(DEC_ONE, x);

export function hpExp(x: DecNum): DecNum {
  if (isBeyond(x.toNumber(), LARGEST_EXPONENT)) return saturateHp(false);
  return isBeyond(-x.toNumber(), LARGEST_EXPONENT) ? DEC_ZERO : normaliseHp(x.exp());
}

export function hpPow10(x: DecNum): DecNum {
  // 10^100 itself is already too large, so this test includes its limit, unlike `isBeyond`.
  if (x.gte(100) && !hasMoreDigits()) return saturateHp(false);
  return isBeyond(-x.toNumber(), 100) ? DEC_ZERO : normaliseHp(DecNum.pow(10, x));
}

export const hpLn = (x: DecNum): DecNum => (x.gt(0) ? normaliseHp(x.ln()) : hpFail(0));
export const hpLog = (x: DecNum): DecNum => (x.gt(0) ? normaliseHp(x.log()) : hpFail(0));

export const hpAbs = (x: DecNum): DecNum => x.abs();
export const hpNegate = (x: DecNum): DecNum => x.neg();
export const hpIntPart = (x: DecNum): DecNum => normaliseHp(x.trunc());
/**
 * Truncation goes towards zero, so the fraction keeps the sign: -3.7 gives -0.7.
 */
export const hpFracPart = (x: DecNum): DecNum => normaliseHp(x.minus(x.trunc()));

/**
 * Radians are taken as they stand: the key π gives 13 digits of π, and the sine of that number isn't 0.
 * The result keeps its digits for what follows.
 */
function trigonometric(name: TrigName, x: DecNum, unit: AngleUnit): DecNum {
  return guardHp(() => (unit === "RAD" ? x[name]() : trigExact(name, x, unit)));
}

export const hpSin = (x: DecNum, unit: AngleUnit): DecNum => normaliseHp(trigonometric("sin", x, unit));
export const hpCos = (x: DecNum, unit: AngleUnit): DecNum => normaliseHp(trigonometric("cos", x, unit));

export function hpTan(x: DecNum, unit: AngleUnit): DecNum {
  if (unit !== "RAD") {
    const turn = unit === "DEG" ? 360 : 400;
    // The second `mod` brings negative angles into one turn: -90 degrees becomes 270, which is 3
    // quarters.
    const quarters = x
      .mod(turn)
      .plus(turn)
      .mod(turn)
      .div(turn / 4);
    // The tangent has poles here: one quarter gives the positive limit, three the negative one.
    // Radians need no such test, since no finite decimal equals an odd multiple of π/2.
    if (quarters.eq(1) || quarters.eq(3)) return saturateHp(quarters.eq(3));
  }
  return normaliseHp(trigonometric("tan", x, unit));
}

export const hpAsin = (x: DecNum, unit: AngleUnit): DecNum =>
  normaliseHp(guardHp(() => inverseTrig("asin", x, unit)));
export const hpAcos = (x: DecNum, unit: AngleUnit): DecNum =>
  normaliseHp(guardHp(() => inverseTrig("acos", x, unit)));
export const hpAtan = (x: DecNum, unit: AngleUnit): DecNum =>
  normaliseHp(guardHp(() => inverseTrig("atan", x, unit)));

export const hpSinh = (x: DecNum): DecNum =>
  isBeyond(x.abs().toNumber(), LARGEST_HYPERBOLIC) ? saturateHp(x.isNeg()) : normaliseHp(x.sinh());
export const hpCosh = (x: DecNum): DecNum =>
  isBeyond(x.abs().toNumber(), LARGEST_HYPERBOLIC) ? saturateHp(false) : normaliseHp(x.cosh());
export const hpTanh = (x: DecNum): DecNum => normaliseHp(x.tanh());
export const hpAsinh = (x: DecNum): DecNum => normaliseHp(x.asinh());
export const hpAcosh = (x: DecNum): DecNum => (x.lt(1) ? hpFail(0) : normaliseHp(x.acosh()));
export const hpAtanh = (x: DecNum): DecNum => (x.abs().gte(1) ? hpFail(0) : normaliseHp(x.atanh()));

const LARGEST_FACTORIAL = 69;

/** x!, for numbers between the whole ones Γ(x + 1). */
export function factorialHp(x: DecNum): DecNum {
  if (x.isInteger() && x.gt(LARGEST_FACTORIAL)) return saturateHp(false);
  // True for 0.5, 1.5 and so on up to 68.5, which take the decimal way with the whole numbers.
  const isHalf = x.gt(-0.5) && x.lt(LARGEST_FACTORIAL) && x.plus(0.5).isInteger();
  if (x.isInteger() || isHalf) return normaliseHp(guardHp(() => factorialDec(x)));
  // 70! is about 1.2E100, but 69.5! still fits, so the limit for broken numbers is one higher than
  // for whole ones.
  if (x.gt(LARGEST_FACTORIAL + 1)) return saturateHp(false);
  const gamma = gammaFn(x.toNumber() + 1);
  noteDouble();
  // Fifteen digits are what a double holds reliably; the noise behind them is cut off.
  return Number.isFinite(gamma) ? normaliseHp(new DecNum(gamma.toPrecision(15))) : hpFromNumber(gamma);
}

/**
 * Passes only whole numbers with 0 ≤ x ≤ y and throws otherwise, so the callers can count factors
 * without further checks.
 */
function requireChoice(y: DecNum, x: DecNum): void {
  if (!x.isInteger() || !y.isInteger() || x.isNeg() || x.gt(y)) hpFail(0);
}

/** Products grow past the range long before they have many factors, so a huge number of factors ends early. */
function productOf(factors: DecNum, next: (product: DecNum, index: number) => DecNum): DecNum {
  // With no factors the product stays 1, so choosing 0 things gives 1.
  let product = DEC_ONE;
  for (let index = 1; factors.gte(index); index++) {
    product = next(product, index);
    if (product.e >= 100) return saturateHp(false);
  }
  return product;
}

/** Arrangements of x out of y things. */
export function hpPerm(y: DecNum, x: DecNum): DecNum {
  requireChoice(y, x);
  return normaliseHp(productOf(x, (product, index) => product.times(y.minus(index - 1))));
}

/** Choices of x out of y things. */
export function hpComb(y: DecNum, x: DecNum): DecNum {
  requireChoice(y, x);
  // Taking x or y - x gives the same count, and the smaller needs fewer steps. It also keeps every
  // factor above 1, so a product that has reached 1E100 can't shrink again.
  const chosen = DecNum.min(x, y.minus(x));
  const rest = y.minus(chosen);
  return normaliseHp(
    productOf(chosen, (product, index) => product.times(rest.plus(index)).div(index)).round(),
  );
}

/** Hours to hours, minutes and seconds, written H.MMSS. */
export function toHms(x: DecNum): DecNum {
  // The seconds have no more digits than usual.
  noteDouble();
  const size = x.abs();
  let hours = size.trunc();
  const allMinutes = size.minus(hours).times(60);
  let minutes = allMinutes.trunc();
  let seconds = allMinutes.minus(minutes).times(60).toSignificantDigits(14);
  // A third of an hour must read 20 minutes, not 19 minutes and 60 seconds: so the seconds carry as soon as
  // the digits that remain beside the hours would round them up to 60.
  const hourDigits = hours.isZero() ? 0 : hours.e + 1;
  // 0.3333333333 hours leave 19 minutes and 59.99999988 seconds, which round to 60 at six decimals
  // and carry to 0.20. With 12345 hours the step is 0.0001 seconds.
  if (seconds.toNearest(DecNum.pow(10, Math.max(-6, hourDigits - 9))).gte(60)) {
    seconds = DEC_ZERO;
    minutes = minutes.plus(1);
  }
  // Must follow the carry of the seconds, which may just have raised 59 minutes to 60.
  if (minutes.gte(60)) {
    minutes = DEC_ZERO;
    hours = hours.plus(1);
  }
  const written = hours.plus(minutes.div(100)).plus(seconds.div(10_000));
  return normaliseHp(x.isNeg() ? written.neg() : written);
}

/** H.MMSS to hours, with all digits. 60 and more minutes or seconds count as what they are. */
export function hmsToHours(x: DecNum): DecNum {
  const size = x.abs();
  const hours = size.trunc();
  const minutesAndSeconds = size.minus(hours).times(100);
  const minutes = minutesAndSeconds.trunc();
  // 1.3036 splits into 1 hour, 30 minutes and 36 seconds, which make 1.51 hours.
  const seconds = minutesAndSeconds.minus(minutes).times(100);
  const all = hours.plus(minutes.div(60)).plus(seconds.div(3600));
  return x.isNeg() ? all.neg() : all;
}

export const fromHms = (x: DecNum): DecNum => normaliseHp(hmsToHours(x));

export const degToRad = (x: DecNum): DecNum => normaliseHp(x.times(piInUse()).div(180));
export const radToDeg = (x: DecNum): DecNum => normaliseHp(x.times(180).div(piInUse()));

export function toPolar(x: DecNum, y: DecNum, unit: AngleUnit): [radius: DecNum, angle: DecNum] {
  // The origin has no direction, so its angle is set to 0 and doesn't depend on the signs of the
  // zeros.
  const angle = x.isZero() && y.isZero() ? DEC_ZERO : radToUnit(DecNum.atan2(y, x), unit);
  return [normaliseHp(DecNum.hypot(x, y)), normaliseHp(angle)];
}

export function toRect(radius: DecNum, angle: DecNum, unit: AngleUnit): [x: DecNum, y: DecNum] {
  return [
    normaliseHp(radius.times(trigonometric("cos", angle, unit))),
    normaliseHp(radius.times(trigonometric("sin", angle, unit))),
  ];
}

export const hpPercent = (y: DecNum, x: DecNum): DecNum => normaliseHp(y.times(x).div(100));
/**
 * The change from Y to X in percent of Y: from 200 to 250 is 25. Without a base there is no
 * percentage, so Y = 0 fails.
 */
export const hpDeltaPercent = (y: DecNum, x: DecNum): DecNum =>
  y.isZero() ? hpFail(0) : normaliseHp(x.minus(y).times(100).div(y));

/**
 * The keys are the typographic signs of `RegisterArithmetic`, so a plain hyphen finds nothing. The
 * left operand is the one subtracted from or divided.
 */
export const registerArithmetic: Readonly<
  Record<RegisterArithmetic, (left: DecNum, right: DecNum) => DecNum>
> = { "+": hpAdd, "−": hpSub, "×": hpMul, "÷": hpDiv };
