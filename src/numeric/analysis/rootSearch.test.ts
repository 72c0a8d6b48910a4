/*
 * Runs the searches on functions whose roots and extrema are known in closed form, apart from one
 * numeric constant. The cases start from one guess, from an interval with or without a guess, or
 * from two curves. They are chosen for gaps, poles, jumps, flat places and ends of domains, where
 * a plain change of sign misleads or is absent. The last table holds the searches that must throw.
 */
import { expect, test } from "vitest";
import { brentRoot, fMaxOn, fMinOn, intersectOn, rootOnInterval, solveFromGuess } from "./index.ts";

/** As on a calculator whose smallest number is 1ᴇ-99. */
const underflowing = (x: number) => (Math.abs(x) < 1e-99 ? 0 : x);

const undefinedEverywhere = () => Number.NaN;

// Each row is a name, f, the guess and the root. For √x − 2 the guess −5 gives NaN; the probes
// reach out by up to the guess's size, and the one at 0 finds −2, so the widening search runs
// before the secant steps.
test.each([
  ["x² − 2", (x: number) => x * x - 2, 1, Math.SQRT2],
  ["a steep line", (x: number) => 1e12 * (x * x - 2), 1, Math.SQRT2],
  ["tan x, past its pole", Math.tan, 2, Math.PI],
  ["√x − 2 from outside its domain", (x: number) => Math.sqrt(x) - 2, -5, 4],
  ["ln x + 3, positive until just before it ends", (x: number) => Math.log(x) + 3, 5, Math.exp(-3)],
  ["√(x − 2), whose root is where it ends", (x: number) => Math.sqrt(x - 2), 5, 2],
  ["1/x − 5, above zero only in a narrow place", (x: number) => 1 / x - 5, 3, 0.2],
  ["x·ln x, which is too small beside 0", (x: number) => underflowing(x * Math.log(x)), 0.1, 1],
  ["ln(x² − 3), whose nearer root is beside a gap", (x: number) => Math.log(x * x - 3), 10, 2],
  ["ln(x² − 3), from where a step leads over the gap", (x: number) => Math.log(x * x - 3), 30, 2],
  ["e^x − 1E6", (x: number) => Math.exp(x) - 1e6, 0, 6 * Math.LN10],
  ["a wave, downhill past nearer roots", (x: number) => Math.cos(x / 16) - 0.8, 48, 16 * Math.acos(0.8)],
])("solving %s", (_name, f, guess, expected) => {
  const { x, bracketed } = solveFromGuess(f, guess);
  expect(x).toBeCloseTo(expected, 13);
  expect(bracketed).toBe(true);
});

test("a function without a root gives the point nearest to one", () => {
  const { x, leftMinusRight, bracketed } = solveFromGuess((x) => x * x + 1, 3);
  // Near its lowest point f is flat: x off by 1e-7 changes f by only 1e-14, so x is held to fewer
  // digits than the height.
  expect(x).toBeCloseTo(0, 6);
  expect(leftMinusRight).toBeCloseTo(1, 12);
  expect(bracketed).toBe(false);
  // The jump at 1 changes the sign without a zero, which must not count as bracketed.
  expect(solveFromGuess((x) => (x < 1 ? -1 : 1), 0).bracketed).toBe(false);
  expect(solveFromGuess((x) => Math.sqrt(x + 1) + 1, -5)).toEqual({
    x: -1,
    leftMinusRight: 1,
    bracketed: false,
  });
  expect(solveFromGuess((x) => Math.cos(x) + 2, 2).x).toBeCloseTo(Math.PI, 6);
});

test("bounds hold the search", () => {
  // π is nearer to 4 but lies outside [5, 7].
  expect(solveFromGuess(Math.sin, 4, 5, 7).x).toBeCloseTo(2 * Math.PI, 13);
});

