import { expect, test } from "vitest";
import { rpnSolve } from "./solve.ts";

const thrower = () => {
  throw new Error("failed");
};
const tangent = (degrees: number) =>
  degrees % 180 === 90 ? Number.NaN : Math.tan((degrees * Math.PI) / 180);

test.each<[string, (x: number) => number, number, number, number]>([
  ["x² − 2 between the guesses", (x) => x * x - 2, 0, 3, Math.SQRT2],
  ["x² − 2 beyond the guesses", (x) => x * x - 2, 5, 6, Math.SQRT2],
  ["a double root", (x) => (x - 3) ** 2, 1, 2, 3],
  ["√x − 2 from outside its domain", (x) => Math.sqrt(x) - 2, -3, -1, 4],
  ["a root with a gap beside it", (x) => (Math.abs(x - 1.5) < 0.3 ? Number.NaN : x - 1), 0, 3, 1],
  ["the tangent, on from its pole", tangent, 80, 100, 180],
  ["a double root at 0", (x) => x * x, 1, 2, 0],
  ["one of many roots of |x − 5| = x − 5", (x) => Math.abs(x - 5) - (x - 5), 10, 12, 10],
  [
    "a tiny root beside a pole",
    (x) => (x === 0 ? Number.NaN : 2e-9 / x - 5e11 * x),
    2e6,
    -10,
    2e-10 / Math.sqrt(10),
  ],
  ["a root far out on a wave", Math.sin, 3141, 3142, 1000 * Math.PI],
])("finds %s", (_name, f, guess1, guess2, expected) => {
  const { x, found } = rpnSolve(f, guess1, guess2);
  const size = expected || 1;
  expect(x / size).toBeCloseTo(expected / size, 10);
  expect(found).toBe(true);
});

test("a guess that is a root is the answer, with the other guess before it", () => {
  const root = { fx: 0, found: true, signReversal: false };
  expect(rpnSolve((x) => x - 3, 3, 7)).toEqual({ x: 3, prev: 7, ...root });
  expect(rpnSolve((x) => x - 7, 3, 7)).toEqual({ x: 7, prev: 3, ...root });
});

test.each<[string, (x: number) => number, number, boolean]>([
  ["the pole of 1/(x − 2)", (x) => 1 / (x - 2), 2, true],
  ["a jump", (x) => (x < 2 ? -1 : 1), 2, true],
  ["the lowest point of x² + 1", (x) => x * x + 1, 0, false],
  ["no value anywhere", () => Number.NaN, 4, false],
  ["a function that fails", thrower, 4, false],
])("%s is no root", (_name, f, x, signReversal) => {
  expect(rpnSolve(f, 1, 4)).toMatchObject({ x: expect.closeTo(x, 6), found: false, signReversal });
});

test.each([0, 0.25])("xˣ, which far out has values only at whole numbers, isn't %d there", (value) => {
  expect(rpnSolve((x) => x ** x - value, -5, -6).found).toBe(false);
});
