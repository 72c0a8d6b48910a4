export { buildGeometry, limitItem } from "./buildGeometry.ts";
export { GeometryCache } from "./geometryCache.ts";
export type {
  CanvasSize,
  GeomCurve,
  GeometryOptions,
  HoleMark,
  ItemGeometry,
  Polyline,
  RegionMask,
  RegionShade,
} from "./itemGeometry.ts";
export { GESTURE_QUALITY } from "./itemGeometry.ts";
export { regionTest } from "./region.ts";
export { type DeadlineFlag, withDeadline } from "./withDeadline.ts";
