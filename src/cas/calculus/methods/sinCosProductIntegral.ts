import { productToSum } from "../../factor/trigCollect.ts";
import { coeffList } from "../../polynomials/coefficients.ts";
import type { Expr } from "../../tree/expr.ts";
import { baseExp } from "../../tree/order.ts";
import { factorsIn } from "../factorsIn.ts";
import { exponentSlope, linearCall, wholeNumber } from "../linearParts.ts";
import type { Integrate } from "./integrationMethod.ts";

const MOST_WAVES = 10;

/** How often a sine or cosine of a·x + b stands in the factor. */
function waveCount(factor: Expr, x: string): number {
  const [base, exponent] = baseExp(factor);
  return linearCall(base, ["sin", "cos"], x) ? (wholeNumber(exponent) ?? 0) : 0;
}

/** Products of powers of sin and cos as a sum of single waves, also beside a polynomial or an exponential. */
export function sinCosProductIntegral(f: Expr, x: string, depth: number, integrate: Integrate): Expr | null {
  let waves = 0;
  for (const factor of factorsIn(f)) {
    const count = waveCount(factor, x);
    if (count < 0) return null;
    if (count === 0 && exponentSlope(factor, x) === null && coeffList(factor, x) === null) return null;
    waves += count;
  }
  return waves >= 2 && waves <= MOST_WAVES ? integrate(productToSum(f), x, depth + 1) : null;
}
