import { HALF_LN_TWO_PI, stirlingRest } from "./stirling.ts";

const LANCZOS = [
  0.9999999999998099, 676.5203681218851, -1259.1392167224028, 771.3234287776531, -176.6150291621406,
  12.507343278686905, -0.13857109526572012, 9.984369578019572e-6, 1.5056327351493116e-7,
] as const;

/** ln(n!) for n = 0 … 170. */
const LN_FACTORIALS = buildLnFactorials();

function buildLnFactorials(): readonly number[] {
  const table = [0];
  let product = 1;
  for (let n = 1; n <= 170; n++) {
    product *= n;
    table.push(Math.log(product));
  }
  return table;
}

export function lanczosSum(t: number): number {
  let sum: number = LANCZOS[0];
  for (let k = 1; k < LANCZOS.length; k++) sum += LANCZOS[k]! / (t + k);
  return sum;
}

/** The logarithm of the magnitude of Γ(x). */
export function logGamma(x: number): number {
  if (Number.isInteger(x) && x >= 1 && x <= 171) return LN_FACTORIALS[x - 1]!;
  if (x < 0.5) return Math.log(Math.PI / Math.abs(Math.sin(Math.PI * x))) - logGamma(1 - x);
  const t = x - 1;
  const r = t + 7.5;
  return HALF_LN_TWO_PI + (t + 0.5) * Math.log(r) - r + Math.log(lanczosSum(t));
}

/** ln B(a, b). */
export function lnBeta(a: number, b: number): number {
  if (a + b < 20) return logGamma(a) + logGamma(b) - logGamma(a + b);
  // With one large argument the log-gammas are huge and nearly cancel; here no term outgrows the result.
  const small = Math.min(a, b);
  const large = Math.max(a, b);
  return (
    HALF_LN_TWO_PI +
    (stirlingRest(small) + stirlingRest(large) - stirlingRest(a + b)) -
    0.5 * Math.log(small) -
    small * Math.log1p(large / small) -
    (large - 0.5) * Math.log1p(small / large)
  );
}
