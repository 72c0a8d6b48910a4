import { type LmResult, polishMinimum, type Residuals, squaredLength } from "./polishMinimum.ts";
import { solveNormalSystem } from "./solveNormalSystem.ts";

const LARGEST_TRY_COUNT = 30;

/** A rough search ends with a step that makes the sum of squares smaller by less than this share. */
const ROUGH_GAIN = 1e-7;

/**
 * Nonlinear least squares: the parameters near `start` that make the residual vector shortest. A rough search leaves
 * their last digits to another one.
 */
export function levenbergMarquardt(
  residuals: Residuals,
  start: readonly number[],
  iterations?: number,
  isRough = false,
): LmResult {
  return isRough
    ? search(residuals, start, iterations ?? 500, ROUGH_GAIN)
    : bestFit(residuals, [start], iterations);
}

/** The best of what the solver finds from several starts. */
export function bestFit(
  residuals: Residuals,
  starts: readonly (readonly number[])[],
  iterations = 500,
): LmResult {
  const [first, ...others] = starts.map((start) => search(residuals, start, iterations));
  const best = others.reduce((known, found) => (found.sse < known.sse ? found : known), first!);
  return best.sse < Number.POSITIVE_INFINITY ? polishMinimum(residuals, best) : best;
}

function search(
  residuals: Residuals,
  start: readonly number[],
  iterations: number,
  leastGain = 1e-15,
): LmResult {
  let p = [...start];
  let r = residuals(p);
  let sse = squaredLength(r);
  if (!Number.isFinite(sse)) return { p, sse: Number.POSITIVE_INFINITY };
  let damping = 0.001;
  for (let iteration = 0; iteration < iterations; iteration++) {
    const { matrix, gradient } = normalEquations(residuals, p, r);
    let accepted = false;
    for (let attempt = 0; attempt < LARGEST_TRY_COUNT && !accepted; attempt++) {
      const damped = matrix.map((row, i) => row.map((v, j) => (i === j ? v * (1 + damping) + 1e-300 : v)));
      const step = solveNormalSystem(
        damped,
        gradient.map((g) => -g),
      );
      const trial = step && p.map((value, j) => value + step[j]!);
      const trialResiduals = trial && residuals(trial);
      const trialSse = trialResiduals ? squaredLength(trialResiduals) : Number.NaN;
      if (!trial || !trialResiduals || !(trialSse < sse)) {
        damping *= 10;
        continue;
      }
      const gain = (sse - trialSse) / Math.max(sse, 1e-300);
      [p, r, sse] = [trial, trialResiduals, trialSse];
      damping = Math.max(damping / 10, 1e-12);
      if (gain < leastGain || sse < 1e-28) return { p, sse };
      accepted = true;
    }
    if (!accepted) break;
  }
  return { p, sse };
}

/** JᵀJ and Jᵀr, with the Jacobian J taken by forward differences. */
function normalEquations(
  residuals: Residuals,
  p: readonly number[],
  r: readonly number[],
): { matrix: number[][]; gradient: number[] } {
  const columns = p.map((value, j) => {
    const h = 1e-7 * Math.max(0.001, Math.abs(value));
    const moved = residuals(p.map((v, i) => (i === j ? v + h : v)));
    return moved.map((v, i) => (v - r[i]!) / h);
  });
  const dot = (a: readonly number[], b: readonly number[]) => a.reduce((sum, v, i) => sum + v * b[i]!, 0);
  return {
    matrix: columns.map((a) => columns.map((b) => dot(a, b))),
    gradient: columns.map((column) => dot(column, r)),
  };
}
