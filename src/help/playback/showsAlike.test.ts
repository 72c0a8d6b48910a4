/*
 * Pins when showsAlike takes two number formats as equal: 0.67 shows 2/3, being within its
 * rounding of 0.005, while 24/7 doesn't show a plain 24.
 */
import { expect, test } from "vitest";
import { showsAlike } from "./showsAlike.ts";

test.each([
  ["24.00", "24.0000", true],
  ["2.40E1", "24", true],
  ["24,00", "24.0000", true],
  ["25.00", "24.0000", false],
  ["sin(30) 0.5", "sin(30) 1/2", true],
  ["sin(30) 1/2", "sin(30) .5", true],
  ["0.67", "2/3", true],
  // Whoever wants to see two decimals doesn't want a fraction.
  ["2/3 2/3", "2/3 .67", false],
  ["24/7", "24", false],
])("the display %j shows %j: %j", (shown, text, isAlike) => {
  expect(showsAlike(shown, text)).toBe(isAlike);
});
