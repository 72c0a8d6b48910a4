export interface Fraction {
  /** Carries the sign. */
  readonly p: number;
  readonly q: number;
}

/** The simplest fraction that the number can't be told from, with a denominator up to 10,000. */
export function fractionOf(x: number): Fraction | undefined {
  if (!Number.isFinite(x) || Number.isInteger(x)) return undefined;
  const tolerance = 1e-11 * Math.max(1, Math.abs(x));
  let [lastP, p, lastQ, q] = [0, 1, 1, 0];
  let rest = x;
  for (let term = 0; term < 20; term++) {
    const whole = Math.floor(rest);
    [lastP, p] = [p, whole * p + lastP];
    [lastQ, q] = [q, whole * q + lastQ];
    if (q > 10_000) return undefined;
    if (Math.abs(x - p / q) < tolerance) return { p, q };
    rest = 1 / (rest - whole);
  }
  return undefined;
}
