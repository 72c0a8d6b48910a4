import { brentRoot } from "../analysis/brentRoot.ts";
import type { RealFunction } from "../analysis/safeEval.ts";
import { fail } from "./failure.ts";

/** Periodic rates from −99 % to 9900 %: close together near zero, where interest rates live. */
export const RATE_GRID: readonly number[] = Array.from(
  { length: 1430 },
  (_, k) => 0.05 * Math.sinh((k - 600) / 100),
).filter((rate) => rate > -0.999999 && rate < 100);

/** Also true where one of the values is zero; never true beside a value that is not a number. */
function bracketsRoot(left: number, right: number): boolean {
  return Math.sign(left) * Math.sign(right) <= 0;
}

/**
 * The root whose bracket of neighbouring grid points lies nearest to the guess. The search widens outward
 * from the guess, so a typical call sees a few grid points instead of all of them.
 */
export function gridRoot(f: RealFunction, grid: readonly number[], guess: number): number {
  const last = grid.length - 1;
  const above = grid.findIndex((point) => point > guess);
  let low = above < 0 ? last : Math.max(0, above - 1);
  let high = low;
  let lowValue = f(grid[low]!);
  let highValue = lowValue;

  while (low > 0 || high < last) {
    const downward = high === last || (low > 0 && guess - grid[low - 1]! <= grid[high + 1]! - guess);
    const next = downward ? low - 1 : high + 1;
    const value = f(grid[next]!);
    if (bracketsRoot(value, downward ? lowValue : highValue)) {
      return downward
        ? brentRoot(f, grid[next]!, grid[low]!, value, lowValue)
        : brentRoot(f, grid[high]!, grid[next]!, highValue, value);
    }
    if (downward) [low, lowValue] = [next, value];
    else [high, highValue] = [next, value];
  }
  return fail("NO SIGN CHNG");
}
