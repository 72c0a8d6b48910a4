import type { RealFunction } from "./safeEval.ts";
import type { CurvePoint } from "./segmentBuilder.ts";

const MOST_HALVINGS = 60;
/** A step of so small a share of what can be seen changes nothing any more. */
const SETTLED = 1 / 64;
/** By how much a pole at least grows when the way to it is halved, also where it is seen from so far that it is small. */
const GROWTH = 1.25;

/** Whether a curve that went from one value to the next, half-way to its end, is as good as there. */
export const isSettled = (before: number, value: number, visible: number): boolean =>
  Math.abs(value) <= GROWTH * Math.abs(before) && Math.abs(value - before) <= SETTLED * visible;

/**
 * Halves the way from a point of a curve to a place where it has no value, as far as the curve is wanted and can be
 * told: right beside a hole, values are only rounding. Once they have settled, what jumps away is none of the curve's.
 */
export function followToEnd(
  f: RealFunction,
  start: CurvePoint,
  undefinedX: number,
  visible: number,
  isWanted: (y: number) => boolean = () => true,
  halvings = MOST_HALVINGS,
): CurvePoint {
  let [x, y] = start;
  let beyond = undefinedX;
  let settled: CurvePoint | undefined;
  for (let i = 0; i < halvings && isWanted(y); i++) {
    const middle = (x + beyond) / 2;
    if (middle === x || middle === beyond) break;
    const value = f(middle);
    if (!Number.isFinite(value)) {
      beyond = middle;
      continue;
    }
    if (settled && Math.abs(value - settled[1]) > visible) return settled;
    if (isSettled(y, value, visible)) settled ??= [middle, value];
    [x, y] = [middle, value];
  }
  return [x, y];
}
