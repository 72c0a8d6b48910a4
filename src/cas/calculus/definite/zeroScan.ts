/**
 * Samples a function on an even grid and refines each hint of a zero: a sign change by bisection,
 * a small dip of |g| by golden section. Candidates then pass one shared check that drops false
 * hits and duplicates. Both bounds must be finite, since the step is computed from them.
 */
type RealFunction = (t: number) => number;

const BISECTIONS = 80;
const GOLDEN_STEPS = 100;
const GOLDEN = 1.618033988749895;

function bisect(g: RealFunction, left: number, right: number): number {
  let [a, b] = [left, right];
  // Needs opposite signs at the two ends; a keeps the sign it started with.
  const isNegative = g(a) < 0;
  for (let k = 0; k < BISECTIONS; k++) {
    const middle = (a + b) / 2;
    const value = g(middle);
    if (value === 0) return middle;
    if (value < 0 === isNegative) a = middle;
    else b = middle;
  }
  return (a + b) / 2;
}

/** The place of the smallest |g| between two points. */
function smallest(g: RealFunction, left: number, right: number): number {
  let [a, b] = [left, right];
  for (let k = 0; k < GOLDEN_STEPS; k++) {
    const c = b - (b - a) / GOLDEN;
    const d = a + (b - a) / GOLDEN;
    if (Math.abs(g(c)) < Math.abs(g(d))) b = d;
    else a = c;
  }
  return (a + b) / 2;
}

/** The zeros of g between lo and hi, those without a sign change included. */
export function zeroScan(g: RealFunction, lo: number, hi: number, cells = 4000): number[] {
  const zeros: number[] = [];
  const offer = (z: number, tolerance: number): void => {
    // A pole changes sign too, but |g| is huge there. Written with a negation so that NaN fails as
    // well.
    if (!(Math.abs(g(z)) <= tolerance)) return;
    if (!zeros.some((other) => Math.abs(other - z) <= 1e-9 * Math.max(1, Math.abs(z)))) zeros.push(z);
  };
  const step = (hi - lo) / cells;
  const at = (k: number): number => (k === cells ? hi : lo + k * step);
  // NaN makes the dip test false in the first cell, so at(-1) is never sampled, yet a zero at lo
  // still counts.
  let before = Number.NaN;
  let value = g(lo);
  for (let k = 0; k < cells; k++) {
    const next = g(at(k + 1));
    // Where g has died out to 0 for the doubles, it has no zeros.
    if (value === 0) {
      // Only a lone zero sample counts, not a run of them.
      if (before !== 0 && next !== 0) offer(at(k), 0);
    } else if (Number.isFinite(value) && Number.isFinite(next)) {
      if (next !== 0 && value < 0 !== next < 0) offer(bisect(g, at(k), at(k + 1)), 1e-9);
      else if (
        Math.abs(value) < 0.01 &&
        Math.abs(value) <= Math.abs(before) &&
        Math.abs(value) <= Math.abs(next)
      )
        offer(smallest(g, at(k - 1), at(k + 1)), 1e-12);
    }
    before = value;
    value = next;
  }
  if (value === 0 && before !== 0) offer(hi, 0);
  return zeros;
}
