/*
 * Holds what differs between the five distributions in one table: the parameters each one reads,
 * the check of them, its density and the range to draw. Callers look a kind up and run isValid
 * before they compute, since density and domain don't check their parameters. The record type
 * demands an entry for each name in distKinds, so a new kind fails to compile until it has one.
 */
import { binomPdf, chi2Pdf, normalPdf, poissonPdf, tPdf } from "../../../numeric/index.ts";

export const distKinds = ["normal", "t", "chi2", "binom", "poisson"] as const;
export type DistKind = (typeof distKinds)[number];

/** Each kind reads its own; the others may hold anything. */
export interface DistParams {
  readonly mu: number;
  readonly sigma: number;
  /**
   * Shared by t and chi2, and not restricted to whole numbers.
   */
  readonly df: number;
  readonly n: number;
  readonly p: number;
  readonly lambda: number;
}

/** An open end, as calculators write it. */
export const INF_BOUND = 1e99;

/**
 * Limits the mean of the Poisson distribution too.
 */
const mostTrials = 10000;

/** Of whole numbers, with both bounds included. */
export const isDiscrete = (kind: DistKind): kind is "binom" | "poisson" =>
  kind === "binom" || kind === "poisson";

/**
 * False for NaN and infinity as well as for fractions and negative numbers.
 */
const isWhole = (x: number): boolean => Number.isInteger(x) && x >= 0;

interface Distribution {
  readonly params: readonly (keyof DistParams)[];
  readonly isValid: (params: DistParams) => boolean;
  /** The density, or the probability of a whole number. */
  readonly density: (params: DistParams, x: number) => number;
  /** What a drawing shows. */
  readonly domain: (params: DistParams) => readonly [from: number, to: number];
}

export const distributions: Readonly<Record<DistKind, Distribution>> = {
  normal: {
    params: ["mu", "sigma"],
    // NaN fails each comparison, so a parameter that isn't a number makes the set invalid without
    // a test of its own.
    isValid: ({ mu, sigma }) => Math.abs(mu) < INF_BOUND && sigma > 0 && sigma < INF_BOUND,
    density: ({ mu, sigma }, x) => normalPdf(x, mu, sigma),
    domain: ({ mu, sigma }) => [mu - 4 * sigma, mu + 4 * sigma],
  },
  t: {
    params: ["df"],
    isValid: ({ df }) => Number.isFinite(df) && df > 0,
    density: ({ df }, x) => tPdf(x, df),
    domain: () => [-5, 5],
  },
  chi2: {
    params: ["df"],
    isValid: ({ df }) => Number.isFinite(df) && df > 0,
    density: ({ df }, x) => chi2Pdf(x, df),
    // The mean is df and the variance 2·df, so this ends five standard deviations above the mean:
    // 12 for df = 2. For df = 1 that would be about 8.1, and the minimum of 10 applies.
    domain: ({ df }) => [0, Math.max(10, df + 5 * Math.sqrt(2 * df))],
  },
  binom: {
    params: ["n", "p"],
    isValid: ({ n, p }) => isWhole(n) && n <= mostTrials && p >= 0 && p <= 1,
    // Between whole numbers the probability is 0, and binomPdf isn't asked.
    density: ({ n, p }, x) => (isWhole(x) ? binomPdf(n, p, x) : 0),
    domain: ({ n }) => [-0.5, n + 0.5],
  },
  poisson: {
    params: ["lambda"],
    isValid: ({ lambda }) => lambda > 0 && lambda <= mostTrials,
    density: ({ lambda }, x) => (isWhole(x) ? poissonPdf(lambda, x) : 0),
    // There is no largest value, so the drawing ends about four standard deviations above the
    // mean: for λ = 3, 12.93 is rounded up to 13 and gives 13.5.
    domain: ({ lambda }) => [-0.5, Math.ceil(lambda + 4 * Math.sqrt(lambda) + 3) + 0.5],
  },
};
