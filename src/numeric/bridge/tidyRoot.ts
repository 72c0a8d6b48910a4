import { clamp } from "../../base/clamp.ts";
import { flatRoot } from "../analysis/flatPlaces.ts";
import { type RealFunction, safeEval } from "../analysis/index.ts";
import { snapRoot } from "../analysis/shortDecimal.ts";
import { polishExtremum } from "./polishExtremum.ts";

/** Near ones in even steps and far ones, since rounding can look like a slope for a while. */
const NEIGHBOURS = [0, 1, 2, 3, 4, 5, 10, 1e3, 1e5, 1e7];
const NEIGHBOUR_DISTANCE = 1e-9;
const SIDE_DISTANCE = 1e-5;
/** Flat curves are looked at from far away. */
const FLAT_CELL = 0.01;

/**
 * A root that a search found between the bounds, as a short decimal.
 *
 * Where a curve touches zero without crossing it, its values round to 0 over half the digits of x: the root 3
 * of X²−6X+9 would be 2.99999999. There the slope tells the place.
 */
export function tidyRoot(
  f: RealFunction,
  root: number,
  lower = Number.NEGATIVE_INFINITY,
  upper = Number.POSITIVE_INFINITY,
): number {
  const size = Math.max(1, Math.abs(root));
  const flat = flatRoot((x) => safeEval(f, x), root, FLAT_CELL * Math.abs(root));
  if (flat !== undefined) return clamp(flat, lower, upper);
  const side = SIDE_DISTANCE * size;
  const touches = safeEval(f, root - side) * safeEval(f, root + side) > 0;
  if (!touches || isSharp(f, root)) return snapRoot(f, root);
  const polished = polishExtremum(f, root, root - size / 2, root + size / 2);
  return snapRoot(f, clamp(polished, lower, upper), 1e-10);
}

/** Whether f moves away from zero with each small step from the root, so that its values tell the place. */
function isSharp(f: RealFunction, root: number): boolean {
  const step = NEIGHBOUR_DISTANCE * (Math.abs(root) || 1);
  return [-step, step].every((toSide) => {
    const heights = NEIGHBOURS.map((n) => Math.abs(safeEval(f, root + n * toSide)));
    return heights.every((height, i) => i === 0 || height > heights[i - 1]!);
  });
}
