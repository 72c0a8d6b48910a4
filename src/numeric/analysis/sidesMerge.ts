import { innerEdge } from "./innerEdge.ts";
import { type RealFunction, safeEval } from "./safeEval.ts";

/** How much larger one part of an equation is in each of its variants. */
export const PART_CHANGE = 1e-7;

/** What several roundings can add up to, in last digits. */
const ROUNDINGS = 8;
/** A kink such as that of |x−5| leaves the rounding behind a thousandth away, a curve that settles takes its time. */
const GRADUAL = 1e6;

/**
 * Whether the sides of an equation only seem to meet at x: far out, their difference f falls off the last digit.
 * The variants are f with one of its parts changed, and tell how much of f is rounding.
 */
export function sidesMerge(
  f: RealFunction,
  variants: readonly RealFunction[],
  x: number,
  lastDigit = Number.EPSILON,
): boolean {
  /** The difference, measured by what rounding makes out there. */
  const distinctness = (at: number): number => {
    const y = safeEval(f, at);
    const changes = variants.map((variant) => Math.abs(safeEval(variant, at) - y) || 0);
    return (Math.abs(y) / Math.max(0, ...changes)) * (PART_CHANGE / lastDigit / ROUNDINGS);
  };
  const isLost = (at: number): boolean => distinctness(at) < 1;
  if (!isLost(1.5 * x) || !isLost(2 * x)) return false;
  // Sides that are the same everywhere do meet.
  const edge = innerEdge(isLost, x, 1.5 * x);
  return edge !== undefined && distinctness(edge / 1.001) < GRADUAL;
}
