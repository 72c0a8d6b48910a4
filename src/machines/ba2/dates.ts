/*
 * Converts between typed numbers, calendar dates and display text; `eu` swaps day and month in
 * both directions.
 */
import { type DecNum, daysInMonth, type FinDate } from "../../numeric/index.ts";
import { raise } from "./errors.ts";

const weekdays = ["SUN", "MON", "TUE", "WED", "THU", "FRI", "SAT"] as const;

/** Reads a date typed as MM.DDYY, or DD.MMYY in the European order. Its year lies between 1950 and 2049. */
export function parseDateEntry(value: DecNum, eu: boolean): FinDate {
  const whole = value.trunc();
  // 12.3190 leaves 3190: day 31 and short year 90, so 1990.
  const decimals = value.minus(whole).times(10000).round().toNumber();
  const [first, second] = [whole.toNumber(), Math.floor(decimals / 100)];
  const [m, d] = eu ? [second, first] : [first, second];
  const shortYear = decimals % 100;
  const y = shortYear + (shortYear >= 50 ? 1900 : 2000);
  if (d < 1 || d > (daysInMonth(y, m) ?? 0)) raise("invalidDate");
  return { y, m, d };
}

export function formatDate({ y, m, d }: FinDate, eu: boolean): string {
  const [first, second] = eu ? [d, m] : [m, d];
  return `${first}-${String(second).padStart(2, "0")}-${y}`;
}

export function dayName(dayNumber: number): string {
  // Day 0 is a Monday. Adding 7 keeps negative days in range: −3 gives −2, then 5, FRI.
  return weekdays[(((dayNumber + 1) % 7) + 7) % 7]!;
}
