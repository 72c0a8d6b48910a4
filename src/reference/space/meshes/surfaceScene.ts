import {
  colormap,
  contourLevels,
  contourSegments,
  cssColor,
  type Interval,
  type Point,
  robustZRange,
  type SampleGrid,
} from "../../surfaces/index.ts";
import { Group, Mesh } from "../three.ts";
import type { ViewerTheme } from "../viewerTheme.ts";
import { boxWithAxes, lineSegments } from "./lines.ts";
import { gridWireframe, type PointMap, surfaceGeometry, surfaceMaterial, zColorMapper } from "./surfaces.ts";

/** Half the height of the box that surfaces over the floor stand in; half its width is 1. */
const top = 0.75;
const box = [
  [-1, 1],
  [-1, 1],
  [-top, top],
] as const;
/** Every fourth line of the grid is drawn. */
export const lineSpacing = 4;

interface Axis {
  readonly middle: number;
  readonly half: number;
}

const axisOf = ([low, high]: Interval): Axis => ({ middle: (low + high) / 2, half: (high - low) / 2 || 1 });

/** Where the points of a graph over the floor stand in its box. */
export interface SurfaceFrame {
  readonly zWin: Interval;
  readonly map: PointMap;
  /** From a place of the box back to the graph's x and y. */
  readonly floorPoint: (place: Point) => readonly [x: number, y: number];
}

/** The window that shows all surfaces. */
export function sharedZWindow(grids: readonly (SampleGrid | null)[]): Interval {
  const windows = grids.flatMap((grid) => (grid && grid.finite > 0 ? [robustZRange(grid)] : []));
  if (windows.length === 0) return [-1, 1];
  return [Math.min(...windows.map(([low]) => low)), Math.max(...windows.map(([, high]) => high))];
}

export function surfaceFrame(x: Interval, y: Interval, zWin: Interval): SurfaceFrame {
  const [xAxis, yAxis, zAxis] = [axisOf(x), axisOf(y), axisOf(zWin)];
  const share = (value: number, { middle, half }: Axis) => (value - middle) / half;
  return {
    zWin,
    map: (px, py, pz) => [share(px, xAxis), share(py, yAxis), top * share(pz, zAxis)],
    floorPoint: ([px, py]) => [xAxis.middle + px * xAxis.half, yAxis.middle + py * yAxis.half],
  };
}

/** The contour lines of a surface, laid on the floor of the box in the colours of their heights. */
function floorContours(grid: SampleGrid, { zWin: [low, high], map }: SurfaceFrame, steps: number): Group {
  const contours = new Group();
  for (const level of contourLevels(low, high, steps)) {
    const places = contourSegments(grid, level).flatMap(([x1, y1, x2, y2]) => [
      ...map(x1, y1, low),
      ...map(x2, y2, low),
    ]);
    if (places.length > 0)
      contours.add(lineSegments(places, cssColor(colormap((level - low) / (high - low)))));
  }
  return contours;
}

export interface SurfaceSceneLook {
  /** The first surface shows its heights as colours. */
  readonly isColored: boolean;
  readonly isWireframe: boolean;
  /** Into how many steps contour lines divide the window; 0 for none. */
  readonly contourSteps: number;
}

/** Surfaces z = f(x, y) in a box, each in its tone. The first one takes taps. */
export function surfaceScene(
  grids: readonly (SampleGrid | null)[],
  frame: SurfaceFrame,
  theme: ViewerTheme,
  look: SurfaceSceneLook,
): Group {
  const scene = new Group();
  const { map, zWin } = frame;
  const tones = [theme.accent, theme.t2, theme.t3];
  for (const [place, grid] of grids.entries()) {
    if (!grid || grid.finite === 0) continue;
    const isFirst = place === 0;
    const isColored = isFirst && look.isColored;
    const geometry = surfaceGeometry(grid, map, {
      zWin,
      ...(isColored && { color: zColorMapper(...zWin) }),
    });
    const surface = new Mesh(geometry, surfaceMaterial(tones[place]!, isColored, look.isWireframe));
    surface.userData.pickable = isFirst;
    scene.add(surface);
    if (!look.isWireframe) scene.add(gridWireframe(grid, map, lineSpacing, theme.fg, zWin));
    if (isFirst && look.contourSteps > 0) scene.add(floorContours(grid, frame, look.contourSteps));
  }
  return scene.add(boxWithAxes(...box, theme));
}
