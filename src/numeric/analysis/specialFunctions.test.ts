/*
 * Compares special functions with reference values, in ordinary ranges as well as in far tails, at
 * poles and outside the domain.
 */
import { expect, test } from "vitest";
import { lnBeta } from "./gamma.ts";
import { erf, erfc, gammaFn, logGamma, normalQuantile } from "./index.ts";

// The calls run while the table is built, before any test starts. The true erfc(30) is smaller
// than the least positive double, hence 0.
test.each([
  ["Γ(5)", gammaFn(5), 24],
  ["Γ(0.5) = √π", gammaFn(0.5), 1.77245385090552],
  ["Γ(−0.5) = −2√π", gammaFn(-0.5), -3.54490770181103],
  ["Γ(10.1)", gammaFn(10.1), 454760.751441586],
  ["Γ(800.5)", gammaFn(800.5), Number.POSITIVE_INFINITY],
  ["Γ(−1)", gammaFn(-1), Number.NaN],
  ["ln Γ(1E10)", logGamma(1e10), 220258509288.811],
  ["ln B(2, 3) = −ln 12", lnBeta(2, 3), -2.484906649788],
  ["ln B(½, 1E99)", lnBeta(0.5, 1e99), -113.405597160281],
  ["erf(0.5)", erf(0.5), 0.520499877813047],
  ["erf(−0.5)", erf(-0.5), -0.520499877813047],
  ["erfc(2.4), a tail with all its digits", erfc(2.4), 0.000688513896645079],
  ["erfc(5)", erfc(5), 1.53745979442803e-12],
  ["erfc(30)", erfc(30), 0],
  ["erfc(−30)", erfc(-30), 2],
  ["z of 0.975", normalQuantile(0.975), 1.95996398454005],
  ["z of 0.5", normalQuantile(0.5), 0],
  ["z of 1E−20", normalQuantile(1e-20), -9.26234008979841],
  ["z of 0", normalQuantile(0), Number.NEGATIVE_INFINITY],
  ["z of 1.1", normalQuantile(1.1), Number.NaN],
])("%s", (_name, actual, expected) => {
  // Thirteen significant digits hold 1.5e-12 and 2.2e11 to the same relative accuracy, and as
  // strings NaN and the infinities compare too.
  expect(actual.toPrecision(13)).toBe(expected.toPrecision(13));
});
