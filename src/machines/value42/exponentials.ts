import { DEC_ZERO, DecNum, hasMoreDigits } from "../../numeric/index.ts";
import { v42Raise } from "./value.ts";

/** e to this power is beyond 1e500, and e to its negative is below 1e-499. */
const LARGEST_EXPONENT = 1152;
/** Less than 1 beyond the range, which an estimated logarithm may miss. */
const LARGEST_POWER_OF_TEN = 501;

const isBeyond = (exponent: DecNum, limit: number): boolean => exponent.gt(limit) && !hasMoreDigits();

export function realExp(x: DecNum): DecNum {
  if (isBeyond(x, LARGEST_EXPONENT)) return v42Raise("Out of Range");
  return isBeyond(x.neg(), LARGEST_EXPONENT) ? DEC_ZERO : x.exp();
}

export function realAlog(x: DecNum): DecNum {
  return powerInRange(x, () => new DecNum(10).pow(x));
}

/** The logarithm to base 10 of the number's size in doubles: all its digits would take longer than the power. */
export function estimatedLogarithm(x: DecNum): DecNum {
  const leadingDigits = x.abs().times(`1e${-x.e}`).toNumber();
  return new DecNum(x.e + Math.log10(leadingDigits));
}

/** The power, unless its logarithm to base 10 already says that it is out of range or 0. */
export function powerInRange(logarithm: DecNum, power: () => DecNum): DecNum {
  if (isBeyond(logarithm, LARGEST_POWER_OF_TEN)) return v42Raise("Out of Range");
  return isBeyond(logarithm.neg(), LARGEST_POWER_OF_TEN) ? DEC_ZERO : power();
}

function requireSmall(x: DecNum): DecNum {
  return isBeyond(x.abs(), LARGEST_EXPONENT) ? v42Raise("Out of Range") : x;
}

export const realSinh = (x: DecNum): DecNum => requireSmall(x).sinh();
export const realCosh = (x: DecNum): DecNum => requireSmall(x).cosh();
