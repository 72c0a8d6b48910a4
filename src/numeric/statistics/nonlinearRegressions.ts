import { numlibFail } from "../errors.ts";
import { fitAtFrequency, scanFrequencies } from "./frequencyScan.ts";
import { leastSquaresQR } from "./leastSquares.ts";
import { bestFit, levenbergMarquardt } from "./levenbergMarquardt.ts";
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

const residualsOf =
  (model: Model, { xs, ys }: Frame) =>
  (p: readonly number[]) =>
    xs.map((x, i) => ys[i]! - model(p, x));

const curveIn =
  ({ origin, width, height }: Frame, model: Model, p: readonly number[]) =>
  (x: number) =>
    height * model(p, (x - origin) / width);

const logisticCurve: Model = (p, x) => p[2]! / (1 + p[0]! * Math.exp(-p[1]! * x));
const sineCurve: Model = (p, x) => p[0]! * Math.sin(p[1]! * x + p[2]!) + p[3]!;

/** The data as the solver sees them: (x − origin)/width and y/height. */
interface Frame {
  readonly origin: number;
  readonly width: number;
  readonly height: number;
  readonly xs: readonly number[];
  readonly ys: readonly number[];
}

/**
 * Data that lie far from 0 are measured from their middle: for the years 1990 to 2013 the solver would stop
 * after six digits, and a logistic curve would need an a beyond all doubles. Very large or small data get a
 * unit of their own, because the solver's smallest steps are fixed numbers.
 */
function frameOf(xs: readonly number[], ys: readonly number[]): Frame {
  const [left, right] = extremesOf(xs);
  const [bottom, top] = extremesOf(ys);
  const middle = (left + right) / 2;
  const origin = Math.abs(middle) > 10 * (right - left) ? middle : 0;
  const width = unitFor(right - left);
  const height = unitFor(Math.max(Math.abs(bottom), Math.abs(top)));
  return { origin, width, height, xs: xs.map((x) => (x - origin) / width), ys: ys.map((y) => y / height) };
}

function extremesOf(values: readonly number[]): [lowest: number, highest: number] {
  return [values.reduce((a, b) => Math.min(a, b)), values.reduce((a, b) => Math.max(a, b))];
}

/** A power of two, which changes no digit. */
function unitFor(size: number): number {
  const isUsual = size === 0 || (size > 1e-4 && size < 1e4);
  return isUsual || !Number.isFinite(size) ? 1 : 2 ** Math.round(Math.log2(size));
}

export function logisticReg(
  xs: readonly number[],
  ys: readonly number[],
  options: NonlinearOptions = {},
): RegressionResult {
  if (xs.length !== ys.length) numlibFail("DIM MISMATCH");
  if (xs.length < 3) numlibFail("STAT");
  const frame = frameOf(xs, ys);
  const [lowest, highest] = extremesOf(frame.ys);
  const starts = (lowest > 0 ? [1.01, 1.05, 1.2, 1.5, 2, 3] : [1.5]).map((factor) => {
    const limit = factor * highest;
    return lowest > 0 && limit > highest ? logisticStart(frame, limit) : [1, 1, limit || 1];
  });
  const found = bestFit(residualsOf(logisticCurve, frame), starts, options.iterations);
  const p = found.sse < Number.POSITIVE_INFINITY ? found.p : [1, 1, highest];
  const b = p[1]! / frame.width;
  const coef = { a: p[0]! * Math.exp(b * frame.origin), b, c: p[2]! * frame.height };
  return buildRegression("Logistic", "y=c/(1+ae^(-bx))", coef, curveIn(frame, logisticCurve, p), xs, ys);
}

/** With the limit c known, ln(c/y − 1) is a straight line in x. */
function logisticStart({ xs, ys }: Frame, limit: number): number[] {
  const rows = xs.map((x) => [1, x]);
  const transformed = ys.map((y) => Math.log(limit / y - 1));
  try {
    const [intercept, slope] = leastSquaresQR(rows, transformed) as [number, number];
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
  if (xs.length !== ys.length) numlibFail("DIM MISMATCH");
  if (xs.length < 4) numlibFail("STAT");
  const sorted = [...xs].sort((a, b) => a - b);
  const span = sorted[sorted.length - 1]! - sorted[0]!;
  if (!(span > 0)) numlibFail("STAT");
  const frame = frameOf(xs, ys);
  const omega =
    options.period !== undefined && options.period > 0
      ? (2 * Math.PI * frame.width) / options.period
      : scanFrequencies(
          frame.xs,
          frame.ys,
          (Math.PI * frame.width) / span,
          (Math.PI * frame.width) / smallestGap(sorted),
        );
  const { A, B, D } = fitAtFrequency(frame.xs, frame.ys, omega);
  const start = [Math.hypot(A, B), omega, Math.atan2(B, A), D];
  const { p } = levenbergMarquardt(residualsOf(sineCurve, frame), start, options.iterations);
  const frequency = p[1]! / frame.width;
  const [a, b, c, d] = normaliseSine(
    p[0]! * frame.height,
    frequency,
    p[2]! - frequency * frame.origin,
    p[3]! * frame.height,
  );
  return buildRegression("SinReg", "y=a*sin(bx+c)+d", { a, b, c, d }, curveIn(frame, sineCurve, p), xs, ys);
}

function smallestGap(sorted: readonly number[]): number {
  let gap = Number.POSITIVE_INFINITY;
  for (let i = 1; i < sorted.length; i++) {
    const difference = sorted[i]! - sorted[i - 1]!;
    if (difference > 0) gap = Math.min(gap, difference);
  }
  return gap;
}

/** The same curve with a ≥ 0, b ≥ 0 and c in (−π, π]. */
function normaliseSine(a: number, b: number, c: number, d: number): [number, number, number, number] {
  if (b < 0) return normaliseSine(-a, -b, -c, d);
  if (a < 0) return normaliseSine(-a, b, c + Math.PI, d);
  return [a, b, Math.atan2(Math.sin(c), Math.cos(c)), d];
}
