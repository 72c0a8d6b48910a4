/*
 * Holds hand-set pictures of the solids as SVG paths and turns them into elements once, when the
 * module loads. Ellipses and the dodecahedron's pentagons are computed, the other outlines are
 * written out. Each glyph separates visible faces, an optional hole and the edges behind, because
 * these are styled differently and painted in that order.
 */
import type { ReactNode } from "react";
import type { ShapeId } from "../item.ts";

/** Paths on a drawing of 48 by 48. */
interface SolidGlyph {
  /**
   * Painted in this order, so a later face covers an earlier one: a cylinder's top comes after its
   * body.
   */
  readonly faces: readonly string[];
  /**
   * Painted over the faces, as with the opening of the torus.
   */
  readonly hole?: string;
  /** Edges behind the faces. */
  readonly hidden?: readonly string[];
}

/**
 * Two half arcs, from the leftmost point to the rightmost and back; a single arc that ends where
 * it starts would draw nothing in SVG.
 */
const ellipse = (cx: number, cy: number, rx: number, ry: number): string =>
  `M${cx - rx} ${cy}a${rx} ${ry} 0 1 0 ${2 * rx} 0a${rx} ${ry} 0 1 0 ${-2 * rx} 0Z`;

const pentagon = (radius: number): string[] =>
  Array.from({ length: 5 }, (_, corner) => {
    // The first corner is at -90 degrees, which is up on a drawing whose y grows downward, and the
    // others follow 72 degrees apart. With radius 20 it becomes "24.0 5.0".
    const angle = ((4 * corner - 5) * Math.PI) / 10;
    return `${(24 + radius * Math.cos(angle)).toFixed(1)} ${(25 + radius * Math.sin(angle)).toFixed(1)}`;
  });

/**
 * Both pentagons start at the same angle, so corners of equal index lie on one ray; the
 * dodecahedron's connecting edges rely on that.
 */
const [outerPentagon, innerPentagon] = [pentagon(20), pentagon(11)];

/**
 * The table is partial: a shape without an entry has no picture here, and looking it up gives
 * undefined.
 */
const glyphs: Readonly<Partial<Record<ShapeId, SolidGlyph>>> = {
  cube: { faces: ["M7 17H31V41H7Z", "M7 17L17 7H41L31 17Z", "M31 17L41 7V31L31 41Z"] },
  "rectangular-prism": { faces: ["M4 21H34V39H4Z", "M4 21L14 11H44L34 21Z", "M34 21L44 11V29L34 39Z"] },
  cylinder: { faces: ["M10 11V37A14 5 0 0 0 38 37V11", ellipse(24, 11, 14, 5)] },
  cone: { faces: ["M24 5L8 36A16 6 0 0 0 40 36Z"], hidden: ["M8 36A16 6 0 0 1 40 36"] },
  sphere: { faces: [ellipse(24, 24, 19, 19)], hidden: [ellipse(24, 24, 19, 6)] },
  hemisphere: { faces: ["M5 30A19 19 0 0 1 43 30", ellipse(24, 30, 19, 6)] },
  "square-pyramid": {
    faces: ["M24 5L7 32L28 42Z", "M24 5L28 42L41 29Z"],
    hidden: ["M7 32L21 22L41 29"],
  },
  "triangular-prism": { faces: ["M6 17V41H24Z", "M6 17L24 41L42 30L24 6Z"] },
  frustum: { faces: ["M16 11L8 36A16 6 0 0 0 40 36L32 11", ellipse(24, 11, 8, 3)] },
  torus: { faces: [ellipse(24, 24, 20, 14)], hole: ellipse(24, 22, 8, 4) },
  "oblique-cylinder": {
    faces: ["M16 11L5 37A13 5 0 0 0 31 37L42 11", ellipse(29, 11, 13, 5)],
    hidden: ["M5 37A13 5 0 0 1 31 37"],
  },
  tetrahedron: { faces: ["M23 5L6 35L28 42Z", "M23 5L28 42L42 29Z"], hidden: ["M6 35L42 29"] },
  octahedron: {
    faces: ["M24 4L6 25H42Z", "M24 44L6 25H42Z"],
    hidden: ["M6 25L27 19L42 25", "M24 4V44"],
  },
  dodecahedron: {
    faces: [`M${outerPentagon.join("L")}Z`, `M${innerPentagon.join("L")}Z`],
    hidden: outerPentagon.map((corner, place) => `M${corner}L${innerPentagon[place]}`),
  },
  "hexagonal-prism": {
    faces: ["M6 14V34L15 41H33L42 34V14", "M6 14L15 7H33L42 14L33 21H15Z"],
    hidden: ["M15 21V41", "M33 21V41"],
  },
  "rectangular-pyramid": {
    faces: ["M23 8L3 31L28 41Z", "M23 8L28 41L45 29Z"],
    hidden: ["M3 31L20 22L45 29"],
  },
  "pyramid-frustum": { faces: ["M14 40H43L36 19H21Z", "M21 19H36L29 10H15Z", "M15 10L5 29L14 40"] },
  ellipsoid: {
    faces: [ellipse(24, 24, 20, 13)],
    hidden: [ellipse(24, 24, 20, 4), ellipse(24, 24, 6, 13)],
  },
  "spherical-cap": { faces: ["M5 31A24 24 0 0 1 43 31", ellipse(24, 31, 19, 5)] },
  capsule: {
    faces: ["M15 13A9 9 0 0 1 33 13V35A9 9 0 0 1 15 35Z"],
    hidden: ["M15 13A9 3 0 0 0 33 13", "M15 35A9 3 0 0 0 33 35"],
  },
  wedge: {
    faces: ["M5 38H31L27 13H13Z", "M31 38L43 27L27 13Z"],
    hidden: ["M5 38L18 27H43", "M18 27L13 13"],
  },
};

/**
 * The paths serve as React keys, so within one glyph no two faces and no two hidden edges may be
 * the same.
 */
function draw({ faces, hole, hidden = [] }: SolidGlyph): ReactNode {
  return (
    <>
      {faces.map((path) => (
        <path key={path} className="figure-solid" d={path} />
      ))}
      {hole && <path className="figure-hole" d={hole} />}
      {hidden.map((path) => (
        <path key={path} className="figure-hidden" d={path} />
      ))}
    </>
  );
}

/** A fixed small picture of each solid. */
export const SOLID_GLYPHS: Readonly<Partial<Record<ShapeId, ReactNode>>> = Object.fromEntries(
  Object.entries(glyphs).map(([id, glyph]) => [id, draw(glyph)]),
);
