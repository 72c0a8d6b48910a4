/*
 * Pins down the numeric side of the calculus tools: how typed formulas and limits are read, and
 * what sums, integrals, slopes, crossings and Taylor polynomials come out. Most formulas go
 * through the lab helper, which fails the test when a text doesn't compile, so these cases depend
 * on the reader as well. Several expectations demand exactly 0 or NaN, because the tools show
 * rounding as no difference and a missing value as missing.
 */
import { expect, test, vi } from "vitest";
import { findCrossings } from "./crossings.ts";
import { differenceOf } from "./difference.ts";
import { areaBetween, labIntegral, netArea, riemannSum } from "./integrals.ts";
import { compileLabFunction, compileLabFunction2, readLimit } from "./labFunction.ts";
import { labDerivative, secantLine } from "./slopes.ts";
import { polyEval, taylorCoefficients, taylorLatex } from "./taylor.ts";

/** A formula that the test relies on. */
const lab = (text: string) => compileLabFunction(text) ?? expect.fail(`${text} can't be read`);

// The rows fix precedence and leniency: e^2x means e² times x, x^2 345 at 3 is 9 * 345 = 3105, and
// open brackets are closed at the end. Without brackets, log2 x is log10(2) times x.
test.each([
  ["X^3/4-X", 2, 0],
  ["2pi x", 0.5, Math.PI],
  ["−x² × 3 ÷ 2", 2, -6],
  ["sqrt(x", 9, 3],
  ["e^2x", 3, 3 * Math.E ** 2],
  ["12 000.5x", 2, 24001],
  ["1 000 2 000", 0, 2e6],
  ["x^2 345", 3, 3105],
  ["2log2(x^(1+1))^2", 8, 72],
  ["log10(log2((x", 1024, 1],
  ["log2 x", 5, 5 * Math.log10(2)],
  ["½x²+1½", 2, 3.5],
])("%s at %d", (text, x, value) => {
  expect(lab(text)(x)).toBeCloseTo(value, 12);
});

// The letter x may be a capital, but a function name may not, and a digit directly after x or a
// closing bracket is refused rather than multiplied.
test.each(["", " ", "x+", "2pix", "SIN(X)", "t^2", "n*x", "θ", "x3-3x", "(x+1)2"])(
  "'%s' can't be drawn",
  (text) => {
    expect(compileLabFunction(text)).toBeNull();
  },
);

// Plain division would give Infinity for 1/0; the compiled formula has to give NaN.
test.each([
  ["1/x", 0],
  ["ln(x)", -1],
])("%s has no value at %d", (text, x) => {
  expect(lab(text)(x)).toBeNaN();
});

test("a field reads the letters that it binds", () => {
  expect(compileLabFunction("t^2", "T")?.(3)).toBe(9);
  expect(compileLabFunction2("xy")?.(2, 5)).toBe(10);
  expect(compileLabFunction2("u-v", "U", "V")?.(2, 5)).toBe(-3);
});

// toBe matches NaN with NaN and otherwise wants the exact double. 1 1/2 is a mixed number, while 1
// 2 and 10,000 are refused because they could be misread.
test.each([
  ["1,5", 1.5],
  ["pi/2", Math.PI / 2],
  ["−2", -2],
  ["– 5", -5],
  ["1e3", 1000],
  ["2e", 2 * Math.E],
  ["1.5×10⁻³", 0.0015],
  ["1/2*10^3", 500],
  ["12 000", 12000],
  ["1 1/2", 1.5],
  ["(12)", 12],
  ["50 %", 0.5],
  ["1 2", Number.NaN],
  ["7\t8", Number.NaN],
  ["10,000", Number.NaN],
  ["1,5,2", Number.NaN],
  ["2x", Number.NaN],
  ["", Number.NaN],
])("a limit written '%s'", (text, value) => {
  expect(readLimit(text)).toBe(value);
});

test("a browser that writes 1,5 reads it in formulas", () => {
  // The comma is now a decimal sign, yet it still separates arguments: max(1,2) is 2, whereas
  // log2(0,5x) at 16 is log2(8) = 3.
  vi.stubGlobal("navigator", { language: "de" });
  expect(lab("0,5x^2")(3)).toBe(4.5);
  expect(lab("sin(0,5x)")(Math.PI)).toBe(1);
  expect(lab("max(1,2)")(0)).toBe(2);
  expect(lab("log2(0,5x)")(16)).toBe(3);
  expect(readLimit("1,5,2")).toBeNaN();
  expect(readLimit("10.000")).toBeNaN();
  // Left in place, the stub would change how the later tests read their formulas.
  vi.unstubAllGlobals();
});

test("rounding is no difference between a secant and its tangent", () => {
  const difference = (text: string, h: number) => {
    const { y0, slope } = secantLine(lab(text), 1.3, h);
    return differenceOf(slope, labDerivative(lab(text), 1.3), y0);
  };
  expect(difference("7x-3", 0.001)).toBe(0);
  // The secant of x² has the slope 2x + h, here 2.601 against 2.6.
  expect(difference("x^2", 0.001)).toBeCloseTo(0.001, 9);
});

