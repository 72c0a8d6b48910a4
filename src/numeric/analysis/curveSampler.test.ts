/*
 * Checks the polylines that the three samplers return: where they break, where they end and which
 * points they hold. Function curves are sampled over a window split into columns, parametric and
 * polar ones over a range with a fixed step. Several tests look at the drawn points, while others
 * wrap f to record the places or the number of its evaluations.
 */
import { expect, test } from "vitest";
import { sampleFunction, sampleParametric, samplePolar } from "./index.ts";

const WINDOW = { xmin: -10, xmax: 10, ymin: -10, ymax: 10 };
const SCREEN = { pixelH: 165, maxDepth: 8 };

// The last number of a row is the count of unbroken pieces: tan x has poles at ±π/2, ±3π/2 and
// ±5π/2 within ±10, so 7 pieces. The staircase jumps at −6, −1, 4 and 9, so 5.
test.each([
  ["1/x breaks at its pole", (x: number) => 1 / x, 2],
  ["tan x breaks at six poles", Math.tan, 7],
  ["a staircase breaks at every jump", (x: number) => Math.floor((x + 1) / 5), 5],
  ["a steep line stays whole", (x: number) => 1000 * x, 1],
  ["nothing is drawn where nothing is defined", () => Number.NaN, 0],
])("%s", (_name, f, pieces) => {
  expect(sampleFunction(f, WINDOW, 265, SCREEN)).toHaveLength(pieces);
});

test.each([
  ["1/x", (x: number) => 1 / x, -844.2654, 123.5489, 338],
  ["tan x", Math.tan, -125.9, 216.96, 120],
])("a column of %s that ran out of evaluations doesn't bridge its pole", (_name, f, xmin, xmax, top) => {
  const options = { maxDepth: 9, pixelH: 896, columnBudget: 128, edgeDepth: 60 };
  const pieces = sampleFunction(f, { xmin, xmax, ymin: -top, ymax: top }, 1280, options);
  // A bridge is a point outside the window whose predecessor in the same piece has the other sign.
  const bridges = pieces.flatMap((piece) =>
    piece.filter(([, y], i) => i > 0 && Math.abs(y) > top && y * piece[i - 1]![1] < 0),
  );
  expect(bridges).toEqual([]);
});

test("a level line needs only the ends of the columns", () => {
  const [segment] = sampleFunction(() => 1, WINDOW, 100);
  // 100 columns have 101 ends. The probes inside the columns are evaluated but not drawn while
  // they stay on the line.
  expect(segment).toHaveLength(101);
  expect(segment!.at(-1)).toEqual([10, 1]);
});

test("far values are held near the window", () => {
  const heights = sampleFunction((x) => 1e30 * x, WINDOW, 10)[0]!.map(([, y]) => Math.abs(y));
  // The limit lies 10000 window heights beyond the window's edge: 10 + 10000 · 20 = 200010.
  expect(Math.max(...heights)).toBe(10 + 1e4 * 20);
});

test("a curve reaches the edge of its domain when asked to", () => {
  const edge = (edgeDepth: number) =>
    sampleFunction((x) => Math.sqrt(x - 1 / 3), WINDOW, 20, { maxDepth: 2, pixelH: 1000, edgeDepth })[0]![0]!;
  // The columns are 1 wide and two halvings leave steps of 0.25, so 0.5 is the first sample right
  // of 1/3. Only the search for the edge gets closer.
  expect(edge(0)[0]).toBe(0.5);
  expect(edge(60)).toEqual([expect.closeTo(1 / 3, 12), expect.closeTo(0, 6)]);
});

test.each([320, 390, 1280, 1366])("%d columns meet a whole number exactly or not at all", (columns) => {
  const missed: number[] = [];
  const f = (x: number) => {
    const distance = Math.abs(x - Math.round(x));
    // Exact hits are fine. Only a place beside a whole number by a rounding error counts as
    // missed.
    if (distance > 0 && distance < 1e-9) missed.push(x);
    return Math.sin(x);
  };
  for (const shift of [0, 37, 101]) {
    // Moves the window by whole columns, so that its left end is mostly no whole number.
    const xmin = -10 + (20 / columns) * shift;
    sampleFunction(f, { ...WINDOW, xmin, xmax: xmin + 20 }, columns, { edgeDepth: 60 });
  }
  expect(missed).toEqual([]);
});

