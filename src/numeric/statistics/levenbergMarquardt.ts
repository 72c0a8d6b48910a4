export interface LmResult {
  /** The final parameters. */
  p: number[];
  /** The sum of squared residuals at p; infinite when the start itself has none. */
  sse: number;
}

const LARGEST_TRY_COUNT = 30;

const squaredLength = (vector: readonly number[]): number => vector.reduce((sum, v) => sum + v * v, 0);

/** Nonlinear least squares: the parameters near `start` that make the residual vector shortest. */
export function levenbergMarquardt(
  residuals: (p: readonly number[]) => number[],
  start: readonly number[],
  iterations = 500,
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
      if (gain < 1e-15 || sse < 1e-28) return { p, sse };
      accepted = true;
    }
    if (!accepted) break;
  }
  return { p, sse };
}

/** JᵀJ and Jᵀr, with the Jacobian J taken by forward differences. */
function normalEquations(
  residuals: (p: readonly number[]) => number[],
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

/** Gaussian elimination with partial pivoting; null when the system has no finite solution. */
export function solveNormalSystem(A: readonly (readonly number[])[], b: readonly number[]): number[] | null {
  const size = b.length;
  const rows = A.map((row, i) => [...row, b[i]!]);
  for (let c = 0; c < size; c++) {
    let pivotRow = c;
    for (let i = c + 1; i < size; i++) {
      if (Math.abs(rows[i]![c]!) > Math.abs(rows[pivotRow]![c]!)) pivotRow = i;
    }
    [rows[c], rows[pivotRow]] = [rows[pivotRow]!, rows[c]!];
    const pivot = rows[c]![c]!;
    if (!(Math.abs(pivot) > 0)) return null;
    for (let i = c + 1; i < size; i++) {
      const factor = rows[i]![c]! / pivot;
      for (let k = c; k <= size; k++) rows[i]![k]! -= factor * rows[c]![k]!;
    }
  }
  const solution = new Array<number>(size).fill(0);
  for (let i = size - 1; i >= 0; i--) {
    let rest = rows[i]![size]!;
    for (let k = i + 1; k < size; k++) rest -= rows[i]![k]! * solution[k]!;
    solution[i] = rest / rows[i]![i]!;
  }
  return solution.every(Number.isFinite) ? solution : null;
}