// Going back, the width is negative and left and right trade places: the left sum from 3 to 0 is
// 22.75 * -0.5 = -11.375.
test.each([
  ["left", 6.875, -11.375],
  ["right", 11.375, -6.875],
  ["mid", 8.9375, -8.9375],
  ["trap", 9.125, -9.125],
] as const)("%s sums of x² from 0 to 3 and back", (method, sum, back) => {
  const f = lab("x²");
  expect(riemannSum(f, 0, 3, 6, method).sum).toBeCloseTo(sum, 12);
  expect(riemannSum(f, 3, 0, 6, method).sum).toBeCloseTo(back, 12);
});

test("strips that cancel leave no rounding error", () => {
  expect(riemannSum(lab("x³"), -1, 1, 6, "mid").sum).toBe(0);
});

test("integrals", () => {
  expect(labIntegral(lab("x²"), 3, 0)).toBeCloseTo(-9, 12);
  // The integrand is infinite at 0 but its integral is finite, so fewer digits are asked for.
  expect(labIntegral(lab("1/sqrt(x)"), 0, 1)).toBeCloseTo(2, 7);
  expect(labIntegral(lab("1/x"), -1, 2)).toBeNaN();
  // Nothing is left of a whole wave, not even a rounding error.
  expect(labIntegral(Math.sin, 0, 2 * Math.PI)).toBe(0);
  expect(areaBetween(Math.sin, () => 0, 0, 2 * Math.PI)).toBeCloseTo(4, 9);
  expect(netArea(lab("x"), lab("x²"), 0, 1)).toBeCloseTo(1 / 6, 12);
  expect(netArea(lab("(x+1)²"), lab("x²+2x+1"), 0, 3)).toBe(0);
});

test.each([
  ["x³/4-x", 1, -0.25],
  ["sin(20x)", 0, 20],
  ["x²", 0, 0],
  ["10^9+x^2", 3, 6],
  ["abs(x)^3", 0, 0],
  ["1/x", 0.05, -400],
])("the slope of %s at %d", (text, x, slope) => {
  expect(labDerivative(lab(text), x)).toBeCloseTo(slope, 6);
});

// The one-sided slopes at the corner are -1 and 3. A symmetric difference would average them to 1,
// so agreement of both sides matters.
test.each([
  ["a pole", "1/x", 0],
  ["a corner", "abs(x²-1)+x", 1],
  ["a cusp", "cbrt(x²)", 0],
  ["a step", "int(x)", 1],
  ["the end of a domain", "sqrt(x)", 0],
])("there is no tangent at %s", (_, text, x) => {
  expect(labDerivative(lab(text), x)).toBeNaN();
});

test("a horizontal tangent has the slope 0, a small one has not", () => {
  expect(labDerivative(lab("x³-3x"), 1)).toBe(0);
  expect(labDerivative(lab("sin(x)²+cos(x)²-1"), 1)).toBe(0);
  // Dividing by 1e-15 shows that a tiny but real slope isn't rounded away to 0.
  expect(labDerivative(lab("1E-15x"), 1) / 1e-15).toBeCloseTo(1, 9);
  expect(labDerivative(lab("1E-15abs(x)"), 0)).toBeNaN();
});

test("curves meet where they cross, not at a pole between them", () => {
  // 1/(x - 1/3) = x leads to x² - x/3 - 1 = 0, with the roots -0.847 and 1.181. The pole at 1/3
  // lies between them and also changes the sign.
  const golden = (sign: number) => (1 / 3 + sign * Math.sqrt(1 / 9 + 4)) / 2;
  const meeting = findCrossings(lab("1/(X-1/3)"), lab("X"));
  expect(meeting).toHaveLength(2);
  expect(meeting[0]).toBeCloseTo(golden(-1), 12);
  expect(meeting[1]).toBeCloseTo(golden(1), 12);
  expect(findCrossings(lab("x"), lab("x²"))).toEqual([0, 1]);
  expect(findCrossings(lab("x"), lab("x+1"))).toEqual([]);
});

test("Taylor polynomials", () => {
  expect(polyEval(taylorCoefficients("sin", 15), 1)).toBeCloseTo(Math.sin(1), 12);
  expect(polyEval(taylorCoefficients("cos", 15), 1)).toBeCloseTo(Math.cos(1), 12);
  // 1 - 1/2 + 1/3 = 5/6.
  expect(polyEval(taylorCoefficients("ln1p", 3), 1)).toBeCloseTo(5 / 6, 12);
  expect(taylorLatex("sin", 3)).toBe("x -\\frac{x^{3}}{3!}");
  expect(taylorLatex("ln1p", 2)).toBe("x -\\frac{x^{2}}{2}");
  expect(taylorLatex("ln1p", 0)).toBe("0");
  expect(taylorLatex("exp", 15)).toMatch(/x\^\{5\}\}\{5!\} \+\\cdots$/);
});
