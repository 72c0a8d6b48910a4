/*
 * Builds the three.js groups for parametric surfaces and space curves. Both builders take the same
 * path: sample the functions, find the bounds of the samples, fit those into the middle at one
 * common scale, then draw the mapped shape inside a box with axes. Samples without bounds give
 * null instead of a group.
 */
import {
  boxWithAxes,
  gridWireframe,
  surfaceGeometry,
  surfaceMaterial,
  tubePath,
  zColorMapper,
} from "../../space/meshes/index.ts";
import { lineSpacing } from "../../space/meshes/surfaceScene.ts";
import { Group, Mesh } from "../../space/three.ts";
import type { ViewerTheme } from "../../space/viewerTheme.ts";
import {
  type Bounds,
  gridBounds,
  type Interval,
  type Point,
  pointBounds,
  sampleCurve,
  sampleParamSurface,
} from "../../surfaces/index.ts";
import type { readCurve, readParamSurface } from "./fields.ts";

/**
 * The two belong together: reach is measured after map, so a box made from it fits what went
 * through map and not the raw samples.
 */
interface Fit {
  readonly map: (x: number, y: number, z: number) => Point;
  /** The half sizes of the box around the fitted shape. */
  readonly reach: Point;
}

/** Moves a shape to the middle and makes its longest half side 1, all axes alike. */
function fitShape({ min, max }: Bounds): Fit {
  const middle = (axis: 0 | 1 | 2) => (min[axis] + max[axis]) / 2;
  const half = (axis: 0 | 1 | 2) => (max[axis] - min[axis]) / 2;
  // A single point has no size but what rounding leaves.
  const rounding = 1e-12 * Math.max(...[...min, ...max].map(Math.abs));
  // With x from -1 to 3 as the longest side, the middle is 1 and the scale 2, so 3 maps to 1. For
  // a single point at the origin even the rounding is 0, and the 1 prevents a division by zero.
  const scale = Math.max(half(0), half(1), half(2), rounding) || 1;
  return {
    map: (x, y, z) => [(x - middle(0)) / scale, (y - middle(1)) / scale, (z - middle(2)) / scale],
    reach: [half(0) / scale, half(1) / scale, half(2) / scale],
  };
}

const around = (reach: number): Interval => [-reach, reach];

const paramSteps = 64;

export function paramScene(
  { functions, u, v }: NonNullable<ReturnType<typeof readParamSurface>>,
  theme: ViewerTheme,
  look: { readonly isColored: boolean; readonly isWireframe: boolean },
): Group | null {
  const grid = sampleParamSurface(functions, u, v, paramSteps, paramSteps);
  const bounds = gridBounds(grid);
  if (!bounds) return null;
  const { map, reach } = fitShape(bounds);
  const color = look.isColored ? { color: zColorMapper(grid.zMin, grid.zMax) } : {};
  const material = surfaceMaterial(theme.accent, look.isColored, look.isWireframe);
  const scene = new Group().add(new Mesh(surfaceGeometry(grid, map, color), material));
  if (!look.isWireframe) scene.add(gridWireframe(grid, map, lineSpacing, theme.fg));
  return scene.add(boxWithAxes(around(reach[0]), around(reach[1]), around(reach[2]), theme));
}

/** A flat curve still stands in a thin box. */
const thinnest = 0.05;

export function curveScene(
  { functions, t }: NonNullable<ReturnType<typeof readCurve>>,
  theme: ViewerTheme,
): Group | null {
  // The curve may come in several lines. Their bounds are taken together, so the pieces share one
  // scale, yet each gets its own tube and none is joined to the next.
  const lines = sampleCurve(functions, t, 600);
  const bounds = pointBounds(lines.flat());
  if (!bounds) return null;
  const { map, reach } = fitShape(bounds);
  const scene = new Group();
  for (const line of lines)
    scene.add(
      tubePath(
        line.map((point) => map(...point)),
        0.028,
        theme.accent,
      ),
    );
  // A circle in the xy plane has a reach of 0 along z, so its box runs from -0.05 to 0.05 there.
  // The curve itself is not thickened.
  const [x, y, z] = reach.map((half) => around(Math.max(half, thinnest))) as [Interval, Interval, Interval];
  return scene.add(boxWithAxes(x, y, z, theme));
}
