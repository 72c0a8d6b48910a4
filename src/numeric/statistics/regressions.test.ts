/*
 * Tests the line, logarithmic, exponential, power and polynomial fits on points whose curve is
 * known, then on data that strain doubles: years, x near a million, y near 1e90. It also pins the
 * error code for each kind of unusable input, and that a weight in leastSquaresQR counts like a
 * repeated row.
 */
import { expect, test } from "vitest";
import { leastSquaresQR } from "./leastSquares.ts";
import type { RegressionResult } from "./regressionResult.ts";
import { cubicReg, expReg, linRegABX, linRegAXB, lnReg, pwrReg, quadReg, quartReg } from "./regressions.ts";

/**
 * All positive, because lnReg and pwrReg take ln x, and six of them, because a quartic has five
 * coefficients to determine.
 */
const xs = [1, 2, 3, 5, 8, 13];
const curves: [typeof linRegAXB, (x: number) => number, Record<string, number>][] = [
  [linRegAXB, (x) => 3 * x - 2, { a: 3, b: -2 }],
  [linRegABX, (x) => 3 * x - 2, { a: -2, b: 3 }],
  [quadReg, (x) => 2 * x * x - x + 5, { a: 2, b: -1, c: 5 }],
  [cubicReg, (x) => x ** 3 - 4 * x + 1, { a: 1, b: 0, c: -4, d: 1 }],
  [quartReg, (x) => x ** 4 + 2 * x ** 3 - 7, { a: 1, b: 2, c: 0, d: 0, e: -7 }],
  [lnReg, (x) => 4 + 3 * Math.log(x), { a: 4, b: 3 }],
  [expReg, (x) => 5 * 0.5 ** x, { a: 5, b: 0.5 }],
  [pwrReg, (x) => 2 * x ** -1.5, { a: 2, b: -1.5 }],
];

test("each regression finds the curve that its points lie on", () => {
  for (const [regression, curve, coef] of curves) {
    const result: RegressionResult = regression(xs, xs.map(curve));
    // Arrays compare in order, so this also fixes the sequence of the letters, which for
    // polynomials runs from the highest power down.
    expect(Object.keys(result.coef), result.kind).toEqual(Object.keys(coef));
    for (const [letter, value] of Object.entries(coef)) {
      expect(result.coef[letter], `${result.kind} ${letter}`).toBeCloseTo(value, 8);
    }
    // The fits by a line report r2 and the polynomials R2; whichever is present must be 1 for
    // points on the curve.
    expect(result.r2 ?? result.R2, result.kind).toBeCloseTo(1, 12);
    // 4 is not among xs, so eq is tried between the points as well.
    expect(result.eq(4), result.kind).toBeCloseTo(curve(4), 9);
  }
});

test("the line through scattered points is the published one (Anscombe's first set)", () => {
  const x = [10, 8, 13, 9, 11, 14, 6, 4, 12, 7, 5];
  const y = [8.04, 6.95, 7.58, 8.81, 8.33, 9.96, 7.24, 4.26, 10.84, 4.82, 5.68];
  const { coef, r } = linRegAXB(x, y);
  expect(coef.a).toBeCloseTo(0.5000909, 7);
  expect(coef.b).toBeCloseTo(3.0000909, 7);
  expect(r).toBeCloseTo(0.8164205, 7);
});

test("simple curves give simple coefficients", () => {
  const years = [2000, 2001, 2003, 2004, 2008];
  // Rounding to one decimal removes the noise of the product, leaving y as the decimals one would
  // type. The match below has no tolerance, so b must be 0 and not merely close to it.
  const line = years.map((year) => Number((3.1 * year).toFixed(1)));
  expect(linRegAXB(years, line)).toMatchObject({ coef: { a: 3.1, b: 0 }, r: 1 });
  const squares = xs.map((x) => x * x);
  expect(cubicReg(xs, squares)).toMatchObject({ coef: { a: 0, b: 1, c: 0, d: 0 }, R2: 1 });
});

test("a parabola far from 0 still passes through its points", () => {
  const far = [1000000, 1000001, 1000002, 1000003];
  const { residuals } = quadReg(
    far,
    far.map((x) => x * x),
  );
  // The squares are near 1e12, where neighbouring doubles lie about 1.2e-4 apart, so the bound is
  // some eight of these gaps.
  for (const residual of residuals) expect(Math.abs(residual)).toBeLessThan(1e-3);
});

test("points of equal height have a level line and no correlation", () => {
  expect(linRegAXB([1, 2, 4], [0.1, 0.1, 0.1])).toMatchObject({ coef: { a: 0, b: 0.1 }, r: Number.NaN });
});

test("data near the calculator's limit keep their correlation", () => {
  // The squared deviations sum to 2e160 for x and 2e180 for y; their product, 4e340, is beyond the
  // largest double, about 1.8e308.
  expect(linRegAXB([1e80, 2e80, 3e80], [1e90, 2e90, 3e90]).r).toBeCloseTo(1, 12);
});

// In the second row the weight 0 removes the only point with a different x. In the fourth, three
// points are enough by count, but two share x = 1, so no single parabola is determined.
test.each([
  ["STAT", linRegAXB, [0.1, 0.1, 0.1], [1, 2, 3], undefined],
  ["STAT", linRegAXB, [1, 1, 2], [1, 2, 3], [1, 1, 0]],
  ["STAT", quadReg, [1, 2], [1, 2], undefined],
  ["SINGULAR MAT", quadReg, [1, 1, 2], [1, 2, 3], undefined],
  ["DOMAIN", expReg, [1, 2], [1, 0], undefined],
  ["DOMAIN", lnReg, [-1, 2], [1, 2], undefined],
  ["DIM MISMATCH", linRegAXB, [1, 2], [1], undefined],
])("%s ends a fit that has no answer", (code, regression, x, y, freq) => {
  expect(() => regression(x, y, freq)).toThrow(new RangeError(code));
});

test("weights stand for repeated rows", () => {
  const once = leastSquaresQR(
    [
      [1, 1],
      [1, 2],
      [1, 4],
    ],
    [1, 3, 4],
    [1, 2, 1],
  );
  const repeated = leastSquaresQR(
    [
      [1, 1],
      [1, 2],
      [1, 2],
      [1, 4],
    ],
    [1, 3, 3, 4],
  );
  expect(once[0]).toBeCloseTo(repeated[0]!, 12);
  expect(once[1]).toBeCloseTo(repeated[1]!, 12);
});
