/** From here on x is as good as 0. */
const FARTHEST = 1e-40;
const CLOSE = 1e-10;

/**
 * Where something that holds far out ends on the way from x to 0: the first place at which it holds no more. Nothing
 * when it holds all the way. `outside` is a place beyond x, should it not hold at x itself.
 */
export function innerEdge(holds: (at: number) => boolean, x: number, outside = x): number | undefined {
  let [inside, holding] = [x, outside];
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
