/*
 * Traces known equations in one fixed view and holds the returned lines against the exact curves.
 * A helper counts the evaluations of each run, so lines, loose points and cost come from the same
 * trace. The distance of the points shows accuracy only; the number or length of the lines shows
 * that nothing is missing.
 */
import { expect, test } from "vitest";
import { traceImplicit } from "./traceImplicit.ts";

const VIEW = { x0: -10, x1: 10, y0: -7, y1: 7 };
const SIZE = { W: 1000, H: 700 };
/**
 * A pixel in graph units on both axes, 20 / 1000 = 14 / 700; it must follow when the view or the
 * size changes.
 */
const PIXEL = 0.02;

type Plane = (x: number, y: number) => number;

function trace(F: Plane, budget?: number) {
  let evaluations = 0;
  const counted: Plane = (x, y) => {
    evaluations++;
    return F(x, y);
  };
  const lines = traceImplicit(counted, VIEW, SIZE, { budget });
  return { lines, points: lines.flat(), evaluations };
}

test.each<[string, Plane, number, (x: number, y: number) => number]>([
  ["a circle", (x, y) => x * x + y * y - 4, 1, (x, y) => Math.hypot(x, y) - 2],
  ["a small circle", (x, y) => x * x + y * y - 0.01, 1, (x, y) => Math.hypot(x, y) - 0.1],
  ["a hyperbola", (x, y) => x * y - 1, 2, (x, y) => Math.min(Math.abs(y - 1 / x), Math.abs(x - 1 / y))],
  ["a square of a line", (x, y) => (x - y) ** 2, 1, (x, y) => x - y],
  [
    "a pair less than a pixel apart",
    (x, y) => Math.exp(x) - y * y,
    2,
    (x, y) => Math.abs(y) - Math.exp(x / 2),
  ],
  ["a root beside its edge", (x, y) => Math.sqrt(x) - y, 1, (x, y) => y - Math.sqrt(x)],
])("%s is one line for each of its branches", (_name, F, branches, distance) => {
  const { lines, points } = trace(F);
  expect(lines).toHaveLength(branches);
  // A point at x < 0 makes the distance to the root NaN, and with it the maximum, so the check
  // fails.
  expect(Math.max(...points.map(([x, y]) => Math.abs(distance(x, y))))).toBeLessThan(PIXEL / 4);
});

test.each<[string, Plane, number, number]>([
  ["between poles", (x, y) => Math.tan(x * x + y * y) - 1, Math.PI / 4, Math.PI],
  ["that F only touches", (x, y) => Math.sin(x * x + y * y) - 1, Math.PI / 2, 2 * Math.PI],
])("dozens of circles %s are whole, and all there is", (_name, F, first, period) => {
  const { lines, points } = trace(F);
  // The radii must reach past the corners of the view, about 12.2 from the centre; the last one
  // for tan is about 13.6.
  const radii = Array.from({ length: 60 }, (_, index) => Math.sqrt(first + index * period));
  const beside = points.map(([x, y]) => Math.min(...radii.map((r) => Math.abs(Math.hypot(x, y) - r))));
  expect(Math.max(...beside)).toBeLessThan(PIXEL / 4);
  const isInside = ([x, y]: readonly [number, number]) => Math.hypot(x, y) < VIEW.y1;
  const steps = lines
    .filter((line) => line.every(isInside))
    .flatMap((line) => line.slice(1).map(([x, y], i) => Math.hypot(x - line[i]![0], y - line[i]![1])));
  const around = radii.filter((r) => r < VIEW.y1).map((r) => 2 * Math.PI * r);
  const sum = (lengths: readonly number[]) => lengths.reduce((total, length) => total + length, 0);
  // Distances alone would accept a circle that is missing or drawn twice; the total length, within
  // 0.005 of its exact share, doesn't.
  expect(sum(steps) / sum(around)).toBeCloseTo(1, 2);
});

test("a closed curve ends where it began", () => {
  const [line] = trace((x, y) => x * x + y * y - 4).lines;
  const [[ax, ay], [bx, by]] = [line![0]!, line!.at(-1)!];
  expect(Math.hypot(ax - bx, ay - by)).toBeLessThan(PIXEL / 50);
});

test.each<[string, Plane]>([
  ["a pole", (x, y) => 1 / (x - y)],
  ["a jump", (x, y) => (x > y ? 1 : -1)],
  ["a low value that isn't 0", (x, y) => (x - y) ** 2 + 1e-3],
  ["nothing defined", () => Number.NaN],
])("%s is no curve", (_name, F) => {
  expect(trace(F).lines).toEqual([]);
});

test("work stays near the budget", () => {
  const wild: Plane = (x, y) => Math.sin(50 * x * y);
  // The first grid is evaluated whatever the budget: 12-pixel cells have 85 × 60 = 5,100 corners.
  expect(trace(wild, 1).evaluations).toBeLessThan(126 * 89 * 8);
  // The budget is compared before a cell is split, not within a search along an edge, so some
  // excess is normal.
  expect(trace(wild, 160_000).evaluations).toBeLessThan(1.5 * 160_000);
  expect(trace((x, y) => x * x + y * y - 4).evaluations).toBeLessThan(25_000);
});
