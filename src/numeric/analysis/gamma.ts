import { HALF_LN_TWO_PI, stirlingRest } from "./stirling.ts";

/** The logarithm of the magnitude of Γ(x). */
export function logGamma(x: number): number {
  if (x < 0.5) return Math.log(Math.PI / Math.abs(Math.sin(Math.PI * x))) - logGamma(1 - x);
  return HALF_LN_TWO_PI + (x - 0.5) * Math.log(x) - x + stirlingRest(x);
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
