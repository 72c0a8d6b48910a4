/*
 * Builds the 3D scene for two vectors and the one result that is chosen. All arrows share one
 * scale, so their proportions hold.
 */
import { arrowMesh, boxWithAxes, lineSegments, textSprite } from "../../space/meshes/index.ts";
import { Group, Vector3 } from "../../space/three.ts";
import type { ViewerTheme } from "../../space/viewerTheme.ts";
import { isFiniteVector, resultVector, type ShownResult, type Vector, vecAdd } from "./vectorMath.ts";

const thin = 0.012;
/** Legible on a phone. */
const letterSize = 0.36;

/** The vectors in a box from −1 to 1; larger ones are made smaller together. */
export function vectorScene(a: Vector, b: Vector, shown: ShownResult, theme: ViewerTheme): Group {
  const result = resultVector[shown](a, b);
  // A projection onto the zero vector is NaN, and a single NaN would make the maximum, and so the
  // scale, NaN.
  const sizes = [...a, ...b, ...result].map(Math.abs).filter(Number.isFinite);
  // The 1 keeps small vectors at their size: a largest component of 4 gives a scale of 1/4, one of
  // 0.5 a scale of 1.
  const scale = 1 / Math.max(1, ...sizes);
  const at = (v: Vector) => new Vector3(...v).multiplyScalar(scale);
  const origin = new Vector3();
  const scene = new Group().add(
    boxWithAxes([-1, 1], [-1, 1], [-1, 1], theme),
    lineSegments([-1, 0, 0, 1, 0, 0, 0, -1, 0, 0, 1, 0, 0, 0, -1, 0, 0, 1], theme.muted),
    arrowMesh(origin, at(a), theme.accent),
    arrowMesh(origin, at(b), theme.t2),
  );
  if (isFiniteVector(result)) {
    // The difference runs from the tip of b to the tip of a, as b + (a − b) = a.
    const isDifference = shown === "diff";
    scene.add(arrowMesh(isDifference ? at(b) : origin, isDifference ? at(a) : at(result), theme.t3));
  }
  // Thin copies of b at the tip of a and of a at the tip of b complete the parallelogram.
  if (shown === "sum") {
    const tip = at(vecAdd(a, b));
    scene.add(arrowMesh(at(a), tip, theme.t2, thin), arrowMesh(at(b), tip, theme.accent, thin));
  }
  for (const [name, tip, color] of [
    ["a", a, theme.accent],
    ["b", b, theme.t2],
  ] as const) {
    const label = textSprite(name, color, theme.bg, letterSize);
    // Slightly beyond the tip, so that the letter doesn't sit on the arrowhead.
    label.position.copy(at(tip).multiplyScalar(1.08));
    scene.add(label);
  }
  return scene;
}
