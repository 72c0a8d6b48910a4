/*
 * Runs tables of integrands and bounds through definiteIntegral and compares what comes back. The
 * groups cover exact results, infinite or undefined areas, numeric values, integrals returned as
 * calls, and complex results. Exact results are compared as text, so the order and form of the
 * terms matter, while numeric ones are compared within a tolerance.
 */
import { expect, test } from "vitest";
import "../solve/solveZero.ts";
import { approximate } from "../evaluate/approximate.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { toText } from "../text/linearText.ts";
import { parse } from "../text/parser.ts";
import { withSettings } from "../tree/settings.ts";
import { evalReal } from "../values/evaluate.ts";
import { definiteIntegral } from "./definiteIntegral.ts";

const read = (text: string) => autoSimplify(parse(text));
/**
 * The bounds are parsed like the integrand, so they may hold letters, π or ∞; the variable is
 * always x.
 */
const integral = (f: string, a: string, b: string) => definiteIntegral(read(f), "x", read(a), read(b));

test("exact values, by every road", () => {
  // Each row holds integrand, lower bound, upper bound and expected text. Bounds may run
  // downwards: sign(x)·x² has the area 7/3 from −1 to 2, so from 2 to −1 it is −7/3. For floor(x²)
  // the steps add up to (√2 − 1) + 2(√3 − √2) + 3(2 − √3) = 5 − √2 − √3.
  const cases: [string, string, string, string][] = [
    ["x^x", "2", "2", "0"],
    ["x", "a", "1", "-a^2/2+1/2"],
    // Some letters leave a gap.
    ["√(x-100)", "100", "t", "2*(t-100)^(3/2)/3"],
    ["x*√(t-100)", "0", "1", "√(t-100)/2"],
    ["x^n", "a", "b", "-a^(n+1)/(n+1)+b^(n+1)/(n+1)"],
    ["√(a^2-x^2)/x^2", "-1", "0", "∞"],
    ["sin(x)^2", "π", "0", "-π/2"],
    ["ln(x)", "0", "1", "-1"],
    ["x*e^(-x)", "0", "∞", "1"],
    ["1/(x^2+1)", "-∞", "∞", "π"],
    ["e^(-x^2)", "-∞", "∞", "√π"],
    ["3e^(-x^2)", "0", "∞", "3*√π/2"],
    // An antiderivative with tan(x/2) jumps at π.
    ["1/(2+sin(x))", "0", "2π", "2*√3*π/3"],
    ["floor(x)", "0", "3", "3"],
    ["piecewise(x^2,x<0,x)", "-1", "2", "7/3"],
    ["when(x<1,x,2-x)", "0", "2", "1"],
    ["sign(x)*x^2", "2", "-1", "-7/3"],
    // One side of 0 belongs to another branch of tan⁻¹(e^(1/x)).
    ["e^(1/x)/(x^2*(e^(2/x)+1))", "-1", "1", "π/2+tan⁻¹(1/e)-tan⁻¹(e)"],
    // All of the area lies in the last millionth.
    ["x^(10^6)", "0", "1", "1/1000001"],
    // The integrand is infinite inside, the area isn't.
    ["x^(-2/3)", "-1", "1", "6"],
    ["a*x^(-2/3)", "-1", "1", "6*a"],
    ["x^(-999/1000)", "0", "1", "1000"],
    // Curves that change sides.
    ["abs(x^2-1)", "0", "2", "2"],
    ["max(x,x^2)", "0", "2", "17/6"],
    ["floor(x^2)", "0", "2", "5-√2-√3"],
    ["sign(x^2/(2-x))", "0", "3", "1"],
    ["√(2-2cos(x))", "0", "2π", "8"],
    ["x^2*e^(-x^2/2)", "-∞", "∞", "√2*√π"],
    ["√x*e^(-x)", "0", "∞", "√π/2"],
    ["sin(3x)/x", "0", "∞", "π/2"],
    ["cos(x)/(x^2+1)", "-∞", "∞", "π/e"],
    ["x*sin(2x)/(x^2+4)", "0", "∞", "π/(2*e^4)"],
    ["cos(x)/(x^2+1)^2", "-∞", "∞", "π/e"],
    ["ln(x)/(x^2+1)", "0", "∞", "0."],
  ];
  for (const [f, a, b, result] of cases)
    expect(toText(integral(f, a, b)), `${f} from ${a} to ${b}`).toBe(result);
  // In degrees the area under the arch is 2·180/π = 360/π.
  withSettings({ angle: "DEG" }, () => expect(toText(integral("sin(x)", "0", "180"))).toBe("360/π"));
});

