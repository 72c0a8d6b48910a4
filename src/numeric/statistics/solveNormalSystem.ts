/** Gaussian elimination with partial pivoting; null when the system has no finite solution. */
export function solveNormalSystem(A: readonly (readonly number[])[], b: readonly number[]): number[] | null {
  const size = b.length;
  // Each row is a copy with its b appended, so the caller's matrix stays intact; polishMinimum
  // uses the same one every round.
  const rows = A.map((row, i) => [...row, b[i]!]);
  for (let c = 0; c < size; c++) {
    let pivotRow = c;
    for (let i = c + 1; i < size; i++) {
      // The largest entry as pivot keeps every factor within ±1, which limits the growth of
      // rounding errors.
      if (Math.abs(rows[i]![c]!) > Math.abs(rows[pivotRow]![c]!)) pivotRow = i;
    }
    [rows[c], rows[pivotRow]] = [rows[pivotRow]!, rows[c]!];
    const pivot = rows[c]![c]!;
    // Written as a negation so that a NaN pivot is refused along with 0.
    if (!(Math.abs(pivot) > 0)) return null;
    for (let i = c + 1; i < size; i++) {
      const factor = rows[i]![c]! / pivot;
      for (let k = c; k <= size; k++) rows[i]![k]! -= factor * rows[c]![k]!;
    }
  }
  const solution = new Array<number>(size).fill(0);
  // From the last row up, since each unknown needs those after it.
  for (let i = size - 1; i >= 0; i--) {
    let rest = rows[i]![size]!;
    for (let k = i + 1; k < size; k++) rest -= rows[i]![k]! * solution[k]!;
    solution[i] = rest / rows[i]![i]!;
  }
  return solution.every(Number.isFinite) ? solution : null;
}
