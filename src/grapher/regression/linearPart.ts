import { KahanAccumulator, leastSquaresQR } from "../../numeric/index.ts";
import { FAR_OFF, type FitData, type Vector } from "./fitData.ts";

/** How far two sums of terms may differ by rounding, as a share of the terms. */
const ROUNDING = 1e-9;

/** Where x are microseconds, a rate bends the curve only in large steps. */
const STEP_SIZES = [1, 1e4, 1e8, 1e12];

const moved = (p: Vector, ...steps: readonly (readonly [index: number, by: number])[]): number[] => {
  const result = [...p];
  for (const [index, by] of steps) result[index]! += by;
  return result;
};

/** Σ weight · term is 0 in every row, compared with the size of the terms: x³ of a year is ten digits long. */
function vanishes(terms: readonly (readonly [weight: number, vector: Vector])[]): boolean {
  return terms[0]![1].every((_, row) => {
    let [sum, size] = [0, 0];
    for (const [weight, vector] of terms) {
      sum += weight * vector[row]!;
      size += Math.abs(weight * vector[row]!);
    }
    return size < FAR_OFF / 10 && Math.abs(sum) <= ROUNDING * size;
  });
}

/** The unknowns that enter the model linearly together, as seen around p. */
export function linearUnknowns(fit: FitData, p: Vector): readonly number[] {
  const { data } = fit.sides(p);
  // Without the data, beside which a small model would be nothing but rounding.
  const modelAt = (...steps: readonly (readonly [index: number, by: number])[]): Vector => {
    const sides = fit.sides(moved(p, ...steps));
    return sides.model.map((value, row) => {
      const difference = value - (sides.data[row]! - data[row]!);
      return Number.isFinite(difference) ? difference : FAR_OFF;
    });
  };
  const base = modelAt();
  const linear: { index: number; by: number; step: Vector }[] = [];
  p.forEach((value, index) => {
    const by = Math.max(1, Math.abs(value));
    const step = modelAt([index, by]);
    const isStraight = STEP_SIZES.every((size) =>
      vanishes([
        [1, modelAt([index, -2.37 * size * by])],
        [2.37, modelAt([index, size * by])],
        [-3.37, base],
      ]),
    );
    const isFree = linear.every((other) =>
      vanishes([
        [1, modelAt([index, by], [other.index, other.by])],
        [-1, step],
        [-1, other.step],
        [1, base],
      ]),
    );
    // Far from the data the model may not change at all: that says nothing about the unknown.
    const hasEffect = step.some((changed, row) => changed !== base[row]);
    if (hasEffect && isStraight && isFree) linear.push({ index, by, step });
  });
  return linear.map(({ index }) => index);
}

/** a·b and what rounding took from it. */
function exactProduct(a: number, b: number): readonly [product: number, lost: number] {
  const halves = (x: number) => {
    const large = x * 134217729;
    const high = large - (large - x);
    return [high, x - high] as const;
  };
  const product = a * b;
  const [[ah, al], [bh, bl]] = [halves(a), halves(b)];
  return [product, al * bl - (product - ah * bh - al * bh - ah * bl)];
}

/** target − Σ row · values. The terms may be ten digits longer than what is left of them. */
function remainder(target: number, row: Vector, values: Vector): number {
  const sum = new KahanAccumulator();
  sum.add(target);
  row.forEach((value, i) => {
    for (const part of exactProduct(-value, values[i]!)) sum.add(part);
  });
  return sum.value;
}

const ROUNDS = 3;

/** p with the best values for its linear unknowns; undefined when the data don't determine them. */
export function solveLinear(fit: FitData, p: Vector, linear: readonly number[]): Vector | undefined {
  if (linear.length === 0) return p;
  const start = p.map((value, index) => (linear.includes(index) ? 0 : value));
  const base = fit.sides(start);
  const columns = linear.map((index) => {
    const { data, model } = fit.sides(moved(start, [index, 1]));
    return model.map((value, row) => value - base.model[row]! - (data[row]! - base.data[row]!));
  });
  const rows = base.data.map((_, row) => columns.map((column) => column[row]!));
  const targets = base.data.map((value, row) => value - base.model[row]!);
  try {
    let solution: Vector = linear.map(() => 0);
    // Each round takes back most of what rounding did to the last.
    for (let round = 0; round < ROUNDS; round++) {
      const left = targets.map((target, row) => remainder(target, rows[row]!, solution));
      const step = leastSquaresQR(rows, left);
      solution = solution.map((value, i) => value + step[i]!);
    }
    const solved = moved(start, ...linear.map((index, i) => [index, solution[i]!] as const));
    return solved.every(Number.isFinite) ? solved : undefined;
  } catch {
    return undefined;
  }
}
