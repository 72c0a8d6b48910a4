/*
 * Checks the 3D geometry and camera code by numbers, without rendering anything. Solids are
 * measured against their own volume formulas, the camera fits against known distances and bounding
 * spheres, and the hinge of a folded device against a table of angles.
 */
import { expect, test } from "vitest";
import { drawnValues } from "../item/drawnValues.ts";
import { defaultValues } from "../library/item.ts";
import { SHAPES } from "../library/shapes.ts";
import { sampleSurface } from "../surfaces/index.ts";
import { contentBoundingSphere, fitCameraToContent, fitDistance } from "./camera.ts";
import { enclosedVolume } from "./enclosedVolume.ts";
import { surfaceGeometry } from "./meshes/index.ts";
import { solidGeometry } from "./solids/solidGeometry.ts";
import { hingeElevation } from "./tabletop.ts";
import { BoxGeometry, Group, Mesh, PerspectiveCamera, Vector3 } from "./three.ts";

test("every solid is built with the volume that its formula gives", () => {
  for (const { id, variables, formulas } of SHAPES.filter(
    (shape) => shape.category === "3d" && !shape.flat,
  )) {
    const values = defaultValues(variables);
    const volume = formulas
      .find((formula) => formula.id === "volume")!
      .computeDecimal(values)
      .toNumber();
    const solid = solidGeometry(id, values)!;
    // Compares the relative error, since flat facets only approximate a curved solid: less than 1%
    // off passes. The id is the message, so a failure names its shape.
    expect(Math.abs(enclosedVolume(solid.geometry) / volume - 1), id).toBeLessThan(0.01);
    expect(solid.dims.length, id).toBeGreaterThan(0);
  }
  expect(solidGeometry("cone-net", {})).toBeNull();
});

test("an atom is drawn in its own proportions", () => {
  const { variables } = SHAPES.find(({ id }) => id === "cylinder")!;
  // Values this tiny must come out enlarged, with r above 1, while h / r stays 6 / 2 = 3.
  const { r, h } = drawnValues(variables, { r: 2e-10, h: 6e-10 });
  expect([r! > 1, h! / r!]).toEqual([true, expect.closeTo(3)]);
});

test("content fits the narrower direction of the view", () => {
  // At aspect 2 the vertical half angle of 20° is the narrower one: 1.1 / sin 20° ≈ 3.216. At 0.5
  // it is the horizontal one, atan(0.5 · tan 20°) ≈ 10.3°, which gives about 6.144.
  expect(fitDistance(1, 40, 2)).toBeCloseTo(3.216, 3);
  expect(fitDistance(1, 40, 0.5)).toBeCloseTo(6.144, 3);
});

test("the camera fits the shown heights of a surface, not a pole above them", () => {
  // The function grows without bound towards the origin. The window cuts the shown heights at 2,
  // so the sphere has to end below 4.
  const grid = sampleSurface((x, y) => 1 / (x * x + y * y), [-1, 1], [-1, 1]);
  const geometry = surfaceGeometry(grid, (x, y, z) => [x, y, z], { zWin: [0, 2] });
  const sphere = contentBoundingSphere(new Mesh(geometry))!;
  expect(sphere.center.z + sphere.radius).toBeLessThan(4);
});

test("a refit keeps the direction and the zoom of the person, within limits", () => {
  const content = new Group().add(new Mesh(new BoxGeometry(2, 2, 2)));
  const hidden = new Mesh(new BoxGeometry(90, 90, 90));
  hidden.visible = false;
  content.add(hidden);
  // Half the diagonal of a cube with side 2 is √3. Counting the hidden box would give a far larger
  // radius.
  expect(contentBoundingSphere(content)?.radius).toBeCloseTo(Math.sqrt(3));
  const camera = new PerspectiveCamera(40, 1);
  const target = new Vector3();
  const fit = fitCameraToContent(content, { camera, target, fit: 0 });
  for (const [zoom, kept] of [
    [2, 2],
    [5, 3],
  ] as const) {
    // Starts at a multiple of the fitted distance: 2 is kept, while 5 is cut to the limit of 3.
    camera.position.set(0, 0, zoom * fit);
    fitCameraToContent(content, { camera, target, fit });
    expect(camera.position.z / fit).toBeCloseTo(kept);
  }
  expect(fitCameraToContent(new Group(), { camera, target, fit })).toBe(0);
});

// 10 is clamped to 30 and gives 5; 60 gives 5 + 30 / 4 = 12.5, rounded to 13; 120 gives 20 + 30 /
// 1.5 = 40. Both slopes meet at 90 with 20.
test.each([
  [10, 5],
  [60, 13],
  [90, 20],
  [120, 40],
  [180, 80],
])("a hinge of %d° shows the content from %d° above", (hinge, elevation) => {
  expect(hingeElevation(hinge)).toBe(elevation);
});
