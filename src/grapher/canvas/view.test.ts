/*
 * Checks how a view is fitted and zoomed, where zooming stops, and in which order points of
 * interest are visited.
 */
import { expect, test } from "vitest";
import { nextPoi } from "./pointsOfInterest.ts";
import { fitView, moveView, Projection, scaleView } from "./view.ts";

const home = { x0: -10, x1: 10, y0: -7, y1: 7 };

test("a fitted view shows everything with equal units on both axes", () => {
  expect(fitView(home, { W: 1000, H: 1000 })).toEqual({ x0: -10, x1: 10, y0: -10, y1: 10 });
  // A canvas without width has no scale to fit to, so the same object comes back.
  expect(fitView(home, { W: 0, H: 100 })).toBe(home);
});

test("the point under the pointer stays there while zooming", () => {
  const size = { W: 800, H: 560 };
  const before = new Projection(home, size);
  const point = { x: before.fromX(200), y: before.fromY(100) };
  const after = new Projection(scaleView(home, 0.3, point.x, point.y), size);
  expect(after.toX(point.x)).toBeCloseTo(200, 9);
  expect(after.toY(point.y)).toBeCloseTo(100, 9);
});

test("zooming ends where neighbouring pixels would show the same number", () => {
  const near1000 = { x0: 1000, x1: 1000 + 2e-8, y0: 0, y1: 2e-8 };
  // Near 1000 the smallest span is 1e-11 × 1000 = 1e-8. A factor of 0.6 leaves 1.2e-8 and passes;
  // 0.4 would leave 0.8e-8, so the view itself is returned.
  expect(scaleView(near1000, 0.6, 1000, 0)).not.toBe(near1000);
  expect(scaleView(near1000, 0.4, 1000, 0)).toBe(near1000);
  const wide = moveView({ x0: 0, x1: 9e11, y0: 0, y1: 9e11 }, 0, 0);
  expect(scaleView(wide, 1.25, 0, 0)).toBe(wide);
  const turned = { x0: 0, x1: 2e12, y0: 0, y1: 9e11 };
  // 1.4e12 is still wider than the limit of 1e12, but zooming in is checked against the smallest
  // span alone.
  expect(scaleView(turned, 0.7, 0, 0).x1).toBeCloseTo(1.4e12, -3);
});

test("points of interest follow each other from left to right and upwards, and round at the ends", () => {
  const pois = [
    { x: 1, y: 5, type: "max" as const, ids: [] },
    { x: 1, y: 0, type: "zero" as const, ids: [] },
    { x: -2, y: 0, type: "zero" as const, ids: [] },
  ];
  // Each point found is the start of the next search. Forwards, nothing lies beyond (1, 5), so the
  // search wraps to the leftmost point, (-2, 0).
  const path = (direction: 1 | -1) => {
    let at = { x: 0, y: 0 };
    return [0, 1, 2].map(() => {
      at = nextPoi(pois, at, direction)!;
      return [at.x, at.y];
    });
  };
  expect(path(1)).toEqual([
    [1, 0],
    [1, 5],
    [-2, 0],
  ]);
  expect(path(-1)).toEqual([
    [-2, 0],
    [1, 5],
    [1, 0],
  ]);
});
