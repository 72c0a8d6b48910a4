/*
 * Checks how the text of a table cell becomes a number: brackets, percent signs, foreign digits
 * and grouping marks go in, an exact number or NaN comes out.
 */
import { expect, test } from "vitest";
import { parseDataNumber } from "./tableNumber.ts";

test.each<[string, number, boolean?]>([
  ["(12)", -12],
  ["1'234.5", 1234.5],
  ["1\u202f234,5", 1234.5, true],
  ["50%", 0.5],
  ["1.1%", 0.011],
  ["%90", 0.9],
  ["-%5,5", -0.055, true],
  ["%5%", Number.NaN],
  ["2×10^3", 2000],
  ["⁻3E⁻8", -3e-8],
  ["−1.5ᴇ−7", -1.5e-7],
  ["1,234", 1234],
  ["1,234", 1.234, true],
  ["- 5", -5],
  ["–5", -5],
  ["٣٫٥", 3.5],
  ["२.५", 2.5],
  ["5 2", Number.NaN],
  ["5.", 5],
  [".", Number.NaN],
  ["5,", Number.NaN, true],
  ["12,34,567", 1_234_567],
  ["١٬٢٣٤٫٥", 1234.5],
  ["\u061c-٣٫٥ ج.م.", -3.5],
  ["1.250,00 €", 1250, true],
  ["12,34", Number.NaN],
  ["0,125", Number.NaN],
  ["1,234 567", Number.NaN],
  ["1e999", Number.NaN],
  ["%", Number.NaN],
])("the cell %s is %s", (cell, number, decimalComma) => {
  // toBe compares as Object.is does, so NaN matches NaN. A row without a third entry passes
  // undefined, and the default makes the point the decimal mark.
  expect(parseDataNumber(cell, decimalComma)).toBe(number);
});
