import { expect, test } from "vitest";
import { drawShade } from "./layers/region.ts";
import type { Sheet } from "./layers/sheet.ts";
import { Projection } from "./view.ts";

type Place = readonly [number, number];

/** Whether the polygon holds the place: a ray from there crosses its sides an odd number of times. */
function holds(polygon: readonly Place[], [X, Y]: Place): boolean {
  const crossings = polygon.filter(([ax, ay], index) => {
    const [bx, by] = polygon[(index + 1) % polygon.length]!;
    // A side counts only if its ends lie on different sides of the ray's height, so a level side
    // is skipped and never divides by zero.
    return ay > Y !== by > Y && X < ax + ((Y - ay) / (by - ay)) * (bx - ax);
  });
  return crossings.length % 2 === 1;
}

test("a shade ends at its border up to the edge of the canvas, however few points the border has", () => {
  const polygon: Place[] = [];
  const add = (X: number, Y: number) => polygon.push([X, Y]);
  const context = { beginPath() {}, moveTo: add, lineTo: add, fill() {} };
  const projection = new Projection({ x0: -10, x1: 10, y0: -10, y1: 10 }, { W: 1000, H: 1000 });
  const border = [-10, 3, 10].map((x) => [x, 3 * x] as const);
  drawShade({ context, projection } as unknown as Sheet, { axis: "y", side: 1, segs: [border] }, "", 1);
  const isShaded = (x: number, y: number) => holds(polygon, [projection.toX(x), projection.toY(y)]);
  // The border y = 3x is at 9.6 for x = 3.2, below 9.9, but at 10.2 for x = 3.4, above 9.99. Of
  // its three points only (3, 9) is on the canvas.
  expect([isShaded(3.2, 9.9), isShaded(3.4, 9.99), isShaded(4, 9.99), isShaded(-3.4, -9.9)]).toEqual([
    true,
    false,
    false,
    true,
  ]);
});
