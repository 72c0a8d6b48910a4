import { solveColumns } from "./leastSquares.ts";
import { type LmResult, levenbergMarquardt } from "./levenbergMarquardt.ts";
import { linearFit } from "./linearFit.ts";
import { buildRegression, type RegressionResult } from "./regressionResult.ts";

export interface NonlinearOptions {
  /** The most iterations of the solver, 500 when absent. */
  iterations?: number;
}

export interface SinusoidalOptions extends NonlinearOptions {
  /** A known period; used when positive. */
  period?: number;
}

type Model = (p: readonly number[], x: number) => number;

const residualsOf = (model: Model, xs: readonly number[], ys: readonly number[]) => (p: readonly number[]) =>
  xs.map((x, i) => ys[i]! - model(p, x));

const logisticCurve: Model = (p, x) => p[2]! / (1 + p[0]! * Math.exp(-p[1]! * x));
const sineCurve: Model = (p, x) => p[0]! * Math.sin(p[1]! * x + p[2]!) + p[3]!;

/**
 * The x from which a fit measures: 0, or the middle of data that lie far from 0. For the years 1990 to 2013
 * the solver would otherwise stop after six digits, and a logistic curve would need an a beyond all doubles.
 */
function chooseOrigin(xs: readonly number[]): number {
  const lowest = xs.reduce((a, b) => Math.min(a, b));
  const highest = xs.reduce((a, b) => Math.max(a, b));
  const middle = (lowest + highest) / 2;
  return Math.abs(middle) > 10 * (highest - lowest) ? middle : 0;
}

export function logisticReg(
  xs: readonly number[],
  ys: readonly number[],
  options: NonlinearOptions = {},
): RegressionResult {
  if (xs.length !== ys.length) throw new RangeError("DIM MISMATCH");
  if (xs.length < 3) throw new RangeError("STAT");
  const origin = chooseOrigin(xs);
  const shifted = xs.map((x) => x - origin);
  const highest = ys.reduce((a, b) => Math.max(a, b));
  const lowest = ys.reduce((a, b) => Math.min(a, b));
  let best: LmResult = { p: [1, 1, highest], sse: Number.POSITIVE_INFINITY };
  for (const factor of lowest > 0 ? [1.01, 1.05, 1.2, 1.5, 2, 3] : [1.5]) {
    const limit = factor * highest;
    const start = lowest > 0 && limit > highest ? logisticStart(shifted, ys, limit) : [1, 1, limit || 1];
    const result = levenbergMarquardt(residualsOf(logisticCurve, shifted, ys), start, options.iterations);
    if (result.sse < best.sse) best = result;
  }
  const [a, b, c] = best.p as [number, number, number];
  const eq = (x: number) => logisticCurve(best.p, x - origin);
  const coef = { a: a * Math.exp(b * origin), b, c };
  return buildRegression("Logistic", "y=c/(1+ae^(-bx))", coef, eq, xs, ys);
}

/** With the limit c known, ln(c/y − 1) is a straight line in x. */
function logisticStart(xs: readonly number[], ys: readonly number[], limit: number): number[] {
  const transformed = ys.map((y) => Math.log(limit / y - 1));
  try {
    const { slope, intercept } = linearFit(xs, transformed);
    return [Math.exp(intercept), -slope, limit];
  } catch {
    return [1, 1, limit];
  }
}

export function sinReg(
  xs: readonly number[],
  ys: readonly number[],
  options: SinusoidalOptions = {},
): RegressionResult {
  if (xs.length !== ys.length) throw new RangeError("DIM MISMATCH");
  if (xs.length < 4) throw new RangeError("STAT");
  const sorted = [...xs].sort((a, b) => a - b);
  const span = sorted[sorted.length - 1]! - sorted[0]!;
  if (!(span > 0)) throw new RangeError("STAT");
  const origin = chooseOrigin(xs);
  const shifted = xs.map((x) => x - origin);
  const omega =
    options.period !== undefined && options.period > 0
      ? (2 * Math.PI) / options.period
      : scanFrequencies(shifted, ys, Math.PI / span, Math.PI / smallestGap(sorted));
  const { A, B, D } = fitAtFrequency(shifted, ys, omega);
  const start = [Math.hypot(A, B), omega, Math.atan2(B, A), D];
  const { p } = levenbergMarquardt(residualsOf(sineCurve, shifted, ys), start, options.iterations);
  const [a, b, c, d] = normaliseSine(p[0]!, p[1]!, p[2]! - p[1]! * origin, p[3]!);
  const eq = (x: number) => sineCurve(p, x - origin);
  return buildRegression("SinReg", "y=a*sin(bx+c)+d", { a, b, c, d }, eq, xs, ys);
}

function smallestGap(sorted: readonly number[]): number {
  let gap = Number.POSITIVE_INFINITY;
  for (let i = 1; i < sorted.length; i++) {
    const difference = sorted[i]! - sorted[i - 1]!;
    if (difference > 0) gap = Math.min(gap, difference);
  }
  return gap;
}

const SCAN_STEPS = 4000;

function scanFrequencies(
  xs: readonly number[],
  ys: readonly number[],
  lowest: number,
  highest: number,
): number {
  let best = lowest;
  let bestSse = Number.POSITIVE_INFINITY;
  for (let i = 0; i <= SCAN_STEPS; i++) {
    const omega = lowest * (highest / lowest) ** (i / SCAN_STEPS);
    const { sse } = fitAtFrequency(xs, ys, omega);
    if (sse < bestSse) [best, bestSse] = [omega, sse];
  }
  return best;
}

/** The best A·sin(ωx) + B·cos(ωx) + D for a fixed ω. Plain loops: one regression comes here 4001 times. */
function fitAtFrequency(
  xs: readonly number[],
  ys: readonly number[],
  omega: number,
): { A: number; B: number; D: number; sse: number } {
  const count = xs.length;
  const sines = new Float64Array(count);
  const cosines = new Float64Array(count);
  for (let i = 0; i < count; i++) {
    sines[i] = Math.sin(omega * xs[i]!);
    cosines[i] = Math.cos(omega * xs[i]!);
  }
  // At the highest frequency all x can be zeros of the sine: what is left of it is rounding noise, which a
  // factor of 1e16 would "fit" to anything.
  const waves = [sines, cosines].filter((wave) => wave.some((value) => Math.abs(value) > 1e-9));
  const columns = [...waves.map((wave) => wave.slice()), new Float64Array(count).fill(1)];
  try {
    const solution = solveColumns(columns, new Float64Array(ys));
    const factorOf = (wave: (typeof waves)[number]) => solution[waves.indexOf(wave)] ?? 0;
    const [A, B, D] = [factorOf(sines), factorOf(cosines), solution[waves.length]!];
    let sse = 0;
    for (let i = 0; i < count; i++) sse += (ys[i]! - (A * sines[i]! + B * cosines[i]! + D)) ** 2;
    return { A, B, D, sse };
  } catch {
    return { A: 0, B: 0, D: 0, sse: Number.POSITIVE_INFINITY };
  }
}

/** The same curve with a ≥ 0, b ≥ 0 and c in (−π, π]. */
function normaliseSine(a: number, b: number, c: number, d: number): [number, number, number, number] {
  if (b < 0) return normaliseSine(-a, -b, -c, d);
  if (a < 0) return normaliseSine(-a, b, c + Math.PI, d);
  return [a, b, Math.atan2(Math.sin(c), Math.cos(c)), d];
}
