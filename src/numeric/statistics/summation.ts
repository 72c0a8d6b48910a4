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
