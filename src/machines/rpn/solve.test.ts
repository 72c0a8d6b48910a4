/*
 * Gives rpnSolve small programs with two guesses and checks the place it returns, whether that
 * counts as a root, and whether a sign change without a zero is reported. The helpers make
 * functions that throw, have no value or know only doubles. One table holds roots and the next
 * holds places that must not pass for roots; the last test looks at the precision of the final
 * run.
 */
import { expect, test } from "vitest";
import { DecNum, noteDouble, piInUse } from "../../numeric/index.ts";
import { type ProgramFunction, rpnSolve } from "./solve.ts";

const thrower = () => {
  throw new Error("failed");
};
const noValue = new DecNum(Number.NaN);
/**
 * At 90° a rounded π would give a huge finite tangent, so the pole is made a point without a
 * value.
 */
const tangent: ProgramFunction = (degrees) =>
  degrees.mod(180).eq(90) ? noValue : degrees.times(piInUse()).div(180).tan();
const inDoubles =
  (f: (x: number) => number): ProgramFunction =>
  (x) => {
    noteDouble();
    return new DecNum(f(x.toNumber()));
  };

// Each row ends with the two guesses and the root. The tangent is about 5.67 at 80° and −5.67 at
// 100°, so the search first closes in on the pole at 90 and must then go on to 180.
test.each<[string, ProgramFunction, number, number, number]>([
  ["x² − 2 between the guesses", (x) => x.pow(2).minus(2), 0, 3, Math.SQRT2],
  ["x² − 2 beyond the guesses", (x) => x.pow(2).minus(2), 5, 6, Math.SQRT2],
  ["a double root", (x) => x.minus(3).pow(2), 1, 2, 3],
  ["√x − 2 from outside its domain", (x) => x.sqrt().minus(2), -3, -1, 4],
  ["a root with a gap beside it", (x) => (x.minus(1.5).abs().lt(0.3) ? noValue : x.minus(1)), 0, 3, 1],
  ["the tangent, on from its pole", tangent, 80, 100, 180],
  ["a double root at 0", (x) => x.pow(2), 1, 2, 0],
  ["one of many roots of |x − 5| = x − 5", (x) => x.minus(5).abs().minus(x.minus(5)), 10, 12, 10],
  [
    "a tiny root beside a pole",
    (x) => new DecNum("2e-9").div(x).minus(x.times("5e11")),
    2e6,
    -10,
    2e-10 / Math.sqrt(10),
  ],
  ["a root far out on a wave", (x) => x.sin(), 3141, 3142, 1000 * Math.PI],
  ["a root that the last digit tells from the next", (x) => x.tan().minus(83.58), 0, 0.001, Math.atan(83.58)],
  ["what only doubles know", inDoubles((x) => Math.tanh(x) - 0.5), 0, 2, Math.atanh(0.5)],
])("finds %s", (_name, f, guess1, guess2, expected) => {
  const { x, found } = rpnSolve(f, guess1, guess2);
  // Compares relative to the root: an absolute tolerance of 5e-11 would hide large errors in the
  // one near 6.3e-11. A root at 0 is compared as it is.
  const size = expected || 1;
  expect(x / size).toBeCloseTo(expected / size, 10);
  expect(found).toBe(true);
});

test("a guess that is a root is the answer, with the other guess before it", () => {
  const root = { fx: 0, found: true, signReversal: false };
  expect(rpnSolve((x) => x.minus(3), 3, 7)).toEqual({ x: 3, prev: 7, ...root });
  expect(rpnSolve((x) => x.minus(7), 3, 7)).toEqual({ x: 7, prev: 3, ...root });
});

// The last column is the expected sign reversal. Where nothing has a value, the second guess, 4,
// comes back.
test.each<[string, ProgramFunction, number, boolean]>([
  ["the pole of 1/(x − 2)", (x) => new DecNum(1).div(x.minus(2)), 2, true],
  ["a jump", (x) => new DecNum(x.lt(2) ? -1 : 1), 2, true],
  ["the lowest point of x² + 1", (x) => x.pow(2).plus(1), 0, false],
  ["no value anywhere", () => noValue, 4, false],
  ["a function that fails", thrower, 4, false],
])("%s is no root", (_name, f, x, signReversal) => {
  expect(rpnSolve(f, 1, 4)).toMatchObject({ x: expect.closeTo(x, 6), found: false, signReversal });
});

test.each([0, 0.25])("xˣ, which far out has values only at whole numbers, isn't %d there", (value) => {
  // (−5)^−5 = −0.00032 and (−6)^−6 ≈ 0.00002 differ in sign and are close to 0, yet there is no
  // value between them.
  expect(rpnSolve((x) => x.pow(x).minus(value), -5, -6).found).toBe(false);
});

test("the program runs last with its own digits, so that nothing longer stays in a register", () => {
  let digits = 0;
  const program: ProgramFunction = (x) => {
    digits = DecNum.precision;
    return x.pow(2).minus(2);
  };
  rpnSolve(program, 5, 6);
  // Holds the precision of the latest call only, so a search step with more digits after the final
  // run would show here.
  expect(digits).toBe(DecNum.precision);
});
