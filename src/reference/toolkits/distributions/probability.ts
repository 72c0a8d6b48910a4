/*
 * Computes the probability of a left, middle or right region, together with the expression and the
 * keys that give it on a calculator. distProbability sends discrete and continuous kinds separate
 * ways; both first settle the bounds that apply, answer an empty region with 0, and then pick the
 * call. For discrete kinds the value may be computed by another route than the expression shows,
 * to keep digits that the typed difference loses. Parameters and bounds must have been checked
 * before.
 */
import { binomCdf, chi2Cdf, chi2Tails, normalCdf, poissonCdf, tCdf } from "../../../numeric/index.ts";
import { type DistKind, type DistParams, distributions, INF_BOUND, isDiscrete } from "./distribution.ts";
import {
  classicDistKeys,
  distCallText,
  type KeyedCalculation,
  keyed,
  keyedCall,
  type NaturalField,
  naturalDistKeys,
} from "./keys.ts";

export const regions = ["left", "between", "right"] as const;
export type Region = (typeof regions)[number];

export interface ProbabilityResult extends KeyedCalculation {
  readonly value: number;
  /** The bounds that were used. */
  readonly lo: number;
  readonly hi: number;
}

/**
 * For an empty region; the callers add the bounds.
 */
const nothing = { value: 0, ...keyed("0", ["0"], ["0"]) };

function continuousProbability(
  kind: "normal" | "t" | "chi2",
  { mu, sigma, df }: DistParams,
  from: number,
  hi: number,
): ProbabilityResult {
  // Chi-square has nothing below 0, so a left tail that comes in with −1e99 is written as
  // chi2cdf(0, …).
  const lo = kind === "chi2" ? Math.max(0, from) : from;
  if (lo > hi) return { ...nothing, lo, hi };
  switch (kind) {
    case "normal": {
      // The order on the Natural model, with σ before μ; the arguments of normalcdf below have μ
      // first.
      const fields: NaturalField[] = [
        ["Lower", lo],
        ["Upper", hi],
        ["σ", sigma],
        ["μ", mu],
      ];
      return {
        value: normalCdf(lo, hi, mu, sigma),
        lo,
        hi,
        ...keyedCall("normalcdf", [lo, hi, mu, sigma], fields),
      };
    }
    case "t":
      // Without fields there are no keys for the Natural model.
      return { value: tCdf(lo, hi, df), lo, hi, ...keyedCall("tcdf", [lo, hi, df]) };
    case "chi2":
      return { value: chi2Cdf(lo, hi, df), lo, hi, ...keyedCall("chi2cdf", [lo, hi, df]) };
  }
}

interface DiscreteCalls {
  readonly pdf: "binompdf" | "poissonpdf";
  readonly cdf: "binomcdf" | "poissoncdf";
  readonly args: readonly number[];
  readonly fields: readonly NaturalField[];
  /** The largest possible number. */
  readonly cap: number;
  /** P(X ≤ k). */
  readonly upTo: (k: number) => number;
  /** P(X ≥ k), computed by itself: 1 − P(X < k) has no digits left where it is small. */
  readonly from: (k: number) => number;
}

export function discreteCalls(kind: "binom" | "poisson", { n, p, lambda }: DistParams): DiscreteCalls {
  if (kind === "binom") {
    return {
      pdf: "binompdf",
      cdf: "binomcdf",
      args: [n, p],
      fields: [
        ["N", n],
        ["p", p],
      ],
      cap: n,
      // Capped at n, so a larger k gives the whole distribution.
      upTo: (k) => (k < 0 ? 0 : binomCdf(n, p, Math.min(k, n))),
      // At least k successes are at most n − k failures, and failures have the probability 1 − p.
      // For n = 100, p = 0.5 and k = 99 this sums 0 and 1 failures: 101 / 2^100.
      from: (k) => (k <= 0 ? 1 : k > n ? 0 : binomCdf(n, 1 - p, n - k)),
    };
  }
  return {
    pdf: "poissonpdf",
    cdf: "poissoncdf",
    args: [lambda],
    fields: [["λ", lambda]],
    cap: INF_BOUND,
    upTo: (k) => (k < 0 ? 0 : k >= INF_BOUND ? 1 : poissonCdf(lambda, k)),
    // P(X ≥ k) equals the lower chi-square tail at 2λ with 2k degrees of freedom. For λ = k = 1
    // both are 1 − 1/e. At k = 0 there would be no degrees of freedom, so that case is answered
    // before.
    from: (k) => (k <= 0 ? 1 : chi2Tails(2 * lambda, 2 * k)[0]),
  };
}

