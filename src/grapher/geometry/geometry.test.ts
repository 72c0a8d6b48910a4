/*
 * Checks drawings from typed text to finished geometry: a line is analysed as a document of one
 * item, built for a view, and its dots, pieces or mask are compared with values known from
 * mathematics. Most tests go through the shared view of 20 by 14 units on 1000 by 700 pixels,
 * where a pixel is 0.02 units both ways. The last two keep one cache across several calls, so the
 * order of their steps matters.
 */
import { expect, test } from "vitest";
import { analyzeDocument } from "../analysis/index.ts";
import type { ViewRect } from "../document/graphDocument.ts";
import { newExprItem } from "../document/items.ts";
import { buildGeometry, GeometryCache, type GeometryOptions, type ItemGeometry } from "./index.ts";

const VIEW: ViewRect = { x0: -10, x1: 10, y0: -7, y1: 7 };
const SIZE = { W: 1000, H: 700 };

/**
 * The fixed id finds the item again after the analysis. It also makes all items share one place in
 * a cache, where they differ by their content.
 */
function itemOf(text: string, deg = false) {
  const item = newExprItem(text, [], { id: "line" });
  return analyzeDocument({ items: [item], settings: { deg, grid: true, axes: true } }).byId.get("line")!;
}

const draw = (text: string, view = VIEW, options?: GeometryOptions, deg?: boolean) =>
  buildGeometry(itemOf(text, deg), view, SIZE, options);

/**
 * Six decimals hide rounding, and the plus sign drops trailing zeros, so 2.000000 reads as 2.
 */
const dots = ({ marks = [] }: ItemGeometry) =>
  marks.map(({ x, y, open }) => `${open ? "open" : "filled"} ${+x.toFixed(6)} ${+y.toFixed(6)}`);

// An open dot is an end or hole without the value, a filled one a point the function takes. At x =
// 6, floor(x/6) goes from 0 to 1 and has the value 1 there, hence "open 6 0" and "filled 6 1".
test.each([
  ["y = (x^2 - 1)/(x - 1)", ["open 1 2"]],
  ["y = sin(x)/x", ["open 0 1"]],
  ["y = (9x^2 - 1)/(3x - 1)", ["open 0.333333 2"]],
  ["y = (1 - cos(x))/x^2", ["open 0 0.5"]],
  ["y = (x^5 - 1)/(x - 1)", ["open 1 5"]],
  ["y = (x^2 - 0.2x - 0.15)/(x + 0.3)", ["open -0.3 -0.8"]],
  ["y = 1/x", []],
  ["y = 1/x^2", []],
  ["y = arctan(1/x)", ["open 0 -1.570796", "open 0 1.570796"]],
  ["y = √(x^2 - 4x + 4)/(x - 2)", ["open 2 -1", "open 2 1"]],
  ["y = {x < 1: x, x > 1: x + 2}", ["open 1 1", "open 1 3"]],
  ["y = {x < 1: x, x = 1: 5, x + 2}", ["open 1 1", "open 1 3", "filled 1 5"]],
  ["y = {x = 2: 5, x = 0.3: 3, x}", ["open 0.3 0.3", "filled 0.3 3", "open 2 2", "filled 2 5"]],
  ["y = sign(x)^2", ["open 0 1", "filled 0 0"]],
  ["y = floor(x/6)", ["filled -6 -1", "open -6 -2", "filled 0 0", "open 0 -1", "filled 6 1", "open 6 0"]],
  ["y = x^2 sin(x)", []],
])("%s has the dots %j", (text, expected) => {
  expect(dots(draw(text)).sort()).toEqual([...expected].sort());
});

// The function jumps every 0.05 units, about 400 times in this view, far above the limit of 1000 /
// 12, or 83, jumps.
test("steps closer than their dots have none", () => {
  expect(dots(draw("y = mod(20x, 1)"))).toEqual([]);
});

