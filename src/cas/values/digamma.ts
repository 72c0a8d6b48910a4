/** From here on the series below has all digits of a double. */
const FAR = 12;
const SERIES = [1 / 12, -1 / 120, 1 / 252, -1 / 240, 1 / 132, -691 / 32760, 1 / 12];

/** Γ′(x)/Γ(x); no value at 0 and the negative integers. */
export function digamma(x: number): number {
  if (x <= 0 && Number.isInteger(x)) return Number.NaN;
  if (x < 0) return digamma(1 - x) - Math.PI / Math.tan(Math.PI * x);
  let steps = 0;
  let t = x;
  for (; t < FAR; t++) steps += 1 / t;
  const rest = SERIES.reduceRight((sum, coefficient) => (sum + coefficient) / t ** 2, 0);
  return Math.log(t) - 1 / (2 * t) - rest - steps;
}
