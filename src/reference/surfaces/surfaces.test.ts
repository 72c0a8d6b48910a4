/*
 * Checks the helpers for surfaces, contour lines, curves and colours on small inputs whose results
 * can be worked out by hand. Missing values are the common thread: a function that throws, divides
 * by zero or gives NaN leaves a gap that the later steps have to skip. The one-cell grids pin down
 * the exact order of triangle corners and contour points.
 */
import { expect, test } from "vitest";
import { colormap, cssColor } from "./colormap.ts";
import { contourLevels, contourSegments } from "./contours.ts";
import { GALLERY_PRESETS } from "./presets.ts";
import { sampleCurve } from "./sampleCurve.ts";
import { gridBounds, gridTriangles, robustZRange, type SampleGrid, sampleSurface } from "./sampleGrid.ts";

const unit = [0, 1] as const;
const nowhere = (): number => {
  throw new Error("no value");
};

test("a surface without values is empty, not an error", () => {
  // Four steps a side make 5 × 5 = 25 samples, which all become gaps because the function throws.
  const grid = sampleSurface(nowhere, unit, unit, 4);
  expect(grid).toMatchObject({ finite: 0, gaps: 25, zMin: Infinity, zMax: -Infinity });
  expect([robustZRange(grid), gridBounds(grid), gridTriangles(grid)]).toEqual([[-1, 1], null, []]);
});

test("a pole doesn't flatten the rest of its surface, and leaves a hole", () => {
  // Steps of 4/56 put one sample on the pole itself, the single gap. Its nearest neighbours are
  // 1/14 away and 196 high, so a window that ends below 30 cuts them off.
  const grid = sampleSurface((x, y) => 1 / (x * x + y * y), [-2, 2], [-2, 2], 56);
  expect(grid.gaps).toBe(1);
  const window = robustZRange(grid);
  expect(window[1]).toBeLessThan(30);
  expect(gridTriangles(grid, window).length).toBeLessThan(gridTriangles(grid).length);
  expect(robustZRange(sampleSurface(() => 2, unit, unit))).toEqual([1, 3]);
});

/** One cell with the heights of (0,0), (1,0), (0,1) and (1,1). */
const cell = (...heights: readonly number[]): SampleGrid =>
  sampleSurface((x, y) => heights[2 * y + x]!, unit, unit, 1);

test("a cell with three corners keeps the triangle that has them all", () => {
  // The names go round the cell while the indices go row by row, hence d before c. Both triangles
  // share the diagonal from a to c: without b one survives, without c none.
  const [a, b, d, c] = [0, 1, 2, 3];
  expect(gridTriangles(cell(1, 1, 1, 1))).toEqual([a, b, c, a, c, d]);
  expect(gridTriangles(cell(1, Number.NaN, 1, 1))).toEqual([a, c, d]);
  expect(gridTriangles(cell(1, 1, 1, Number.NaN))).toEqual([]);
});

test("contour lines cross where the surface has their height", () => {
  expect(contourSegments(cell(0, 0, 4, 4), 1)).toEqual([[1, 0.25, 0, 0.25]]);
  // A saddle: the level crosses all four edges halfway, and the two lines cut off the high corners
  // (1,0) and (0,1) separately.
  expect(contourSegments(cell(0, 2, 2, 0), 1)).toEqual([
    [0.5, 0, 1, 0.5],
    [0.5, 1, 0, 0.5],
  ]);
  expect(contourLevels(0, 12, 12)).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11]);
});

test("a curve breaks where it has no value", () => {
  const identity = (t: number) => t;
  // The root is NaN at −0.5, 0 and 0.5 but 0 at ±1, so both ends of the gap keep their point.
  const lines = sampleCurve([identity, identity, (t) => Math.sqrt(t * t - 1)], [-2, 2], 8);
  expect(lines.map((line) => line.map(([t]) => t))).toEqual([
    [-2, -1.5, -1],
    [1, 1.5, 2],
  ]);
});

test("heights beyond the range take the colours of its ends", () => {
  expect(colormap(Number.NaN)).toEqual(colormap(0));
  expect(colormap(2)).toEqual(colormap(1));
  expect(cssColor(colormap(0.5))).toBe("#1f999e");
});

test("the gallery shows formulas as a person reads them", () => {
  const formula = (wanted: string) => GALLERY_PRESETS.find(({ id }) => id === wanted)?.eq;
  expect(formula("sinc")).toBe("z = sin(√(X^2+Y^2))");
  expect(formula("helix")).toBe("(cos(T), sin(T), T/(2π))");
});
