/*
 * Counts ordered and unordered selections. Whole, moderate r take an exact-style product, other
 * arguments below 170 take gamma quotients, and larger n takes differences of logarithms so that
 * no factor overflows.
 */
import { gammaFn, logGamma } from "../../numeric/analysis/index.ts";

/** Γ(x), +∞ at 0 and without value at the negative integers. */
export function gammaLanczos(x: number): number {
  return x === 0 ? Number.POSITIVE_INFINITY : gammaFn(x);
}

const LONGEST_PRODUCT = 1000;

/** n·(n − 1)·…, r factors, as a quotient of gammas; large arguments go through logarithms. */
export function permutations(n: number, r: number): number {
  if (Number.isInteger(r) && r >= 0 && r <= LONGEST_PRODUCT) {
    let product = 1;
    for (let k = 0; k < r; k++) product *= n - k;
    return product;
  }
  if (n < 170) return gammaLanczos(n + 1) / gammaLanczos(n - r + 1);
  return n - r + 1 > 0 ? Math.exp(logGamma(n + 1) - logGamma(n - r + 1)) : Number.NaN;
}

export function combinations(n: number, r: number): number {
  const count = Number.isInteger(n) && n >= 0 && n - r < r ? n - r : r;
  if (Number.isInteger(count) && count >= -1 && count <= LONGEST_PRODUCT) {
    if (count < 0) return 0;
    let product = 1;
    // After k steps the product is C(n − count + k, k), so each division comes out whole for
    // integer n. For 5 over 3, count is 2 and the product runs 1, 4, 10.
    for (let k = 1; k <= count; k++) product = (product * (n - count + k)) / k;
    return product;
  }
  if (n < 170) return gammaLanczos(n + 1) / (gammaLanczos(r + 1) * gammaLanczos(n - r + 1));
  if (r + 1 <= 0 || n - r + 1 <= 0) return Number.NaN;
  return Math.exp(logGamma(n + 1) - logGamma(r + 1) - logGamma(n - r + 1));
}
