/*
 * Checks numerical derivatives and integrals against values known in closed form, or to ten
 * decimals for sin x / x. Beyond accuracy, the tests pin down which error a failing integral
 * raises and how many evaluations a difficult one may cost, since refinement could otherwise run
 * on long after it stopped helping.
 */
import { expect, test } from "vitest";
import { centralDifference, derivativeRidders, integrate, integrateValue } from "./index.ts";

const { POSITIVE_INFINITY: INFINITE, NaN: NONE } = Number;

test.each([
  ["sin", Math.sin, 1, Math.cos(1)],
  ["sin, far from 0", Math.sin, 100, Math.cos(100)],
  ["tan, near its pole", Math.tan, 1.5, 1 / Math.cos(1.5) ** 2],
  ["√, near the edge of its domain", (x: number) => Math.sqrt(x - 0.95), 1, 0.5 / Math.sqrt(0.05)],
  ["x²", (x: number) => x * x, 0, 0],
  ["1 − cos 5x, beside its minimum 0", (x: number) => 1 - Math.cos(5 * x), 1e-7, 2.5e-6],
])("the derivative of %s", (_name, f, x, expected) => {
  // The bound is relative for large slopes and absolute for small ones: the slope of tan at 1.5 is
  // about 200, which allows an error of about 2e-9.
  expect(Math.abs(derivativeRidders(f, x) - expected)).toBeLessThan(1e-11 * Math.max(1, Math.abs(expected)));
});

test("a central difference needs a positive step", () => {
  // Exact in floating point: (3.5² − 2.5²) / 1 = 12.25 − 6.25 = 6.
  expect(centralDifference((x) => x * x, 3, 0.5)).toBe(6);
  expect(() => centralDifference(Math.sin, 1, 0)).toThrow(new RangeError("DOMAIN"));
});

// The first staircase adds up to −10 · 0.5 for the half step, −45 for the steps from −9 to −1, and
// 0 + 1 + 2, which makes −47.
test.each([
  ["a polynomial", (x: number) => x ** 3, 0, 2, 4],
  ["reversed limits", (x: number) => x ** 3, 2, 0, -4],
  ["1/√x from its pole", (x: number) => 1 / Math.sqrt(x), 0, 1, 2],
  ["1/√(1−x) to its pole", (x: number) => 1 / Math.sqrt(1 - x), 0, 1, 2],
  ["x^−0.9 from its pole", (x: number) => x ** -0.9, 0, 1, 10],
  ["ln x from its pole", Math.log, 0, 1, -1],
  ["e^(−x²) over the whole line", (x: number) => Math.exp(-x * x), -INFINITE, INFINITE, Math.sqrt(Math.PI)],
  ["e^x from −∞", Math.exp, -INFINITE, 0, 1],
  ["1/x² to ∞", (x: number) => 1 / x ** 2, 1, INFINITE, 1],
  ["e^(−x) to the calculators' 1E99", (x: number) => Math.exp(-x), 0, 1e99, 1],
  ["1/x to 1E99, which has no value at ∞", (x: number) => 1 / x, 1, 1e99, 99 * Math.LN10],
  // The points of a single panel agree by chance on these, or all miss what there is.
  ["a staircase", Math.floor, -9.5, 3, -47],
  ["a staircase that begins and ends between steps", Math.floor, -85.62, 76.78, -799.04],
  ["a step between 2 and 3", (x: number) => (x > 2 && x < 3 ? 1 : 0), -5.4, 6.6, 1],
  ["a narrow bell", (x: number) => Math.exp(-1e4 * (x - 3.7) ** 2), -10, 10, Math.sqrt(Math.PI) / 100],
  ["e^(−x) up to a million", (x: number) => Math.exp(-x), 0, 1e6, 1],
  ["sin x / x across its hole", (x: number) => Math.sin(x) / x, -1, 1, 1.8921661407],
])("the integral of %s", (_name, f, a, b, expected) => {
  expect(integrateValue(f, a, b)).toBeCloseTo(expected, 6);
});

test.each([
  ["DIVIDE BY 0", "1/x from 0", (x: number) => 1 / x, 0, 1],
  ["DIVIDE BY 0", "1/x across 0", (x: number) => 1 / x, -1, 2],
  ["DIVIDE BY 0", "ln x from −1", Math.log, -1, 1],
  ["TOL NOT MET", "1/(x−1) from 1", (x: number) => 1 / (x - 1), 1, 2],
  ["TOL NOT MET", "1/x to ∞", (x: number) => 1 / x, 1, INFINITE],
  ["DOMAIN", "anything to nowhere", Math.sin, 0, NONE],
])("%s for %s", (code, _name, f, a, b) => {
  // The code is the message of the error.
  expect(() => integrate(f, a, b)).toThrow(new RangeError(code));
});

test("a function of rounded values ends with the noise that it has", () => {
  // Rounding to 13 digits turns the sine into tiny steps, which no finer division can smooth out.
  const sine = (x: number) => Number(Math.sin(x).toPrecision(13));
  const { value, evaluations } = integrate(sine, 0, 2 * Math.PI, 5e-5, 1e-12);
  expect(value).toBeCloseTo(0, 10);
  expect(evaluations).toBeLessThan(1000);
});

test("what cancels to nothing ends when it is exact beside its parts", () => {
  // The sine runs through 60 full periods, so the parts cancel and the result gives no scale to
  // measure the error by.
  const { value, evaluations } = integrate((x) => Math.sin(120 * Math.PI * x), 0, 1, 5e-5, 1e-12);
  expect(value).toBeCloseTo(0, 10);
  expect(evaluations).toBeLessThan(2000);
});

test("an integral within an integral asks for few values", () => {
  // Counts the calls of the inner function over all points of the outer integral.
  let calls = 0;
  const bell = (x: number) => {
    calls++;
    return Math.exp(-x * x);
  };
  // The inner integral is √π/2 for practical purposes, and y from 0 to 10 gives 50, hence 25√π.
  expect(integrateValue((y) => y * integrateValue(bell, 0, 10), 0, 10)).toBeCloseTo(
    25 * Math.sqrt(Math.PI),
    6,
  );
  expect(calls).toBeLessThan(10_000);
});

test("equal limits don't call the function", () => {
  const f = () => {
    throw new Error("called");
  };
  expect(integrate(f, 2, 2)).toEqual({ value: 0, error: 0, evaluations: 0 });
  // The same function does throw for different limits, which proves that the check above would
  // notice a call, and that the function's own error comes through.
  expect(() => integrate(f, 1, 2)).toThrow("called");
});
