/*
 * The tests measure the drawings instead of looking at them. Plane figures are built with their
 * default values, the areas of their parts are added up, and the sum is held against the shape's
 * own area formula. The other tests pin down what happens at the limits: triangle sides that can't
 * meet, and graphs with poles or with a variable that is also called x.
 */
import { expect, test } from "vitest";
import { compileCurve } from "../../formula/index.ts";
import { defaultValues } from "../item.ts";
import { SHAPES } from "../shapes.ts";
import { cardCurve } from "./cardCurve.ts";
import { type FigurePart, type Point, shapeFigure } from "./figures.ts";

/**
 * Shoelace sum over the corners; the last one pairs with the first, and the absolute value makes
 * the direction of the outline irrelevant.
 */
function polygonArea(points: readonly Point[]): number {
  const next = (place: number) => points[(place + 1) % points.length]!;
  return (
    Math.abs(points.reduce((sum, [x, y], place) => sum + x * next(place)[1] - y * next(place)[0], 0)) / 2
  );
}

/**
 * A hole counts negative, so an annulus comes to πR² - πr²; lines, labels and right angles add
 * nothing.
 */
function drawnArea(part: FigurePart): number {
  if (part.k === "poly") return polygonArea(part.pts);
  return part.k === "circle" ? (part.hole ? -1 : 1) * Math.PI * part.r ** 2 : 0;
}

test("every plane figure is drawn with the area that its formula gives", () => {
  for (const { id, category, variables, formulas } of SHAPES.filter((shape) => shape.category === "2d")) {
    const values = defaultValues(variables);
    const area = formulas
      .find((formula) => formula.id === "area")!
      .computeDecimal(values)
      .toNumber();
    // The circle behind a segment only shows where it comes from.
    const parts = shapeFigure(id, values).filter((part) => id !== "circular-segment" || part.k === "poly");
    const drawn = parts.reduce((sum, part) => sum + drawnArea(part), 0);
    // The tolerance of 1 % leaves room for arcs that are drawn as polygons.
    expect(Math.abs(drawn / area - 1), `${category} ${id}`).toBeLessThan(0.01);
  }
});

test("sides that can't meet give a flat figure, not a broken one", () => {
  // The apex lies at x = (1 + 25 - 1) / 2 = 12.5, and its height, the root of a negative number,
  // is taken as 0.
  const [outline] = shapeFigure("triangle", { a: 1, b: 1, c: 5 });
  expect(outline).toMatchObject({
    pts: [
      [0, 0],
      [1, 0],
      [12.5, 0],
    ],
  });
});

test("a card's graph takes the drawing's x, breaks at gaps and keeps the x-axis", () => {
  // If the card's x of 3 won, the graph would be flat at 7.
  const line = cardCurve(compileCurve("m*x+b"), { src: "", xmin: -10, xmax: 10 }, { m: 2, b: 1, x: 3 });
  expect(line.path.match(/M/g)).toHaveLength(1);
  expect(line.path).toMatch(/^M8\.0 .*L312\.0 [\d.]+$/);
  // The range is stretched down to 0, and the padding lifts the axis by 174 * 0.08 / 1.16 = 12, to
  // 170.
  const growth = cardCurve(compileCurve("1000*2^x"), { src: "", xmin: 0, xmax: 3 }, {});
  expect(growth.xAxis).toBeLessThan(182);
  expect(growth.yAxis).toBe(8);
  const nothing = cardCurve(compileCurve("x/0"), { src: "", xmin: 1, xmax: 3 }, {});
  expect(nothing).toMatchObject({ path: "", yAxis: undefined });
});
