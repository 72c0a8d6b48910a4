import { DecNum } from "./decimal.ts";

const USUAL_DIGITS = DecNum.precision;

/** Whether numbers are computed with more digits than the calculators have: then nothing is rounded to theirs. */
export const hasMoreDigits = (): boolean => DecNum.precision > USUAL_DIGITS;

/**
 * Runs a computation in which every result of the calculators' numbers has so many digits. The library changes the
 * rounding on its way, too, and leaves it so when it fails.
 */
export function withDigits<Result>(digits: number, compute: () => Result): Result {
  const { precision, rounding } = DecNum;
  DecNum.set({ precision: digits });
  try {
    return compute();
  } finally {
    DecNum.set({ precision, rounding });
  }
}

/** A constant with as many digits as are in use. */
export function constantInUse(compute: () => DecNum): () => DecNum {
  const known = new Map<number, DecNum>();
  let [digits, value] = [USUAL_DIGITS, compute()];
  known.set(digits, value);
  return () => {
    if (DecNum.precision === digits) return value;
    digits = DecNum.precision;
    value = known.get(digits) ?? compute();
    known.set(digits, value);
    return value;
  };
}

/** The size, beside 1, of what rounding leaves when it spoils the last so many of the digits in use. */
export const leftoverInUse = (spoiledDigits: number): (() => DecNum) =>
  constantInUse(() => new DecNum(`1e${spoiledDigits - DecNum.precision}`));

export const piInUse = constantInUse(() => DecNum.acos(-1));
export const eInUse = constantInUse(() => DecNum.exp(1));
