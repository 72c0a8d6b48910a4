/*
 * Checks that addPolyline leaves out points of straight runs but keeps corners, turns and peaks,
 * and that a thinned curve stays close to all its samples. A fake path collects what would be
 * drawn.
 */
import { expect, test } from "vitest";
import type { Point } from "../../machines/screen.ts";
import { addPolyline, tolerance } from "./polylinePath.ts";

function cornersOf(points: readonly Point[]): Point[] {
  const corners: Point[] = [];
  const add = (x: number, y: number) => {
    corners.push([x, y]);
  };
  // Number leaves a number as it is, so points pass unscaled and one unit is one pixel.
  addPolyline({ moveTo: add, lineTo: add }, points, Number, Number);
  return corners;
}

test.each<[name: string, points: Point[], corners: Point[]]>([
  [
    "straight",
    [
      [0, 0],
      [1, 2],
      [2, 4],
      [50, 100],
    ],
    [
      [0, 0],
      [50, 100],
    ],
  ],
  [
    "turning back on itself",
    [
      [0, 0],
      [10, 0],
      [4, 0],
      [20, 0],
    ],
    [
      [0, 0],
      [10, 0],
      [4, 0],
      [20, 0],
    ],
  ],
  [
    "a narrow peak",
    [
      [0, 0],
      [5, 0],
      [5.2, 40],
      [5.4, 0],
      [9, 0],
    ],
    [
      [0, 0],
      [5, 0],
      [5.2, 40],
      [5.4, 0],
      [9, 0],
    ],
  ],
  [
    "closed",
    [
      [0, 0],
      [9, 0],
      [9, 9],
      [0, 0],
    ],
    [
      [0, 0],
      [9, 0],
      [9, 9],
      [0, 0],
    ],
  ],
  ["a single point", [[3, 4]], [[3, 4]]],
  ["nothing", [], []],
])("keeps the corners of a line: %s", (_, points, corners) => {
  expect(cornersOf(points)).toEqual(corners);
});

test("a finely sampled circle needs few corners and passes close to every sample", () => {
  const samples = Array.from({ length: 2000 }, (_, i): Point => {
    const angle = (i * Math.PI) / 1000;
    return [200 * Math.cos(angle), 200 * Math.sin(angle)];
  });
  const corners = cornersOf(samples);
  expect(corners.length).toBeLessThan(120);
  const distance = ([x, y]: Point, [ax, ay]: Point, [bx, by]: Point) => {
    const share = ((x - ax) * (bx - ax) + (y - ay) * (by - ay)) / ((bx - ax) ** 2 + (by - ay) ** 2);
    // The share is 0 at one end of the piece and 1 at the other; the clamp keeps the nearest spot
    // on the piece rather than on its endless line.
    const nearest = Math.min(1, Math.max(0, share));
    return Math.hypot(x - ax - nearest * (bx - ax), y - ay - nearest * (by - ay));
  };
  // Slicing shifts the index by one, so corners[i] is the corner before.
  const pieces = corners.slice(1).map((corner, i) => [corners[i]!, corner] as const);
  const farthest = Math.max(
    ...samples.map((sample) => Math.min(...pieces.map((piece) => distance(sample, ...piece)))),
  );
  // Allows 0.101 pixels, a hundredth more than the tolerance.
  expect(farthest).toBeLessThan(1.01 * tolerance);
});
