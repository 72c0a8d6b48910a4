/*
 * Describes the distribution forms as data: for each soft key its fields, their defaults and the
 * function that computes the results. The forms module opens them, remembers what was typed and
 * hands the values to compute by field key. Densities and cumulative areas come straight from the
 * numeric library, as do the inverses for the normal and t distributions. The other inverses are
 * searched for here by halving an interval, once for continuous and once for whole-number
 * distributions.
 */
import {
  binomCdf,
  binomPdf,
  chi2Cdf,
  chi2Pdf,
  fCdf,
  fPdf,
  geometCdf,
  geometPdf,
  invNormal,
  invT,
  normalCdf,
  normalPdf,
  poissonCdf,
  poissonPdf,
  raiseCalcError,
  tCdf,
  tPdf,
} from "../../../numeric/index.ts";
import type { CasioCgMachine } from "../machine.ts";
import type { SoftKeyItem } from "../softKeys.ts";
import { type FormKey, type FormValues, field, formItems } from "./forms.ts";
import type { ResultPair } from "./results.ts";

/** As good as infinite for a distribution function. */
const FAR = 1e99;
/**
 * Ends the doubling in invUpperTail even when a tail hardly falls. The last bound tried is 2^40,
 * the first power of two above this.
 */
const FARTHEST_VALUE = 1e12;
/**
 * Enough to bring the two bounds together as closely as doubles allow for results of ordinary
 * size; further rounds then change nothing.
 */
const HALVINGS = 200;

/** Where a tail has a given area. */
function invUpperTail(upperTail: (x: number) => number, area: number): number {
  // Written as a negation so that NaN fails too. An area of 0 would be reached only at infinity.
  if (!(area > 0 && area < 1)) raiseCalcError("DOMAIN");
  let high = 1;
  // The tail shrinks as x grows, so doubling finds a bound whose tail is small enough. For χ² with
  // df 1 and area 0.05 the tail is about 0.317 at 1, 0.157 at 2 and 0.046 at 4, so high becomes 4.
  while (upperTail(high) > area && high < FARTHEST_VALUE) high *= 2;
  // Both distributions searched this way, χ² and F, start at 0.
  let low = 0;
  for (let i = 0; i < HALVINGS; i++) {
    const middle = (low + high) / 2;
    // Too much area to the right means that the wanted x lies further right. In the χ² example the
    // bounds close in on about 3.841.
    if (upperTail(middle) > area) low = middle;
    else high = middle;
  }
  return (low + high) / 2;
}

/**
 * Bounds the search for distributions without a largest value, Poisson and geometric. The binomial
 * one passes its number of trials instead.
 */
const MOST_TRIALS = 1e6;

/** The first whole number up to which a distribution has a given area. */
function invDiscrete(cumulative: (k: number) => number, area: number, bound = MOST_TRIALS): number {
  if (!(area >= 0 && area <= 1)) raiseCalcError("DOMAIN");
  // The small allowance keeps a sum that rounding left just below the area from pushing the result
  // up by one.
  const reaches = (k: number): boolean => cumulative(k) >= area - 1e-12;
  // Low stands for a number that doesn't reach the area and high for one that does. Starting at -1
  // lets 0 be found as a result.
  let [low, high] = [-1, Math.floor(bound)];
  // Makes sure of what the search takes for granted about high. A Poisson mean far above the bound
  // ends here.
  if (!reaches(high)) raiseCalcError("DOMAIN");
  // The area only grows with k.
  while (high - low > 1) {
    // With one trial, p 0.5 and area 0.5, the bounds -1 and 1 give the middle 0. Its area of 0.5
    // is enough, so high becomes 0 and the search ends.
    const middle = Math.floor((low + high) / 2);
    if (reaches(middle)) high = middle;
    else low = middle;
  }
  return high;
}

/**
 * Some fields are functions because their default differs between forms, while the rest are shared
 * as they are.
 */
const x = (first = 0) => field("x", "x", first);
const lower = (first: number) => field("lo", "Lower", first);
const upper = field("up", "Upper", 1);
const sigma = field("s", "σ", 1, "positive");
const mean = field("mu", "μ");
const area = (first: number) => field("area", "Area", first);
const freedom = field("df", "df", 1, "positive");
const freedoms = [field("d1", "n:df", 1, "positive"), field("d2", "d:df", 1, "positive")];
/**
 * The value is the position of the choice, and inverseNormal depends on this order: 0 left, 1
 * right, 2 central.
 */
const tail = field("tail", "Tail", 0, ["Left", "Right", "Central"]);
const trials = field("N", "Numtrial", 1);
const chance = field("p", "p", 0.5);
/**
 * Has the same key as the mean, but must be positive. The two don't mix, since values are
 * remembered for each form by itself.
 */
const rate = field("mu", "μ", 1, "positive");

const probability =
  (compute: (values: FormValues) => number) =>
  (values: FormValues): ResultPair[] => [["p", compute(values)]];

const inverse =
  (compute: (values: FormValues) => number) =>
  (values: FormValues): ResultPair[] => [["xInv", compute(values)]];

/**
 * A central area has two ends and so gives two results: 0.95 with μ 0 and σ 1 gives about -1.96
 * and 1.96. A left or right tail gives one.
 */
