/*
 * Checks the one- and two-variable statistics: quartiles with whole, fractional and zero weights,
 * the precision of deviations, and the error codes. Expected values can be worked out by hand from
 * the data written out by weight.
 */
import { expect, test } from "vitest";
import { fiveNumberSummary, oneVarStats, twoVarStats } from "./descriptive.ts";

// An odd count leaves the median out of both halves: 1 to 7 has the halves 1, 2, 3 and 5, 6, 7.
test.each([
  { data: [1, 2, 3, 4, 5, 6, 7], quartiles: [2, 4, 6] },
  { data: [6, 1, 5, 2, 4, 3], quartiles: [2, 3.5, 5] },
  { data: [5], quartiles: [5, 5, 5] },
  { data: [10, 20], freq: [1, 2], quartiles: [10, 20, 20] },
  { data: [10, 20], freq: [0.5, 0.5], quartiles: [10, 15, 20] },
  { data: [1, 2, 99], freq: [1, 1, 0], quartiles: [1, 1.5, 2] },
])("the quartiles of $data are $quartiles", ({ data, freq, quartiles }) => {
  const { Q1, med, Q3 } = fiveNumberSummary(data, freq);
  expect([Q1, med, Q3]).toEqual(quartiles);
});

test("large values keep the digits of their spread (NIST NumAcc3)", () => {
  // A thousand deviations of 0.1 give a spread of 10, and 10 / 1000 has the root 0.1.
  const data = [1000000.2, ...Array.from({ length: 500 }, () => [1000000.1, 1000000.3]).flat()];
  const { mean, Sx, n } = oneVarStats(data);
  expect(n).toBe(1001);
  expect(mean).toBeCloseTo(1000000.2, 9);
  expect(Sx).toBeCloseTo(0.1, 9);
});

test("a deviation has all its digits", () => {
  expect(oneVarStats([1234.567, 1234.571, 1234.569]).Sx).toBe(0.002);
});

test("equal data have no spread", () => {
  // Adding 0.1 three times in doubles gives slightly more than 0.3, which must not show up as
  // spread.
  expect(oneVarStats([0.1, 0.1, 0.1])).toMatchObject({ mean: 0.1, Sx: 0, sigmaX: 0 });
  expect(oneVarStats([5])).toMatchObject({ mean: 5, Sx: Number.NaN, sigmaX: 0, n: 1 });
});

test("two variables share their frequencies", () => {
  // Written out, the pairs are (1,10), (2,20), (2,20) and (4,30), so sumXY is 10 + 40 + 40 + 120.
  const stats = twoVarStats([1, 2, 4], [10, 20, 30], [1, 2, 1]);
  expect(stats).toMatchObject({ n: 4, xMean: 2.25, yMean: 20, sumXY: 210, sumX2: 25, minY: 10, maxX: 4 });
  expect(stats.Sy).toBeCloseTo(Math.sqrt(200 / 3), 12);
});

test.each([
  ["DOMAIN", [1, 2], [1, -1]],
  ["DIM MISMATCH", [1, 2], [1]],
  ["STAT", [1, 2], [0, 0]],
  ["STAT", [], undefined],
])("%s for data %j with frequencies %j", (code, data, freq) => {
  expect(() => oneVarStats(data, freq)).toThrow(new RangeError(code));
});
