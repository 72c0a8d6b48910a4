const LANCZOS = [
  0.9999999999998099, 676.5203681218851, -1259.1392167224028, 771.3234287776531, -176.6150291621406,
  12.507343278686905, -0.13857109526572012, 9.984369578019572e-6, 1.5056327351493116e-7,
] as const;

/** Γ(x) is beyond the doubles from here on. */
const LARGEST_GAMMA_ARGUMENT = 171.7;

function lanczosSum(t: number): number {
  let sum: number = LANCZOS[0];
  for (let k = 1; k < LANCZOS.length; k++) sum += LANCZOS[k]! / (t + k);
  return sum;
}

export function gammaFn(x: number): number {
  if (Number.isInteger(x)) {
    if (x <= 0) return Number.NaN;
    if (x <= 171) {
      let product = 1;
      for (let factor = 2; factor < x; factor++) product *= factor;
      return product;
    }
  }
  if (x > LARGEST_GAMMA_ARGUMENT) return Number.POSITIVE_INFINITY;
  if (x < 0.5) return Math.PI / (Math.sin(Math.PI * x) * gammaFn(1 - x));
  const t = x - 1;
  const r = t + 7.5;
  // The power overflows before the product does, so it enters in two halves.
  const halfPower = r ** ((t + 0.5) / 2);
  return Math.sqrt(2 * Math.PI) * halfPower * Math.exp(-r) * halfPower * lanczosSum(t);
}
