import { innerEdge } from "./innerEdge.ts";
import { type RealFunction, safeEval } from "./safeEval.ts";

/** A factor for a part of an equation in one of its variants: up to a ten-millionth away from 1, each in its own way. */
export const partFactor = (seed: number): number => 1 + 1e-7 * Math.sin(seed ** 2);

/** What some roundings of doubles add up to, as a part of what such changes make out. */
const ROUNDING = 2e-8;
/** A kink such as that of |x−5| leaves the rounding behind a thousandth away, a curve that settles takes its time. */
const GRADUAL = 1e6;

/**
 * Whether the sides of an equation only seem to meet at x: far out, or close to a pole at 0, their difference f falls
 * off the last digit. The variants are f with all its parts changed a little, and tell how much of f is rounding.
 */
export function sidesMerge(
  f: RealFunction,
  variantOf: (seed: number) => RealFunction,
  x: number,
  rounding = ROUNDING,
): boolean {
  const variants = [1, 2, 3, 4].map(variantOf);
  /** The difference, measured by what rounding makes out there. */
  const distinctness = (at: number): number => {
    const y = safeEval(f, at);
    const changes = variants.map((variant) => Math.abs(safeEval(variant, at) - y) || 0);
    return Math.abs(y) / Math.max(0, ...changes) / rounding;
  };
  const mergesBeyond = (place: number, distinctnessAt: RealFunction): boolean => {
    const isLost = (at: number): boolean => distinctnessAt(at) < 1;
    if (!isLost(1.5 * place) || !isLost(2 * place)) return false;
    // Sides that are the same everywhere do meet.
    const edge = innerEdge(isLost, place, 1.5 * place);
    return edge !== undefined && distinctnessAt(edge / 1.001) < GRADUAL;
  };
  const hasPoleAtZero = Number.isNaN(safeEval(f, 0));
  return (
    mergesBeyond(x, distinctness) || (hasPoleAtZero && mergesBeyond(1 / x, (at) => distinctness(1 / at)))
  );
}
