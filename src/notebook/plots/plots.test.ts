/*
 * Checks the plot code by its results: ticks, ranges, path data and finished SVG text, which is
 * searched with regular expressions and not parsed. The tests of the legend and the labels build
 * their specs with `curve`, one function over a view from 0 to 10 both ways. No test changes
 * anything that another one reads, so their order doesn't matter.
 */
import { expect, test } from "vitest";
import { legendLayout } from "./legend.ts";
import { plot3dToSvg } from "./plot3dToSvg.ts";
import { type PlotFunction, type PlotSpec, paletteColor } from "./plotSpec.ts";
import { plotToSvg } from "./plotToSvg.ts";
import { autoYRange, dataRange } from "./ranges.ts";
import { samplePath } from "./samplePath.ts";
import { niceTicks, plotTickText } from "./ticks.ts";
import { zoomView } from "./viewChanges.ts";

// The expected texts hold the minus sign and not the hyphen. Plain notation ends below 1e6, which
// is why 750000 is followed by 1.0e6. The last two ranges, one empty and one infinite, have no
// ticks at all.
test.each([
  [0, 10, 6, "0 2 4 6 8 10"],
  [-1, 1, 8, "−1 −0.75 −0.5 −0.25 0 0.25 0.5 0.75 1"],
  [0, 1_500_000, 6, "0 250000 500000 750000 1.0e6 1.25e6 1.5e6"],
  [100_000, 100_004, 4, "100000 100001 100002 100003 100004"],
  [0, 0.0005, 5, "0 1.0e−4 2.0e−4 3.0e−4 4.0e−4 5.0e−4"],
  [1, 1, 5, ""],
  [0, Number.POSITIVE_INFINITY, 5, ""],
])("the axis from %d to %d reads %s", (lo, hi, intervals, labels) => {
  const ticks = niceTicks(lo, hi, intervals);
  const step = (ticks[1] ?? 0) - (ticks[0] ?? 0);
  expect(ticks.map((tick) => plotTickText(tick, step)).join(" ")).toBe(labels);
});

// For 1 and 3 the lower end snaps to 0, since 1 is less than 0.6 * 2, and the margin is 0.08 * 3 =
// 0.24. For 3 to 5 it stays. The flat pair 5, 5 is first widened by 2.5 each way, then by a margin
// of 0.4.
test.each([
  [
    [3, 4, 5],
    [2.84, 5.16],
  ],
  [
    [1, 3],
    [-0.24, 3.24],
  ],
  [[], [-1, 1]],
  [
    [5, 5],
    [2.1, 7.9],
  ],
  [
    [Number.NaN, 2e-10, 6e-10],
    [-4.8e-11, 6.48e-10],
  ],
])("the values %j lie in the range %j", (values, [lo = 0, hi = 0]) => {
  const range = dataRange(values);
  // Dividing makes the tolerance relative. Compared directly, bounds near 1e-10 would pass with
  // almost any small number.
  expect(range[0] / lo).toBeCloseTo(1, 9);
  expect(range[1] / hi).toBeCloseTo(1, 9);
});

test("a curve is broken at its poles, which don't decide the range", () => {
  const [y0, y1] = autoYRange([Math.tan], -5, 5);
  expect(y1).toBeLessThan(60);
  const path = samplePath(Math.tan, { x0: -5, x1: 5, y0, y1 }, 640, 400);
  // The tangent has four poles between -5 and 5, near ±1.57 and ±4.71, so five pieces remain, each
  // begun by one M.
  expect(path.match(/M/g)).toHaveLength(5);
  const failing: PlotFunction = () => {
    throw new Error("no value");
  };
  // Each failing sample counts as NaN and is skipped, which leaves an empty path.
  expect(samplePath(failing, { x0: 0, x1: 1, y0: 0, y1: 1 }, 640, 400)).toBe("");
});

const curve = (f: PlotFunction, label: string): PlotSpec => ({
  series: [{ type: "fn", f, label, color: paletteColor(0) }],
  view: { x0: 0, x1: 10, y0: 0, y1: 10 },
  aria: label,
  notes: [],
});

