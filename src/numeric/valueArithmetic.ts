/*
 * Calculates with values that are either real or complex. Two real operands of a basic operation
 * go straight to the helpers for real numbers; otherwise values are taken apart into pairs of real
 * and imaginary part. Products, quotients and powers of pairs run unchecked until `finish` checks
 * the range of both parts and builds the value. Where a real argument has no real result, the mode
 * `real` raises NONREAL ANS, and any other mode, or none, goes on with complex numbers.
 */
import type { ComplexValue, NumericValue } from "./calcValue.ts";
import { complexParts, isZeroValue, makeComplex, realValue } from "./calcValue.ts";
import { DecNum } from "./decimal.ts";
import { raiseCalcError } from "./errors.ts";
import { constantInUse, eInUse } from "./moreDigits.ts";
import {
  addDec,
  checkRange,
  DEC_ONE,
  DEC_ZERO,
  divDec,
  mulDec,
  rationalize,
  settleDec,
  subDec,
  trimLeftover,
} from "./rangeRules.ts";

type Pair = readonly [re: DecNum, im: DecNum];

const DEC_TEN = new DecNum(10);
const lnTen = constantInUse(() => DEC_TEN.ln());
/**
 * Up to this size, whole powers of complex numbers are multiplied out. As 1e6 is less than 2^20,
 * that takes at most 20 rounds in `repeatedPower`.
 */
const LARGEST_REPEATED_POWER = 1e6;

/** `real` forbids non-real results of real arguments; every other text is a machine's complex mode. */
export type ComplexMode = string;

function finish([re, im]: Pair): NumericValue {
  return makeComplex(checkRange(re), checkRange(im));
}

function multiplyPairs([a, b]: Pair, [c, d]: Pair): Pair {
  return [a.times(c).minus(b.times(d)), a.times(d).plus(b.times(c))];
}

/**
 * Multiplies both by the conjugate of the divisor, whose squared modulus is then the real divisor:
 * 1 / i has size 1 and gives −i.
 */
function dividePairs([a, b]: Pair, [c, d]: Pair): Pair {
  const size = c.times(c).plus(d.times(d));
  if (size.isZero()) return raiseCalcError("DIVIDE BY 0");
  return [a.times(c).plus(b.times(d)).div(size), b.times(c).minus(a.times(d)).div(size)];
}

function exponentialOfPair([a, b]: Pair): Pair {
  const growth = a.exp();
  return [growth.times(b.cos()), growth.times(b.sin())];
}

export function modulusDec([re, im]: Pair): DecNum {
  return DecNum.hypot(re, im);
}

/**
 * Zero has no direction; its angle is set to 0 here, whatever signs its parts carry.
 */
export function argDec([re, im]: Pair): DecNum {
  return re.isZero() && im.isZero() ? DEC_ZERO : DecNum.atan2(im, re);
}

export function negValue(x: NumericValue): NumericValue {
  return x.k === "real" ? { k: "real", v: x.v.neg() } : makeComplex(x.re.neg(), x.im.neg());
}

export function addValues(a: NumericValue, b: NumericValue): NumericValue {
  if (a.k === "real" && b.k === "real") return { k: "real", v: addDec(a.v, b.v) };
  const [[aRe, aIm], [bRe, bIm]] = [complexParts(a), complexParts(b)];
  return makeComplex(addDec(aRe, bRe), addDec(aIm, bIm));
}

export function subValues(a: NumericValue, b: NumericValue): NumericValue {
  if (a.k === "real" && b.k === "real") return { k: "real", v: subDec(a.v, b.v) };
  return addValues(a, negValue(b));
}

export function mulValues(a: NumericValue, b: NumericValue): NumericValue {
  if (a.k === "real" && b.k === "real") return { k: "real", v: mulDec(a.v, b.v) };
  return finish(multiplyPairs(complexParts(a), complexParts(b)));
}

export function divValues(a: NumericValue, b: NumericValue): NumericValue {
  if (a.k === "real" && b.k === "real") return { k: "real", v: divDec(a.v, b.v) };
  return finish(dividePairs(complexParts(a), complexParts(b)));
}

export function absValue(x: NumericValue): NumericValue {
  return realValue(x.k === "real" ? x.v.abs() : modulusDec([x.re, x.im]));
}

/**
 * For 3+4i the modulus is 5, so the larger part is √((5+3)/2) = 2 and the smaller 4/(2·2) = 1: the
 * root is 2+i. Zero must not come here, as the larger part would be 0 and is divided by.
 */
