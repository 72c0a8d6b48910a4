export { arrowMesh, boxWithAxes, lineSegments, textSprite, tubePath } from "./lines.ts";
export {
  discRadii,
  type RevolveSpec,
  radiiAt,
  revolveGeometry,
  type SliceSpec,
  sliceGeometry,
} from "./revolution.ts";
export {
  gridWireframe,
  type PointMap,
  type SurfaceLook,
  surfaceGeometry,
  surfaceMaterial,
  zColorMapper,
} from "./surfaces.ts";
