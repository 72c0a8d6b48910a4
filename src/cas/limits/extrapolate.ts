/**
 * What a sequence tends to when its distances from the limit are a sum of geometric sequences (Wynn's epsilon
 * algorithm). That's so for most functions at places that halve their distance, and for partial sums at doubled
 * numbers of terms. Null when the estimates don't agree.
 */
export function extrapolate(sequence: readonly number[], agreement: number): number | null {
  let before = sequence.map(() => 0);
  let current = [...sequence];
  let best = current.at(-1)!;
  let bestStep = Math.abs(best - current.at(-2)!);
  for (let column = 1; current.length > 1; column++) {
    const next: number[] = [];
    for (let i = 0; i + 1 < current.length; i++) {
      const step = current[i + 1]! - current[i]!;
      if (step === 0) return column % 2 === 1 ? current[i + 1]! : best;
      next.push(before[i + 1]! + 1 / step);
    }
    [before, current] = [current, next];
    if (column % 2 === 1 || current.length < 2) continue;
    const step = Math.abs(current.at(-1)! - current.at(-2)!);
    if (step < bestStep) [best, bestStep] = [current.at(-1)!, step];
  }
  return bestStep <= agreement * Math.max(1, Math.abs(best)) ? best : null;
}
