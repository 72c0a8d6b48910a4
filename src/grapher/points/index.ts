export type { GraphPoi, GraphPoiType } from "./findPois.ts";
export { findImplicitIntercepts, findIntersections, findPois, findPoisOfY } from "./findPois.ts";
