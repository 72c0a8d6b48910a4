import { DecNum } from "../decimal.ts";
import { raiseCalcError } from "../errors.ts";
import { leftoverInUse } from "../moreDigits.ts";
import { checkRange, DEC_ONE, DEC_ZERO, piInUse, trimLeftover } from "../values.ts";
import type { AngleUnit } from "./environment.ts";

export type TrigName = "sin" | "cos" | "tan";
export type InverseTrigName = "asin" | "acos" | "atan";

const HALF_TURN = { DEG: 180, GRAD: 200 } as const;
const DEC_MINUS_ONE = new DecNum(-1);

/** Results at the four quarter turns; tan has none at the odd ones. */
const QUARTER_RESULTS: Record<TrigName, readonly (DecNum | undefined)[]> = {
  sin: [DEC_ZERO, DEC_ONE, DEC_ZERO, DEC_MINUS_ONE],
  cos: [DEC_ONE, DEC_ZERO, DEC_MINUS_ONE, DEC_ZERO],
  tan: [DEC_ZERO, undefined, DEC_ZERO, undefined],
};

export function radToUnit(x: DecNum, unit: AngleUnit): DecNum {
  return unit === "RAD" ? x : x.times(HALF_TURN[unit]).div(piInUse());
}

export function unitToRad(x: DecNum, unit: AngleUnit): DecNum {
  return unit === "RAD" ? x : x.times(piInUse()).div(HALF_TURN[unit]);
}

const SHOWN_DIGITS = 14;
const LARGEST_ROUNDED_ANGLE = 1e6;
const SPOILED_DIGITS = 4;
const leftoverOfTurn = leftoverInUse(SPOILED_DIGITS);

/**
 * A multiple of π has only 32 digits, or 14 once it is stored, so its sine misses 0 by that much; a small
 * angle's sine is small. Of larger angles 14 digits say too little: whole numbers would pass for multiples.
 */
export function isLeftoverOfAngle(result: DecNum, angle: DecNum): boolean {
  const size = angle.abs();
  if (result.isZero()) return true;
  if (result.e > size.e - SHOWN_DIGITS) return false;
  if (result.abs().lt(DecNum.min(size, LARGEST_ROUNDED_ANGLE).times(leftoverOfTurn()))) return true;
  if (size.gt(LARGEST_ROUNDED_ANGLE) || angle.sd() > SHOWN_DIGITS) return false;
  return result.abs().lte(`5e${size.e - SHOWN_DIGITS}`);
}

export function trigExact(name: TrigName, x: DecNum, unit: AngleUnit): DecNum {
  let angle = x;
  if (unit !== "RAD") {
    const halfTurn = HALF_TURN[unit];
    // Keeps its sign: a turn added to a tiny negative angle would swallow its digits.
    const withinTurn = x.mod(2 * halfTurn);
    const quarters = withinTurn.div(halfTurn / 2);
    if (quarters.isInteger()) {
      return QUARTER_RESULTS[name][(quarters.toNumber() + 4) % 4] ?? raiseCalcError("DOMAIN");
    }
    angle = unitToRad(withinTurn, unit);
  }
  const result = angle[name]();
  return isLeftoverOfAngle(result, angle) ? DEC_ZERO : checkRange(trimLeftover(result));
}

export function inverseTrig(name: InverseTrigName, x: DecNum, unit: AngleUnit): DecNum {
  if (name !== "atan" && x.abs().gt(1)) return raiseCalcError("DOMAIN");
  return checkRange(trimLeftover(radToUnit(x[name](), unit)));
}
