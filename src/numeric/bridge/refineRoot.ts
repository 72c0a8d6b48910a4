import { DecNum } from "../decimal.ts";

const MOST_STEPS = 4;

/**
 * A root with all its digits. A search in doubles finds some twelve of them, with which 3x−2 would be 10⁻¹² at 2/3.
 * Where the curve only touches zero or ends there, the search's own root stays.
 */
export function refineRoot(f: (x: DecNum) => DecNum, found: DecNum): DecNum {
  let root = found;
  try {
    let height = f(root);
    const reach = (root.isZero() ? new DecNum(1) : root.abs()).times(1e-9);
    for (let step = 0; step < MOST_STEPS && !height.isZero(); step++) {
      const rise = f(root.plus(reach)).minus(f(root.minus(reach)));
      const next = root.minus(height.times(reach).times(2).div(rise));
      const nextHeight = f(next);
      if (!nextHeight.abs().lt(height.abs())) break;
      [root, height] = [next, nextHeight];
    }
  } catch {
    // Beside a root at the end of a curve f has no value.
  }
  return root;
}
