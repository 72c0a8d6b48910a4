/*
 * Checks how copied text is turned back into what was printed: single formulas, powers of ten
 * among numbers, and lists. Many rows are near misses that must come back unchanged.
 */
import { expect, test } from "vitest";
import { asPrinted, withoutMarkup } from "./copied.ts";
import { withWrittenPowers } from "./powersOfTen.ts";

// In 3 x 10^8x an x would be left after the replacement, so x is a variable and the line stays
// whole.
test.each([
  ["2 x 3", "2 * 3"],
  ["3x10^8", "3*10^8"],
  ["3 x 10^8x", "3 x 10^8x"],
  ["5x", "5x"],
  ["1.6 × 10−19", "1.6 × 10^−19"],
  ["6.02 × 10 23", "6.02 × 10^23"],
  ["2×10−3", "2×10−3"],
  ["2 × 10 − 3", "2 × 10 − 3"],
  ["2. 3 + 4", "3 + 4"],
  ["2.5 + 4", "2.5 + 4"],
  ["1'234.50+1", "1234.50+1"],
  ["6.666667-01", "6.666667E-01"],
  ["f'(2)", "f'(2)"],
])("the copied %s was printed as %s", (copied, printed) => {
  expect(asPrinted(copied)).toBe(printed);
});

test.each([
  ["1.5 × 10³, 2×10⁻³", "1.5e3, 2e-3"],
  ["1.5*10^-3 1.5 x 10^(12)", "1.5e-3 1.5e12"],
  ["1.5 × 10−19", "1.5e-19"],
  ["2*10-3", "2*10-3"],
  ["10^-3\t0.9\n-10⁻⁴; 10^(5)", "1e-3\t0.9\n-1e-4; 1e5"],
  ["2x+10^2, 6.02 10^23, 10^2x", "2x+10^2, 6.02 10^23, 10^2x"],
])("among numbers, %s is %s", (copied, written) => {
  expect(withWrittenPowers(copied)).toBe(written);
});

// Counters are removed only if they run on: 1 and 2 do, 3 and 7 don't. A dash before a price is a
// minus, which keeps both lines.
test.each([
  ["1. y=2x\n\n2. y=3x", "y=2x\ny=3x"],
  ["a) 3+4\nb) 5·6", "3+4\n5·6"],
  ["(A) 2x\n(B) 3x", "2x\n3x"],
  ["- x\n- y", "x\ny"],
  ["·\tx\n·\t-y", "x\n-y"],
  ["- 12.50 €\n- 3", "- 12.50 €\n- 3"],
  ["- 12.50\n- 3", "12.50\n3"],
  ["$$\nx\n$$\n\\[\ny\n\\]", "x\ny\n"],
  ["x²\n- 4x", "x²\n- 4x"],
  ["1.5 x\n2.5 x", "1.5 x\n2.5 x"],
  ["3. x\n7. y", "3. x\n7. y"],
])("the list %j has the lines %j", (copied, lines) => {
  expect(withoutMarkup(copied)).toBe(lines);
});
