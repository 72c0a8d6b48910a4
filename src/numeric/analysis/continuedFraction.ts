const TINY = 1e-300;
const MOST_STEPS = 99999;

/**
 * b0 + a1/(b1 + a2/(b2 + …)) by the modified Lentz method.
 * NaN when the fraction hasn't settled: a number would be taken for an answer.
 */
export function continuedFraction(
  first: number,
  numerator: (step: number) => number,
  denominator: (step: number) => number,
): number {
  let value = first === 0 ? TINY : first;
  let upper = value;
  let lower = 0;
  let factor = 0;
  for (let step = 1; step <= MOST_STEPS; step++) {
    const a = numerator(step);
    const b = denominator(step);
    lower = b + a * lower;
    if (lower === 0) lower = TINY;
    upper = b + a / upper;
    if (upper === 0) upper = TINY;
    lower = 1 / lower;
    factor = upper * lower;
    value *= factor;
    if (Math.abs(factor - 1) <= Number.EPSILON) return value;
  }
  return Math.abs(factor - 1) < 1e-12 ? value : Number.NaN;
}