test.each([
  ["y = sin(x)", 1],
  ["y = 1/x", 2],
  ["x = y^2", 1],
  ["r = 2", 1],
  ["(t, 1/(t - 1))", 2],
  ["x^2 + y^2 = 4", 1],
  ["x^2 + y^2 = r^2", 0],
  ["r = √(x^2 + y^2) + x - x", 0],
  ["y = (-2)^x", 0],
  ["y = (-8)^(1/3) x^(1/3)", 1],
])("%s is drawn in %d pieces", (text, pieces) => {
  expect(draw(text).curves.flatMap(({ segs }) => segs)).toHaveLength(pieces);
});

// Each fraction has a common factor, which leaves a finite limit at the hole: the first is (x +
// 2)/(x - 3) beside 2, so 4 / -1 = -4.
test.each([
  ["y = (x^2 - 4)/(x^2 - 5x + 6)", 2, -4],
  ["y = (x - 4)/(√x - 2)", 4, 4],
  ["y = (2x - 5)/(3x^2 - 21x + 33.75)", 2.5, -1 / 3],
])("no line stands on the open circle of %s", (text, hole, limit) => {
  const item = itemOf(text);
  for (const W of [320, 390, 768, 1280, 1366, 1920]) {
    // The shift is 1.85 pixels at any width, so the samples fall elsewhere around the hole.
    for (const shift of [0, 37 / W]) {
      const view = { ...VIEW, x0: VIEW.x0 + shift, x1: VIEW.x1 + shift };
      const points = buildGeometry(item, view, { W, H: 0.7 * W }).curves[0]!.segs.flat();
      const beside = points.filter(([x]) => Math.abs(x - hole) < 0.01).map(([, y]) => Math.abs(y - limit));
      expect(Math.max(0, ...beside), `${W} pixels`).toBeLessThan(0.1);
    }
  }
});

/**
 * One unit is one pixel here, so samples can fall on whole numbers, where x^x has a value even
 * left of 0.
 */
const wholeColumns: ViewRect = { x0: -500, x1: 500, y0: -350, y1: 350 };

test.each(["y = x^x", "y^2 = x^x", "(t - 3, (t - 3)^(t - 3))"])(
  "%s has no curve left of 0, where only whole x have a value",
  (text) => {
    for (const view of [VIEW, wholeColumns]) {
      const points = draw(text, view).curves.flatMap(({ segs }) => segs.flat());
      expect(Math.min(...points.map(([x]) => x))).toBeCloseTo(0, 1);
    }
  },
);

test("a drawn line lies closer to its curve than a phone can show", () => {
  const pixel = 20 / 390;
  const item = itemOf("y = 3sin(x)");
  const [line] = buildGeometry(item, VIEW, { W: 390, H: 14 / pixel }).curves[0]!.segs;
  // The slice shifts the indices, so line[index] is the point before [x, y]. The vertical error at
  // the middle, divided by the root of 1 plus the slope squared, comes close to the distance from
  // the curve, here in pixels.
  const distances = line!.slice(1).map(([x, y], index) => {
    const [middleX, middleY] = [(x + line![index]![0]) / 2, (y + line![index]![1]) / 2];
    return Math.abs(middleY - 3 * Math.sin(middleX)) / Math.hypot(1, 3 * Math.cos(middleX)) / pixel;
  });
  expect(Math.max(...distances)).toBeLessThan(0.05);
});

test("a curve that turns back is drawn to its tip", () => {
  const points = draw("(5 sin t, 3)").curves[0]!.segs.flat();
  const reach = [Math.min, Math.max].map((most) => most(...points.map(([x]) => x)));
  for (const [index, x] of reach.entries()) expect(x).toBeCloseTo(index ? 5 : -5, 2);
});

// x! has poles at -1, -2 and so on. The nine from -1 to -9 give 18 ends beside gaps, and every end
// must lie at or beyond the edge, 7 units from the axis.
test("a curve leaves the view beside a pole that is narrower than the samples", () => {
  const { segs } = buildGeometry(itemOf("y = x!"), VIEW, { W: 390, H: 273 }).curves[0]!;
  const ends = segs.slice(1).flatMap((piece, index) => [segs[index]!.at(-1)!, piece[0]!]);
  expect(ends.length).toBeGreaterThan(16);
  expect(ends.filter(([, y]) => Math.abs(y) < 7)).toEqual([]);
});

