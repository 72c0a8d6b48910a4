import { DEC_ZERO, DecNum, hasMoreDigits, isCalcError, noteDouble } from "../../numeric/index.ts";
import { HpError, hpFail } from "./errors.ts";

/**
 * The numbers of the ten-digit models: 13 significant digits are kept, what is too large becomes the largest
 * number, and what is too small becomes 0. Too large a result is no error, it only leaves a mark. The search for a
 * root asks for more digits: then numbers are neither rounded nor limited.
 */
const HP_MAX = new DecNum("9.999999999e99");

const KEPT_DIGITS = 13;
const OVERFLOW_EXPONENT = 100;
const UNDERFLOW_EXPONENT = -99;

let overflows = 0;

export function saturateHp(negative: boolean): DecNum {
  if (hasMoreDigits()) return hpFail(0);
  overflows++;
  return negative ? HP_MAX.neg() : HP_MAX;
}

/** Whether a result was too large since the last call. Machines ask after each command. */
export function takeOverflowFlag(): boolean {
  const overflowed = overflows > 0;
  overflows = 0;
  return overflowed;
}

/** The value with all its digits, brought into the range of the model. */
export function withinHpRange(value: DecNum): DecNum {
  if (value.isNaN()) return hpFail(0);
  if (hasMoreDigits() && value.isFinite()) return value;
  if (!value.isFinite() || value.e >= OVERFLOW_EXPONENT) return saturateHp(value.isNeg());
  return value.isZero() || value.e < UNDERFLOW_EXPONENT ? DEC_ZERO : value;
}

export function normaliseHp(value: DecNum): DecNum {
  return withinHpRange(hasMoreDigits() ? value : value.toSignificantDigits(KEPT_DIGITS));
}

/** A computed double, whose digits are no more than it has. */
export function hpFromNumber(value: number): DecNum {
  noteDouble();
  return normaliseHp(new DecNum(value));
}

/** Runs a computation of the numeric core, whose errors are none of a calculator's numbered ones. */
export function guardHp(compute: () => DecNum): DecNum {
  try {
    return compute();
  } catch (thrown) {
    if (thrown instanceof HpError) throw thrown;
    return isCalcError(thrown) && thrown.kind === "OVERFLOW" ? saturateHp(false) : hpFail(0);
  }
}