function discreteProbability(
  kind: "binom" | "poisson",
  params: DistParams,
  region: Region,
  lower: number,
  upper: number,
): ProbabilityResult {
  const { pdf, cdf, args, fields, cap, upTo, from } = discreteCalls(kind, params);
  // Bounds move inward to whole numbers: 3.2 to 6.8 becomes 4 to 6.
  const lo = region === "left" ? 0 : Math.max(0, Math.ceil(lower));
  const hi = region === "right" ? cap : Math.min(cap, Math.floor(upper));
  // The Classic call takes k last, the Natural model asks for x first.
  const call = (name: typeof pdf | typeof cdf, k: number) =>
    keyedCall(name, [...args, k], [["x", k], ...fields]);
  // The cumulative value to subtract ends one below lo, so that lo itself stays in the region.
  const below = [...args, lo - 1];
  const naturalBelow = () => naturalDistKeys(cdf, [["x", lo - 1], ...fields]);
  // Has to follow the rounding: 5.5 to 5.9 becomes 6 to 5, which holds no whole number.
  if (hi < lo) return { ...nothing, lo, hi };
  // Comes before the tails, so a binomial right tail from n is a single binompdf call.
  if (lo === hi) return { value: distributions[kind].density(params, lo), lo, hi, ...call(pdf, lo) };
  if (region === "right") {
    // Everything from 0 up is certain, and lo − 1 below would be −1.
    if (lo === 0) return { value: 1, lo, hi, ...keyed("1", ["1", "ENTER"]) };
    // The value comes from the tail itself, while the expression shows the 1 − cdf that a
    // calculator offers.
    return {
      value: from(lo),
      lo,
      hi,
      ...keyed(
        `1-${distCallText(cdf, below)}`,
        ["1", "−", ...classicDistKeys(cdf, below), "ENTER"],
        [...naturalBelow(), "MENU", "1 [Calculate]", "→ 1 − Ans"],
      ),
    };
  }
  if (lo === 0) return { value: upTo(hi), lo, hi, ...call(cdf, hi) };
  // In the upper half both cumulative values are near 1, and their difference has few digits.
  const isHigh = upTo(lo - 1) > 0.5;
  // From 99 to 100 with n = 100 and p = 0.5, upTo(98) is almost 1, so the value is from(99) −
  // from(101), which is 101 / 2^100 − 0.
  const value = isHigh ? from(lo) - from(hi + 1) : upTo(hi) - upTo(lo - 1);
  const above = [...args, hi];
  return {
    value: Math.min(1, Math.max(0, value)),
    lo,
    hi,
    ...keyed(
      `${distCallText(cdf, above)}-${distCallText(cdf, below)}`,
      [...classicDistKeys(cdf, above), "−", ...classicDistKeys(cdf, below), "ENTER"],
      [...naturalDistKeys(cdf, [["x", hi], ...fields]), "…", ...naturalBelow(), "→ difference"],
    ),
  };
}

/** The probability of a region; a tail doesn't read the bound at its open end. */
export function distProbability(
  kind: DistKind,
  params: DistParams,
  region: Region,
  lower: number,
  upper: number,
): ProbabilityResult {
  if (isDiscrete(kind)) return discreteProbability(kind, params, region, lower, upper);
  // The typed lower bound of a left tail is replaced, so it may be NaN.
  const lo = region === "left" ? -INF_BOUND : lower;
  return continuousProbability(kind, params, lo, region === "right" ? INF_BOUND : upper);
}
