/*
 * Tells a minus between operands from one that belongs to a number or exponent.
 */
import { expect, test } from "vitest";
import { spaceOperators } from "./spaceOperators.ts";

test("signs between operands stand apart, signs of a number don't", () => {
  expect(spaceOperators("2x²-3 =-5")).toBe("2x² - 3 = -5");
  expect(spaceOperators("1.5E-7÷2.-E+1")).toBe("1.5E-7÷2. - E + 1");
});
