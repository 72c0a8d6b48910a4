/*
 * Builds confidence intervals for means, proportions and a regression slope. Data are reduced to
 * an estimate and its standard error, the error is multiplied by the critical value for the level,
 * and `around` lays that margin on both sides. Critical values come from `criticalZ` where sigmas
 * are given or proportions are compared, and from `criticalT` with degrees of freedom otherwise.
 * No state is kept between calls.
 */
import { requireDomain } from "../analysis/requirements.ts";
import {
  criticalT,
  criticalZ,
  describeTSamples,
  describeZSamples,
  resolveSample,
  type StatSample,
  type TestResult,
  twoSampleCore,
} from "./samples.ts";
import { estimateSlope } from "./slope.ts";

/**
 * Spread into the results, so the ends and the margin can't disagree: centre 10 and margin 2 give
 * 8 to 12.
 */
const around = (centre: number, ME: number): Required<Pick<TestResult, "lower" | "upper" | "ME">> => ({
  lower: centre - ME,
  upper: centre + ME,
  ME,
});

export function zInterval(sigma: number, sample: StatSample, level: number): TestResult {
  requireDomain(sigma > 0);
  const { xbar, n, sx, fromData } = resolveSample(sample);
  const margin = (criticalZ(level) * sigma) / Math.sqrt(n);
  // Sx appears only for a sample from data; spreading false adds no field.
  return { test: "ZInterval", ...around(xbar, margin), xbar, ...(fromData && { Sx: sx }), n };
}

export function tInterval(sample: StatSample, level: number): TestResult {
  const { xbar, n, sx } = resolveSample(sample, true);
  // A single value would leave 0 degrees of freedom.
  requireDomain(n > 1);
  const df = n - 1;
  const margin = (criticalT(level, df) * sx) / Math.sqrt(n);
  return { test: "TInterval", ...around(xbar, margin), xbar, Sx: sx, n, df };
}

export function twoSampZInt(
  sigma1: number,
  sigma2: number,
  sample1: StatSample,
  sample2: StatSample,
  level: number,
): TestResult {
  requireDomain(sigma1 > 0 && sigma2 > 0);
  const first = resolveSample(sample1);
  const second = resolveSample(sample2);
  // The variances of the two means add up: sigma 3 with n 9 and sigma 4 with n 16 give √(1 + 1).
  const margin = criticalZ(level) * Math.sqrt(sigma1 ** 2 / first.n + sigma2 ** 2 / second.n);
  // First minus second, so swapping the samples swaps and negates the ends.
  const interval = around(first.xbar - second.xbar, margin);
  return { test: "2-SampZInt", ...interval, ...describeZSamples(first, second) };
}

export function twoSampTInt(
  sample1: StatSample,
  sample2: StatSample,
  level: number,
  pooled = false,
): TestResult {
  const samples = twoSampleCore(sample1, sample2, pooled);
  const { difference, standardError, df } = samples;
  return {
    test: "2-SampTInt",
    pooled,
    ...around(difference, criticalT(level, df) * standardError),
    df,
    ...describeTSamples(samples),
  };
}

export function onePropZInt(x: number, n: number, level: number): TestResult {
  // Keeps phat within 0 to 1, without which the root below could be NaN.
  requireDomain(n > 0 && x >= 0 && x <= n);
  const phat = x / n;
  const margin = criticalZ(level) * Math.sqrt((phat * (1 - phat)) / n);
  return { test: "1-PropZInt", ...around(phat, margin), phat, n };
}

export function twoPropZInt(x1: number, n1: number, x2: number, n2: number, level: number): TestResult {
  requireDomain(n1 > 0 && n2 > 0 && x1 >= 0 && x1 <= n1 && x2 >= 0 && x2 <= n2);
  const phat1 = x1 / n1;
  const phat2 = x2 / n2;
  // Each proportion keeps its own variance; they are not pooled into one.
  const variance = (phat1 * (1 - phat1)) / n1 + (phat2 * (1 - phat2)) / n2;
  const interval = around(phat1 - phat2, criticalZ(level) * Math.sqrt(variance));
  return { test: "2-PropZInt", ...interval, phat1, phat2, n1, n2 };
}

export function linRegTInt(
  xs: readonly number[],
  ys: readonly number[],
  freq: readonly number[] | undefined,
  level: number,
): TestResult {
  // The interval lies around the slope b; the intercept a is only reported.
  const { a, b, s, r2, r, SEb, df } = estimateSlope(xs, ys, freq);
  return { test: "LinRegTInt", ...around(b, criticalT(level, df) * SEb), b, df, s, a, r2, r, SEb };
}
