/*
 * Checks the search for points of interest on curves whose answers can be worked out by hand, with
 * an eye to false finds: poles, jumps, level pieces and rounding.
 */
import { expect, test } from "vitest";
import { findImplicitIntercepts, findIntersections, findPois, findPoisOfY, type GraphPoi } from "./index.ts";

/**
 * With 600 steps over a width of 20, samples lie 1/30 apart, so whole numbers such as 2 (step 360)
 * fall on a sample.
 */
const VIEW = { x0: -10, x1: 10, y0: -7, y1: 7 };
const { PI } = Math;

/**
 * Sorted text makes the order of the finds irrelevant, and seven decimals hide the last digits of
 * a search.
 */
const brief = (points: readonly GraphPoi[]) =>
  points.map(({ type, x, y }) => `${type} ${+x.toFixed(7)},${+y.toFixed(7)}`).sort();

// The piecewise rows show that the value at the place itself decides: x − 1 runs to 0 at 1 in
// both, but {x < 1: …} is 2 there and has no zero, while {x ≤ 1: …} is 0 and has one.
test.each<[string, (x: number) => number, readonly string[]]>([
  ["x² − 4", (x) => x * x - 4, ["min 0,-4", "yint 0,-4", "zero -2,0", "zero 2,0"]],
  ["x²", (x) => x * x, ["min 0,0", "yint 0,0", "zero 0,0"]],
  [
    "−(x − 1)² + 2",
    (x) => 2 - (x - 1) ** 2,
    ["max 1,2", "yint 0,1", "zero -0.4142136,0", "zero 2.4142136,0"],
  ],
  ["1/x", (x) => (x === 0 ? Number.NaN : 1 / x), []],
  ["√x", Math.sqrt, ["yint 0,0", "zero 0,0"]],
  ["(x − 1.7)^0.1", (x) => (x - 1.7) ** 0.1, ["zero 1.7,0"]],
  ["(x − √2)^0.1", (x) => (x - Math.SQRT2) ** 0.1, ["zero 1.4142136,0"]],
  ["∛(x − 1.7)", (x) => Math.cbrt(x - 1.7), ["yint 0,-1.1934832", "zero 1.7,0"]],
  ["{x < 1: x − 1, x + 1}", (x) => (x < 1 ? x - 1 : x + 1), ["yint 0,-1"]],
  ["{x < 0.3: x − 0.3, 2}", (x) => (x < 0.3 ? x - 0.3 : 2), ["yint 0,-0.3"]],
  ["{x ≤ 1: x − 1, x + 1}", (x) => (x <= 1 ? x - 1 : x + 1), ["yint 0,-1", "zero 1,0"]],
  [
    "{x < 2: (x − 2)², √(x − 2)}",
    (x) => (x < 2 ? (x - 2) ** 2 : Math.sqrt(x - 2)),
    ["min 2,0", "yint 0,4", "zero 2,0"],
  ],
  ["{x < 0: x²/4, √x}", (x) => (x < 0 ? x ** 2 / 4 : Math.sqrt(x)), ["min 0,0", "yint 0,0", "zero 0,0"]],
  ["3", () => 3, ["yint 0,3"]],
  ["0", () => 0, ["yint 0,0"]],
  ["min(x, 1)", (x) => Math.min(x, 1), ["yint 0,0", "zero 0,0"]],
  ["sec² x − tan² x", (x) => 1 / Math.cos(x) ** 2 - Math.tan(x) ** 2, ["yint 0,1"]],
])("y = %s", (_name, f, expected) => {
  expect(brief(findPois(f, VIEW, "id"))).toEqual(expected);
});

// This is (x − 5)⁴ multiplied out: at 5, terms as large as 3750 cancel, and nearby only rounding
// is left.
test("rounding around a flat low is no second zero", () => {
  const points = findPois((x) => x ** 4 - 20 * x ** 3 + 150 * x * x - 500 * x + 625, VIEW, "id");
  expect(points.filter(({ type }) => type === "zero").map(({ x }) => x)).toEqual([5]);
});

// Neither function has a value at 0, so the edge of the domain is what gets tested there.
test.each([0.001, 1, 1000])("sin(1/x) and x/|x| have no zero at 0 in a view %d wide", (x1) => {
  const view = { x0: -x1, x1, y0: -x1, y1: x1 };
  const waves = (x: number) => (x === 0 ? Number.NaN : Math.sin(1 / x));
  const zeros = [waves, (x: number) => x / Math.abs(x)].flatMap((f) => findPois(f, view, "id"));
  expect(zeros.filter(({ type, x }) => type === "zero" && x === 0)).toEqual([]);
});

test("a wave has its zeros, highs and lows", () => {
  const points = findPois(Math.sin, VIEW, "id");
  const xs = (type: string) =>
    points
      .filter((point) => point.type === type)
      .map(({ x }) => x)
      .sort((a, b) => a - b);
  // Highs are compared less closely than zeros, since a curve is level around them and its values
  // hardly tell neighbouring places apart.
  expect(xs("zero")).toEqual([-3, -2, -1, 0, 1, 2, 3].map((k) => expect.closeTo(k * PI, 9)));
  expect(xs("max")).toEqual([-1.5, 0.5, 2.5].map((k) => expect.closeTo(k * PI, 6)));
  expect(points.filter(({ type }) => type === "min").every(({ y }) => y === -1)).toBe(true);
});

// The roles swap: y² − 1 is 0 at y = ±1, which gives the two `yint`, and its value at y = 0 gives
// the `xint`.
test("x = y² − 1 turns in its leftmost point", () => {
  expect(brief(findPoisOfY((y) => y * y - 1, VIEW, "id"))).toEqual([
    "min -1,0",
    "xint -1,0",
    "yint 0,-1",
    "yint 0,1",
  ]);
});

// (x − 0.01)² touches 0 between two samples without a change of sign, and √(25 − x²) ends where it
// meets the axis. Curves that coincide have no single meeting point.
test.each<[string, (x: number) => number, (x: number) => number, readonly string[]]>([
  ["x and −x", (x) => x, (x) => -x, ["cross 0,0"]],
  ["x² and x + 2", (x) => x * x, (x) => x + 2, ["cross -1,1", "cross 2,4"]],
  ["(x − 0.01)² and 0", (x) => (x - 0.01) ** 2, () => 0, ["cross 0.01,0"]],
  ["√(25 − x²) and 0", (x) => Math.sqrt(25 - x * x), () => 0, ["cross -5,0", "cross 5,0"]],
  ["x and x + 1", (x) => x, (x) => x + 1, []],
  ["{x < 2: x, 5} and 2", (x) => (x < 2 ? x : 5), () => 2, []],
  ["x and x", (x) => x, (x) => x, []],
  ["1/x and −1/x", (x) => 1 / x, (x) => -1 / x, []],
])("the intersections of %s", (_name, f, g, expected) => {
  expect(brief(findIntersections(f, g, VIEW, ["a", "b"]))).toEqual(expected);
});

test("a circle meets each axis twice", () => {
  expect(brief(findImplicitIntercepts((x, y) => x * x + y * y - 4, VIEW, "id"))).toEqual([
    "xint -2,0",
    "xint 2,0",
    "yint 0,-2",
    "yint 0,2",
  ]);
});
