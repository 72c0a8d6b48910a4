/*
 * Checks for which inputs a shape's formulas stop giving a finite number, and that the ellipse
 * formulas switch with the longer semi-axis. Both tests look a shape up in SHAPES by id and
 * evaluate its formulas directly.
 */
import { expect, test } from "vitest";
import { SHAPES } from "./shapes.ts";

// Several rows sit on either side of a limit: an annulus with r = 3 and R = 3 keeps its values,
// while r = 5 loses area and width.
test.each([
  ["annulus", { R: 3, r: 5 }, ["area", "width"]],
  ["annulus", { R: 3, r: 3 }, []],
  ["spherical-cap", { r: 4, h: 12 }, ["volume", "curved", "baseRadius", "surface"]],
  ["spherical-cap", { r: 4, h: 8 }, []],
  ["sector", { r: 5, theta: 400 }, ["area", "arc", "chord"]],
  ["sector", { r: 5, theta: 360 }, []],
  ["circular-segment", { r: 5, theta: 400 }, ["area", "arc", "chord", "sagitta"]],
  ["torus", { R: 1, r: 2 }, ["volume", "surface"]],
  ["oblique-cylinder", { r: 2, h: 5, theta: 90 }, ["volume", "baseArea", "side", "offset"]],
  ["oblique-cylinder", { r: 2, h: 5, theta: 89 }, []],
  ["triangle", { a: 1, b: 1, c: 5 }, ["area"]],
])("%s with %o: no value for %j", (id, values, lacking) => {
  const { formulas } = SHAPES.find((shape) => shape.id === id)!;
  const found = formulas.filter((formula) => !formula.computeDecimal(values).isFinite());
  // Ids are compared in order, so lacking must follow the shape's own formula order.
  expect(found.map((formula) => formula.id)).toEqual(lacking);
});

test.each([
  [{ a: 5, b: 3 }, "a"],
  [{ a: 3, b: 5 }, "b"],
])("the foci of the ellipse %o lie on its longer semi-axis", (values, longer) => {
  const { formulas } = SHAPES.find((shape) => shape.id === "ellipse")!;
  // Relies on the focal distance and the eccentricity staying last in the ellipse's list.
  const [focal, eccentricity] = formulas.slice(-2);
  expect(focal!.computeDecimal(values).toNumber()).toBe(4);
  expect(eccentricity!.computeDecimal(values).toNumber()).toBe(0.8);
  // The LaTeX ends in the denominator and a closing brace, so the second last character is the
  // semi-axis divided by.
  expect(eccentricity!.latexFor!(values).at(-2)).toBe(longer);
});
