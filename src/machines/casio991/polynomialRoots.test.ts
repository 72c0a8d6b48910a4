/*
 * Runs polyRootsExact on coefficients written as text, highest power first, and compares all roots
 * as one line of text. The order of the roots is therefore checked along with their values, and a
 * repeated root must appear as often as it occurs.
 */
import { expect, test } from "vitest";
import { DecNum } from "../../numeric/index.ts";
import { polyRootsExact } from "./polynomialRoots.ts";

/**
 * Twelve digits hide the last-place rounding of roots that come from the numeric solver, such as
 * those of x³ − 2.
 */
const show = (x: DecNum): string => x.toSignificantDigits(12).toString();

test.each<[name: string, coefficients: string, roots: string]>([
  ["whole roots", "1 -6 11 -6", "3 2 1"],
  ["a fraction among the roots", "2 -3 -3 2", "2 0.5 -1"],
  ["a double root", "1 0 -3 2", "1 1 -2"],
  ["a triple root of decimal coefficients", "1 -4.5 6.75 -3.375", "1.5 1.5 1.5"],
  ["zeros", "5 0 0 0", "0 0 0"],
  ["zeros beside others", "1 -3 2 0 0", "2 1 0 0"],
  // The real root of 2 and its two companions: 2^(1/3)·(−1/2 ± i·√3/2).
  [
    "a real root before the complex ones",
    "1 0 0 -2",
    "1.25992104989 -0.629960524947+1.09112363597i -0.629960524947-1.09112363597i",
  ],
  [
    "only complex roots",
    "1 0 0 0 1",
    "0.707106781187+0.707106781187i 0.707106781187-0.707106781187i " +
      "-0.707106781187+0.707106781187i -0.707106781187-0.707106781187i",
  ],
  // (x − 1.00000001)³, whose constant has 24 decimals.
  [
    "a triple root with too many digits for whole coefficients",
    "1 -3.00000003 3.0000000600000003 -1.000000030000000300000001",
    "1.00000001 1.00000001 1.00000001",
  ],
])("%s", (_, coefficients, roots) => {
  // DecNum reads the text directly, because a floating-point number would lose the last of the 24
  // decimals.
  const found = polyRootsExact(coefficients.split(" ").map((text) => new DecNum(text)));
  // Only an imaginary part of exactly zero is left out, so a tiny remainder on a real root fails
  // the test.
  const texts = found.map(({ re, im }) =>
    im.isZero() ? show(re) : `${show(re)}${im.isNeg() ? "-" : "+"}${show(im.abs())}i`,
  );
  expect(texts.join(" ")).toBe(roots);
});
