/*
 * Builds a named solid and its measuring lines from the values of a formula. `solidGeometry` finds
 * the builder by the shape's id and hands it a reader that keeps values within bounds; the builder
 * answers a geometry and dims in the same coordinates. Where a builder shifts or shears its
 * geometry, the dims have to be moved by hand to match. Solids with few flat sides get normals of
 * their own for each face, through `faceted` or `convexPolyhedron`, while round ones keep the
 * library's smooth shading.
 */
import { clamp } from "../../../base/clamp.ts";
import type { FormulaValues } from "../../formula/index.ts";
import {
  BoxGeometry,
  BufferGeometry,
  CapsuleGeometry,
  CircleGeometry,
  ConeGeometry,
  CylinderGeometry,
  DodecahedronGeometry,
  ExtrudeGeometry,
  Float32BufferAttribute,
  MathUtils,
  Matrix4,
  mergeGeometries,
  OctahedronGeometry,
  Shape,
  SphereGeometry,
  TorusGeometry,
  Vector2,
  Vector3,
} from "../three.ts";

type Triple = readonly [x: number, y: number, z: number];

/** A dimension's letter and the two ends of its line. */
export interface SolidDim {
  readonly label: string;
  readonly a: Vector3;
  readonly b: Vector3;
}

/** A solid around the origin, y upward. */
export interface Solid {
  readonly geometry: BufferGeometry;
  readonly dims: readonly SolidDim[];
}

/**
 * Domes and the discs that close them share this number, so that the corners of their rims meet
 * without gaps.
 */
const segments = 56;

const at = (...[x, y, z]: Triple): Vector3 => new Vector3(x, y, z);
const dim = (label: string, a: Triple, b: Triple): SolidDim => ({ label, a: at(...a), b: at(...b) });

/** Flat faces with sharp edges, each turned away from the middle of the solid. */
export function convexPolyhedron(vertices: readonly Vector3[], triangles: readonly Triple[]): BufferGeometry {
  // The mean of the corners lies inside a convex solid, so the way from it to a face's middle
  // points outward. The sum starts from a new vector, since `add` changes the one it is called on.
  const centroid = vertices
    .reduce((sum, vertex) => sum.add(vertex), new Vector3())
    .divideScalar(vertices.length);
  const corners = triangles.flatMap((triangle) => {
    const [a, b, c] = triangle.map((vertex) => vertices[vertex]!) as [Vector3, Vector3, Vector3];
    const normal = b.clone().sub(a).cross(c.clone().sub(a));
    const outward = a.clone().add(b).add(c).divideScalar(3).sub(centroid);
    // Swapping two corners reverses the face, so callers may list a triangle either way round. For
    // (0,0,0), (1,0,0), (0,1,0) the normal is (0,0,1): kept when the centroid lies below z = 0,
    // swapped when it lies above.
    return normal.dot(outward) < 0 ? [a, c, b] : [a, b, c];
  });
  return facesOf(corners);
}

function facesOf(corners: readonly Vector3[]): BufferGeometry {
  const geometry = new BufferGeometry();
  // Corners are repeated for each triangle, without an index: shared ones would get averaged
  // normals and blur the edges.
  const positions = corners.flatMap((corner) => corner.toArray());
  geometry.setAttribute("position", new Float32BufferAttribute(positions, 3));
  geometry.computeVertexNormals();
  return geometry;
}

/** The library shades the few sides of a prism as if they were a round wall. */
function faceted(round: BufferGeometry): BufferGeometry {
  // Without shared corners the new normals are those of the single triangles. The geometry passed
  // in is disposed of, so callers must go on with the result.
  const flat = round.toNonIndexed();
  flat.computeVertexNormals();
  round.dispose();
  return flat;
}

/** A disc that faces down. */
const floor = (radius: number, height: number): BufferGeometry =>
  new CircleGeometry(radius, segments).rotateX(Math.PI / 2).translate(0, height, 0);

function dodecahedron(a: number): Solid {
  // The library wants the distance from the middle to a corner, not the edge: an edge of 1 gives
  // about 1.401.
  const geometry = new DodecahedronGeometry((a * Math.sqrt(3) * (1 + Math.sqrt(5))) / 4);
  const positions = geometry.getAttribute("position");
  const vertices = Array.from({ length: positions.count }, (_, index) =>
    new Vector3().fromBufferAttribute(positions, index),
  );
  // The corner closest to the first is one edge away. Positions repeat a corner for each triangle
  // that uses it, so copies of the first are filtered out by distance before sorting.
  const first = vertices[0]!;
  const nearest = vertices
    .filter((vertex) => vertex.distanceTo(first) > 1e-6)
    .sort((one, other) => one.distanceTo(first) - other.distanceTo(first))[0];
  return { geometry, dims: nearest ? [{ label: "a", a: first, b: nearest }] : [] };
}

