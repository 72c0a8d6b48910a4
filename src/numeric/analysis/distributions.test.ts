/*
 * Compares the distribution functions with reference values, then checks their limits, list forms
 * and refusals. The table covers places where a plain formula loses digits or overflows: far
 * tails, thin slices, huge degrees of freedom. The later tests deal with exact special cases and
 * with the errors for arguments outside the domain.
 */
import { expect, test } from "vitest";
import {
  binomCdf,
  binomPdf,
  chi2Cdf,
  chi2Pdf,
  chi2Tails,
  fPdf,
  fTails,
  geometCdf,
  geometPdf,
  invNormal,
  invT,
  normalCdf,
  normalPdf,
  poissonCdf,
  poissonPdf,
  tCdf,
  tPdf,
  tTails,
} from "./index.ts";

/**
 * Serves as an infinite bound in the calls below, and stays a finite number.
 */
const OPEN = 1e99;

// The middle column is computed while the table is built, so a call that throws there stops the
// file before its tests run.
test.each([
  ["a normal tail far out", normalCdf(8, OPEN), 6.22096057427178e-16],
  ["a thin slice of a normal tail", normalCdf(5, 6), 2.85664984234156e-7],
  ["a thin slice at the normal centre", normalCdf(1e-6, 2e-6), 3.98942280400967e-7],
  ["one standard deviation", normalCdf(85, 115, 100, 15), 0.682689492137086],
  ["reversed bounds", normalCdf(1, -1), -0.682689492137086],
  ["open bounds beside a huge deviation", normalCdf(0, OPEN, 0, 1e98), 0.5],
  ["standard normal density", normalPdf(0), 0.398942280401433],
  ["t with 1 degree of freedom is Cauchy", tCdf(-1, 1, 1), 0.5],
  ["a thin slice at the centre of t", tCdf(1e-6, 3e-6, 5), 7.59213379643015e-7],
  ["t density of the Cauchy distribution", tPdf(0, 1), 0.318309886183791],
  ["t with very many degrees of freedom is normal", tTails(3, 1e99)[1], 0.00134989803163009],
  ["full probability of a heavy-tailed t", tCdf(-OPEN, OPEN, 0.01), 1],
  ["t of the 97.5 % point, 1 degree", invT(0.975, 1), 12.7062047361747],
  ["t of the 97.5 % point, 1E99 degrees", invT(0.975, 1e99), 1.95996398454005],
  ["t near the centre", invT(0.6, 3), 0.27667066233269],
  ["χ² 5 % point of 6 degrees", chi2Tails(12.59, 6)[1], 0.0500290117389152],
  ["χ² with very many degrees of freedom", chi2Cdf(0, 1e12, 1e12), 0.500000188063195],
  ["χ² density", chi2Pdf(2, 2), 0.183939720585721],
  ["F 5 % point of 2 and 10 degrees", fTails(4.1, 2, 10)[1], 0.0500775484810838],
  ["F with a huge second degree", fTails(3, 2, 1e12)[1], 0.049787068368312],
  ["F density", fPdf(1, 2, 2), 0.25],
  ["binomial point among a million", binomPdf(1e6, 0.5, 5e5), 0.00079788436133175],
  ["binomial cumulative", binomCdf(100, 0.3, 30), 0.549123600768791],
  ["Poisson point", poissonPdf(2.5, 0), 0.0820849986238988],
  ["Poisson cumulative", poissonCdf(2.5, 4), 0.891178018914151],
  ["first success on trial 3", geometPdf(0.25, 3), 0.140625],
  ["a rare first success", geometCdf(1e-12, 1), 1e-12],
])("%s", (_name, actual, expected) => {
  // Thirteen significant digits measure the relative error, so a tail of 6e-16 is checked as
  // strictly as a value near 1.
  expect(actual.toPrecision(13)).toBe(expected.toPrecision(13));
});

test("densities at the left end", () => {
  // The density at 0 depends on the degrees: infinite for 1, finite for 2, 0 for 3. For F the
  // first degree decides.
  expect([1, 2, 3].map((df) => chi2Pdf(0, df))).toEqual([Number.POSITIVE_INFINITY, 0.5, 0]);
  expect([1, 2, 3].map((df) => fPdf(0, df, 5))).toEqual([Number.POSITIVE_INFINITY, 1, 0]);
});

test("the central area has two bounds", () => {
  // 95 % in the middle reaches 1.96 deviations to each side: 10 ± 1.96 · 2 gives about 6.08 and
  // 13.92.
  const [low, high] = invNormal(0.95, 10, 2, "CENTER");
  expect(low).toBeCloseTo(6.08007203091989, 13);
  expect(high).toBeCloseTo(13.9199279690801, 13);
  expect(invNormal(0.1, 0, 1, "RIGHT")).toBeCloseTo(1.2815515655446, 13);
});

test("discrete distributions take and give lists", () => {
  // Without x the index in the list is the number of successes, with probabilities C(3, x) / 8.
  binomPdf(3, 0.5).forEach((p, x) => {
    expect(p).toBeCloseTo([1 / 8, 3 / 8, 3 / 8, 1 / 8][x]!, 15);
  });
  // 5 successes in 3 trials are no error here: everything up to 5 has probability 1.
  expect(binomCdf(3, 0.5, [0, 3, 5])).toEqual([expect.closeTo(0.125, 15), 1, 1]);
  // Certain and impossible events are returned as exact numbers, so they are compared without
  // tolerance.
  expect([binomPdf(4, 0, 0), binomPdf(4, 1, 4), binomPdf(4, 1, 3), geometPdf(1, 1)]).toEqual([1, 1, 0, 1]);
});

// The calls are wrapped in functions, so that they throw inside expect. binomCdf(999, 0.5) would
// need 1000 items, one more than a list may have, and NaN fails both comparisons of the range
// check. In [1, -1] the second item alone fails the call.
test.each([
  ["INVALID DIM", () => binomPdf(3e8, 0.5)],
  ["INVALID DIM", () => binomCdf(999, 0.5)],
  ["DOMAIN", () => binomPdf(3, 0.5, 1.5)],
  ["DOMAIN", () => binomPdf(3, Number.NaN, 1)],
  ["DOMAIN", () => poissonPdf(2, [1, -1])],
  ["DOMAIN", () => geometPdf(0, 1)],
  ["DOMAIN", () => normalCdf(0, 1, 0, 0)],
  ["DOMAIN", () => invNormal(1)],
  ["DOMAIN", () => invT(0.5, 0)],
  ["DOMAIN", () => fTails(1, 2, -1)],
])("%s for arguments without a meaning", (code, call) => {
  expect(call).toThrow(new RangeError(code));
});
