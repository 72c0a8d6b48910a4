/*
 * Solves F(x) = target with Newton steps that may not leave a shrinking interval. bracket first
 * walks outward from start until F reaches the target or a limit stops it. The loop then moves one
 * end to x after each evaluation, so F must be increasing for the root to stay inside.
 */
import { clamp } from "../../base/clamp.ts";

/** x with F(x) = target, for an increasing F with the derivative dF. */
export function invertMonotone(
  F: (x: number) => number,
  dF: (x: number) => number,
  target: number,
  start: number,
  lo = Number.NEGATIVE_INFINITY,
  hi = Number.POSITIVE_INFINITY,
): number {
  let [lower, upper] = bracket(F, target, start, lo, hi);
  let x = clamp(start, lower, upper);
  for (let i = 0; i < 300; i++) {
    const excess = F(x) - target;
    if (excess === 0) return x;
    if (excess < 0) lower = x;
    else upper = x;
    const slope = dF(x);
    const newton = x - excess / slope;
    // A slope of 0 or NaN, or a Newton point outside the interval, fails these comparisons and the
    // interval is halved instead.
    const next = slope > 0 && newton > lower && newton < upper ? newton : lower + (upper - lower) / 2;
    const settled = 1e-15 * Math.max(1, Math.abs(next));
    if (Math.abs(next - x) <= settled || upper - lower < settled) return next;
    x = next;
  }
  return x;
}

function bracket(
  F: (x: number) => number,
  target: number,
  start: number,
  lo: number,
  hi: number,
): [lower: number, upper: number] {
  const downward = F(start) > target;
  const direction = downward ? -1 : 1;
  let step = Math.max(1, Math.abs(start));
  let inner = start;
  let outer = start;
  for (let i = 0; i < 2000; i++) {
    // Only the last stride becomes the bracket: from 0 upward the places are 1, 3, 7, so a target
    // first reached at 7 gives [3, 7].
    inner = outer;
    outer = clamp(inner + direction * step, lo, hi);
    step *= 2;
    const reached = downward ? F(outer) <= target || outer <= lo : F(outer) >= target || outer >= hi;
    if (reached) break;
  }
  return downward ? [outer, inner] : [inner, outer];
}
