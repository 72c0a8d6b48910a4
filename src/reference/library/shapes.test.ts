import { expect, test } from "vitest";
import { SHAPES } from "./shapes.ts";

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
  expect(found.map((formula) => formula.id)).toEqual(lacking);
});
