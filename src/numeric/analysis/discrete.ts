/*
 * Binomial, Poisson and geometric probabilities, for a single x or a list of them. The exported
 * functions check the parameters of the distribution, then map a formula for one x over the input
 * and check each item on the way, so a bad item fails the whole call. Cumulative values come from
 * incomplete beta and gamma functions or a closed form, not from adding up points, so their cost
 * doesn't grow with a sum over x.
 */
import { numlibFail } from "../errors.ts";
import { regIncBeta, regIncGamma } from "./incomplete.ts";
import { requireDomain, requireInteger } from "./requirements.ts";
import { betaKernel, gammaKernel } from "./stirling.ts";

/** The longest list that a calculator holds. */
const MOST_ITEMS = 999;

type OneOrMany = number | readonly number[];

function mapScalarOrArray(x: number, fn: (x: number) => number): number;
function mapScalarOrArray(x: readonly number[], fn: (x: number) => number): number[];
function mapScalarOrArray(x: OneOrMany, fn: (x: number) => number): number | number[];
/**
 * The result has the shape of the input. The overload with the union serves callers that don't
 * know the shape themselves.
 */
function mapScalarOrArray(x: OneOrMany, fn: (x: number) => number): number | number[] {
  return typeof x === "number" ? fn(x) : x.map((item) => fn(item));
}

/**
 * The cases at the ends must leave first: the general formula divides by x and by n − x, and the
 * logarithms are infinite at p = 0 or p = 1.
 */
function binomPoint(n: number, p: number, x: number): number {
  if (x < 0 || x > n) return 0;
  if (p === 0) return x === 0 ? 1 : 0;
  if (p === 1) return x === n ? 1 : 0;
  if (x === 0) return Math.exp(n * Math.log1p(-p));
  if (x === n) return Math.exp(n * Math.log(p));
  // C(n, x) is n / (x · (n − x) · B(x, n − x)), hence the factors around the kernel. For n = 3 and
  // x = 1, B(1, 2) is 1/2 and the result 3.
  return (betaKernel(x, n - x, p, 1 - p) / x) * (n / (n - x));
}

function binomCumulative(n: number, p: number, x: number): number {
  if (x < 0) return 0;
  if (x >= n || p === 0) return 1;
  if (p === 1) return 0;
  // P(X ≤ x) is the lower incomplete beta function at 1 − p. With n = 3, p = 0.5 and x = 0 that is
  // 0.5³ = 0.125. The checks above keep n − x positive.
  return regIncBeta(n - x, x + 1, 1 - p, p)[0];
}

function binomial(
  n: number,
  p: number,
  x: OneOrMany | undefined,
  value: (n: number, p: number, x: number) => number,
): number | number[] {
  requireInteger(n, 0);
  requireDomain(p >= 0 && p <= 1);
  // The list for 0 … n has n + 1 items, so 998 is the largest n that passes.
  if (x === undefined) {
    // Refused before the list is made: 3E8 items would exhaust the memory.
    if (n + 1 > MOST_ITEMS) numlibFail("INVALID DIM");
    return Array.from({ length: n + 1 }, (_, k) => value(n, p, k));
  }
  // An item above n is allowed: its point probability is 0 and its cumulative one 1.
  return mapScalarOrArray(x, (item) => {
    requireInteger(item, 0);
    return value(n, p, item);
  });
}

/** P(X = x); without x the probabilities of 0 … n. */
export function binomPdf(n: number, p: number, x: number): number;
export function binomPdf(n: number, p: number, x?: readonly number[]): number[];
export function binomPdf(n: number, p: number, x?: OneOrMany): number | number[];
export function binomPdf(n: number, p: number, x?: OneOrMany): number | number[] {
  return binomial(n, p, x, binomPoint);
}

/** P(X ≤ x); without x the probabilities of 0 … n. */
export function binomCdf(n: number, p: number, x: number): number;
export function binomCdf(n: number, p: number, x?: readonly number[]): number[];
export function binomCdf(n: number, p: number, x?: OneOrMany): number | number[];
export function binomCdf(n: number, p: number, x?: OneOrMany): number | number[] {
  return binomial(n, p, x, binomCumulative);
}

export function poissonPdf(mean: number, x: number): number;
export function poissonPdf(mean: number, x: readonly number[]): number[];
export function poissonPdf(mean: number, x: OneOrMany): number | number[];
export function poissonPdf(mean: number, x: OneOrMany): number | number[] {
  requireDomain(mean > 0);
  return mapScalarOrArray(x, (item) => {
    requireInteger(item, 0);
    // x! is x · Γ(x), which explains the division by item. At 0 that would be a division by 0, so
    // e^−mean is given directly.
    return item === 0 ? Math.exp(-mean) : gammaKernel(item, mean) / item;
  });
}

export function poissonCdf(mean: number, x: number): number;
export function poissonCdf(mean: number, x: readonly number[]): number[];
export function poissonCdf(mean: number, x: OneOrMany): number | number[];
export function poissonCdf(mean: number, x: OneOrMany): number | number[] {
  requireDomain(mean > 0);
  return mapScalarOrArray(x, (item) => {
    requireInteger(item, 0);
    // The sum up to x equals the upper gamma tail with shape x + 1, hence index 1. At x = 0 it is
    // e^−mean.
    return regIncGamma(item + 1, mean)[1];
  });
}

/** P(X = x), the first success on trial x. */
export function geometPdf(p: number, x: number): number;
export function geometPdf(p: number, x: readonly number[]): number[];
export function geometPdf(p: number, x: OneOrMany): number | number[];
export function geometPdf(p: number, x: OneOrMany): number | number[] {
  requireDomain(p > 0 && p <= 1);
  return mapScalarOrArray(x, (item) => {
    requireInteger(item, 1);
    // With p = 1 the logarithm is −∞, and 0 times it would make the first trial NaN.
    if (p === 1) return item === 1 ? 1 : 0;
    // For p = 0.25 and x = 3 this is 0.25 · 0.75² = 0.140625.
    return p * Math.exp((item - 1) * Math.log1p(-p));
  });
}

export function geometCdf(p: number, x: number): number;
export function geometCdf(p: number, x: readonly number[]): number[];
export function geometCdf(p: number, x: OneOrMany): number | number[];
export function geometCdf(p: number, x: OneOrMany): number | number[] {
  requireDomain(p > 0 && p <= 1);
  return mapScalarOrArray(x, (item) => {
    requireInteger(item, 1);
    // This is 1 − (1 − p)^x without the subtraction from 1. For p = 1e-12 and x = 1 the plain form
    // would keep only about four digits.
    return p === 1 ? 1 : -Math.expm1(item * Math.log1p(-p));
  });
}