test.each([
  ["a common factor", (x: number) => (x * x - 4) / (x * x - 5 * x + 6), 2, -4],
  ["a double one", (x: number) => (1 - Math.cos(x)) / x ** 2, 0, 0.5],
])("beside the hole of %s, rounding isn't drawn", (_name, f, hole, limit) => {
  for (const columns of [320, 390, 1280, 1366, 1920]) {
    const points = sampleFunction(f, WINDOW, columns, { pixelH: 800, edgeDepth: 60 }).flat();
    const beside = points.filter(([x]) => Math.abs(x - hole) < 0.01).map(([, y]) => Math.abs(y - limit));
    // Near 2 the first curve is (x + 2)/(x − 3) with slope −5, so within 0.01 it strays from −4 by
    // about 0.05 on its own. A larger distance than 0.1 comes from rounding.
    expect(Math.max(0, ...beside), `${columns} columns`).toBeLessThan(0.1);
  }
});

test.each([
  ["(−2)^x", (x: number) => (Number.isInteger(x) ? (-2) ** x : Number.NaN)],
  ["x^x left of 0", (x: number) => (Number.isInteger(x) && x < 0 ? x ** x : Number.NaN)],
])("%s is a dot at every whole x, and no line", (_name, f) => {
  // At 132 a column is 264/265 wide, hardly less than the distance between two dots.
  for (const half of [6.6, 10, 132]) {
    const window = { ...WINDOW, xmin: -half, xmax: half };
    const pieces = sampleFunction(f, window, 265, { ...SCREEN, showsDots: true });
    const whole = Array.from({ length: 2 * Math.floor(half) + 1 }, (_, i) => i - Math.floor(half));
    const ends = pieces.map((piece) => [piece[0]![0], piece.at(-1)![0]] as const);
    // A dot is a short line centred on its x, so the middle of its ends is compared. Adding 0
    // turns −0 into 0, which toEqual tells apart.
    expect(ends.map(([from, to]) => (from + to) / 2 + 0)).toEqual(whole.filter((x) => Number.isFinite(f(x))));
    expect(Math.max(...ends.map(([from, to]) => to - from))).toBeLessThan((2 * half) / 265);
  }
});

test("a wild column ends within its budget", () => {
  let calls = 0;
  const f = (x: number) => {
    calls++;
    return Math.sin(1e9 * x);
  };
  sampleFunction(f, WINDOW, 10, { maxDepth: 30, columnBudget: 128 });
  // The budget of 128 ends the halving, but the uniform walk after it evaluates further: up to 64
  // steps for a whole column, each with perhaps one more sample to tell a jump.
  expect(calls).toBeLessThan(10 * 3 * 128);
});

test("a parameter curve ends at the last value, however fine its step", () => {
  const line = (step: number) =>
    sampleParametric(
      (t) => t,
      (t) => 2 * t,
      0,
      1,
      step,
    )[0]!;
  // The fourth place is written as 3 * 0.3 because that product isn't exactly 0.9 in doubles.
  expect(line(0.3).map(([x]) => x)).toEqual([0, 0.3, 0.6, 3 * 0.3, 1]);
  const fine = line(1e-9);
  // 100000 steps have 100001 points, and one more is drawn if rounding keeps the last step from
  // meeting tmax.
  expect(fine.length).toBeLessThanOrEqual(100002);
  expect(fine.at(-1)).toEqual([1, 2]);
  expect(fine[50000]![0]).toBeCloseTo(0.5, 12);
  expect(sampleParametric(Math.cos, Math.sin, 0, 1, 0)).toEqual([]);
});

test("r = 1 is a circle in every angle unit", () => {
  for (const [unit, turn] of [
    ["DEG", 360],
    ["GRAD", 400],
    ["RAD", 2 * Math.PI],
  ] as const) {
    // Steps of a quarter turn put point 1 at the top of the circle and the last one back at (1,
    // 0).
    const [circle] = samplePolar(() => 1, 0, turn, turn / 4, unit);
    expect(circle![1]).toEqual([expect.closeTo(0, 14), 1]);
    expect(circle!.at(-1)).toEqual([1, expect.closeTo(0, 14)]);
  }
});