/** Reads a variable of the shape. */
type Read = (key: string) => number;

/**
 * The keys that a builder reads must be the formula's own variable names. A misspelt one raises no
 * error: it reads as 1.
 */
const solids: Readonly<Record<string, (v: Read) => Solid>> = {
  cube: (v) => {
    const s = v("s");
    return {
      geometry: new BoxGeometry(s, s, s),
      dims: [dim("s", [-s / 2, -s / 2, s / 2], [s / 2, -s / 2, s / 2])],
    };
  },
  "rectangular-prism": (v) => {
    // The box takes its sizes along x, y and z, so the height goes second and the width last.
    const [l, w, h] = [v("l"), v("w"), v("h")];
    return {
      geometry: new BoxGeometry(l, h, w),
      dims: [
        dim("l", [-l / 2, -h / 2, w / 2], [l / 2, -h / 2, w / 2]),
        dim("w", [l / 2, -h / 2, w / 2], [l / 2, -h / 2, -w / 2]),
        dim("h", [-l / 2, -h / 2, w / 2], [-l / 2, h / 2, w / 2]),
      ],
    };
  },
  cylinder: (v) => {
    const [r, h] = [v("r"), v("h")];
    return {
      geometry: new CylinderGeometry(r, r, h, segments),
      dims: [dim("r", [0, h / 2, 0], [r, h / 2, 0]), dim("h", [r, -h / 2, 0], [r, h / 2, 0])],
    };
  },
  cone: (v) => {
    // The slant `l` isn't read: it follows from r and h, and its line runs from the rim to the
    // tip.
    const [r, h] = [v("r"), v("h")];
    return {
      geometry: new ConeGeometry(r, h, segments),
      dims: [
        dim("r", [0, -h / 2, 0], [r, -h / 2, 0]),
        dim("h", [0, -h / 2, 0], [0, h / 2, 0]),
        dim("l", [r, -h / 2, 0], [0, h / 2, 0]),
      ],
    };
  },
  sphere: (v) => {
    const r = v("r");
    return { geometry: new SphereGeometry(r, segments, 32), dims: [dim("r", [0, 0, 0], [r, 0, 0])] };
  },
  hemisphere: (v) => {
    const r = v("r");
    // The last angle stops the sphere at its equator, which leaves it open below; the disc closes
    // it. Moving both down by r / 2 centres the height on the origin.
    const dome = new SphereGeometry(r, segments, 20, 0, 2 * Math.PI, 0, Math.PI / 2);
    return {
      geometry: mergeGeometries([dome, floor(r, 0)]).translate(0, -r / 2, 0),
      dims: [dim("r", [0, -r / 2, 0], [r, -r / 2, 0])],
    };
  },
  "square-pyramid": (v) => {
    // A cone with four sides is a pyramid. Its radius reaches the corners of the base, hence s /
    // √2, and the turn by 45° sets the sides parallel to the axes: for s = 2 the radius is 1.414
    // and the corners lie at ±1.
    const [s, h] = [v("s"), v("h")];
    return {
      geometry: faceted(new ConeGeometry(s / Math.SQRT2, h, 4, 1).rotateY(Math.PI / 4)),
      dims: [
        dim("s", [-s / 2, -h / 2, s / 2], [s / 2, -h / 2, s / 2]),
        dim("h", [0, -h / 2, 0], [0, h / 2, 0]),
        dim("l", [0, -h / 2, s / 2], [0, h / 2, 0]),
      ],
    };
  },
  "triangular-prism": (v) => {
    const [a, b, l] = [v("a"), v("b"), v("l")];
    const end = new Shape([new Vector2(0, 0), new Vector2(b, 0), new Vector2(0, a)]);
    // The right angle starts at the origin, so the triangle's centroid is at (b / 3, a / 3);
    // taking that away centres it. The extrusion runs from 0 to l and is moved back by half. With
    // b = 3 and a = 6 the right angle ends up at (-1, -2).
    const [x, y, z] = [-b / 3, -a / 3, l / 2];
    return {
      geometry: new ExtrudeGeometry(end, { depth: l, bevelEnabled: false }).translate(x, y, -z),
      dims: [
        dim("b", [x, y, z], [x + b, y, z]),
        dim("a", [x, y, z], [x, y + a, z]),
        dim("l", [x + b, y, -z], [x + b, y, z]),
      ],
    };
  },
  frustum: (v) => {
    // r1 is the radius at the bottom, but the cylinder takes the top one first.
    const [r1, r2, h] = [v("r1"), v("r2"), v("h")];
    return {
      geometry: new CylinderGeometry(r2, r1, h, segments),
      dims: [
        dim("r₁", [0, -h / 2, 0], [r1, -h / 2, 0]),
        dim("r₂", [0, h / 2, 0], [r2, h / 2, 0]),
        dim("h", [0, -h / 2, 0], [0, h / 2, 0]),
      ],
    };
  },
  torus: (v) => {
    const R = v("R");
    // A tube as thick as R would close the hole and run into itself. R = 2 and r = 3 give 1.96,
    // and the line for r shows this shortened length.
    const tube = Math.min(v("r"), 0.98 * R);
    return {
      geometry: new TorusGeometry(R, tube, 28, 72).rotateX(Math.PI / 2),
      dims: [dim("R", [0, 0, 0], [R, 0, 0]), dim("r", [R, 0, 0], [R, tube, 0])],
    };
  },
  "oblique-cylinder": (v) => {
    const [r, h] = [v("r"), v("h")];
    const lean = Math.tan(MathUtils.degToRad(v("theta")));
    // The shear adds lean · y to x, so the top moves by this much and the bottom by as much the
    // other way. With h = 2 and 45° that is 1 and -1.
    const top = (h / 2) * lean;
    // The height is drawn upright, left of the bottom's edge at -top - r with a gap of 0.15 r,
    // because the slanted wall is longer than h.
    const beside = -top - 1.15 * r;
    return {
      geometry: new CylinderGeometry(r, r, h, segments, 8).applyMatrix4(
        new Matrix4().makeShear(0, 0, lean, 0, 0, 0),
      ),
      dims: [
        dim("r", [top, h / 2, 0], [top + r, h / 2, 0]),
        dim("h", [beside, -h / 2, 0], [beside, h / 2, 0]),
      ],
    };
  },
  tetrahedron: (v) => {
    const a = v("a");
    // The centroid of a regular tetrahedron lies a quarter of the height above its base, so the
    // base is at -height / 4 and the apex at 3 · height / 4. The base corners are a / √3 from the
    // axis, which makes their distance a.
    const height = a * Math.sqrt(2 / 3);
    const base = [90, 210, 330].map((degrees) => {
      const angle = MathUtils.degToRad(degrees);
      const distance = a / Math.sqrt(3);
      return at(distance * Math.cos(angle), -height / 4, distance * Math.sin(angle));
    });
    const apex = at(0, (3 * height) / 4, 0);
    return {
      geometry: convexPolyhedron(
        [...base, apex],
        [
          [0, 2, 1],
          [0, 1, 3],
          [1, 2, 3],
          [2, 0, 3],
        ],
      ),
      dims: [
        { label: "a", a: base[0]!, b: base[1]! },
        { label: "h", a: at(0, -height / 4, 0), b: apex },
      ],
    };
  },
  octahedron: (v) => {
    // Neighbouring corners on two axes are radius · √2 apart, which is the edge a. The diagonal
    // `D` is twice the radius and isn't read from the values.
    const radius = v("a") / Math.SQRT2;
    return {
      geometry: new OctahedronGeometry(radius),
      dims: [dim("a", [radius, 0, 0], [0, 0, radius]), dim("D", [0, -radius, 0], [0, radius, 0])],
    };
  },
  dodecahedron: (v) => dodecahedron(v("a")),
  "hexagonal-prism": (v) => {
    // In a regular hexagon the side equals the distance to the corners, so s serves as the radius.
    // The library puts the first corner on the z axis, where the lines for s and h begin.
    const [s, h] = [v("s"), v("h")];
    return {
      geometry: faceted(new CylinderGeometry(s, s, h, 6)),
      dims: [
        dim("s", [0, h / 2, s], [(s * Math.sqrt(3)) / 2, h / 2, s / 2]),
        dim("h", [0, -h / 2, s], [0, h / 2, s]),
      ],
    };
  },
  "rectangular-pyramid": (v) => {
    const [l, w, h] = [v("l"), v("w"), v("h")];
    // Base corners go around in order and the apex is number 4 in the triangles below. A
    // four-sided cone would not do here, since l and w may differ.
    const corners = [
      at(-l / 2, -h / 2, -w / 2),
      at(l / 2, -h / 2, -w / 2),
      at(l / 2, -h / 2, w / 2),
      at(-l / 2, -h / 2, w / 2),
    ];
    const apex = at(0, h / 2, 0);
    return {
      geometry: convexPolyhedron(
        [...corners, apex],
        [
          [0, 1, 2],
          [0, 2, 3],
          [0, 4, 1],
          [1, 4, 2],
          [2, 4, 3],
          [3, 4, 0],
        ],
      ),
      dims: [
        { label: "l", a: corners[3]!, b: corners[2]! },
        { label: "w", a: corners[2]!, b: corners[1]! },
        { label: "h", a: at(0, -h / 2, 0), b: apex },
      ],
    };
  },
  "pyramid-frustum": (v) => {
    // The base has side a and the top side b. As for the square pyramid, dividing by √2 and
    // turning by 45° bring the sides parallel to the axes.
    const [a, b, h] = [v("a"), v("b"), v("h")];
    return {
      geometry: faceted(new CylinderGeometry(b / Math.SQRT2, a / Math.SQRT2, h, 4, 1).rotateY(Math.PI / 4)),
      dims: [
        dim("a", [-a / 2, -h / 2, a / 2], [a / 2, -h / 2, a / 2]),
        dim("b", [-b / 2, h / 2, b / 2], [b / 2, h / 2, b / 2]),
        dim("h", [0, -h / 2, 0], [0, h / 2, 0]),
      ],
    };
  },
  ellipsoid: (v) => {
    // c is the half-axis that points up, so it scales y, and b scales z.
    const [a, b, c] = [v("a"), v("b"), v("c")];
    return {
      geometry: new SphereGeometry(1, segments, 32).scale(a, c, b),
      dims: [dim("a", [0, 0, 0], [a, 0, 0]), dim("b", [0, 0, 0], [0, 0, b]), dim("c", [0, 0, 0], [0, c, 0])],
    };
  },
  "spherical-cap": (v) => {
    const r = v("r");
    // The angle from the top down to the cap's rim. A height over 2r counts as the whole sphere.
    // For r = 2 and h = 1 the cosine is 0.5, so the angle is 60°, the base lies at 1 and its
    // radius is about 1.732.
    const opening = Math.acos(clamp(1 - Math.min(v("h"), 2 * r) / r, -1, 1));
    const base = r * Math.cos(opening);
    const baseRadius = r * Math.sin(opening);
    // Halfway between base and top, 1.5 in that example; geometry and dims are both lowered by it.
    const middle = (r + base) / 2;
    const dome = new SphereGeometry(r, segments, 24, 0, 2 * Math.PI, 0, opening);
    return {
      geometry: mergeGeometries([dome, floor(baseRadius, base)]).translate(0, -middle, 0),
      dims: [
        dim("h", [0, base - middle, 0], [0, r - middle, 0]),
        dim("a", [0, base - middle, 0], [baseRadius, base - middle, 0]),
      ],
    };
  },
  capsule: (v) => {
    // l is the length of the straight part alone, so the whole capsule is l + 2r high.
    const [r, l] = [v("r"), v("l")];
    return {
      geometry: new CapsuleGeometry(r, l, 16, segments),
      dims: [dim("r", [0, l / 2, 0], [r, l / 2, 0]), dim("l", [r, -l / 2, 0], [r, l / 2, 0])],
    };
  },
  wedge: (v) => {
    const [a, b, c, h] = [v("a"), v("b"), v("c"), v("h")];
    const corners = [
      at(-a / 2, -h / 2, -b / 2),
      at(a / 2, -h / 2, -b / 2),
      at(a / 2, -h / 2, b / 2),
      at(-a / 2, -h / 2, b / 2),
    ];
    // The ridge runs along x above the middle of the base, as corners 4 and 5. Being parallel to
    // the sides of length a, it keeps the two long faces flat, each made of two triangles; c may
    // be shorter or longer than a.
    const ridge = [at(-c / 2, h / 2, 0), at(c / 2, h / 2, 0)];
    return {
      geometry: convexPolyhedron(
        [...corners, ...ridge],
        [
          [0, 1, 2],
          [0, 2, 3],
          [3, 2, 5],
          [3, 5, 4],
          [1, 0, 4],
          [1, 4, 5],
          [0, 3, 4],
          [2, 1, 5],
        ],
      ),
      dims: [
        { label: "a", a: corners[3]!, b: corners[2]! },
        { label: "b", a: corners[2]!, b: corners[1]! },
        { label: "c", a: ridge[0]!, b: ridge[1]! },
        dim("h", [0, -h / 2, 0], [0, h / 2, 0]),
      ],
    };
  },
};

/**
 * Sizes of zero or less would give faces without an area or turned inside out.
 */
const smallest = 0.001;
/**
 * In degrees. The tangent grows without limit towards 90; at 80 it is about 5.67.
 */
const steepest = 80;

/** The solid in its real proportions; null for a shape that is none. */
export function solidGeometry(shapeId: string, values: FormulaValues): Solid | null {
  // Looking at own keys only keeps an id such as "toString" from finding a function of the
  // object's prototype. An unknown id gives null; a missing size reads as 1 and a missing theta as
  // 0, which is upright.
  const build = Object.hasOwn(solids, shapeId) ? solids[shapeId] : undefined;
  return (
    build?.((key) =>
      key === "theta" ? clamp(values.theta ?? 0, 0, steepest) : Math.max(values[key] ?? 1, smallest),
    ) ?? null
  );
}
