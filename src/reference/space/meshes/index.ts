export { arrowMesh, boxWithAxes, lineSegments, textSprite, tubePath } from "./lines.ts";
export {
  type RevolveSpec,
  radiiAt,
  revolveGeometry,
  type SliceRadii,
  sliceGeometry,
} from "./revolution.ts";
export { gridWireframe, type PointMap, surfaceGeometry, surfaceMaterial, zColorMapper } from "./surfaces.ts";