function inverseNormal({ tail: side, area: wanted, mu, s }: FormValues): ResultPair[] {
  if (side !== 2) return [["xInv", invNormal(wanted, mu, s, side === 0 ? "LEFT" : "RIGHT")]];
  const [from, to] = invNormal(wanted, mu, s, "CENTER");
  return [
    ["x1InvN", from],
    ["x2InvN", to],
  ];
}

/**
 * Typed values are remembered under a form's title, so two forms with the same title would share
 * them.
 */
const keys: readonly FormKey[] = [
  [
    "NORM",
    [
      {
        label: "Npd",
        title: "Normal P.D",
        fields: [x(), sigma, mean],
        compute: probability((v) => normalPdf(v.x, v.mu, v.s)),
      },
      {
        label: "Ncd",
        title: "Normal C.D",
        fields: [lower(-1), upper, sigma, mean],
        // Also shows the bounds in units of σ from the mean: with the defaults they are -1 and 1,
        // and p is about 0.683. Dividing by σ works because its field must be positive.
        compute: ({ lo, up, mu, s }) => [
          ["p", normalCdf(lo, up, mu, s)],
          ["z:Low", (lo - mu) / s],
          ["z:Up", (up - mu) / s],
        ],
      },
      {
        label: "InvN",
        title: "Inverse Normal",
        fields: [tail, area(0.95), sigma, mean],
        compute: inverseNormal,
      },
    ],
  ],
  [
    "T",
    [
      {
        label: "tpd",
        title: "Student-t P.D",
        fields: [x(), freedom],
        compute: probability((v) => tPdf(v.x, v.df)),
      },
      {
        label: "tcd",
        title: "Student-t C.D",
        fields: [lower(-1), upper, freedom],
        // The bounds are t values already, so they are shown as typed.
        compute: ({ lo, up, df }) => [
          ["p", tCdf(lo, up, df)],
          ["t:Low", lo],
          ["t:Up", up],
        ],
      },
      {
        label: "Invt",
        title: "Inverse Student-t",
        fields: [area(0.05), freedom],
        // The area is that of the upper tail.
        compute: inverse((v) => -invT(v.area, v.df)),
      },
    ],
  ],
  [
    "CHI",
    [
      {
        label: "Cpd",
        title: "χ² P.D",
        fields: [x(1), freedom],
        compute: probability((v) => chi2Pdf(v.x, v.df)),
      },
      {
        label: "Ccd",
        title: "χ² C.D",
        fields: [lower(0), upper, freedom],
        compute: probability((v) => chi2Cdf(v.lo, v.up, v.df)),
      },
      {
        label: "InvC",
        title: "Inverse χ²",
        fields: [area(0.05), freedom],
        compute: inverse((v) => invUpperTail((from) => chi2Cdf(from, FAR, v.df), v.area)),
      },
    ],
  ],
  [
    "F",
    [
      {
        label: "Fpd",
        title: "F P.D",
        fields: [x(1), ...freedoms],
        compute: probability((v) => fPdf(v.x, v.d1, v.d2)),
      },
      {
        label: "Fcd",
        title: "F C.D",
        fields: [lower(0), upper, ...freedoms],
        compute: probability((v) => fCdf(v.lo, v.up, v.d1, v.d2)),
      },
      {
        label: "InvF",
        title: "Inverse F",
        fields: [area(0.05), ...freedoms],
        compute: inverse((v) => invUpperTail((from) => fCdf(from, FAR, v.d1, v.d2), v.area)),
      },
    ],
  ],
  [
    "BINOMIAL",
    [
      {
        label: "Bpd",
        title: "Binomial P.D",
        fields: [x(), trials, chance],
        compute: probability((v) => binomPdf(v.N, v.p, v.x)),
      },
      {
        label: "Bcd",
        title: "Binomial C.D",
        fields: [x(), trials, chance],
        compute: probability((v) => binomCdf(v.N, v.p, v.x)),
      },
      {
        label: "InvB",
        title: "Inverse Binomial",
        fields: [area(0.5), trials, chance],
        compute: inverse((v) => invDiscrete((k) => binomCdf(v.N, v.p, k), v.area, v.N)),
      },
    ],
  ],
  [
    "POISN",
    [
      {
        label: "Ppd",
        title: "Poisson P.D",
        fields: [x(), rate],
        compute: probability((v) => poissonPdf(v.mu, v.x)),
      },
      {
        label: "Pcd",
        title: "Poisson C.D",
        fields: [x(), rate],
        compute: probability((v) => poissonCdf(v.mu, v.x)),
      },
      {
        label: "InvP",
        title: "Inverse Poisson",
        fields: [area(0.5), rate],
        compute: inverse((v) => invDiscrete((k) => poissonCdf(v.mu, k), v.area)),
      },
    ],
  ],
  [
    "GEO",
    [
      {
        label: "Gpd",
        title: "Geometric P.D",
        fields: [x(1), chance],
        compute: probability((v) => geometPdf(v.p, v.x)),
      },
      {
        label: "Gcd",
        title: "Geometric C.D",
        fields: [x(1), chance],
        compute: probability((v) => geometCdf(v.p, v.x)),
      },
      {
        label: "InvG",
        title: "Inverse Geometric",
        fields: [area(0.5), chance],
        compute: inverse((v) => invDiscrete((k) => (k < 1 ? 0 : geometCdf(v.p, k)), v.area)),
      },
    ],
  ],
];

export const distributionItems = (machine: CasioCgMachine): SoftKeyItem[] => formItems(machine, keys);
