import { solveNormalSystem } from "./solveNormalSystem.ts";

export type Residuals = (p: readonly number[]) => number[];

export interface LmResult {
  /** The final parameters. */
  p: number[];
  /** The sum of squared residuals at p; infinite when the start itself has none. */
  sse: number;
}

export function squaredLength(vector: readonly number[]): number {
  let sum = 0;
  for (const v of vector) sum += v * v;
  return sum;
}

const MOST_ROUNDS = 5;

/**
 * Parameters that are right to half of their digits already give the smallest sum of squares that doubles can
 * tell. Their other digits come from where its slope vanishes: Newton's method on the sum itself, with
 * parameters counted in difference steps.
 */
export function polishMinimum(residuals: Residuals, fit: LmResult): LmResult {
  const steps = fit.p.map((_, j) => differenceStep(residuals, fit.p, j));
  const sumAt = (p: readonly number[], i: number, iSteps: number, j = i, jSteps = 0) => {
    const moved = [...p];
    moved[i]! += iSteps * steps[i]!;
    moved[j]! += jSteps * steps[j]!;
    return squaredLength(residuals(moved));
  };
  const curvatures = steps.map(() => new Array<number>(steps.length).fill(0));
  for (let i = 0; i < steps.length; i++) {
    for (let j = 0; j <= i; j++) {
      const alike = sumAt(fit.p, i, 1, j, 1) + sumAt(fit.p, i, -1, j, -1);
      const opposed = sumAt(fit.p, i, 1, j, -1) + sumAt(fit.p, i, -1, j, 1);
      curvatures[i]![j] = curvatures[j]![i] = (alike - opposed) / 4;
    }
  }
  let p = fit.p;
  for (let round = 0; round < MOST_ROUNDS; round++) {
    const slopes = p.map((_, i) => {
      const near = sumAt(p, i, 1) - sumAt(p, i, -1);
      const far = sumAt(p, i, 2) - sumAt(p, i, -2);
      return (8 * near - far) / 12;
    });
    const correction = solveNormalSystem(curvatures, slopes);
    if (!correction) return fit;
    p = p.map((value, j) => value - correction[j]! * steps[j]!);
    if (correction.every((count) => Math.abs(count) < 1e-6)) break;
  }
  const sse = squaredLength(residuals(p));
  return sse <= fit.sse * (1 + 1e-6) ? { p, sse } : fit;
}

/** A step over which the residuals bend by a few thousandths of their change. */
function differenceStep(residuals: Residuals, p: readonly number[], j: number): number {
  const trial = 1e-4 * Math.max(0.001, Math.abs(p[j]!));
  const [up, middle, down] = [trial, 0, -trial].map((step) =>
    residuals(p.map((value, i) => (i === j ? value + step : value))),
  ) as [number[], number[], number[]];
  const change = squaredLength(up.map((value, i) => value - down[i]!));
  const bend = squaredLength(up.map((value, i) => value + down[i]! - 2 * middle[i]!));
  return trial * Math.min(100, 3e-4 * Math.sqrt(change / bend));
}
