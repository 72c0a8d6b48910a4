/*
 * Pins the date arithmetic to known day numbers, to round trips through both conversions and to
 * hand-countable spans. Refused dates cover both texts that do not match the pattern and
 * well-formed ones that the calendar lacks.
 */
import { expect, test } from "vitest";
import { dateFromDayNumber, dayNumber, days360, daysBetween } from "./calendar.ts";

test("day numbers follow the calendar there and back", () => {
  expect(dayNumber("2000-01-01")).toBe(2451545);
  expect(dayNumber({ y: 1990, m: 12, d: 31 })).toBe(2448257);
  for (const date of ["1582-10-15", "1900-02-28", "2000-02-29", "2024-12-31", "2100-03-01"]) {
    const [y, m, d] = date.split("-").map(Number);
    expect(dateFromDayNumber(dayNumber(date))).toEqual({ y, m, d });
  }
  // The result is signed: a second date before the first gives a negative count.
  expect(daysBetween("2024-12-25", "2024-02-29")).toBe(-300);
});

test("impossible dates are refused", () => {
  for (const date of [
    "2023-02-29",
    "1900-02-29",
    "2024-13-01",
    "2024-04-31",
    "24-02-01",
    "2024-2-0",
    "today",
  ]) {
    expect(() => dayNumber(date), date).toThrow("DOMAIN");
  }
  // A fractional month finds no month length, so no day can fit it.
  expect(() => dayNumber({ y: 2024, m: 1.5, d: 1 })).toThrow("DOMAIN");
});

// An end on the 31st becomes the 30th only if the start day is 30 or 31: from 29 January it stays
// 31, giving 2 * 30 + 2 = 62.
test.each([
  ["2024-01-31", "2024-03-31", 60],
  ["2024-01-29", "2024-03-31", 62],
  ["2024-02-29", "2024-03-31", 32],
  ["2024-01-01", "2024-12-31", 360],
])("from %s to %s the 30/360 basis counts %i days", (from, to, days) => {
  expect(days360(from, to)).toBe(days);
});
