import { type DecNum, noteDouble } from "../../../numeric/index.ts";

const withSignOf = (x: DecNum, size: DecNum): DecNum => (x.isNeg() ? size.neg() : size);

/** Seconds as H.MMSS. */
function written(seconds: DecNum): DecNum {
  const restSeconds = seconds.mod(60);
  const minutes = seconds.minus(restSeconds).div(60);
  const restMinutes = minutes.mod(60);
  return minutes.minus(restMinutes).div(60).plus(restMinutes.div(100)).plus(restSeconds.div(10_000));
}

/** The digits behind the minutes' and the seconds' four. */
const SECOND_DECIMALS = 7;

/** Hours to hours, minutes and seconds, written H.MMSS. */
export function hoursToHms(x: DecNum): DecNum {
  noteDouble();
  const seconds = x.abs().times(3600);
  // Rounded to the digits that the result has room for, a third of an hour is 20 minutes, not 19 minutes and
  // 59.9999999988 seconds, which the display would round to 60.
  const decimals = Math.max(0, SECOND_DECIMALS - written(seconds).e);
  return withSignOf(x, written(seconds.toDecimalPlaces(decimals)));
}
