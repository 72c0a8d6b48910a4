import { invT, normalLower, normalQuantile, normalUpper, tTails } from "../analysis/index.ts";
import { requireDomain } from "../analysis/requirements.ts";
import { oneVarStats } from "./descriptive.ts";

/** Raw data with optional frequencies, or what is known of them. */
export type StatSample =
  { data: readonly number[]; freq?: readonly number[] } | { xbar: number; n: number; sx?: number };

export interface ResolvedSample {
  xbar: number;
  n: number;
  /** Sample standard deviation; NaN when it is neither given nor defined. */
  sx: number;
  fromData: boolean;
}

/** Two-sided, less than, greater than. */
export type Alternative = "ne" | "lt" | "gt";

/** What one side of an analysis of variance contributes. */
export interface VarianceSource {
  df: number;
  SS: number;
  MS: number;
}

/** The fields of a test or interval in the order in which a result screen shows them. */
export interface TestResult {
  test: string;
  alt?: Alternative;
  pooled?: boolean;
  mu0?: number;
  p0?: number;
  z?: number;
  t?: number;
  chi2?: number;
  F?: number;
  p?: number;
  df?: number;
  df1?: number;
  df2?: number;
  lower?: number;
  upper?: number;
  ME?: number;
  xbar?: number;
  Sx?: number;
  n?: number;
  xbar1?: number;
  xbar2?: number;
  Sx1?: number;
  Sx2?: number;
  Sxp?: number;
  n1?: number;
  n2?: number;
  phat?: number;
  phat1?: number;
  phat2?: number;
  expected?: number[][];
  contrib?: number[][];
  CNTRB?: number[];
  a?: number;
  b?: number;
  s?: number;
  r2?: number;
  r?: number;
  SEb?: number;
  factor?: VarianceSource;
  error?: VarianceSource;
}

export function resolveSample(sample: StatSample, needsDeviation = false): ResolvedSample {
  if ("data" in sample) {
    const { mean, n, Sx } = oneVarStats(sample.data, sample.freq);
    return { xbar: mean, n, sx: Sx, fromData: true };
  }
  const { xbar, n, sx = Number.NaN } = sample;
  requireDomain(n > 0 && (!needsDeviation || sx > 0));
  return { xbar, n, sx, fromData: false };
}

/** 95 and 0.95 mean the same. */
function confidenceLevel(level: number): number {
  const fraction = level >= 1 ? level / 100 : level;
  requireDomain(fraction > 0 && fraction < 1);
  return fraction;
}

export const criticalZ = (level: number): number => -normalQuantile((1 - confidenceLevel(level)) / 2);
export const criticalT = (level: number, df: number): number => -invT((1 - confidenceLevel(level)) / 2, df);

export function zPValue(z: number, alt: Alternative): number {
  if (alt === "lt") return normalLower(z);
  return alt === "gt" ? normalUpper(z) : 2 * normalUpper(Math.abs(z));
}

export function tailPValue([lower, upper]: readonly [number, number], alt: Alternative): number {
  if (alt === "lt") return lower;
  return alt === "gt" ? upper : 2 * Math.min(lower, upper);
}

export const tPValue = (t: number, df: number, alt: Alternative): number => tailPValue(tTails(t, df), alt);

export interface TwoSamples {
  first: ResolvedSample;
  second: ResolvedSample;
  difference: number;
  standardError: number;
  df: number;
  /** The pooled standard deviation, when the samples are pooled. */
  Sxp?: number;
}

/** What the t test and the t interval of two samples share. */
export function twoSampleCore(sample1: StatSample, sample2: StatSample, pooled: boolean): TwoSamples {
  const first = resolveSample(sample1, true);
  const second = resolveSample(sample2, true);
  requireDomain(first.n > 1 && second.n > 1);
  const difference = first.xbar - second.xbar;
  const [df1, df2] = [first.n - 1, second.n - 1];
  if (pooled) {
    const df = df1 + df2;
    const Sxp = Math.sqrt((df1 * first.sx ** 2 + df2 * second.sx ** 2) / df);
    const standardError = Sxp * Math.sqrt(1 / first.n + 1 / second.n);
    return { first, second, difference, standardError, df, Sxp };
  }
  const v1 = first.sx ** 2 / first.n;
  const v2 = second.sx ** 2 / second.n;
  const df = (v1 + v2) ** 2 / (v1 ** 2 / df1 + v2 ** 2 / df2);
  return { first, second, difference, standardError: Math.sqrt(v1 + v2), df };
}

/** The fields of a t test or t interval that describe its samples, in screen order. */
export const describeTSamples = ({ first, second, Sxp }: TwoSamples) => ({
  xbar1: first.xbar,
  xbar2: second.xbar,
  Sx1: first.sx,
  Sx2: second.sx,
  ...(Sxp !== undefined && { Sxp }),
  n1: first.n,
  n2: second.n,
});

/** The same for a z test or z interval, where the deviations are given: only data show theirs. */
export const describeZSamples = (first: ResolvedSample, second: ResolvedSample) => ({
  xbar1: first.xbar,
  xbar2: second.xbar,
  ...(first.fromData && { Sx1: first.sx }),
  ...(second.fromData && { Sx2: second.sx }),
  n1: first.n,
  n2: second.n,
});
