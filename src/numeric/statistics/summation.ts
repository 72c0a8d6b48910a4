import { clamp } from "../../base/clamp.ts";
import { requireDomain } from "../analysis/requirements.ts";
import { numlibFail } from "../errors.ts";

/** Sums with a running correction (Neumaier), so that a long column of data loses no digits. */
export class KahanAccumulator {
  s = 0;
  c = 0;

  add(v: number): void {
    const t = this.s + v;
    this.c += Math.abs(this.s) >= Math.abs(v) ? this.s - t + v : v - t + this.s;
    this.s = t;
  }

  get value(): number {
    return this.s + this.c;
  }
}

export function kahanSum(values: Iterable<number>): number {
  const sum = new KahanAccumulator();
  for (const value of values) sum.add(value);
  return sum.value;
}

/** The frequencies of `count` points: ones when none are given. */
export function checkWeights(count: number, freq?: readonly number[]): readonly number[] {
  if (!freq) return new Array<number>(count).fill(1);
  if (freq.length !== count) numlibFail("DIM MISMATCH");
  requireDomain(freq.every((weight) => weight >= 0 && Number.isFinite(weight)));
  return freq;
}

/** Σ weight · term(index), compensated. */
export function weightedSum(weights: readonly number[], term: (index: number) => number): number {
  const sum = new KahanAccumulator();
  for (let i = 0; i < weights.length; i++) if (weights[i] !== 0) sum.add(weights[i]! * term(i));
  return sum.value;
}

/** The smallest and the largest value that have a positive weight; NaN when one of them is NaN. */
function weightedRange(values: readonly number[], weights: readonly number[]): { min: number; max: number } {
  let min = Number.POSITIVE_INFINITY;
  let max = Number.NEGATIVE_INFINITY;
  for (let i = 0; i < values.length; i++) {
    if (weights[i] === 0) continue;
    min = Math.min(min, values[i]!);
    max = Math.max(max, values[i]!);
  }
  return { min, max };
}

/**
 * The weighted mean, held between the smallest and the largest value: three times 0.1 add up to a little
 * more than 0.3, and equal data would get a deviation of 1e-17 instead of 0.
 */
export function weightedMean(values: readonly number[], weights: readonly number[]): number {
  const { min, max } = weightedRange(values, weights);
  const total = kahanSum(weights);
  const mean = weightedSum(weights, (i) => values[i]!) / total;
  return clamp(mean, min, max);
}