test("a graph's root is the one nearest the guess, poles aside", () => {
  expect(rootOnInterval(Math.sin, 1, 10, 6)).toBeCloseTo(2 * Math.PI, 13);
  // The bounds may come in reverse order. The pole at π/2 is only 0.03 from the guess, yet π has
  // to win.
  expect(rootOnInterval(Math.tan, 4, 1, 1.6)).toBeCloseTo(Math.PI, 13);
  expect(rootOnInterval((x) => Math.log(x) + 5, 0, 10)).toBeCloseTo(Math.exp(-5), 13);
  // Halving this cell meets the pole itself, where f has no value; the root behind it still counts.
  expect(rootOnInterval((x) => (x === 0 ? Number.NaN : 1 / x + 2), -1.005, 0.995, 0)).toBeCloseTo(-0.5, 13);
});

test.each([
  ["(x − 0.1234)²", (x: number) => (x - 0.1234) ** 2, -1, 2, 0.1234],
  ["|x − 3|", (x: number) => Math.abs(x - 3), 0, 7, 3],
  [
    "(x − 2)⁴, all rounding around 2",
    (x: number) => x ** 4 - 8 * x ** 3 + 24 * x * x - 32 * x + 16,
    0.1,
    5,
    2,
  ],
  ["(x − 3)²eˣ, lower at a bound", (x: number) => (x - 3) ** 2 * Math.exp(x), -50, 20, 3],
  ["1 − cos(x + 0.27), with the rounding of 1", (x: number) => 1 - Math.cos(x + 0.27), -3.3, 3.3, -0.27],
  ["1 − cos x, at the root nearest the guess", (x: number) => 1 - Math.cos(x), -1, 14, 2 * Math.PI],
])("%s touches zero", (_name, f, lo, hi, expected) => {
  // Three digits, because (x − 2)⁴ is 1e-16 at 2.0001, far below the rounding of terms as large as
  // 96.
  expect(rootOnInterval(f, lo, hi)).toBeCloseTo(expected, 3);
});

test("an intersection lies on both curves", () => {
  const { x, y } = intersectOn(Math.cos, (x) => x, 0, 1);
  expect(x).toBeCloseTo(0.739085133215161, 14);
  expect(y).toBeCloseTo(x, 14);
});

test("extrema, at the ends as well", () => {
  // An error of 1e-8 in x adds 1e-16 to y, which vanishes beside 5, so y can be compared exactly.
  expect(fMinOn((x) => (x - 1.234) ** 2 - 5, 10, 0)).toEqual({ x: expect.closeTo(1.234, 7), y: -5 });
  expect(fMaxOn(Math.sin, 0, 3).x).toBeCloseTo(Math.PI / 2, 7);
  expect(fMaxOn(Math.exp, 0, 1)).toEqual({ x: expect.closeTo(1, 6), y: expect.closeTo(Math.E, 6) });
  // Every point of a constant is a minimum, so the guess decides.
  const level = fMinOn(() => 3, 0, 10, 4);
  expect(Math.abs(level.x - 4)).toBeLessThanOrEqual(0.05);
  const equalMinima = fMinOn((x) => (x * x - 1) ** 2, -2, 2, 0.9);
  expect(equalMinima.x).toBeCloseTo(1, 7);
});

test.each([
  ["NO SIGN CHNG", () => rootOnInterval(Math.tan, 1, 2)],
  ["NO SIGN CHNG", () => rootOnInterval(Math.exp, 0, 25)],
  ["NO SIGN CHNG", () => rootOnInterval((x) => x * x + 1, -1e6, 1e6)],
  ["NO SIGN CHNG", () => brentRoot((x) => x * x + 1, -1, 1)],
  ["BAD GUESS", () => solveFromGuess(undefinedEverywhere, 0)],
  ["DOMAIN", () => solveFromGuess(Math.sin, 0, 2, 1)],
  ["DOMAIN", () => fMinOn(undefinedEverywhere, 0, 1)],
])("%s", (code, search) => {
  expect(search).toThrow(new RangeError(code));
});
