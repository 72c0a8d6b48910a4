/*
 * Checks the solver against certified values and both regressions against curves with known
 * coefficients. The points are mostly computed from those coefficients, so a fit has to lead back
 * to them. The wave tests also vary the known period, the iteration limit and the units of the
 * data, and the last table holds input that is refused before any solving starts.
 */
import { expect, test } from "vitest";
import { levenbergMarquardt } from "./levenbergMarquardt.ts";
import { logisticReg, sinReg } from "./nonlinearRegressions.ts";

test("the solver reaches the certified values of NIST Misra1a", () => {
  const x = [77.6, 114.9, 141.1, 190.8, 239.9, 289, 332.8, 378.4, 434.8, 477.3, 536.8, 593.1, 689.1, 760];
  const y = [10.07, 14.73, 17.94, 23.93, 29.61, 35.18, 40.02, 44.82, 50.76, 55.05, 61.01, 66.4, 75.47, 81.78];
  const residuals = ([b1, b2]: readonly number[]) =>
    y.map((value, i) => value - b1! * (1 - Math.exp(-b2! * x[i]!)));
  // The start is about twice the certified first parameter and a fifth of the second, so the
  // solver has some way to go.
  const { p, sse } = levenbergMarquardt(residuals, [500, 0.0001]);
  expect(p[0]).toBeCloseTo(238.94212918, 7);
  expect(p[1]).toBeCloseTo(5.5015643181e-4, 12);
  expect(sse).toBeCloseTo(0.12455138894, 11);
});

test("a start without finite residuals comes back as it is", () => {
  // logisticReg relies on this infinite sum to tell that no start worked and to fall back on fixed
  // parameters.
  expect(levenbergMarquardt(() => [Number.NaN], [3])).toEqual({ p: [3], sse: Number.POSITIVE_INFINITY });
});

/**
 * Both ends are included, so count must be at least 2: evenly(12, 0, 11) gives 0, 1, …, 11.
 */
const evenly = (count: number, from: number, to: number) =>
  Array.from({ length: count }, (_, i) => from + ((to - from) * i) / (count - 1));

test("a logistic curve is found from its points", () => {
  const x = evenly(12, 0, 11);
  const { coef, eq } = logisticReg(
    x,
    x.map((v) => 100 / (1 + 20 * Math.exp(-0.8 * v))),
  );
  expect(coef.a).toBeCloseTo(20, 5);
  expect(coef.b).toBeCloseTo(0.8, 7);
  expect(coef.c).toBeCloseTo(100, 6);
  expect(eq(0)).toBeCloseTo(100 / 21, 6);
});

// Each row has a and b positive and c in (−π, π], the form sinReg brings its result to; a = −2
// would come back as 2 with c moved by π. The period 6 starts b at 2π/6 ≈ 1.047, near 1 but not on
// it.
test.each([
  { from: 0, to: 10, a: 2, b: 1, c: 1, d: 3, options: {} },
  { from: 0, to: 10, a: 2, b: 1, c: 1, d: 3, options: { period: 6 } },
  { from: 0, to: 10, a: 2, b: 1, c: 1, d: 3, options: { iterations: 3 } },
  { from: -3, to: 9, a: 5, b: 2.5, c: -2, d: -40, options: {} },
])("a wave from $from to $to is found with $options", ({ from, to, a, b, c, d, options }) => {
  const x = evenly(20, from, to);
  const { coef } = sinReg(
    x,
    x.map((v) => a * Math.sin(b * v + c) + d),
    options,
  );
  expect(coef.a).toBeCloseTo(a, 6);
  expect(coef.b).toBeCloseTo(b, 6);
  expect(coef.c).toBeCloseTo(c, 6);
  expect(coef.d).toBeCloseTo(d, 6);
});

test.each([
  [1, 1],
  [1e12, 1e-19],
])("a wave has ten right digits, its x counted in %j and its y in %j", (width, height) => {
  const x = [0, 1, 2, 3, 4, 5, 6, 7].map((value) => value * width);
  const y = [3.1, 4.9, 5.2, 3.4, 1.2, 1.1, 2.9, 4.8].map((value) => value * height);
  const { a, b, c, d } = sinReg(x, y, { iterations: 3 }).coef;
  // Undoes the units: a and d grow with y, b shrinks as x grows, and c depends on neither.
  expect([a! / height, b! * width, c!, d! / height].map((value) => value.toFixed(10))).toEqual([
    "2.2287690315",
    "1.0326671266",
    "-0.0430815521",
    "3.1285950124",
  ]);
});

// A line is the limit of ever longer and higher waves, so no best a exists; it only has to stay
// bounded.
test("a wave of a straight line stays in proportion to it", () => {
  const x = evenly(10, 0, 9);
  expect(sinReg(x, x).coef.a).toBeLessThan(1e4);
});

test.each([
  ["STAT", () => logisticReg([1, 2], [1, 2])],
  ["STAT", () => sinReg([2, 2, 2, 2], [1, 2, 3, 4])],
  ["DIM MISMATCH", () => sinReg([1, 2, 3, 4], [1])],
])("%s without enough data", (code, fit) => {
  expect(fit).toThrow(new RangeError(code));
});