// About three waves pass in each pixel. Four points a column are the first, lowest, highest and
// last, and the one extra is for a point right on the view's edge.
test("a curve that swings faster than the pixels fills its band in few points", () => {
  const [curve] = draw("y = sin(1000x)").curves;
  const points = curve!.segs.flat();
  expect(points.length).toBeLessThanOrEqual(4 * SIZE.W + 1);
  expect(Math.max(...points.map(([, y]) => y))).toBeGreaterThan(0.9);
});

test("a polar curve in degrees is as round as in radians", () => {
  const points = draw("r = 2", VIEW, {}, true).curves[0]!.segs.flat();
  expect(points.every(([x, y]) => Math.abs(Math.hypot(x, y) - 2) < 1e-9)).toBe(true);
  // A short arc would also keep the radius of 2, so the curve must reach the far side as well.
  expect(Math.min(...points.map(([x]) => x))).toBeCloseTo(-2, 2);
});

test("a region beside a curve is shaded, and others are masked", () => {
  expect(draw("x < y")).toMatchObject({ shade: { axis: "y", side: 1 }, curves: [{ dashed: true }] });
  const ring = draw("1 < x^2 + y^2 ≤ 4");
  expect(ring.curves.map(({ dashed, segs }) => [dashed, segs.length])).toEqual([
    [true, 1],
    [false, 1],
  ]);
  const { data, cols, rows } = ring.mask!;
  const cellArea = (20 / cols) * (14 / rows);
  // The shaded cells add up to the ring's area, 4π - π, or about 9.42, within half a unit. The
  // corner and the centre of the view lie outside the ring.
  expect(data.reduce((sum, cell) => sum + cell, 0) * cellArea).toBeCloseTo(3 * Math.PI, 0);
  expect([data[0], data[Math.floor(rows / 2) * cols + Math.floor(cols / 2)]]).toEqual([0, 0]);
  expect(draw("x^2 + y^2 ≤ r^2").mask!.data.every((cell) => cell === 1)).toBe(true);
});

test("the cache computes a drawing once, and again after a change or a missed deadline", () => {
  const cache = new GeometryCache();
  const item = itemOf("y = (x^2 - 1)/(x - 1)");
  // This deadline has long passed. The cut-off result isn't stored, so the next call computes the
  // drawing anew.
  const late = cache.geometry(item, VIEW, SIZE, { until: 0 });
  expect(late.truncated).toBe(true);
  const first = cache.geometry(item, VIEW, SIZE, { until: performance.now() + 60_000 });
  expect(dots(first)).toEqual(["open 1 2"]);
  // A newly analysed item with the same text gets the very same object, as the key is made of
  // content and view. The deadline is no part of it.
  expect(cache.geometry(itemOf("y = (x^2 - 1)/(x - 1)"), VIEW, SIZE)).toBe(first);
  const moved = { ...VIEW, x0: -9, x1: 11 };
  expect(dots(cache.geometry(item, moved, SIZE))).toEqual(["open 1 2"]);
  expect(cache.geometry(itemOf("y = 2x"), VIEW, SIZE)).not.toBe(first);
});

test("while the view moves on, a hole is found as soon as it comes into sight", () => {
  const cache = new GeometryCache();
  const item = itemOf("y = (x^2 - 144)/(x - 12)/10");
  // The right edge stops at about 11.998, just short of the hole at 12. The last view reaches 13,
  // and there (x + 12)/10 gives 2.4.
  for (let x1 = 10; x1 < 12; x1 += 0.037) {
    expect(dots(cache.geometry(item, { ...VIEW, x0: x1 - 20, x1 }, SIZE))).toEqual([]);
  }
  expect(dots(cache.geometry(item, { ...VIEW, x0: -7, x1: 13 }, SIZE))).toEqual(["open 12 2.4"]);
});
