/*
 * Checks the tests and intervals against known numbers, then the layout of results and the refusal
 * of bad input. The calls in the table of cases run while the module loads, so one that throws
 * stops every test here, not just its own case. Each expected number is text, and its count of
 * decimals sets how closely the result must agree. Questions without an answer are wrapped in
 * functions instead, so that they throw inside the assertion.
 */
import { expect, test } from "vitest";
import {
  linRegTInt,
  onePropZInt,
  tInterval,
  twoPropZInt,
  twoSampTInt,
  twoSampZInt,
  zInterval,
} from "./confidenceIntervals.ts";
import {
  anova,
  chi2GofTest,
  chi2Test,
  linRegTTest,
  onePropZTest,
  tTest,
  twoPropZTest,
  twoSampFTest,
  twoSampTTest,
  twoSampZTest,
  zTest,
} from "./hypothesisTests.ts";
import type { TestResult } from "./samples.ts";

/** Student's sleep data (1908): extra hours of sleep with two drugs. */
const sleep1 = { data: [0.7, -1.6, -0.2, -1.2, -0.1, 3.4, 3.7, 0.8, 0, 2] };
const sleep2 = { data: [1.9, 0.8, 1.1, 0.1, -0.1, 4.4, 5.5, 1.6, 4.6, 3.4] };
/**
 * The two lists pair by position, one person at each index, so reordering one of them changes the
 * paired t test and the t interval.
 */
const gains = { data: sleep2.data.map((hours, i) => hours - sleep1.data[i]!) };

/** Plant weights under a control and two treatments (Dobson 1983). */
const plants = [
  [4.17, 5.58, 5.18, 6.11, 4.5, 4.61, 5.17, 4.53, 5.33, 5.14],
  [4.81, 4.17, 4.41, 3.59, 5.87, 3.83, 6.03, 4.89, 4.32, 4.69],
  [6.31, 5.12, 5.54, 5.5, 5.37, 5.29, 4.92, 6.15, 5.8, 5.26],
];

/**
 * With a sigma of 1.5 the standard error is 1.5 / 6 = 0.25, so a mean of 10.5 lies 2 errors above
 * 10. No deviation is given, which is why a t test of this sample must fail below.
 */
const summary = { xbar: 10.5, n: 36 };

/** Published or hand-computed values; the digits written are the digits that are known. */
const cases: [string, TestResult, Partial<Record<keyof TestResult, string>>][] = [
  ["z test", zTest(10, 1.5, summary), { z: "2.000", p: "0.0455003" }],
  ["z test of the mean itself", zTest(10.5, 2, summary), { z: "0.0", p: "1.0" }],
  ["z test below", zTest(10, 1.5, summary, "lt"), { p: "0.9772499" }],
  ["paired t test", tTest(0, gains), { t: "4.0621", df: "9", p: "0.002833" }],
  ["Welch", twoSampTTest(sleep1, sleep2), { t: "-1.8608", df: "17.776", p: "0.07939" }],
  ["pooled", twoSampTTest(sleep1, sleep2, "ne", true), { t: "-1.8608", df: "18", p: "0.07919" }],
  ["2 z", twoSampZTest(3, 4, { xbar: 5, n: 9 }, { xbar: 3, n: 16 }, "gt"), { z: "1.414214", p: "0.0786496" }],
  ["proportion", onePropZTest(0.5, 40, 100), { z: "-2.000", p: "0.0455003", phat: "0.4" }],
  ["2 proportions", twoPropZTest(60, 100, 40, 100), { z: "2.828427", p: "0.0046777", phat: "0.5" }],
  // The 97.5% point of F(9, 9) is 4.025994.
  [
    "F",
    twoSampFTest({ xbar: 0, sx: Math.sqrt(4.025994), n: 10 }, { xbar: 0, sx: 1, n: 10 }),
    { F: "4.025994", p: "0.05000" },
  ],
  [
    "χ²",
    chi2Test([
      [10, 20],
      [30, 40],
    ]),
    { chi2: "0.793651", df: "1", p: "0.37300" },
  ],
  ["fit", chi2GofTest([16, 18, 16, 14, 12, 12], [16, 16, 16, 16, 16, 8], 5), { chi2: "3.50", p: "0.62339" }],
  ["anova", anova(...plants), { F: "4.846", p: "0.01591", Sxp: "0.6234" }],
  [
    "anova of 14 digits",
    anova(
      [1000000000000.1, 1000000000000.2, 1000000000000.3],
      [1000000000000.2, 1000000000000.3, 1000000000000.4],
    ),
    { F: "1.50000000000000" },
  ],
  ["z interval", zInterval(1.5, summary, 95), { lower: "10.0100", upper: "10.9900" }],
  ["t interval", tInterval(gains, 0.95), { lower: "0.7001142", upper: "2.4598858" }],
  ["2 t interval", twoSampTInt(sleep1, sleep2, 95), { lower: "-3.3654832", upper: "0.2054832" }],
  ["2 z interval", twoSampZInt(3, 4, { xbar: 5, n: 9 }, { xbar: 3, n: 16 }, 95), { ME: "2.771808" }],
  ["proportion interval", onePropZInt(40, 100, 0.95), { lower: "0.3039818", upper: "0.4960182" }],
  ["2 proportions interval", twoPropZInt(60, 100, 40, 100, 95), { ME: "0.1357903" }],
];

