import {
  lineSegments,
  type PointMap,
  radiiAt,
  revolveGeometry,
  sliceGeometry,
} from "../../space/meshes/index.ts";
import { DoubleSide, Group, Mesh, MeshStandardMaterial, Sphere, Vector3 } from "../../space/three.ts";
import type { ViewerTheme } from "../../space/viewerTheme.ts";
import { mix } from "../../surfaces/index.ts";
import type { LabFunction } from "../../widgets/index.ts";
import type { Region } from "./region.ts";

/** Where the points of a solid stand in the picture. */
export interface SolidFrame {
  /** From the place along the axis and the two across it. */
  readonly map: PointMap;
  /** Around the whole solid. */
  readonly radius: number;
}

const samples = (a: number, b: number, steps: number): number[] =>
  Array.from({ length: steps + 1 }, (_, step) => mix(a, b, step / steps));

/** Fits the whole solid, so that its size stays while it is being swept. */
export function solidFrame({ f, g, a, b, axis }: Region): SolidFrame {
  const widest = samples(a, b, 200).reduce((most, s) => Math.max(most, radiiAt(f, g, s)?.R ?? 0), 0);
  const half = (b - a) / 2;
  const scale = 1 / Math.max(half, widest);
  const along = (s: number) => (s - (a + b) / 2) * scale;
  return {
    map:
      axis === "x"
        ? (s, p, q) => [along(s), p * scale, q * scale]
        : (s, p, q) => [p * scale, q * scale, along(s)],
    radius: Math.hypot(half, widest) * scale,
  };
}

/** The lines of a curve in the plane that turns; none across a gap. */
function profile(f: LabFunction, { a, b }: Region, { map }: SolidFrame): number[] {
  const points = samples(a, b, 120).map((s) => (Number.isFinite(f(s)) ? map(s, f(s), 0) : null));
  return points.flatMap((point, place) => {
    const next = points[place + 1];
    return point && next ? [...point, ...next] : [];
  });
}

export interface SolidLook {
  /** How far the region has turned, in radians. */
  readonly sweep: number;
  /** Where the highlighted slice lies. */
  readonly slice: number;
  readonly isSeeThrough: boolean;
}

export function solidScene(region: Region, frame: SolidFrame, theme: ViewerTheme, look: SolidLook): Group {
  const { f, g, a, b } = region;
  const { map, radius } = frame;
  const { sweep, slice, isSeeThrough } = look;
  const solid = revolveGeometry({ f, g, a, b, sweep, map });
  // The camera fits what it is told here: measured anew, a growing solid would push it around.
  solid.boundingSphere = new Sphere(new Vector3(), radius);
  const faces = new MeshStandardMaterial({
    color: theme.accent,
    roughness: 0.5,
    metalness: 0.05,
    side: DoubleSide,
    polygonOffset: true,
    polygonOffsetFactor: 1,
    polygonOffsetUnits: 1,
    transparent: isSeeThrough,
    opacity: isSeeThrough ? 0.35 : 1,
    depthWrite: !isSeeThrough,
  });
  const beyond = 0.15 * (b - a);
  const scene = new Group().add(
    new Mesh(solid, faces),
    lineSegments([...map(a - beyond, 0, 0), ...map(b + beyond, 0, 0)], theme.fg, 0.8),
    lineSegments([...profile(f, region, frame), ...(g ? profile(g, region, frame) : [])], theme.fg),
  );
  const radii = radiiAt(f, g, slice);
  if (radii) {
    const disc = new Mesh(
      sliceGeometry({ ...radii, s: slice, thickness: (b - a) / 50, map, sweep }),
      new MeshStandardMaterial({ color: theme.t2, roughness: 0.4, side: DoubleSide, flatShading: true }),
    );
    disc.userData = { noExport: true, noFit: true };
    scene.add(disc);
  }
  return scene;
}
