import { type RealFunction, safeEval } from "./safeEval.ts";

/** No difference that a person solves for is this small, but what comes right before an underflow is. */
const VANISHING = 1e-75;
/** A step that isn't round: a round one leads from one root of a wave to another. */
const STEP = 1.001234;
/** From here on x is as good as 0. */
const FARTHEST = 1e-40;
const CLOSE = 1e-10;

/** Whether f only sinks towards 0 out there, as 1/x does, and e^(−x), which is 0 among the doubles. */
export function fadesOut(f: RealFunction, x: number): boolean {
  const height = (at: number): number => Math.abs(safeEval(f, at));
  if (height(x) > 0) {
    // Rounding, too, may fall once or twice.
    const heights = [-3, -2, -1, 0, 1, 2, 3].map((steps) => height(x * STEP ** steps));
    return heights.every((next, i) => i === 0 || next < heights[i - 1]!);
  }
  // Beyond it there may be no values: where 5/x² is too small, x² is nearly too large.
  if (height(1.5 * x) > 0 || height(2 * x) > 0) return false;
  const edge = innerEdge((at) => height(at) === 0, x);
  return edge !== undefined && height(edge) < VANISHING;
}

/** The first place on the way from x to 0 at which something no longer holds. Nothing when it holds all the way. */
function innerEdge(holds: (at: number) => boolean, x: number): number | undefined {
  let [inside, holding] = [x, x];
  while (holds(inside)) {
    if (!(Math.abs(inside) > FARTHEST * Math.abs(x))) return undefined;
    [inside, holding] = [inside / 8, inside];
  }
  while (holding / inside > 1 + CLOSE) {
    const middle = (inside + holding) / 2;
    if (holds(middle)) holding = middle;
    else inside = middle;
  }
  return inside;
}