// x / 5 climbs only to 2 of 10 and leaves the top right free; x runs into that corner, so the top
// left is next; the fast sine sweeps the whole height everywhere.
test.each<[string, PlotFunction, string]>([
  ["a free corner", (x) => x / 5, "tr"],
  ["the next corner", (x) => x, "tl"],
  ["below, when the curve is everywhere", (x) => 5 + 5 * Math.sin(20 * x), "below"],
])("the legend stands in %s", (_name, f, corner) => {
  const spec = curve(f, "f(x)");
  expect(legendLayout(spec, spec.view, 640, 400)?.corner).toBe(corner);
});

test("the legend covers no half of a number", () => {
  // Only texts made wholly of digits match, so the legend's own "f(x)" never gets into the list.
  const numbers = (label: string) =>
    [...plotToSvg(curve((x) => x, label)).matchAll(/>(\d+)<\/text>/g)].map(([, text]) => text);
  expect(numbers("")).toContain("8");
  expect(numbers("f(x)")).toEqual(numbers("").filter((text) => text !== "9"));
});

test("large numbers stand whole beside the axis", () => {
  const svg = plotToSvg({ ...curve((x) => x, ""), view: { x0: 0, x1: 1, y0: 0, y1: 900_000 } });
  // The label is anchored at its end, so six digits of 7 pixels need an x above 42 to begin inside
  // the picture.
  const [, end] = /<text x="([\d.]+)"[^>]*>800000</.exec(svg)!;
  expect(Number(end)).toBeGreaterThan(6 * 7);
});

test("texts of a plot are text in its markup", () => {
  // Written as it is, this label would end an attribute and open an element.
  const label = '"><script>&';
  const escaped = "&quot;&gt;&lt;script&gt;&amp;";
  for (const svg of [
    plotToSvg(curve((x) => x, label)),
    plot3dToSvg({ f: (x, y) => x * y, x: [0, 1], y: [0, 1], label }),
  ]) {
    expect(svg).toContain(escaped);
    expect(svg).not.toContain("<script");
  }
});

test("a surface stays inside its picture", () => {
  const svg = plot3dToSvg({ f: (x, y) => x * x - y * y, x: [-3, 3], y: [-3, 3], label: "z" });
  const heights = [...svg.matchAll(/y\d?="([\d.-]+)"/g)].map(([, y]) => Number(y));
  expect(Math.min(...heights)).toBeGreaterThan(0);
  expect(Math.max(...heights)).toBeLessThan(420);
});

test("seen from above, a surface turns from x to y counter-clockwise", () => {
  const svg = plot3dToSvg({ f: (x, y) => x + y, x: [0, 1], y: [0, 1], label: "z" });
  const place = (letter: string) => {
    const [, left, top] = new RegExp(`<text x="([\\d.]+)" y="([\\d.]+)"[^>]*>${letter}<`).exec(svg)!;
    return { left: Number(left), top: Number(top) };
  };
  const [x, y, origin] = [place("x"), place("y"), place("z")];
  // Both axes come towards the viewer.
  expect(x.top).toBe(y.top);
  // Lower in the picture means nearer to the viewer, so the way from x on the left, past the near
  // side, to y on the right is counter-clockwise.
  expect(x.left).toBeLessThan(origin.left);
  expect(y.left).toBeGreaterThan(origin.left);
});

test("zooming keeps the point under the hand, and ends where doubles end", () => {
  const view = { x0: 0, x1: 10, y0: 0, y1: 10 };
  // The fixed point is x = 2 and y = 10 - 2 = 8, as shares count from the top. Half of each
  // distance to it remains: 2 - 1, 2 + 4, 8 - 4 and 8 + 1.
  expect(zoomView(view, { x: 0.2, y: 0.2 }, 0.5)).toEqual({ x0: 1, x1: 6, y0: 4, y1: 9 });
  let deep = view;
  // After some 65 steps the next view would be too narrow for its bounds, and zoomView returns the
  // same one for all the steps that follow.
  for (let step = 0; step < 2000; step++) deep = zoomView(deep, { x: 0.3, y: 0.3 }, 0.7);
  expect(deep.x1 - deep.x0).toBeGreaterThan(0);
  expect(niceTicks(deep.x0, deep.x1, 5).length).toBeGreaterThan(2);
});
