export { colormap, cssColor, type Rgb } from "./colormap.ts";
export { contourLevels, contourSegments } from "./contours.ts";
export * from "./presets.ts";
export { sampleCurve } from "./sampleCurve.ts";
export {
  type Bounds,
  gridBounds,
  gridTriangles,
  type Interval,
  isShownNode,
  mix,
  type Point,
  pointBounds,
  robustZRange,
  type SampleGrid,
  type SurfaceFunction,
  sampleParamSurface,
  sampleSurface,
} from "./sampleGrid.ts";
