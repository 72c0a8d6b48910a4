/*
 * Checks which places rootsInWindow and extremaInWindow report for curves that are hard to sample,
 * and which they leave out. The rows of each table pair a curve with its expected places from left
 * to right, mostly in the window from −6.3 to 6.3, and expectPlaces compares the two lists.
 */
import { expect, test } from "vitest";
import { extremaInWindow, rootsInWindow } from "./windowSearch.ts";

const { PI, SQRT2, sqrt, abs, sin, cos, tan, floor, log, cbrt } = Math;

type Curve = readonly [name: string, f: (x: number) => number, places: readonly number[]];

/**
 * Twelve significant digits, not decimals: a root at 0 has to be exactly 0, since even 1e-17 gives
 * another text. The number and the order of the places count too.
 */
const expectPlaces = (found: readonly number[], places: readonly number[]) => {
  expect(found.map((x) => x.toPrecision(12))).toEqual(places.map((x) => x.toPrecision(12)));
};

test.each<Curve>([
  ["x²−2", (x) => x * x - 2, [-SQRT2, SQRT2]],
  ["a touching root", (x) => (x - 0.05) ** 2, [0.05]],
  ["a touching root between two digits", (x) => x * x - (2 * x) / 3 + 1 / 9, [1 / 3]],
  ["a curve that only comes near", (x) => x * x + 1e-9, []],
  ["a pole", (x) => 1 / x, []],
  ["a triple root", (x) => x ** 3 - 3 * x ** 2 + 3 * x - 1, [1]],
  ["a fourfold root", (x) => x ** 4 - 4 * x ** 3 + 6 * x ** 2 - 4 * x + 1, [1]],
  ["both ends of a domain", (x) => sqrt(9 - x * x), [-3, 3]],
  ["ends of a domain between two doubles", (x) => sqrt(2 - x * x), [-SQRT2, SQRT2]],
  ["a domain that begins off the samples", (x) => sqrt(x - 0.7), [0.7]],
  ["a domain that ends above the axis", (x) => sqrt(x - 0.7) + 1e-4, []],
  ["a crossing next to the end of a domain", (x) => log(x) + 7, [Math.exp(-7)]],
  ["a steep curve", (x) => cbrt(x - 0.1), [0.1]],
  ["a curve that lies on the axis for a while", (x) => (abs(x) < 1 ? 0 : x), [-1]],
  ["roots between the samples", (x) => (x - 0.501) * (x - 0.502), [0.501, 0.502]],
  ["jumps across the axis and toward it", (x) => floor(x) + 0.5, []],
  ["a staircase that lies on the axis from 1 to 2", (x) => floor(x) - 1, [1]],
])("roots: %s", (_, f, places) => {
  // This curve is −1 at −1 itself and 0 only just to the right of it, so no place is compared,
  // only that the whole stretch counts as one root.
  if (places[0] === -1) {
    expect(rootsInWindow(f, -6.3, 6.3)).toHaveLength(1);
  } else expectPlaces(rootsInWindow(f, -6.3, 6.3), places);
});

test("roots in other windows", () => {
  expectPlaces(
    rootsInWindow((x) => x ** 3 - 3 * x ** 2 + 3 * x - 1, -10, 10),
    [1],
  );
  // Beyond about |x| = 27.3 this underflows to exactly 0, so many samples are 0 without being
  // roots.
  expectPlaces(
    rootsInWindow((x) => Math.exp(-x * x), -100, 100),
    [],
  );
  // All heights here are below 1e-12, so a tolerance that ignored the size of the window would
  // take the whole curve for 0.
  expectPlaces(
    rootsInWindow((x) => x * x - 2e-14, 0, 1e-6),
    [SQRT2 * 1e-7],
  );
});

test("roots at the very ends of a window", () => {
  // In doubles sin π is about 1.2e-16, with the same sign as just inside the window, so no change
  // of sign gives the outer roots away.
  expectPlaces(rootsInWindow(sin, -PI, PI), [-PI, 0, PI]);
  expectPlaces(rootsInWindow(tan, -PI, PI), [-PI, 0, PI]);
});

// The ends of the window are no extrema: x³−3x is far higher at 6.3 than at −1, yet only −1
// counts. The samples are 12.6/756 = 1/60 apart, so the maximum of √x−10x at 0.0025 lies well
// inside the first cell after 0.
test.each<["min" | "max", ...Curve]>([
  ["max", "sin x", sin, [(-3 * PI) / 2, PI / 2]],
  ["min", "sin x", sin, [-PI / 2, (3 * PI) / 2]],
  ["min", "x⁶−3", (x) => x ** 6 - 3, [0]],
  ["min", "(x−1)⁴", (x) => (x - 1) ** 4, [1]],
  ["min", "(x−1/3)⁶+1", (x) => (x - 1 / 3) ** 6 + 1, [1 / 3]],
  ["min", "x⁶⁰−3", (x) => x ** 60 - 3, [0]],
  ["min", "1.5(eˣ−x)+6.5", (x) => 1.5 * (Math.exp(x) - x) + 6.5, [0]],
  ["max", "x³−3x", (x) => x ** 3 - 3 * x, [-1]],
  ["min", "|x−0.7|", (x) => abs(x - 0.7), [0.7]],
  ["min", "a lopsided tip", (x) => (x > 0.7 ? x - 0.7 : 2 * (0.7 - x)), [0.7]],
  ["min", "√|x|", (x) => sqrt(abs(x)), [0]],
  ["max", "a staircase", floor, []],
  ["max", "a saw", (x) => x - floor(x), []],
  ["max", "a pole", (x) => 1 / (x - 0.1), []],
  ["min", "a line", (x) => x, []],
  ["min", "a constant", () => 3, []],
  ["min", "a line with rounding", (x) => sin(x) ** 2 + cos(x) ** 2, []],
  ["max", "√x−10x, next to the end of its domain", (x) => sqrt(x) - 10 * x, [0.0025]],
])("%s of %s", (kind, _, f, places) => {
  expectPlaces(extremaInWindow(f, -6.3, 6.3, kind), places);
});
