import { leastSquaresQR } from "../../numeric/index.ts";
import type { FitData, Vector } from "./fitData.ts";

const MOST_STEPS = 8;

/** The last digits of a fit. Around a time constant of nanoseconds, only steps of its own size tell anything. */
export const refineFit = (fit: FitData, found: Vector): Vector => refine(fit, refine(fit, found, 0.001), 0);

/** By Gauss and Newton's steps as long as they shrink. An unknown counts as `least` at least. */
function refine(fit: FitData, found: Vector, least: number): Vector {
  let p = found;
  let sum = fit.sumOfSquares(p);
  let lastStep = Number.POSITIVE_INFINITY;
  for (let count = 0; count < MOST_STEPS; count++) {
    const steps = p.map((value) => 1e-4 * Math.max(least, Math.abs(value)));
    const columns = steps.map((step, i) => {
      const beside = (by: number) => fit.residuals(p.map((value, j) => (i === j ? value + by : value)));
      const below = beside(-step);
      return beside(step).map((value, row) => (value - below[row]!) / (2 * step));
    });
    const residuals = fit.residuals(p);
    const correction = solve(
      residuals.map((_, row) => columns.map((column) => column[row]!)),
      residuals,
    );
    if (!correction) return p;
    const trial = p.map((value, i) => value - correction[i]!);
    const size = Math.max(...p.map((value, i) => Math.abs(correction[i]!) / Math.max(1, Math.abs(value))));
    const trialSum = fit.sumOfSquares(trial);
    if (!(size < lastStep) || !(trialSum <= sum * (1 + 1e-12))) return p;
    [p, sum, lastStep] = [trial, trialSum, size];
    if (size < 1e-15) return p;
  }
  return p;
}

function solve(rows: readonly Vector[], targets: Vector): Vector | undefined {
  try {
    return leastSquaresQR(rows, targets);
  } catch {
    return undefined;
  }
}
