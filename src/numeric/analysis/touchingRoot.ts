import { brentMinimize } from "./extrema.ts";
import type { Point } from "./rootFinder.ts";
import type { RealFunction } from "./safeEval.ts";

/** As close as the digits of x let the minimiser come. */
const MINIMUM_TOLERANCE = 2 * Number.EPSILON;

/** The root without a sign change, such as that of x², in the valley of |f| nearest the guess. */
export function touchingRoot(f: RealFunction, grid: readonly Point[], guess: number): number | undefined {
  const asHeight = (y: number | undefined) =>
    y === undefined || Number.isNaN(y) ? Number.POSITIVE_INFINITY : Math.abs(y);
  const height = (x: number) => asHeight(f(x));
  const gridHeight = (i: number) => asHeight(grid[i]?.y);
  const valleys = grid
    .map(({ x }, i) => ({ x, i }))
    .filter(({ i }) => gridHeight(i) < gridHeight(i - 1) && gridHeight(i) <= gridHeight(i + 1))
    .sort((p, q) => Math.abs(p.x - guess) - Math.abs(q.x - guess));
  for (const { x, i } of valleys) {
    const from = grid[Math.max(0, i - 1)]!.x;
    const to = grid[Math.min(grid.length - 1, i + 1)]!.x;
    const minimum = brentMinimize(height, from, to, MINIMUM_TOLERANCE);
    // The minimiser stops short of a bound that is set exactly on a root, where X²/10−.3X leaves 1ᴇ⁻16 at 3.
    const lowest = gridHeight(i) <= minimum.y ? x : minimum.x;
    // 1 as well: near 0, 1−cos x has the rounding of 1, which hides the fall over the smallest steps.
    const sizes = [(to - from) / 2, 1].map((least) => Math.max(Math.abs(lowest), least));
    if (sizes.some((size) => fallsToZero(height, lowest, size) || isRounding(height, lowest, size)))
      return lowest;
  }
  return undefined;
}

/**
 * Whether the height falls faster and faster toward x, as it does only toward zero. How small it is can't tell:
 * the 1 that e^x has at 0 is nothing beside e^25, yet there e^x falls by the same factor with each step.
 */
function fallsToZero(height: RealFunction, x: number, size: number): boolean {
  const factors = [-1e-4, -3e-5, 3e-5, 1e-4]
    .map((step) => [height(x + step * size), height(x + 2 * step * size)] as const)
    .filter((heights) => heights.every(Number.isFinite))
    .map(([near, far]) => (height(x) / near) * (far / near));
  return height(x) === 0 || (factors.length > 0 && factors.every((factor) => factor <= 1e-5));
}

/**
 * Whether the height at x is no more than what the last digits of x change. Around 2,
 * x⁴−8x³+24x²−32x+16 is so flat that only rounding is left of it.
 */
function isRounding(height: RealFunction, x: number, size: number): boolean {
  const heights = [-5, -4, -3, -2, -1, 0, 1, 2, 3, 4, 5]
    .map((digit) => height(x + digit * 1e-15 * size))
    .filter(Number.isFinite);
  return height(x) < 3 * (Math.max(...heights) - Math.min(...heights));
}
