/*
 * Turns a sampled grid into a triangle mesh, its material and a sparse net of lines to lay over
 * it. The mesh and the net take the same grid, map and height window, and both ask `isShownNode`,
 * so a node left out of one is missing in the other too. Colours follow the graph's own z, before
 * the map moves the point.
 */
import {
  colormap,
  gridTriangles,
  type Interval,
  isShownNode,
  type Point,
  type Rgb,
  type SampleGrid,
} from "../../surfaces/index.ts";
import {
  BufferAttribute,
  BufferGeometry,
  Color,
  DoubleSide,
  type LineSegments,
  MeshStandardMaterial,
  SRGBColorSpace,
} from "../three.ts";
import { lineSegments } from "./lines.ts";

/** From a point of a graph to the content's coordinates. */
export type PointMap = (x: number, y: number, z: number) => Point;

export interface SurfaceLook {
  /** Heights outside are left out. */
  readonly zWin?: Interval;
  /** The colour of a height. */
  readonly color?: (z: number) => Rgb;
}

export function surfaceGeometry(
  grid: SampleGrid,
  map: PointMap,
  { zWin, color }: SurfaceLook = {},
): BufferGeometry {
  // One place per node, shown or not, so that the node numbers in the triangles' index fit.
  // Skipped nodes keep the array's zeros.
  const positions = new Float32Array(grid.pos.length);
  const colors = new Float32Array(grid.pos.length);
  const paint = new Color();
  for (let node = 0; node < grid.nu * grid.nv; node++) {
    // The camera fits all points, with or without a face.
    if (!isShownNode(grid, node, zWin)) continue;
    const [x, y, z] = grid.pos.subarray(3 * node, 3 * node + 3) as unknown as Point;
    positions.set(map(x, y, z), 3 * node);
    // Vertex colours are read as linear values, so the sRGB colour is converted on its way into
    // the array.
    if (color) paint.setRGB(...color(z), SRGBColorSpace).toArray(colors, 3 * node);
  }
  const geometry = new BufferGeometry();
  geometry.setAttribute("position", new BufferAttribute(positions, 3));
  if (color) geometry.setAttribute("color", new BufferAttribute(colors, 3));
  geometry.setIndex(gridTriangles(grid, zWin));
  geometry.computeVertexNormals();
  return geometry;
}

/**
 * Vertex colours are multiplied by the material's colour, so it is white when they are on. The
 * polygon offset pushes faces slightly back in depth; otherwise lines on the surface would flicker
 * through it.
 */
export const surfaceMaterial = (
  color: string,
  vertexColors: boolean,
  wireframe = false,
): MeshStandardMaterial =>
  new MeshStandardMaterial({
    color: vertexColors ? 0xffffff : color,
    vertexColors,
    wireframe,
    roughness: 0.6,
    metalness: 0.02,
    side: DoubleSide,
    polygonOffset: true,
    polygonOffsetFactor: 1,
    polygonOffsetUnits: 1,
  });

/**
 * From -1 to 3, a height of 0 gives 0.25. The lower bound keeps a flat window from dividing by
 * zero.
 */
export const zColorMapper =
  (zMin: number, zMax: number) =>
  (z: number): Rgb =>
    colormap((z - zMin) / Math.max(zMax - zMin, 1e-12));

/** Every k-th row and column of a grid, broken where nodes are missing. */
export function gridWireframe(
  grid: SampleGrid,
  map: PointMap,
  k: number,
  color: string,
  zWin?: Interval,
): LineSegments {
  const { nu, nv, pos } = grid;
  const places: number[] = [];
  const isShown = (node: number) => isShownNode(grid, node, zWin);
  const pointAt = (node: number) => map(pos[3 * node]!, pos[3 * node + 1]!, pos[3 * node + 2]!);
  const connect = (from: number, to: number) => {
    if (isShown(from) && isShown(to)) places.push(...pointAt(from), ...pointAt(to));
  };
  for (let row = 0; row < nv; row++)
    for (let column = 0; column < nu; column++) {
      const node = row * nu + column;
      // Each node connects to the next in its row and in its column, so no piece is drawn twice.
      // With k = 4, rows 0, 4, 8 and so on are drawn; the last row only if its number divides by
      // 4.
      if (row % k === 0 && column < nu - 1) connect(node, node + 1);
      if (column % k === 0 && row < nv - 1) connect(node, node + nu);
    }
  return lineSegments(places, color, 0.45);
}
