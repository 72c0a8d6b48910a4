/*
 * Builds the three.js group that shows a solid: shaded faces, sharp edges, and a line with a
 * letter for each dimension. The mesh and the end points of the dimensions come from solidGeometry
 * in one common unit, and the group is then scaled as a whole. Each call creates new geometries
 * and materials, which the returned group holds.
 */
import type { FormulaValues } from "../../formula/index.ts";
import { labelSprite } from "../labelSprite.ts";
import {
  BufferGeometry,
  DoubleSide,
  EdgesGeometry,
  FrontSide,
  Group,
  Line,
  LineBasicMaterial,
  LineSegments,
  Mesh,
  MeshStandardMaterial,
  type Sprite,
} from "../three.ts";
import { type SolidDim, solidGeometry } from "./solidGeometry.ts";

export interface SolidTheme {
  readonly accent: string;
  readonly fg: string;
  readonly bg: string;
}

const letterLook = { font: "bold 72px system-ui, sans-serif", width: 128 };

/** A letter that always faces the camera. */
export const dimensionSprite = (letter: string, color: string, outline: string): Sprite =>
  labelSprite(letter, { ...letterLook, color, outline });

/** Edges where the faces on both sides turn by more than this many degrees. */
const sharpEdge = 25;
const letterSize = 0.5;
/** All solids are shown at one size. */
const shownRadius = 1.55;

function dimensionLine({ a, b }: SolidDim, color: string): Line {
  const line = new Line(
    new BufferGeometry().setFromPoints([a, b]),
    new LineBasicMaterial({ color, depthTest: false }),
  );
  // Without a depth test the line isn't hidden by the faces. The high order draws it after opaque
  // faces, which would otherwise paint over it.
  line.renderOrder = 9;
  return line;
}

/** A solid with its edges and its dimensions; null for a shape that is none. */
export function solidModel(
  shapeId: string,
  values: FormulaValues,
  theme: SolidTheme,
  seeThrough: boolean,
): Group | null {
  const solid = solidGeometry(shapeId, values);
  if (!solid) return null;
  const { geometry, dims } = solid;
  // The offset pushes the faces back a little, so the edges lying on them don't flicker.
  // See-through faces write no depth, so what is behind them still gets drawn.
  const faces = new MeshStandardMaterial({
    color: theme.accent,
    roughness: 0.55,
    metalness: 0.05,
    polygonOffset: true,
    polygonOffsetFactor: 1,
    polygonOffsetUnits: 1,
    transparent: seeThrough,
    opacity: seeThrough ? 0.28 : 1,
    depthWrite: !seeThrough,
    side: seeThrough ? DoubleSide : FrontSide,
  });
  const edges = new LineBasicMaterial({
    color: theme.fg,
    transparent: true,
    opacity: seeThrough ? 0.7 : 0.35,
  });
  geometry.computeBoundingSphere();
  // A radius of 3.1 gives a scale of 0.5. A missing or zero radius counts as 1, which avoids a
  // division by zero.
  const scale = shownRadius / (geometry.boundingSphere?.radius || 1);
  const model = new Group();
  model.scale.setScalar(scale);
  model.add(new Mesh(geometry, faces), new LineSegments(new EdgesGeometry(geometry, sharpEdge), edges));
  for (const dim of dims) {
    const letter = dimensionSprite(dim.label, theme.fg, theme.bg);
    letter.position.copy(dim.a).add(dim.b).multiplyScalar(0.5);
    // The group's scale applies to letters too, so it is divided out: at a scale of 0.5 the sprite
    // gets 1 and ends up at 0.5.
    letter.scale.setScalar(letterSize / scale);
    model.add(dimensionLine(dim, theme.fg), letter);
  }
  return model;
}
