/*
 * Computes strip sums for the drawing and integrals for the readouts. Both integrals between two
 * curves go through labIntegral, which turns any failure into NaN, so callers need no error
 * handling.
 */
import { integrateValue, raiseCalcError } from "../../../numeric/index.ts";
import { sumDoubles } from "../../formula/index.ts";
import type { LabFunction } from "../../widgets/index.ts";

export const riemannMethods = ["left", "right", "mid", "trap"] as const;
export type RiemannMethod = (typeof riemannMethods)[number];

/** A strip under a curve: its ends and its heights there. */
export interface RiemannPiece {
  readonly x0: number;
  readonly x1: number;
  readonly h0: number;
  readonly h1: number;
}

function heights(f: LabFunction, x0: number, x1: number, method: RiemannMethod): [number, number] {
  if (method === "trap") return [f(x0), f(x1)];
  const height = f({ left: x0, right: x1, mid: (x0 + x1) / 2 }[method]);
  return [height, height];
}

export function riemannSum(f: LabFunction, a: number, b: number, n: number, method: RiemannMethod) {
  // At least one whole strip: 0 becomes 1 and 6.9 becomes 6.
  const count = Math.max(1, Math.floor(n));
  const width = (b - a) / count;
  const rects = Array.from({ length: count }, (_, place): RiemannPiece => {
    // Each end is computed from a, so rounding doesn't build up from strip to strip. If b lies
    // below a, width is negative and so is the sum's orientation.
    const [x0, x1] = [a + place * width, a + (place + 1) * width];
    const [h0, h1] = heights(f, x0, x1, method);
    return { x0, x1, h0, h1 };
  });
  return { sum: sumDoubles(rects.map(({ h0, h1 }) => ((h0 + h1) / 2) * width)), rects };
}

const tolerance = 1e-9;

/** NaN where there is no integral. */
export function labIntegral(f: LabFunction, a: number, b: number): number {
  const defined = (x: number) => {
    const y = f(x);
    // Throwing ends the integration at the first undefined height; the catch below makes it NaN.
    return Number.isFinite(y) ? y : raiseCalcError("UNDEFINED");
  };
  try {
    const value = integrateValue(defined, a, b, tolerance);
    return Number.isFinite(value) ? value : Number.NaN;
  } catch {
    return Number.NaN;
  }
}

export const areaBetween = (f: LabFunction, g: LabFunction, a: number, b: number): number =>
  labIntegral((x) => Math.abs(sumDoubles([f(x), -g(x)])), a, b);

export const netArea = (f: LabFunction, g: LabFunction, a: number, b: number): number =>
  labIntegral((x) => sumDoubles([f(x), -g(x)]), a, b);