test("tests and intervals give the published results", () => {
  for (const [name, result, expected] of cases) {
    for (const [field, text] of Object.entries(expected)) {
      // Trailing zeros count: "0.05000" asks for five decimals, while "9" has no point and asks
      // for a whole number after rounding.
      const digits = text.split(".")[1]?.length ?? 0;
      // The cast only quiets the type checker. If the result lacks the field, toFixed throws and
      // the test fails.
      const value = result[field as keyof TestResult] as number;
      expect(value.toFixed(digits), `${name}: ${field}`).toBe(text);
    }
  }
});

test("the slope of braking distance over speed (Ezekiel 1930)", () => {
  const speeds =
    "4 4 7 7 8 9 10 10 10 11 11 12 12 12 12 13 13 13 13 14 14 14 14 15 15 15 16 16 17 17 17 18 18 18 18 19 19 19 20 20 20 20 20 22 23 24 24 24 24 25";
  const distances =
    "2 10 4 22 16 10 18 26 34 17 28 14 20 24 28 26 34 34 46 26 36 60 80 20 26 54 32 40 32 40 50 42 56 76 84 36 46 68 32 48 52 56 64 66 54 70 92 93 120 85";
  // Speed and distance pair by position, so both strings must keep their order and length.
  const [xs, ys] = [speeds, distances].map((text) => text.split(" ").map(Number)) as [number[], number[]];
  const { t, p, b, a, s, r2, SEb } = linRegTTest(xs, ys);
  // t is b / SEb before rounding; the rounded 3.932 / 0.416 would give only about 9.452.
  expect([t, b, a, s, r2, SEb].map((value) => value!.toFixed(3))).toEqual([
    "9.464",
    "3.932",
    "-17.579",
    "15.380",
    "0.651",
    "0.416",
  ]);
  // Fixed decimals would show this tiny p as zero, hence the exponent form.
  expect(p!.toExponential(2)).toBe("1.49e-12");
  // The undefined skips the frequencies so that 95 lands on the confidence level. The middle of
  // the interval, 3.9325, is the slope found above.
  const { lower, upper } = linRegTInt(xs, ys, undefined, 95);
  expect([lower!.toFixed(4), upper!.toFixed(4)]).toEqual(["3.0970", "4.7679"]);
});

test("a result lists its fields as the screen shows them, deviations only when they are known", () => {
  // Object.keys follows insertion order, so moving a property in the returned literal breaks this.
  // Raw data brings Sx along; a summary doesn't.
  expect(Object.keys(zTest(0, 1, gains))).toEqual(["test", "alt", "mu0", "z", "p", "xbar", "Sx", "n"]);
  expect(Object.keys(zTest(0, 1, summary))).toEqual(["test", "alt", "mu0", "z", "p", "xbar", "n"]);
  // Row sums 30 and 70 and column sums 40 and 60 out of 100 give 30 · 40 / 100 = 12 for the first
  // cell.
  expect(
    chi2Test([
      [10, 20],
      [30, 40],
    ]).expected,
  ).toEqual([
    [12, 18],
    [28, 42],
  ]);
});

test.each([
  ["DOMAIN", () => zInterval(1, summary, 100)],
  ["DOMAIN", () => zInterval(0, summary, 95)],
  ["DOMAIN", () => tTest(0, summary)],
  ["DOMAIN", () => tTest(0, { data: [5] })],
  ["DOMAIN", () => onePropZTest(0.5, 11, 10)],
  ["DOMAIN", () => twoPropZTest(0, 10, 0, 10)],
  [
    "DOMAIN",
    () =>
      chi2Test([
        [0, 0],
        [1, 2],
      ]),
  ],
  ["DIM MISMATCH", () => chi2Test([[1, 2]])],
  ["DIM MISMATCH", () => chi2GofTest([1, 2], [1], 1)],
  ["STAT", () => anova([1], [2])],
  ["ARGUMENT", () => anova([1, 2])],
  ["STAT", () => linRegTTest([1, 2], [1, 2])],
])("%s for a question without an answer (%#)", (code, ask) => {
  // The message must be the bare code, so a failure for another reason doesn't pass.
  expect(ask).toThrow(new RangeError(code));
});
