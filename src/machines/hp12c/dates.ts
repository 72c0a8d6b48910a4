import {
  DecNum,
  dateFromDayNumber,
  dayNumber,
  days360,
  daysBetween,
  daysInMonth,
  type FinDate,
} from "../../numeric/index.ts";
import { hpFromNumber } from "../rpn/arithmetic.ts";
import { padToWidth } from "../rpn/display.ts";
import { hpFail } from "../rpn/errors.ts";
import { errorCodes } from "./errors.ts";
import type { Hp12c } from "./machine.ts";

/** The first day of the Gregorian calendar, and the last day that the model counts. */
const FIRST_DAY = dayNumber({ y: 1582, m: 10, d: 15 });
const LAST_DAY = dayNumber({ y: 4046, m: 11, d: 25 });

const invalidDate = (): never => hpFail(errorCodes.date);

const requireCountedDay = (day: number): number =>
  day >= FIRST_DAY && day <= LAST_DAY ? day : invalidDate();

/** The date that a number means: M.DDYYYY, or D.MMYYYY with the day first. */
export function readDate(value: DecNum, dayFirst: boolean): FinDate {
  if (value.isNeg()) return invalidDate();
  const whole = value.trunc();
  const rest = value.minus(whole).times(1e6).round().toNumber();
  const [before, after, y] = [whole.toNumber(), Math.floor(rest / 10_000), rest % 10_000];
  const [m, d] = dayFirst ? [after, before] : [before, after];
  if (d < 1 || !(d <= (daysInMonth(y, m) ?? 0))) return invalidDate();
  requireCountedDay(dayNumber({ y, m, d }));
  return { y, m, d };
}

const twoDigits = (part: number): string => String(part).padStart(2, "0");

/** DATE: the day so many days after the date, and in the display its day of the week, 1 for Monday. */
export function addDays(calculator: Hp12c, running: boolean): void {
  const { st, dmy } = calculator;
  const start = dayNumber(readDate(st.y, dmy));
  const day = requireCountedDay(start + st.x.trunc().toNumber());
  const { y, m, d } = dateFromDayNumber(day);
  const [before, after] = dmy ? [d, twoDigits(m)] : [m, twoDigits(d)];
  const year = String(y).padStart(4, "0");
  st.binary(() => new DecNum(`${before}.${after}${year}`));
  if (!running) calculator.msg = ` ${padToWidth(`${before}.${after}.${year}`, 9)}${(day % 7) + 1}`;
}

/** ΔDYS: real days in X, days of 30-day months in Y. */
export function countDays({ st, dmy }: Hp12c): void {
  st.pair((x, y) => {
    const [from, to] = [readDate(y, dmy), readDate(x, dmy)];
    return [hpFromNumber(daysBetween(from, to)), hpFromNumber(days360(from, to))];
  });
}
