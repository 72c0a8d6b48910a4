import { fail } from "./failure.ts";

/**
 * Rates near zero are the rule here (a daily rate is 0.0001), so every power of 1 + i goes through
 * log1p and expm1, which keep the digits that 1 + i would round away.
 */
export function periodicRate(annualPercent: number, PY = 12, CY = PY): number {
  if (!(PY > 0 && CY > 0)) fail("DOMAIN");
  return Math.expm1((CY / PY) * Math.log1p(annualPercent / (100 * CY)));
}

export function annualRate(periodic: number, PY = 12, CY = PY): number {
  return 100 * CY * Math.expm1((PY / CY) * Math.log1p(periodic));
}

/** Present value of one unit paid at the end of each of `periods` periods. */
export function annuityFactor(rate: number, periods: number): number {
  if (Math.abs(rate) < 1e-13) return periods * (1 - ((periods + 1) * rate) / 2);
  return -Math.expm1(-periods * Math.log1p(rate)) / rate;
}

export function discountFactor(rate: number, periods: number): number {
  return Math.exp(-periods * Math.log1p(rate));
}

export function nominalToEffective(nominalPercent: number, periodsPerYear: number): number {
  if (!(periodsPerYear > 0)) fail("DOMAIN");
  return 100 * Math.expm1(periodsPerYear * Math.log1p(nominalPercent / (100 * periodsPerYear)));
}

export function effectiveToNominal(effectivePercent: number, periodsPerYear: number): number {
  if (!(periodsPerYear > 0)) fail("DOMAIN");
  return 100 * periodsPerYear * Math.expm1(Math.log1p(effectivePercent / 100) / periodsPerYear);
}
