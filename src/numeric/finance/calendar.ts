import { fail } from "./failure.ts";

export interface FinDate {
  /** Year. */
  readonly y: number;
  /** Month, 1 to 12. */
  readonly m: number;
  /** Day of the month. */
  readonly d: number;
}

/** Texts are read as year, month and day joined by hyphens: 2024-2-29. */
export type DateInput = FinDate | string;

const MONTH_LENGTHS = [31, 28, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31];

function isLeapYear(year: number): boolean {
  return (year % 4 === 0 && year % 100 !== 0) || year % 400 === 0;
}

export function daysInMonth(year: number, month: number): number | undefined {
  return month === 2 && isLeapYear(year) ? 29 : MONTH_LENGTHS[month - 1];
}

function isLastDayOfMonth({ y, m, d }: FinDate): boolean {
  return d === daysInMonth(y, m);
}

function parseFinDate(input: DateInput): FinDate {
  if (typeof input !== "string") return input;
  const parts = /^(\d{4})-(\d{1,2})-(\d{1,2})$/.exec(input.trim());
  if (!parts) return fail("DOMAIN");
  return { y: Number(parts[1]), m: Number(parts[2]), d: Number(parts[3]) };
}

function validateFinDate({ y, m, d }: FinDate): void {
  const whole = Number.isInteger(y) && Number.isInteger(d);
  if (!whole || d < 1 || !(d <= (daysInMonth(y, m) ?? 0))) fail("DOMAIN");
}

/** The date that an input means, checked against the calendar. */
export function readFinDate(input: DateInput): FinDate {
  const date = parseFinDate(input);
  validateFinDate(date);
  return date;
}

/** The Julian day number. Years begin in March here, so that a leap day is the last day of its year. */
export function dayNumber(input: DateInput): number {
  const { y, m, d } = readFinDate(input);
  const beforeMarch = Math.floor((14 - m) / 12);
  const year = y + 4800 - beforeMarch;
  const month = m + 12 * beforeMarch - 3;
  const leapDays = Math.floor(year / 4) - Math.floor(year / 100) + Math.floor(year / 400);
  return d + Math.floor((153 * month + 2) / 5) + 365 * year + leapDays - 32045;
}

export function dateFromDayNumber(day: number): FinDate {
  const shifted = day + 32044;
  const century = Math.floor((4 * shifted + 3) / 146097);
  const inCentury = shifted - Math.floor((146097 * century) / 4);
  const year = Math.floor((4 * inCentury + 3) / 1461);
  const inYear = inCentury - Math.floor((1461 * year) / 4);
  const month = Math.floor((5 * inYear + 2) / 153);
  const afterDecember = Math.floor(month / 10);
  return {
    y: 100 * century + year - 4800 + afterDecember,
    m: month + 3 - 12 * afterDecember,
    d: inYear - Math.floor((153 * month + 2) / 5) + 1,
  };
}

export function daysBetween(from: DateInput, to: DateInput): number {
  return dayNumber(to) - dayNumber(from);
}

/** Days on the 30/360 basis, where the 31st counts as the 30th. February has no rule of its own. */
export function days360(from: DateInput, to: DateInput): number {
  const start = readFinDate(from);
  const end = readFinDate(to);
  const startDay = Math.min(start.d, 30);
  const endDay = end.d === 31 && startDay === 30 ? 30 : end.d;
  return (end.y - start.y) * 360 + (end.m - start.m) * 30 + endDay - startDay;
}

/** The same day some months later, or the last day of a month that is too short for it. */
function addMonths(date: FinDate, months: number, endOfMonth: boolean, day: number): FinDate {
  const count = 12 * date.y + date.m - 1 + months;
  const y = Math.floor(count / 12);
  const m = count - 12 * y + 1;
  const length = daysInMonth(y, m)!;
  return { y, m, d: endOfMonth ? length : Math.min(day, length) };
}

/** A date some months away from `date`. The last day of a month leads to last days of months. */
export function monthsFrom(date: FinDate, months: number): FinDate {
  return addMonths(date, months, isLastDayOfMonth(date), date.d);
}

/** Negative when the first date is earlier, 0 for the same day. */
export function compareFinDates(a: FinDate, b: FinDate): number {
  return a.y - b.y || a.m - b.m || a.d - b.d;
}
