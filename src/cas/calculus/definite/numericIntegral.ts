import { gaussKronrodPanel, integrateValue } from "../../../numeric/analysis/index.ts";
import type { Expr } from "../../tree/expr.ts";
import { compileReal } from "../../values/evaluate.ts";

type RealFunction = (t: number) => number;

const TOLERANCE = 1e-10;
/** A smaller part of the area is only rounding: the integrator promises ten digits. */
const CANCELLED = 1e-11;

const FAR = 20;
const DIED_OUT = 1e-30;

/** e^x/(e^x + 1)² is ∞/∞ for the doubles beyond 709, long after it died out. */
function hasDiedOut(value: RealFunction, t: number): boolean {
  if (Math.abs(t) < FAR || !Number.isFinite(t)) return false;
  for (let s = t / 2; Math.abs(s) >= FAR / 2; s /= 2) {
    const size = Math.abs(value(s));
    if (!Number.isNaN(size)) return size < DIED_OUT;
  }
  return false;
}

/** The integrand as a function of doubles. A hole, as in sin(x)/x at 0, gets the value of its surroundings. */
export function bridgedFunction(f: Expr, x: string): RealFunction {
  const value = compileReal(f, x);
  return (t) => {
    const direct = value(t);
    if (Number.isFinite(direct)) return direct;
    if (Number.isNaN(direct) && hasDiedOut(value, t)) return 0;
    const h = 1e-9 * Math.max(1, Math.abs(t));
    return (value(t - h) + value(t + h)) / 2;
  };
}

/** Cuts at uneven places, so that no wave looks the same in every part. */
export const CUTS = [0, 0.083, 0.191, 0.318, 0.437, 0.566, 0.683, 0.809, 0.911, 1];

/** The place that stands for s between 0 and 1, with open ends drawn in. */
export function placeOnInterval(s: number, a: number, b: number): number {
  if (Number.isFinite(a) && Number.isFinite(b)) return a + (b - a) * s;
  if (Number.isFinite(a)) return a + s / (1 - s);
  return Number.isFinite(b) ? b - (1 - s) / s : (2 * s - 1) / (s * (1 - s));
}

/** f over the interval as a function over 0 … 1 with the same area. */
function onUnitInterval(f: RealFunction, a: number, b: number): RealFunction {
  const stretch = (s: number): number => {
    if (Number.isFinite(a) && Number.isFinite(b)) return b - a;
    if (Number.isFinite(a)) return 1 / (1 - s) ** 2;
    return Number.isFinite(b) ? 1 / s ** 2 : (1 - 2 * s * (1 - s)) / (s * (1 - s)) ** 2;
  };
  return (s) => f(placeOnInterval(s, a, b)) * stretch(s);
}

/** About the areas above and below the axis together. */
function areaSize(f: RealFunction, a: number, b: number): number {
  const g = onUnitInterval(f, a, b);
  let size = 0;
  for (let i = 1; i < CUTS.length; i++) size += Math.abs(gaussKronrodPanel(g, CUTS[i - 1]!, CUTS[i]!).k);
  return size;
}

const SAMPLES = 1000;

/** The top of a peak so narrow that the integrator could step over it. */
function narrowPeak(f: RealFunction, a: number, b: number): number[] {
  const g = onUnitInterval(f, a, b);
  let [top, place, sum] = [0, 0, 0];
  for (let k = 0; k < SAMPLES; k++) {
    const s = (k + 0.5) / SAMPLES;
    const height = Math.abs(g(s));
    if (!Number.isFinite(height)) continue;
    sum += height;
    if (height > top) [top, place] = [height, s];
  }
  return top > (20 * sum) / SAMPLES ? [placeOnInterval(place, a, b)] : [];
}

/** The integral over consecutive intervals, or null when one of them doesn't settle. */
export function numericIntegral(f: RealFunction, points: readonly number[]): number | null {
  const places = points.flatMap((point, i) =>
    i === 0 ? [point] : [...narrowPeak(f, points[i - 1]!, point), point],
  );
  try {
    let sum = 0;
    for (let i = 1; i < places.length; i++) sum += integrateValue(f, places[i - 1]!, places[i]!, TOLERANCE);
    if (!Number.isFinite(sum)) return null;
    // What is left when equal areas cancel is 0 and not 1.5E−12.
    return Math.abs(sum) <= CANCELLED * areaSize(f, points[0]!, points.at(-1)!) ? 0 : sum;
  } catch (failure) {
    if (failure instanceof RangeError) return null;
    throw failure;
  }
}

/** How much the rounding errors of a long expression move its value from one point to the next. */
function noiseAt(F: RealFunction, s: number): number {
  return Math.max(...[1, 2, 3, 4].map((k) => Math.abs(F(s + k * 1e-12) - F(s))));
}

const HALVINGS = 45;

/**
 * Whether an antiderivative jumps inside the interval, where nothing in its form may show it. The area under f
 * is compared with the growth of F, and where they differ, the place is narrowed down: at a narrow peak of f
 * the difference vanishes in the end, at a jump it stays.
 */
export function jumpsInside(F: RealFunction, f: RealFunction, a: number, b: number): boolean {
  if (Number.isNaN(a) || Number.isNaN(b)) return false;
  const g = onUnitInterval(f, a, b);
  const G = (s: number): number => F(placeOnInterval(s, a, b));
  const surplus = (from: number, to: number): number => {
    const { k, err } = gaussKronrodPanel(g, from, to);
    const difference = Math.abs(G(to) - G(from) - k);
    return difference <= 20 * err + 1e-7 * Math.abs(k) ? 0 : difference;
  };
  const edge = 1e-4;
  for (let i = 1; i < CUTS.length; i++) {
    let from = Math.max(edge, CUTS[i - 1]!);
    let to = Math.min(1 - edge, CUTS[i]!);
    const first = surplus(from, to);
    const noise = Math.max(noiseAt(G, from), noiseAt(G, to), 1e-15 * Math.abs(G(from)));
    if (!(first > 100 * noise)) continue;
    let rest = first;
    for (let k = 0; k < HALVINGS && rest > first / 2; k++) {
      const middle = (from + to) / 2;
      const [left, right] = [surplus(from, middle), surplus(middle, to)];
      // Close to the jump, F may have no value that floats could hold.
      if (Number.isNaN(left + right)) return true;
      if (left > right) to = middle;
      else from = middle;
      rest = Math.max(left, right);
    }
    if (rest > first / 2) return true;
  }
  return false;
}
