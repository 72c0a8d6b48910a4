import { brentRoot, derivativeRidders } from "../analysis/index.ts";

/**
 * A found minimum or maximum, placed more exactly: f hardly changes around it, so comparing values gives only
 * half the digits, while its derivative crosses zero there.
 */
export function polishExtremum(f: (x: number) => number, x: number, lo: number, hi: number): number {
  const derivative = (at: number) => derivativeRidders(f, at);
  const reach = Math.max(1e-6, 1e-4 * (hi - lo));
  const [left, right] = [Math.max(lo, x - reach), Math.min(hi, x + reach)];
  try {
    const [slopeLeft, slopeRight] = [derivative(left), derivative(right)];
    const areFinite = Number.isFinite(slopeLeft) && Number.isFinite(slopeRight);
    if (!areFinite || Math.sign(slopeLeft) * Math.sign(slopeRight) >= 0) return x;
    const polished = brentRoot(derivative, left, right, slopeLeft, slopeRight);
    const height = f(x);
    const isInside = polished >= lo && polished <= hi;
    // Beside large values rounding leaves more: 1ᴇ6X²−6ᴇ6X+9ᴇ6 is 1ᴇ⁻9 off at its minimum.
    const rise = Math.min(Math.abs(f(left) - height), Math.abs(f(right) - height));
    const rounding = Math.max(1e-12 * Math.max(1, Math.abs(height)), 1e-6 * rise);
    return isInside && Math.abs(f(polished) - height) <= rounding ? polished : x;
  } catch {
    return x;
  }
}
