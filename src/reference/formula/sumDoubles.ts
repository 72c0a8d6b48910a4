/** Below this share of the largest term, a sum has no digits left but rounding errors. */
const rounding = 1e-12;

/** 0.3 − 0.1 − 0.2 is 0, not −2.8 × 10⁻¹⁷. */
export function sumDoubles(terms: readonly number[]): number {
  const sum = terms.reduce((total, term) => total + term, 0);
  const largest = terms.reduce((size, term) => Math.max(size, Math.abs(term)), 0);
  return Math.abs(sum) < rounding * largest ? 0 : sum;
}
