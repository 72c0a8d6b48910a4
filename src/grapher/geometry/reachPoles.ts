import { type CurvePoint, isSettled, PROBE_FRACTION, type SampleWindow } from "../../numeric/index.ts";
import type { RealFunction } from "../analysis/index.ts";

const MOST_STEPS = 60;
/** After so many, the values beside a pole have grown and those beside a jump haven't. */
const STEPS_TO_TELL = 12;

/** Draws the curve on to a pole until it leaves the view: a pole may be narrower than the finest samples. */
export function reachPoles(
  f: RealFunction,
  pieces: readonly CurvePoint[][],
  window: SampleWindow,
  pixel: readonly [width: number, height: number],
): void {
  const isSeen = ([, y]: CurvePoint) => y >= window.ymin && y <= window.ymax;
  for (const [index, next] of pieces.slice(1).entries()) {
    const piece = pieces[index]!;
    const [end, start] = [piece.at(-1)!, next[0]!];
    // Between level ends there is a hole, and beside it the values are only rounding.
    if (start[0] - end[0] > pixel[0] || Math.abs(start[1] - end[1]) <= pixel[1]) continue;
    let [left, right] = [end, start];
    const hasGrown = () => Math.max(Math.abs(left[1] - end[1]), Math.abs(right[1] - start[1])) > pixel[1];
    let [isLeftLevel, isRightLevel] = [false, false];
    for (let step = 0; step < MOST_STEPS && (isSeen(left) || isSeen(right)); step++) {
      // Between two level sides there is a jump, and right beside it the values may be only rounding.
      if ((isLeftLevel && isRightLevel) || (step === STEPS_TO_TELL && !hasGrown())) break;
      const x = left[0] + PROBE_FRACTION * (right[0] - left[0]);
      const y = f(x);
      if (!Number.isFinite(y) || x <= left[0] || x >= right[0]) break;
      if (Math.abs(y - left[1]) <= Math.abs(y - right[1])) {
        isLeftLevel = isSettled(left[1], y, pixel[1]);
        left = [x, y];
      } else {
        isRightLevel = isSettled(right[1], y, pixel[1]);
        right = [x, y];
      }
    }
    if (!hasGrown()) continue;
    if (left !== end) piece.push(left);
    if (right !== start) next.unshift(right);
  }
}
