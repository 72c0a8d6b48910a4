import { requireDomain } from "../analysis/requirements.ts";
import { decimalBase } from "../decimal.ts";

/** Decimals for regressions: doubles in, doubles out, nothing lost between them. */
export const Dec80 = decimalBase.clone({
  precision: 80,
  rounding: decimalBase.ROUND_HALF_EVEN,
  toExpNeg: -400,
  toExpPos: 400,
});
export type Dec80 = InstanceType<typeof Dec80>;

export function toDec80(x: number): Dec80 {
  requireDomain(Number.isFinite(x));
  return new Dec80(x);
}
