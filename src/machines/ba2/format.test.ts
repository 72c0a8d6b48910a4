/*
 * Checks formatBa2Value where rounding changes the layout: a carry into another integer digit, a
 * switch to an exponent, a negative value shown as 0.
 */
import { expect, test } from "vitest";
import { toDec } from "../../numeric/index.ts";
import { formatBa2Value } from "./format.ts";

test.each<[string, number, string]>([
  ["1234.5", 2, "1,234.50"],
  ["1234.5", 9, "1,234.5"],
  ["0", 4, "0.0000"],
  ["-0.001", 2, "0.00"],
  ["-0.005", 2, "-0.01"],
  ["1234567890.12", 2, "1,234,567,890"],
  ["12345678901", 2, "1.23E10"],
  ["9999999999.996", 2, "1.00E10"],
  ["9999999999.6", 2, "1.00E10"],
  ["999999999.96", 2, "1,000,000,000"],
  ["1.23456789012E15", 9, "1.2345679E15"],
  ["1.23456789012E15", 0, "1E15"],
  ["-9.99999999E-12", 9, "-1E-11"],
  ["6E-10", 9, "0.000000001"],
  ["1E-10", 9, "1E-10"],
  ["-1.23456789012E-12", 4, "0.0000"],
])("%s with %i decimals shows as %s", (value, decimals, text) => {
  expect(formatBa2Value(toDec(value), decimals, false)).toBe(text);
  // One pass swaps both marks. Two replacements in turn would leave just one kind.
  const swapped = text.replace(/[.,]/g, (mark) => (mark === "." ? "," : "."));
  expect(formatBa2Value(toDec(value), decimals, true)).toBe(swapped);
});
