/*
 * Checks the least-squares fits on data whose coefficients are known beforehand. Polynomials and
 * reciprocals must match exactly, while curves fitted through logarithms need only come close. The
 * other tests cover zero weights, the error code for each kind of bad input, and the scaled
 * integers behind the logarithms.
 */
import { expect, test } from "vitest";
import { inverseFit, polyFit, transformedFit } from "./decimalFits.ts";
import { exactLogarithms } from "./exactLogarithms.ts";

test("points on a line give its exact coefficients", () => {
  // The mean of y is 4, so syy is 4 + 0 + 4 = 8.
  expect(polyFit([1, 2, 3], [2, 4, 6], undefined, 1)).toEqual({ c: [0, 2], sse: 0, syy: 8, r: 1, n: 3 });
});

test("a fifth-degree polynomial comes back digit for digit (NIST Wampler1)", () => {
  const xs = Array.from({ length: 21 }, (_, x) => x);
  // The largest y is 3368421, so every sum here is a whole number that a double holds exactly.
  const ys = xs.map((x) => 1 + x + x ** 2 + x ** 3 + x ** 4 + x ** 5);
  expect(polyFit(xs, ys, undefined, 5)).toMatchObject({ c: [1, 1, 1, 1, 1, 1], sse: 0 });
});

test("a point of weight 0 does not count", () => {
  expect(polyFit([1, 2, 9], [3, 5, 0], [1, 1, 0], 1)).toMatchObject({ c: [1, 2], n: 2 });
  // Without the weightless point two different x remain, too few for the three coefficients of a
  // parabola.
  expect(() => polyFit([1, 2, 9], [3, 5, 0], [1, 1, 0], 2)).toThrow(new RangeError("STAT"));
});

test("curves that are lines in disguise", () => {
  const xs = [1, 2, 4, 5];
  // The reciprocals of 1, 2, 4 and 5 are finite decimals, so exact equality can be asked.
  expect(
    inverseFit(
      xs,
      xs.map((x) => 3 + 2 / x),
    ),
  ).toEqual({ a: 3, b: 2, r: 1 });
  for (const [kind, curve] of [
    ["ln", (x: number) => 3 + 2 * Math.log(x)],
    ["exp", (x: number) => 3 * Math.exp(2 * x)],
    ["pow", (x: number) => 3 * x ** 2],
  ] as const) {
    const { a, b, r } = transformedFit(kind, xs, xs.map(curve));
    // The curve's values are already rounded to doubles, so only 13 decimals are compared.
    expect(a, kind).toBeCloseTo(3, 13);
    expect(b, kind).toBeCloseTo(2, 13);
    expect(r, kind).toBeCloseTo(1, 13);
  }
});

test.each([
  ["STAT", () => polyFit([1, 1, 2], [1, 2, 3], undefined, 2)],
  ["DOMAIN", () => inverseFit([0, 1], [1, 2])],
  ["DOMAIN", () => transformedFit("exp", [1, 2], [1, 0])],
  ["DOMAIN", () => transformedFit("ln", [-1, 2], [1, 2])],
  ["DOMAIN", () => polyFit([1, 2], [1, Number.NaN], undefined, 1)],
  ["DIM MISMATCH", () => polyFit([1, 2], [1, 2], [1], 1)],
])("%s for data outside the curve's reach", (code, fit) => {
  expect(fit).toThrow(new RangeError(code));
});

test("logarithms have 100 decimals", () => {
  // Digits without the decimal point: ln 2 times 10^100, to match an exponent of -100.
  const ln2 =
    "6931471805599453094172321214581765680755001343602552541206800094933936219696947156058633269964186875";
  const ln10 =
    "23025850929940456840179914546843642076011014886287729760333279009675726096773524802359972050895982983";
  const { integers, exponent } = exactLogarithms([2, 1e-300, 1, 0.7]);
  // Subtracts as bigints first, since a double would lose the last digits that are being compared.
  const distance = (i: number, text: string) => Math.abs(Number(integers[i]! - BigInt(text)));
  expect(exponent).toBe(-100);
  expect(distance(0, ln2)).toBeLessThan(10);
  // Multiplying the cut-off text by 300 multiplies its error too, hence the wider limit.
  expect(distance(1, `${BigInt(ln10) * -300n}`)).toBeLessThan(1000);
  expect(distance(2, "0")).toBeLessThan(10);
  expect(Number(integers[3]) / 1e100).toBeCloseTo(Math.log(0.7), 15);
});