function complexRoot({ re, im }: ComplexValue): NumericValue {
  // The smaller part comes from the larger one: taken from modulus − |re| it would lose its digits.
  const larger = modulusDec([re, im]).plus(re.abs()).div(2).sqrt();
  const smaller = im.abs().div(larger.times(2));
  // With a negative real part the imaginary part of the root is the larger one: −3+4i gives 1+2i.
  // The sign of `im` goes to the imaginary part, so the real part never turns negative.
  const [rootRe, rootIm] = re.isNeg() ? [smaller, larger] : [larger, smaller];
  return finish([rootRe, im.isNeg() ? rootIm.neg() : rootIm]);
}

export function sqrtValue(x: NumericValue, mode?: ComplexMode): NumericValue {
  if (x.k === "cplx") return isZeroValue(x) ? realValue(DEC_ZERO) : complexRoot(x);
  if (!x.v.isNeg()) return realValue(x.v.sqrt());
  if (mode === "real") return raiseCalcError("NONREAL ANS");
  return makeComplex(DEC_ZERO, x.v.neg().sqrt());
}

export function expValue(x: NumericValue): NumericValue {
  if (x.k === "real") return realValue(checkRange(x.v.exp()));
  return finish(exponentialOfPair([x.re, x.im]));
}

export function lnValue(x: NumericValue, mode?: ComplexMode): NumericValue {
  if (isZeroValue(x)) return raiseCalcError("DOMAIN");
  if (x.k === "real") {
    if (x.v.isPos()) return realValue(trimLeftover(x.v).ln());
    if (mode === "real") return raiseCalcError("NONREAL ANS");
  }
  // A negative real number has the angle π, so ln(−1) is πi.
  const parts = complexParts(x);
  return finish([modulusDec(parts).ln(), argDec(parts)]);
}

export function log10Value(x: NumericValue, mode?: ComplexMode): NumericValue {
  if (x.k === "real" && x.v.isPos()) return realValue(trimLeftover(x.v).log(DEC_TEN));
  return divValues(lnValue(x, mode), realValue(lnTen()));
}

/** A power of two real numbers, or nothing when only the complex numbers have one. */
function realPower(base: DecNum, exponent: DecNum): DecNum | undefined {
  if (base.isZero()) {
    if (exponent.isZero()) return raiseCalcError("DOMAIN");
    return exponent.isNeg() ? raiseCalcError("DIVIDE BY 0") : DEC_ZERO;
  }
  // A power takes the logarithm of its base first, which more than doubles the time.
  if (base.eq(eInUse())) return checkRange(exponent.exp());
  if (!base.isNeg() || exponent.isInteger()) return checkRange(base.pow(exponent));
  // From here on the base is negative and the exponent not whole. A real power is left if the
  // exponent settles to a whole number or is a fraction with an odd denominator: (−8)^(1/3) is −2,
  // and (−8)^(2/3) is 4 because of its even numerator. (−4)^(1/2) has none.
  const settled = settleDec(exponent);
  if (settled.isInteger()) return checkRange(base.pow(settled));
  const fraction = rationalize(exponent, 999);
  if (!fraction || fraction[1].mod(2).isZero()) return undefined;
  const size = checkRange(base.neg().pow(exponent));
  return fraction[0].mod(2).isZero() ? size : size.neg();
}

/**
 * Squares the base and multiplies in the squares that the binary digits of `times` call for: 5 is
 * 101, so base and base⁴ are taken. A negative power is the reciprocal, so its base must not be
 * zero.
 */
function repeatedPower(base: Pair, times: number): Pair {
  let result: Pair = [DEC_ONE, DEC_ZERO];
  let square = base;
  for (let left = Math.abs(times); left > 0; left = Math.floor(left / 2)) {
    if (left % 2 === 1) result = multiplyPairs(result, square);
    if (left > 1) square = multiplyPairs(square, square);
  }
  return times < 0 ? dividePairs([DEC_ONE, DEC_ZERO], result) : result;
}

export function powValues(base: NumericValue, exponent: NumericValue, mode?: ComplexMode): NumericValue {
  if (base.k === "real" && exponent.k === "real") {
    const power = realPower(base.v, exponent.v);
    // A result of 0 is still an object and passes this test; undefined alone goes on to the
    // complex numbers.
    if (power) return { k: "real", v: power };
    if (mode === "real") return raiseCalcError("NONREAL ANS");
  }
  // Zero has to leave before the logarithm of its modulus is taken below.
  if (isZeroValue(base)) return isZeroValue(exponent) ? raiseCalcError("DOMAIN") : realValue(DEC_ZERO);
  const [z, w] = [complexParts(base), complexParts(exponent)];
  const times = w[1].isZero() ? settleDec(w[0]) : undefined;
  if (times?.isInteger() && times.abs().lte(LARGEST_REPEATED_POWER)) {
    return finish(repeatedPower(z, times.toNumber()));
  }
  // z^w is e^(w·ln z): for (−4)^0.5 the product is ln 2 + πi/2, which gives 2i.
  return finish(exponentialOfPair(multiplyPairs(w, [modulusDec(z).ln(), argDec(z)])));
}
