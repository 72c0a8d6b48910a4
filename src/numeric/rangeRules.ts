import type { DecInput } from "./decimal.ts";
import { DecNum } from "./decimal.ts";
import { raiseCalcError } from "./errors.ts";
import { hasMoreDigits, leftoverInUse, piInUse } from "./moreDigits.ts";

/**
 * The range of a handheld calculator: 1e100 and more overflows, less than 1e-99 is 0, results are shown and
 * stored with 14 digits, and a sum that cancels to less than 1e-25 of its operands is exactly 0.
 */
const OVERFLOW_EXPONENT = 100;
const UNDERFLOW_EXPONENT = -99;
/** How many of the digits in use rounding may spoil: in a sum that cancels, and in a single result. */
const SPOILED_BY_SUM = 7;
const SPOILED_BY_RESULT = 5;
const cancellationRatio = leftoverInUse(SPOILED_BY_SUM);
const leftoverRatio = leftoverInUse(SPOILED_BY_RESULT);
const SHOWN_DIGITS = 14;
/** decimal.js keeps 7 digits a word, so two words never hold more than the 14 shown digits. */
const SHOWN_WORDS = 2;

export const DEC_ZERO = new DecNum(0);
export const DEC_ONE = new DecNum(1);
export const DEC_PI = piInUse();

export function toDec(x: DecInput): DecNum {
  return typeof x === "object" ? x : new DecNum(x);
}

export function checkRange(x: DecNum): DecNum {
  const exponent = x.e;
  if (exponent < OVERFLOW_EXPONENT && exponent >= UNDERFLOW_EXPONENT) return x;
  if (x.isNaN()) return raiseCalcError("DOMAIN");
  // On the way to a root, what would be too small for the calculator is no 0 yet.
  if (hasMoreDigits() && x.isFinite()) return x;
  return exponent < UNDERFLOW_EXPONENT ? DEC_ZERO : raiseCalcError("OVERFLOW");
}

export function round14(x: DecNum, digits = SHOWN_DIGITS): DecNum {
  if (digits === SHOWN_DIGITS && x.d && x.d.length <= SHOWN_WORDS) return checkRange(x);
  return checkRange(x.toSignificantDigits(digits));
}

/**
 * Takes off what rounding left behind the 14th digit, and only that: the sine of 30° is 0.5 instead of
 * 0.49999999999999999999999999999999, while the sine of 60° keeps all its digits for what follows. Functions
 * take it off their arguments as well: the logarithm and the arc cosine of 1/3×3 are exactly 0.
 */
export function trimLeftover(x: DecNum): DecNum {
  if (x.d && x.d.length <= SHOWN_WORDS) return x;
  const short = x.toSignificantDigits(SHOWN_DIGITS);
  return short.minus(x).abs().lt(x.abs().times(leftoverRatio())) ? short : x;
}

/** True when `part` is so small beside `whole` that it can only be what rounding left over. */
export function isNegligibleBeside(part: DecNum, whole: DecNum): boolean {
  if (part.e >= whole.e - DecNum.precision + SPOILED_BY_SUM + 1) return false;
  return part.abs().lt(whole.abs().times(cancellationRatio()));
}

function withoutLeftover(sum: DecNum, a: DecNum, b: DecNum): DecNum {
  const largest = Math.max(a.e, b.e);
  if (sum.e > largest - DecNum.precision + SPOILED_BY_SUM) return checkRange(sum);
  const cancelled = isNegligibleBeside(sum, a) || isNegligibleBeside(sum, b);
  return cancelled ? DEC_ZERO : checkRange(sum);
}

export function addDec(a: DecNum, b: DecNum): DecNum {
  return withoutLeftover(a.plus(b), a, b);
}

export function subDec(a: DecNum, b: DecNum): DecNum {
  return withoutLeftover(a.minus(b), a, b);
}

export function mulDec(a: DecNum, b: DecNum): DecNum {
  return checkRange(a.times(b));
}

export function divDec(a: DecNum, b: DecNum): DecNum {
  if (b.isZero()) return raiseCalcError("DIVIDE BY 0");
  return checkRange(a.div(b));
}

export function gcdDec(a: DecNum, b: DecNum): DecNum {
  let [divisor, rest] = [a.abs(), b.abs()];
  // A NaN never becomes 0, so only finite numbers may go round.
  while (rest.isFinite() && !rest.isZero()) [divisor, rest] = [rest, divisor.mod(rest)];
  return rest.isZero() ? divisor : rest;
}

/**
 * A number as integer tests and step functions see it: whole numbers as they are, others with the 14 digits
 * that a person sees. So the 4.9999999999999999999999999999999 that 125^(1/3) leaves counts as 5.
 */
export function settleDec(x: DecNum): DecNum {
  return x.isInteger() ? x : x.toSignificantDigits(SHOWN_DIGITS);
}

/** −1, 0 or 1, comparing the 14 digits that a person sees; NaN when either is NaN. */
export function compareDec(a: DecNum, b: DecNum): number {
  const order = a.cmp(b);
  if (order === 0 || !a.d || !b.d) return order;
  if (a.d.length <= SHOWN_WORDS && b.d.length <= SHOWN_WORDS) return order;
  return a.toSignificantDigits(SHOWN_DIGITS).cmp(b.toSignificantDigits(SHOWN_DIGITS));
}

/**
 * The fraction that a decimal stands for, by continued fractions: numerator (with the sign) and denominator,
 * or nothing when no denominator up to `maxDen` comes within 1e-12 of the number.
 */
export function rationalize(x: DecNum, maxDen = 9999): [DecNum, DecNum] | undefined {
  if (!x.isFinite()) return undefined;
  if (x.isInteger()) return [x, DEC_ONE];
  const size = x.abs();
  const tolerance = size.times("1e-12");
  let [olderNumerator, numerator] = [DEC_ZERO, DEC_ONE];
  let [olderDenominator, denominator] = [1, 0];
  let rest = size;
  for (let term = 0; term < 64; term++) {
    const whole = rest.floor();
    const nextDenominator = whole.toNumber() * denominator + olderDenominator;
    if (nextDenominator > maxDen) return undefined;
    [olderNumerator, numerator] = [numerator, whole.times(numerator).plus(olderNumerator)];
    [olderDenominator, denominator] = [denominator, nextDenominator];
    const exactDenominator = new DecNum(denominator);
    if (numerator.div(exactDenominator).minus(size).abs().lte(tolerance)) {
      return [x.isNeg() ? numerator.neg() : numerator, exactDenominator];
    }
    const fraction = rest.minus(whole);
    if (fraction.isZero()) return undefined;
    rest = DEC_ONE.div(fraction);
  }
  return undefined;
}
