/*
 * Checks which lines count as drawing a challenge's target graphs, from the typed text through the
 * analysis to the comparison, and how segments are clipped for it. The cases cover equal graphs
 * written differently, near misses, views of other sizes and lines that are slow to compute.
 */
import { expect, test } from "vitest";
import { analyzeDocument } from "../analysis/index.ts";
import { newExprItem } from "../document/items.ts";
import { clipSegment } from "./clipSegment.ts";
import { matchTargets } from "./index.ts";

const VIEW = { x0: -10, x1: 10, y0: -7, y1: 7 };

/**
 * The ids are the positions of the lines, so a result of "2" means the third line.
 */
function match(targets: readonly string[], lines: readonly string[], view = VIEW) {
  const items = lines.map((text, index) => newExprItem(text, [], { id: String(index) }));
  const settings = { deg: false, grid: true, axes: true };
  const { targets: graphs, byId } = analyzeDocument({ items, settings, challenge: { targets } });
  return matchTargets(graphs, [...byId.values()], view);
}

// Regions are compared only with regions, so y > x never matches y = x. Single points must agree
// in number as well as in place, and the cut line y = x {-10 < x < 10} fails in views that reach
// past its ends.
test.each<[string, string, boolean]>([
  ["y = 2x + 2", "y = 2(x + 1)", true],
  ["y = x", "y = x + 0.0001", true],
  ["y = x", "y = x + 1", false],
  ["y = x", "x = y", true],
  ["y = x", "y = x {-10 < x < 10}", false],
  ["y = 1/x", "x y = 1", true],
  ["(1, 2)", "(1.001, 2)", true],
  ["(1, 2)", "[(1, 2), (3, 4)]", false],
  ["x^2 + y^2 = 9", "r = 3", true],
  ["x^2 + y^2 = 9", "y = √(9 - x^2)", false],
  ["y > x", "x < y", true],
  ["y > x", "y ≥ x + 1", false],
  ["y > x", "y = x", false],
  ["x^2 + y^2 ≤ 4", "x^2 + y^2 ≤ 3", false],
  ["x^2 + y^2 ≥ 4", "x^2 + y^2 ≥ 3", false],
  ["x^2 + y^2 ≤ 0.1", "(x - 3)^2 + y^2 ≤ 0.1", false],
  ["x^2 + y^2 ≤ 0.0001", "r ≤ 0.01", true],
  ["x > 50", "x > 60", false],
  ["2 ≤ x ≤ 2.1", "1 ≤ x ≤ 1.1", false],
  ["2 ≤ x ≤ 2.1", "|x - 2.05| ≤ 0.05", true],
  ["f(x) = x^2", "y = x^2", true],
  ["y = (", "y = x", false],
])("the target %s is matched by %s: %s", (target, line, isMatch) => {
  expect(match([target], [line]).done).toBe(isMatch);
});

test.each([
  ["far away", { x0: 100, x1: 200, y0: 100, y1: 170 }],
  ["zoomed out", { x0: -200, x1: 200, y0: -140, y1: 140 }],
])("%s, a graph is compared as in the default view", (_name, view) => {
  // In the view 400 units wide, x = 3 and x = 3.2 are only 0.3 pixels apart on the raster of 600,
  // so that view alone couldn't separate them.
  expect(match(["x = 3", "y = 500"], ["x = 3.2", "y = 500", "x = 3"], view).matched).toEqual(["2", "1"]);
});

test("a closer look tells small graphs apart", () => {
  const close = { x0: -0.3, x1: 0.3, y0: -0.2, y1: 0.2 };
  // The radii are 0.1 and about 0.141. At 1000 pixels per unit that is a gap of some 41 pixels.
  expect(match(["x^2 + y^2 = 0.01"], ["x^2 + y^2 = 0.02", "r = 0.1"], close).matched).toEqual(["1"]);
});

test("each target names its first line", () => {
  expect(match(["y = x^2", "y = 3"], ["", "y = 3", "y = x x"])).toEqual({ matched: ["2", "1"], done: true });
  // With no targets nothing is left unmatched, yet the challenge doesn't count as done.
  expect(match([], ["y = 3"]).done).toBe(false);
});

test("a line that takes for ever leaves time for the right one", () => {
  // 200 × 200 = 40,000 sines for each value of x. Time limits on each piece of work let the second
  // line have its turn.
  const endless = "y = sum(sum(sin(n m x), n, 1, 200), m, 1, 200)";
  expect(match(["y = 2x"], [endless, "y = 2x"])).toEqual({ matched: ["1"], done: true });
});

test("a segment is cut at the edges of a rectangle", () => {
  // The segment enters at a quarter of its length, where x reaches 0, and leaves at three
  // quarters, where x reaches 10.
  expect(clipSegment(-5, 0, 15, 10, 0, 0, 10, 10)).toEqual([0, 2.5, 10, 7.5]);
  expect(clipSegment(-5, 0, -5, 10, 0, 0, 10, 10)).toBeUndefined();
  expect(clipSegment(0, 0, Number.NaN, 1, 0, 0, 10, 10)).toBeUndefined();
});
