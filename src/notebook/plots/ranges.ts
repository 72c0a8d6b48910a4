import type { PlotFunction, PlotRange } from "./plotSpec.ts";

/** The value, or NaN where the function fails. */
export function sample(f: PlotFunction, x: number): number {
  try {
    return f(x);
  } catch {
    return Number.NaN;
  }
}

export interface DataRangeOptions {
  /** Leaves out the lowest and the highest 2 %, such as the values beside a pole. */
  readonly quantiles?: boolean;
  /** Takes in 0 when it is near. */
  readonly snapZero?: boolean;
}

const NEAR_ZERO = 0.6;
const MARGIN = 0.08;

/** The range of the finite values with a margin around them. */
export function dataRange(
  values: readonly number[],
  { quantiles = false, snapZero = true }: DataRangeOptions = {},
): PlotRange {
  const sorted = Float64Array.from(values.filter(Number.isFinite)).sort();
  const count = sorted.length;
  if (count === 0) return [-1, 1];
  let lo = sorted[quantiles ? Math.floor(0.02 * count) : 0]!;
  let hi = sorted[quantiles ? Math.ceil(0.98 * count) - 1 : count - 1]!;
  const near = NEAR_ZERO * Math.max(hi - lo, 1e-9);
  if (snapZero && lo > 0 && lo < near) lo = 0;
  if (snapZero && hi < 0 && -hi < near) hi = 0;
  // Measured by the values: those of a small quantity lie close together and are not flat.
  if (hi - lo <= 1e-12 * Math.max(Math.abs(lo), Math.abs(hi))) {
    const room = Math.max(0.5 * Math.abs(lo), 1);
    lo -= room;
    hi += room;
  }
  const margin = MARGIN * (hi - lo);
  return [lo - margin, hi + margin];
}

const SAMPLED_STEPS = 200;

/** A range of heights that shows what the functions do between x0 and x1. */
export function autoYRange(functions: readonly PlotFunction[], x0: number, x1: number): PlotRange {
  const values = functions.flatMap((f) =>
    Array.from({ length: SAMPLED_STEPS + 1 }, (_, k) => sample(f, x0 + ((x1 - x0) * k) / SAMPLED_STEPS)),
  );
  return dataRange(values, { quantiles: true });
}
