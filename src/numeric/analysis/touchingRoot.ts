import { brentMinimize } from "./extrema.ts";
import { fadesOut } from "./fadesOut.ts";
import type { Point } from "./rootFinder.ts";
import { type RealFunction, safeEval } from "./safeEval.ts";

/** As close as the digits of x let the minimiser come. */
const MINIMUM_TOLERANCE = 2 * Number.EPSILON;

const asHeight = (y: number | undefined): number =>
  y === undefined || Number.isNaN(y) ? Number.POSITIVE_INFINITY : Math.abs(y);

/** The places on the grid where |f| is smaller than beside them. */
export function valleysOf(grid: readonly Point[]): number[] {
  const height = (i: number) => asHeight(grid[i]?.y);
  return [...grid.keys()].filter((i) => height(i) < height(i - 1) && height(i) <= height(i + 1));
}

/** The root without a sign change, such as that of x², in the valley of |f| nearest the guess. */
export function touchingRoot(f: RealFunction, grid: readonly Point[], guess: number): number | undefined {
  const distance = (i: number) => Math.abs(grid[i]!.x - guess);
  const valleys = valleysOf(grid).sort((p, q) => distance(p) - distance(q));
  for (const valley of valleys) {
    const root = rootInValley(f, grid, valley);
    if (root !== undefined) return root;
  }
  return undefined;
}

/** The lowest place of a valley of |f|, where the curve touches zero there. */
export function rootInValley(f: RealFunction, grid: readonly Point[], valley: number): number | undefined {
  const height = (x: number) => asHeight(f(x));
  const { x, y } = grid[valley]!;
  const from = grid[Math.max(0, valley - 1)]!.x;
  const to = grid[Math.min(grid.length - 1, valley + 1)]!.x;
  const minimum = brentMinimize(height, from, to, MINIMUM_TOLERANCE);
  // The minimiser stops short of a bound that is set exactly on a root, where X²/10−.3X leaves 1ᴇ⁻16 at 3.
  const lowest = asHeight(y) <= minimum.y ? x : minimum.x;
  // 1 as well: near 0, 1−cos x has the rounding of 1, which hides the fall over the smallest steps.
  const sizes = [(to - from) / 2, 1].map((least) => Math.max(Math.abs(lowest), least));
  const touches = sizes.some(
    (size) => fallsToZero(height, lowest, size) || height(lowest) < roundingAt(height, lowest, size),
  );
  return touches && !fadesOut(f, lowest) ? lowest : undefined;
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
 * How much f changes with the last digits of x: what is smaller is only rounding. Around 2,
 * x⁴−8x³+24x²−32x+16 is so flat that nothing else is left of it. A jump lies on one side of x; the other tells.
 */
export function roundingAt(f: RealFunction, x: number, size: number): number {
  const spreads = [-1, 1].map((side) => {
    const values = [0, 1, 2, 3, 4, 5]
      .map((digit) => f(x + side * digit * 1e-15 * size))
      .filter(Number.isFinite);
    return values.length > 1 ? Math.max(...values) - Math.min(...values) : Number.POSITIVE_INFINITY;
  });
  const least = Math.min(...spreads);
  return Number.isFinite(least) ? 3 * least : 0;
}

/** Whether f(x) is 0 but for the last digits, as where two curves meet on the axis. */
export function isOnAxis(f: RealFunction, x: number): boolean {
  const height = (at: number): number => Math.abs(safeEval(f, at));
  const size = Math.max(1, Math.abs(x));
  const around = (part: number) => [height(x - part * size), height(x + part * size)].filter(Number.isFinite);
  const beside = around(1e-4);
  if (beside.length > 0 && height(x) <= 1e-8 * Math.min(...beside)) return true;
  // Right beside a pole the last digits change everything, but f is lower all around.
  const isPeak = height(x) > Math.max(...beside, ...around(1));
  return !isPeak && height(x) <= roundingAt((at) => safeEval(f, at), x, size);
}
