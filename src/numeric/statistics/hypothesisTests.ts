/*
 * Turns samples, counts or tables into a test statistic and its p-value. Each test refuses input
 * that has no answer, forms its statistic, asks a tail function for p and returns a plain object
 * whose property order is the order of display. Tests with an `alt` let it choose the tail, while
 * the χ² tests and the analysis of variance take the upper tail, the second of the pair. Nothing
 * is kept between calls.
 */
import { chi2Tails, fTails } from "../analysis/index.ts";
import { requireDomain } from "../analysis/requirements.ts";
import { numlibFail } from "../errors.ts";
import { distancesOfMeans, momentsOf } from "./exactSums.ts";
import {
  type Alternative,
  describeTSamples,
  describeZSamples,
  resolveSample,
  type StatSample,
  type TestResult,
  tailPValue,
  tPValue,
  twoSampleCore,
  type VarianceSource,
  zPValue,
} from "./samples.ts";
import { estimateSlope } from "./slope.ts";
import { checkWeights, kahanSum } from "./summation.ts";

export function zTest(mu0: number, sigma: number, sample: StatSample, alt: Alternative = "ne"): TestResult {
  requireDomain(sigma > 0);
  const { xbar, n, sx, fromData } = resolveSample(sample);
  // The distance from mu0 in standard errors: (10.5 - 10) / (1.5 / √36) = 2.
  const z = (xbar - mu0) / (sigma / Math.sqrt(n));
  // Spreading `false` adds no property, so Sx is absent rather than undefined when the sample is a
  // summary.
  return { test: "Z-Test", alt, mu0, z, p: zPValue(z, alt), xbar, ...(fromData && { Sx: sx }), n };
}

export function tTest(mu0: number, sample: StatSample, alt: Alternative = "ne"): TestResult {
  const { xbar, n, sx } = resolveSample(sample, true);
  // One value leaves no degree of freedom, and a deviation of zero would make the divisor below
  // zero.
  requireDomain(n > 1 && sx > 0);
  const t = (xbar - mu0) / (sx / Math.sqrt(n));
  const df = n - 1;
  return { test: "T-Test", alt, mu0, t, p: tPValue(t, df, alt), df, xbar, Sx: sx, n };
}

export function twoSampZTest(
  sigma1: number,
  sigma2: number,
  sample1: StatSample,
  sample2: StatSample,
  alt: Alternative = "ne",
): TestResult {
  requireDomain(sigma1 > 0 && sigma2 > 0);
  const first = resolveSample(sample1);
  const second = resolveSample(sample2);
  // The variances of the two means add: with sigmas 3 and 4 and sizes 9 and 16 they are 1 + 1, so
  // a difference of 2 gives 2 / √2 = 1.414.
  const z = (first.xbar - second.xbar) / Math.sqrt(sigma1 ** 2 / first.n + sigma2 ** 2 / second.n);
  return { test: "2-SampZTest", alt, z, p: zPValue(z, alt), ...describeZSamples(first, second) };
}

export function twoSampTTest(
  sample1: StatSample,
  sample2: StatSample,
  alt: Alternative = "ne",
  pooled = false,
): TestResult {
  // `pooled` decides the standard error and df together, so both must come from the same call. For
  // the sleep data df is 18 pooled and 17.776 otherwise.
  const samples = twoSampleCore(sample1, sample2, pooled);
  const { difference, standardError, df } = samples;
  const t = difference / standardError;
  return {
    test: "2-SampTTest",
    alt,
    pooled,
    t,
    p: tPValue(t, df, alt),
    df,
    ...describeTSamples(samples),
  };
}

export function onePropZTest(p0: number, x: number, n: number, alt: Alternative = "ne"): TestResult {
  // p0 can't be 0 or 1, where the standard error vanishes, but x may be 0 or n.
  requireDomain(p0 > 0 && p0 < 1 && n > 0 && x >= 0 && x <= n);
  const phat = x / n;
  // The error uses p0, not phat, because z is judged as if p0 were true: 40 of 100 against 0.5
  // gives -0.1 / 0.05 = -2.
  const z = (phat - p0) / Math.sqrt((p0 * (1 - p0)) / n);
  return { test: "1-PropZTest", alt, p0, z, p: zPValue(z, alt), phat, n };
}

export function twoPropZTest(
  x1: number,
  n1: number,
  x2: number,
  n2: number,
  alt: Alternative = "ne",
): TestResult {
  requireDomain(n1 > 0 && n2 > 0 && x1 >= 0 && x1 <= n1 && x2 >= 0 && x2 <= n2);
  const phat1 = x1 / n1;
  const phat2 = x2 / n2;
  // Under equal proportions both samples estimate one share, so they are merged: 60 and 40 of 100
  // each give 0.5.
  const phat = (x1 + x2) / (n1 + n2);
  const standardError = Math.sqrt(phat * (1 - phat) * (1 / n1 + 1 / n2));
  // No successes at all, or nothing but successes, make the error zero and z undefined.
  requireDomain(standardError > 0);
  const z = (phat1 - phat2) / standardError;
  return { test: "2-PropZTest", alt, z, p: zPValue(z, alt), phat1, phat2, phat, n1, n2 };
}

