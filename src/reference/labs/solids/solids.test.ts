/*
 * Checks the solids from the typed texts to the exported model. Most of the tests go through
 * readRegion, as the lab does, and compare volumes, geometry or texts with values known
 * beforehand. Others compile formulas directly to try radii and volumes on their own.
 */
import { expect, test } from "vitest";
import { enclosedVolume } from "../../space/enclosedVolume.ts";
import { buildExportScene } from "../../space/export/exportScene.ts";
import { radiiAt } from "../../space/meshes/index.ts";
import { Box3, type Mesh } from "../../space/three.ts";
import { compileLabFunction } from "../calculus/labFunction.ts";
import { SOLID_PRESETS } from "./presets.ts";
import { readRegion, renameVariable } from "./region.ts";
import { solidFrame, solidScene } from "./solidScene.ts";
import { isHoleWithin, volumeOfRevolution } from "./volumeOfRevolution.ts";

/**
 * Building a scene takes a theme, but no test here looks at its colours.
 */
const theme = {
  accent: "#123456",
  fg: "#000",
  bg: "#fff",
  muted: "#888",
  t2: "#f00",
  t3: "#0f0",
  t4: "#00f",
};
const wholeTurn = 2 * Math.PI;

// The volumes are exact integrals. For the cone, π times the integral of x²/4 from 0 to 4 is
// 16π/3; for the washer, 1/3 - 1/5 leaves 2π/15.
test.each([
  ["sphere", (32 / 3) * Math.PI],
  ["cone", (16 / 3) * Math.PI],
  ["bowl", 8 * Math.PI],
  ["washer", (2 / 15) * Math.PI],
  ["vase", 2.25 * Math.PI ** 2],
  ["torus", 6 * Math.PI ** 2],
])("the solid %s has its volume, as a number and as a body", (id, volume) => {
  const preset = SOLID_PRESETS.find((one) => one.id === id)!;
  const region = readRegion(preset).region!;
  const { f, g, a, b } = region;
  expect(volumeOfRevolution(f, g, a, b)).toBeCloseTo(volume, 6);
  const frame = solidFrame(region);
  const scene = solidScene(region, frame, theme, { sweep: wholeTurn, slice: 0, isSeeThrough: false });
  // Relies on solidScene adding the body as the first child, before the lines and the disc.
  const [solid] = scene.children as Mesh[];
  // The length that one unit along the axis has in the picture. The map puts that axis at index 0
  // for x and at 2 for y. The cone has half length 2 and widest radius 2, so its scale is 0.5 and
  // its body is divided by 0.125.
  const scale =
    frame.map(1, 0, 0)[preset.axis === "x" ? 0 : 2] - frame.map(0, 0, 0)[preset.axis === "x" ? 0 : 2];
  // One digit allows an error below 0.05, as flat faces only come near the round body.
  expect(enclosedVolume(solid!.geometry) / scale ** 3 / volume).toBeCloseTo(1, 1);
});

test("solids of revolution", () => {
  const lab = (text: string) => compileLabFunction(text)!;
  const radii = (f: string, g: string | null) => radiiAt(lab(f), g === null ? null : lab(g), 0);
  // Curves on both sides of the axis leave no hole, so r is 0. Below the axis the distance counts:
  // -3 becomes the outer radius, although it was given as g.
  expect(radii("2", "-1")).toEqual({ R: 2, r: 0 });
  expect(radii("-1", "-3")).toEqual({ R: 3, r: 1 });
  expect(radii("-2", null)).toEqual({ R: 2, r: 0 });
  expect(volumeOfRevolution(lab("sqrt(1-x²)"), null, -1, 1)).toBeCloseTo((4 / 3) * Math.PI, 9);
  expect(volumeOfRevolution(lab("x"), lab("x²"), 0, 1)).toBeCloseTo((2 / 15) * Math.PI, 9);
  // An atom is small, a region between two ways to write one curve is empty.
  expect(volumeOfRevolution(() => 1e-10, null, 0, 1e-10) / (Math.PI * 1e-30)).toBeCloseTo(1, 9);
  expect(volumeOfRevolution(lab("√X^2"), lab("x"), 0, 1)).toBe(0);
});

// The inner curve ends at -1 and 1 while f goes on to -2 and 2. The region can still be read; it
// is the volume that must be NaN.
test("where the inner curve has no value there is no volume", () => {
  const region = readRegion({ f: "3", g: "√(1-X^2)", a: "-2", b: "2", axis: "x" }).region!;
  expect(volumeOfRevolution(region.f, region.g, region.a, region.b)).toBeNaN();
});

// Up to 2, X^2 overtakes X; -X/2 lies across the axis from X. With both curves below the axis the
// distances decide, and equal curves still pass.
test.each([
  ["X", "X^2", "1", true],
  ["X", "X^2", "2", false],
  ["X", "-X/2", "1", false],
  ["-X", "-X/2", "1", true],
  ["X", "", "1", true],
  ["X", "√X^2", "1", true],
])("between %s and %s up to %s, f² − g² is the slice: %s", (f, g, b, isSlice) => {
  expect(isHoleWithin(readRegion({ f, g, a: "0", b, axis: "x" }).region!)).toBe(isSlice);
});

// The sphere turns about x, so its length is measured there, as 0.3 m. The one child expected is
// the body: the lines and the disc must be left out.
test("a model holds the solid alone, 30 cm long, on the floor", () => {
  const region = readRegion(SOLID_PRESETS[0]!).region!;
  const look = { sweep: wholeTurn, slice: 0, isSeeThrough: true };
  const model = buildExportScene(solidScene(region, solidFrame(region), theme, look), "usdz")!;
  expect(model.children[0]!.children).toHaveLength(1);
  // The writer for this format takes the matrix as it is.
  model.children[0]!.matrixAutoUpdate = false;
  const { min, max } = new Box3().setFromObject(model);
  expect(max.x - min.x).toBeCloseTo(0.3);
  expect(min.y).toBeCloseTo(0);
  expect(min.x + max.x).toBeCloseTo(0);
});

test.each([
  ["max(X,1)", "max(Y,1)"],
  ["exp(x)+Xcos(X)", "exp(Y)+Ycos(Y)"],
  ["√(4-X^2)", "√(4-Y^2)"],
])("turned to the other axis, %s becomes %s and back", (formula, turned) => {
  // The new letter is a capital, so the small x in exp(x) comes back as X, which the expected text
  // allows for.
  expect(renameVariable(formula, "y")).toBe(turned);
  expect(renameVariable(turned, "x")).toBe(formula.replace("(x)", "(X)"));
});

test("a region needs a range and formulas that can be read", () => {
  const fields = SOLID_PRESETS[4]!;
  expect(readRegion({ ...fields, b: "2pi" }).b).toBeCloseTo(wholeTurn);
  // The unread limit stays NaN in limits, while b falls back to 1 for the picture.
  expect(readRegion({ ...fields, b: "10,000" })).toMatchObject({ b: 1, limits: [0, Number.NaN] });
  expect(readRegion({ ...fields, b: "-1" }).region).toBeNull();
  expect(readRegion({ ...fields, g: "sin(" }).region).toBeNull();
});