test("a pole inside is never integrated over", () => {
  // Infinite areas of one sign on both sides of a pole give ∞ or −∞, and opposite signs give
  // undef. tan(x+a) is undef whatever a is, because an interval of length π can't avoid the poles.
  // 1/x² − 1 gains ∞ near 0 and loses ∞ far out.
  const cases: [string, string, string, string][] = [
    ["1/x^2", "-1", "1", "∞"],
    ["1/x^2", "1", "-1", "-∞"],
    ["1/x", "-1", "1", "undef"],
    ["1/(x-2000)", "0", "3000", "undef"],
    ["1/(x^2-2)^2", "0", "2", "∞"],
    ["tan(x)", "0", "π", "undef"],
    ["tan(x+a)", "0", "π", "undef"],
    ["tan(a·x)", "0", "π/a", "undef"],
    ["1/sin(2x+a)^2", "0", "2", "∞"],
    ["e^x/x", "0", "1", "∞"],
    ["1/x^2-1", "0", "∞", "undef"],
    ["sin(x)", "0", "∞", "undef"],
  ];
  for (const [f, a, b, result] of cases)
    expect(toText(integral(f, a, b)), `${f} from ${a} to ${b}`).toBe(result);
});

test("numbers where no antiderivative is known", () => {
  // The row with (x−300)² has its whole area in a narrow bump far from 0, about √300·√π ≈ 30.70,
  // which a coarse sampling from 0 would miss.
  const cases: [string, string, string, number][] = [
    ["e^(-x^2)", "0", "1", 0.746824132812427],
    ["sin(x)/x", "-1", "1", 1.892166140734366],
    ["(1-cos(x))/x^2", "-1", "1", 0.972770752470574],
    ["x^4*e^x/(e^x-1)^2", "0", "∞", (4 * Math.PI ** 4) / 15],
    ["√x*e^(-(x-300)^2)", "0", "∞", 30.6997799189772],
    ["1/(x^4+1)", "0", "∞", Math.PI / Math.sqrt(8)],
    // By parts, the antiderivative would jump at 0, where it has no value.
    ["asin(cos(x))*e^(-x)", "-1", "3", 2.39081004069411],
  ];
  // Nine digits means that the difference must stay below 5e-10.
  for (const [f, a, b, value] of cases) expect(evalReal(integral(f, a, b)), f).toBeCloseTo(value, 9);
});

test("what can't be decided stays as it was entered", () => {
  // Some rows depend on a letter: the area of a/x² is infinite with the sign of a. Others leave
  // the real numbers on part of the interval, as √(x²−1) does between −1 and 1.
  const cases: [string, string, string][] = [
    ["e^(-s*x)", "0", "∞"],
    ["e^(x^2)", "a", "1"],
    ["a/x^2", "-1", "1"],
    ["√(x^2-1)", "-2", "2"],
    ["√(x^2-1)", "-10", "10"],
    ["ln(x^2-1/10000)", "-1", "1"],
    ["x*√(x^2-6)", "-3", "∞"],
    ["atanh(x)", "-3", "3"],
    ["1/(2+sin(x))", "0", "a"],
    // Whatever a is, there are places without a real value.
    ["√(x^2-a^2)", "0", "a"],
    ["1/√(x^2-a^2)", "0", "a"],
    ["√x/(x-1)^2", "-1", "2"],
    ["abs(sin(1/x))", "0", "1"],
  ];
  // Only the start of the text is checked, in either spelling of the call.
  for (const [f, a, b] of cases) expect(toText(integral(f, a, b))).toMatch(/^(integral|∫)\(/);
});

test("among complex numbers a gap has an area, too", () => {
  // For √x the stretch from −1 to 0 gives 2/3·i and the one from 0 to 1 gives 2/3.
  const cases: [string, string, string, string][] = [
    ["√x", "-1", "1", "0.666667+0.666667*i"],
    ["√(x^2-1)", "0", "2", "1.07357+0.785398*i"],
    ["1/√(4-x^2)", "1/2", "5/2", "1.31812-0.693147*i"],
  ];
  // The integral must be computed inside the callback, because the complex setting decides whether
  // a gap is accepted.
  withSettings({ complex: "rect" }, () => {
    for (const [f, a, b, value] of cases) expect(toText(approximate(integral(f, a, b))), f).toBe(value);
  });
});
