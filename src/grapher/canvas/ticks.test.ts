/*
 * Pins the spacing, the labels and the range of axis ticks with worked values.
 */
import { expect, test } from "vitest";
import { minorStep, tickIndices, tickLabel, tickStep } from "./ticks.ts";

// 20 units on 800 pixels make 2.25 units per 90 pixels, which rounds to 2. A step of 2 is split
// into 4 parts, the other steps here into 5.
test.each([
  [20, 800, 2, 0.5],
  [1e7, 800, 1e6, 2e5],
  [0.05, 450, 0.01, 0.002],
])("a span of %d on %d pixels has a number every %d", (span, pixels, step, minor) => {
  expect(tickStep(span, pixels)).toBeCloseTo(step, 12);
  expect(minorStep(step)).toBeCloseTo(minor, 12);
});

test.each([
  [1e6, 1, "10⁶"],
  [1e6, -3, "−3×10⁶"],
  [1e-5, 5, "0.00005"],
  [1e-7, 5, "5×10⁻⁷"],
  [0.1, 3, "0.3"],
  [0.2, -7, "−1.4"],
  [0.5, 2_000_001, "1000000.5"],
  [1e-6, 1_234_567, "1.234567"],
])("ticks of %d: number %d reads %s", (step, index, label) => {
  expect(tickLabel(step, index)).toBe(label);
});

test("ticks stay inside their range and can't become endless", () => {
  expect(tickIndices(-1, 1, 0.5)).toEqual([-2, -1, 0, 1, 2]);
  // Without the cap this range would give 1,000,000,001 indices.
  expect(tickIndices(0, 1e9, 1)).toHaveLength(2000);
  expect(tickIndices(0, Number.POSITIVE_INFINITY, 1)).toEqual([]);
});
