/*
 * Checks which display texts become spreadsheet numbers, with their digits kept as shown, and
 * which yield undefined because they are fractions, lists, sums or numbers of another base.
 */
import { expect, test } from "vitest";
import { spreadsheetNumber } from "./spreadsheetNumber.ts";

// -6.67     14 fills the eleven places behind its sign, so 14 is an exponent; 1.5 10 is shorter,
// and its blank rules it out.
test.each([
  ["3.125", "3.125"],
  ["⁻3.125", "-3.125"],
  ["−40", "-40"],
  [".5", "0.5"],
  ["12.", "12"],
  ["4.50", "4.50"],
  ["6.666666667E⁻8", "6.666666667E-8"],
  ["-2.5×10^-10", "-2.5E-10"],
  ["10⁻³", "1E-3"],
  ["12'500.50", "12500.50"],
  ["12,34,567", "1234567"],
  ["5,", "5"],
  // Models with a stack
  ["-66,666,653.33", "-66666653.33"],
  ["1.234,5", "1234.5"],
  ["1,234,567", "1234567"],
  ["1,234", "1.234"],
  ["6.666667-01", "6.666667E-01"],
  ["-6.67     14", "-6.67E14"],
  // No decimal numbers
  ["000000E5", undefined],
  ["00000101", undefined],
  ["25/8", undefined],
  ["1 3/4", undefined],
  ["{1.5,2}", undefined],
  ["1.5 10", undefined],
  ["- 5", undefined],
  ["12 000", undefined],
  ["2.5+3i", undefined],
  ["1.2.3", undefined],
  ["E5", undefined],
  [".", undefined],
  ["", undefined],
])("%j goes into a spreadsheet as %s", (text, number) => {
  // The decimal mark changes the output alone: both calls read the text alike.
  expect([spreadsheetNumber(text, false), spreadsheetNumber(text, true)]).toEqual([
    number,
    number?.replace(".", ","),
  ]);
});