export function twoSampFTest(sample1: StatSample, sample2: StatSample, alt: Alternative = "ne"): TestResult {
  const first = resolveSample(sample1, true);
  const second = resolveSample(sample2, true);
  requireDomain(first.n > 1 && second.n > 1);
  // The first sample is the numerator, so its df must also come first in the call for the tails.
  const F = first.sx ** 2 / second.sx ** 2;
  const [df1, df2] = [first.n - 1, second.n - 1];
  return {
    test: "2-SampFTest",
    alt,
    F,
    p: tailPValue(fTails(F, df1, df2), alt),
    df1,
    df2,
    Sx1: first.sx,
    Sx2: second.sx,
    ...(first.fromData && { xbar1: first.xbar }),
    ...(second.fromData && { xbar2: second.xbar }),
    n1: first.n,
    n2: second.n,
  };
}

export function linRegTTest(
  xs: readonly number[],
  ys: readonly number[],
  freq?: readonly number[],
  alt: Alternative = "ne",
): TestResult {
  const { a, b, s, r2, r, SEb, df } = estimateSlope(xs, ys, freq);
  // The hypothesis is a slope of zero, so nothing is subtracted from b.
  const t = b / SEb;
  return { test: "LinRegTTest", alt, t, p: tPValue(t, df, alt), df, a, b, s, r2, r, SEb };
}

/**
 * Callers make sure that `expected` is positive. Observed 10 against 12 adds 4 / 12 = 0.333.
 */
const contribution = (observed: number, expected: number): number => (observed - expected) ** 2 / expected;

/** Independence of the rows and columns of a contingency table. */
export function chi2Test(observed: readonly (readonly number[])[]): TestResult {
  const columnCount = observed[0]?.length ?? 0;
  // An empty table counts as zero columns and fails here too; ragged rows would misalign the
  // column sums.
  if (observed.length < 2 || columnCount < 2 || observed.some((row) => row.length !== columnCount)) {
    numlibFail("DIM MISMATCH");
  }
  requireDomain(observed.every((row) => row.every((count) => !(count < 0))));
  const rowSums = observed.map(kahanSum);
  const columnSums = observed[0]!.map((_, j) => kahanSum(observed.map((row) => row[j]!)));
  const total = kahanSum(rowSums);
  const expected = rowSums.map((rowSum) => columnSums.map((columnSum) => (rowSum * columnSum) / total));
  // A row or column of zeros gives expected counts of 0, by which the contributions would divide.
  requireDomain(expected.every((row) => row.every((count) => count > 0)));
  const contrib = observed.map((row, i) => row.map((count, j) => contribution(count, expected[i]![j]!)));
  const chi2 = kahanSum(contrib.flat());
  // With the margins fixed, the last row and column follow from the others, so a 2 × 2 table has 1
  // degree of freedom.
  const df = (observed.length - 1) * (columnCount - 1);
  return { test: "χ²-Test", chi2, p: chi2Tails(chi2, df)[1], df, expected, contrib };
}

export function chi2GofTest(
  observed: readonly number[],
  expected: readonly number[],
  df: number,
): TestResult {
  if (observed.length !== expected.length) numlibFail("DIM MISMATCH");
  if (observed.length === 0) numlibFail("STAT");
  // The caller supplies df; it isn't derived from the number of cells.
  requireDomain(df > 0 && expected.every((count) => count > 0));
  const CNTRB = observed.map((count, i) => contribution(count, expected[i]!));
  const chi2 = kahanSum(CNTRB);
  return { test: "χ²GOF-Test", chi2, p: chi2Tails(chi2, df)[1], df, CNTRB };
}

/** One-way analysis of variance. */
export function anova(...groups: (readonly number[])[]): TestResult {
  if (groups.length < 2 || groups.some((group) => group.length === 0)) numlibFail("ARGUMENT");
  const values = groups.flat();
  // Without more values than groups nothing is left to estimate the error: [1] and [2] leave 2 - 2
  // = 0.
  if (values.length - groups.length < 1) numlibFail("STAT");
  // Each squared distance counts once per value of its group. Two groups of 3 with means 0.1 apart
  // give 2 · 3 · 0.05² = 0.015.
  const between = kahanSum(distancesOfMeans(groups).map((distance, i) => groups[i]!.length * distance ** 2));
  // Spread is measured from each group's own mean, so differences between groups don't enter the
  // error.
  const within = kahanSum(groups.map((group) => momentsOf(group, checkWeights(group.length)).spread));
  const factor = varianceSource(groups.length - 1, between);
  const error = varianceSource(values.length - groups.length, within);
  const F = factor.MS / error.MS;
  const p = fTails(F, factor.df, error.df)[1];
  return { test: "ANOVA", F, p, factor, error, Sxp: Math.sqrt(error.MS) };
}

/**
 * The mean square divides by df, which the checks in anova keep at 1 or more.
 */
const varianceSource = (df: number, SS: number): VarianceSource => ({ df, SS, MS: SS / df });
