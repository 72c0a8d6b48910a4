import { mix } from "../../surfaces/index.ts";
import type { LabFunction } from "../../widgets/index.ts";
import { BufferAttribute, BufferGeometry } from "../three.ts";
import type { PointMap } from "./surfaces.ts";

/** A region between curves that turns around an axis. */
export interface RevolveSpec {
  readonly f: LabFunction;
  readonly g?: LabFunction | null;
  readonly a: number;
  readonly b: number;
  /** How far it has turned, in radians. */
  readonly sweep?: number;
  readonly slices?: number;
  readonly segs?: number;
  /** From the place along the axis and the two across it. */
  readonly map: PointMap;
}

const fullTurn = 2 * Math.PI;

/**
 * Circles around an axis, and the faces between them. Their arrays have their size from the start: growing ones took
 * longer than a frame, and a solid that is being swept is made anew for each.
 */
class Rings {
  private readonly places: Float32Array;
  private readonly corners: Uint32Array;
  private rings = 0;
  private joints = 0;
  /** Cosine and sine of each corner's angle, the same for all circles. */
  private readonly directions: readonly (readonly [across: number, up: number])[];

  /** There may be as many joints as circles. */
  constructor(
    private readonly map: PointMap,
    sweep: number,
    private readonly segs: number,
    mostRings: number,
  ) {
    this.places = new Float32Array(3 * (segs + 1) * mostRings);
    this.corners = new Uint32Array(6 * segs * mostRings);
    this.directions = Array.from({ length: segs + 1 }, (_, k) => {
      const angle = (sweep * k) / segs;
      return [Math.cos(angle), Math.sin(angle)];
    });
  }

  /** Adds a circle and answers its first corner. */
  ring(s: number, radius: number): number {
    const first = this.rings++ * (this.segs + 1);
    for (const [k, [across, up]] of this.directions.entries())
      this.places.set(this.map(s, radius * across, radius * up), 3 * (first + k));
    return first;
  }

  /** The band between two circles. It faces away from the axis when the second lies farther along it. */
  join(first: number, second: number): void {
    let place = 6 * this.segs * this.joints++;
    for (let k = 0; k < this.segs; k++) {
      const [a, b] = [first + k, second + k];
      for (const corner of [a, a + 1, b, a + 1, b + 1, b]) this.corners[place++] = corner;
    }
  }

  geometry(): BufferGeometry {
    const places = this.places.slice(0, 3 * (this.segs + 1) * this.rings);
    const corners = this.corners.slice(0, 6 * this.segs * this.joints);
    const geometry = new BufferGeometry();
    geometry.setAttribute("position", new BufferAttribute(places, 3));
    geometry.setIndex(new BufferAttribute(corners, 1));
    geometry.computeVertexNormals();
    return geometry;
  }
}

/** The slice of a solid of revolution: a disc, or a washer when `r` isn't 0. */
export interface SliceRadii {
  readonly R: number;
  readonly r: number;
}

function discRadii(outer: number, inner: number | null): SliceRadii {
  if (inner === null) return { R: Math.abs(outer), r: 0 };
  const [small, large] = [Math.abs(outer), Math.abs(inner)].sort((a, b) => a - b) as [number, number];
  // With the axis between them, the region leaves no hole.
  return { R: large, r: outer * inner < 0 ? 0 : small };
}

/** Null where a curve has no value. */
export function radiiAt(f: LabFunction, g: LabFunction | null | undefined, s: number): SliceRadii | null {
  try {
    const [outer, inner] = [f(s), g ? g(s) : null];
    const isDefined = Number.isFinite(outer) && (inner === null || Number.isFinite(inner));
    return isDefined ? discRadii(outer, inner) : null;
  } catch {
    return null;
  }
}

export function revolveGeometry(spec: RevolveSpec): BufferGeometry {
  const { f, g, a, b, sweep = fullTurn, slices = 80, segs = 48, map } = spec;
  // Two bands, and two circles at each end.
  const rings = new Rings(map, sweep, segs, 2 * (slices + 1) + 4);
  const cuts = Array.from({ length: slices + 1 }, (_, slice) => {
    const s = mix(a, b, slice / slices);
    return { s, radii: radiiAt(f, g, s) };
  });
  const band = (side: keyof SliceRadii, join: (last: number, next: number) => void) => {
    let last: number | null = null;
    for (const { s, radii } of cuts) {
      const next = radii && rings.ring(s, radii[side]);
      if (last !== null && next !== null) join(last, next);
      last = next;
    }
  };
  band("R", (last, next) => rings.join(last, next));
  if (g) band("r", (last, next) => rings.join(next, last));
  // The ends have circles of their own: shared ones would round the edges off.
  for (const [end, { s, radii }] of [cuts[0]!, cuts.at(-1)!].entries()) {
    if (!radii || radii.R - radii.r <= 1e-12 * radii.R) continue;
    const [inner, outer] = [rings.ring(s, radii.r), rings.ring(s, radii.R)];
    if (end === 0) rings.join(inner, outer);
    else rings.join(outer, inner);
  }
  return rings.geometry();
}

export interface SliceSpec extends SliceRadii {
  /** Its middle, along the axis. */
  readonly s: number;
  readonly thickness: number;
  readonly map: PointMap;
  readonly sweep?: number;
  readonly segs?: number;
}

/** One disc or washer of a solid. */
export function sliceGeometry(spec: SliceSpec): BufferGeometry {
  const { R, r, s, thickness, map, sweep = fullTurn, segs = 48 } = spec;
  const rings = new Rings(map, sweep, segs, 4);
  const [front, back] = [s - thickness / 2, s + thickness / 2];
  const outer = [rings.ring(front, R), rings.ring(back, R)] as const;
  const inner = [rings.ring(front, r), rings.ring(back, r)] as const;
  rings.join(outer[0], outer[1]);
  rings.join(inner[1], inner[0]);
  rings.join(inner[0], outer[0]);
  rings.join(outer[1], inner[1]);
  return rings.geometry();
}
