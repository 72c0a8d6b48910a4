import { type RealFunction, type SolveResult, safeEval, solveFromGuess } from "../analysis/index.ts";
import { polishExtremum } from "./polishExtremum.ts";
import { snapRoot } from "./shortDecimal.ts";

const NEIGHBOUR_DISTANCE = 1e-4;
/** How much smaller than beside it f is at a root. */
const ROOT_RATIO = 1e-6;

/**
 * The root that a search from the guess finds, as a short decimal. `bracketed` is false where f has no root,
 * and x is only the point nearest to one.
 *
 * Where a curve touches zero without crossing it, its values round to 0 over half the digits of x: the root 3
 * of X²−6X+9 would be 2.99999999. There the slope tells the place.
 */
export function solvedRoot(f: RealFunction, guess: number, lower?: number, upper?: number): SolveResult {
  const found = solveFromGuess(f, guess, lower, upper);
  const { x } = found;
  const size = Math.max(1, Math.abs(x));
  const sides = [-NEIGHBOUR_DISTANCE, NEIGHBOUR_DISTANCE].map((step) => safeEval(f, x + step * size));
  const isNearZero = sides.some((y) => Math.abs(found.leftMinusRight) <= ROOT_RATIO * Math.abs(y));
  if (!isNearZero || !(sides[0]! * sides[1]! > 0)) {
    return { ...found, x: snapRoot(f, x), bracketed: found.bracketed || isNearZero };
  }
  const polished = polishExtremum(f, x, x - size / 2, x + size / 2);
  return { ...found, x: snapRoot(f, polished, 1e-10), bracketed: true };
}
