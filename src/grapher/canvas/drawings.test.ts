/*
 * Tests how drawings are renewed, coarsely and then finely, and how a tap finds a curve among
 * them. The real analysis and geometry are used, in a view of 20 by 14 units on 1000 by 700
 * pixels, which makes 50 pixels a unit both ways.
 */
import { expect, test, vi } from "vitest";
import { analyzeDocument } from "../analysis/index.ts";
import { newExprItem, newGraphDoc } from "../document/items.ts";
import { Drawings } from "./drawings.ts";
import { hitCurve } from "./hitCurve.ts";
import { Projection } from "./view.ts";

const view = { x0: -10, x1: 10, y0: -7, y1: 7 };
const size = { W: 1000, H: 700 };

/**
 * Each line's id is its index as text, so `of("1")` is the second one. The clock is frozen just
 * for the coarse pass, and the fine passes run on real time.
 */
function drawn(...lines: readonly string[]) {
  const items = lines.map((text, index) => newExprItem(text, [], { id: String(index) }));
  const analyses = [...analyzeDocument(newGraphDoc(items)).byId.values()];
  const drawings = new Drawings();
  drawings.aim(analyses, view, size);
  // On a busy machine the time for a moving picture may be over before the first line.
  const clock = vi.spyOn(performance, "now").mockReturnValue(0);
  expect(drawings.renewInMotion(true)).toBe(true);
  clock.mockRestore();
  return { analyses, drawings };
}

test("everything is drawn finely once, and again for another view", () => {
  const { analyses, drawings } = drawn("y = x", "x^2 + y^2 = 9");
  expect([drawings.refineNext(), drawings.refineNext(), drawings.refineNext()]).toEqual([true, true, false]);
  const before = drawings.of("1");
  drawings.aim(analyses, { ...view, x0: -9, x1: 11 }, size);
  // Aiming elsewhere throws nothing away: the old drawing stays until it is renewed.
  expect(drawings.of("1")).toBe(before);
  expect(drawings.refineNext()).toBe(true);
});

// Each value of y adds up 200 * 200 = 40,000 sines, so the first line uses up the time and the
// second has to wait. The real clock is needed here.
test("lines that take long come up one after the other", () => {
  const endless = "y = sum(sum(sin(n m x), n, 1, 200), m, 1, 200)";
  const items = [0, 1].map((id) => newExprItem(endless, [], { id: String(id) }));
  const drawings = new Drawings();
  drawings.aim([...analyzeDocument(newGraphDoc(items)).byId.values()], view, size);
  expect(drawings.renewInMotion(true)).toBe(false);
  expect([drawings.of("0"), drawings.of("1")]).toEqual([expect.anything(), undefined]);
});

test.each([
  ["between the points of a straight parametric line", "(t, t)", { x: 1.5, y: 1.5 }, -1],
  ["a function beside its curve", "y = x^2", { x: 1, y: 1.05 }, 0],
  ["a curve that rises too steeply to be above the pointer", "y = 1/x", { x: 0.1, y: 5 }, -1],
  ["nothing far from the curve", "y = x^2", { x: 3, y: 1 }, undefined],
])("a tap finds %s", (_name, text, { x, y }, fi) => {
  const { drawings } = drawn(text);
  const projection = new Projection(view, size);
  const hit = hitCurve([drawings.of("0")!], { X: projection.toX(x), Y: projection.toY(y) }, 12, projection);
  expect(hit?.fi).toBe(fi);
});
