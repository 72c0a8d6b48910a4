const MOST_DIGITS = 13;

/** The shortest decimal that a double found by a search stands for: 0.30000000000000004 is 0.3. */
export function shortDecimal(v: number): number {
  for (let digits = 1; digits <= MOST_DIGITS; digits++) {
    const rounded = Number(v.toPrecision(digits));
    if (Math.abs(rounded - v) <= 1e-12 * Math.abs(v)) return rounded;
  }
  return v;
}
