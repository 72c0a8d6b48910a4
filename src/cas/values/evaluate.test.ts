/*
 * Checks the evaluator of expression trees against worked values: parsed text goes through
 * evalReal, evalComplex, numericSign and evalTruth, and the functions that compileReal builds must
 * agree with evalReal. NaN stands for a missing value and null for an undecided sign or truth, so
 * both are expected results here.
 */
import { expect, test } from "vitest";
import { parse } from "../text/parser.ts";
import { withSettings } from "../tree/settings.ts";
import { compileReal, evalComplex, evalReal, evalTruth, numericSign } from "./evaluate.ts";
import { registerNumericCommand } from "./functions.ts";

const x = (value: number) => new Map([["x", value]]);

test("real values, and NaN where there is none", () => {
  const cases: [string, number][] = [
    ["π", Math.PI],
    ["∞", Number.POSITIVE_INFINITY],
    ["-2*∞", Number.NEGATIVE_INFINITY],
    ["(-8)^(1/3)", -2],
    ["(-8)^(2/3)", 4],
    ["(-32)^(3/5)", -8],
    ["i^2", -1],
    ["√(-4)*√(-9)", -6],
    ["ncr(1000,2)", 499500],
    ["factorial(150)/factorial(149)", 150],
    ["150!/10^262", 5.713383956445855],
  ];
  for (const [text, value] of cases) expect(evalReal(parse(text)), text).toBeCloseTo(value, 9);
  // √(-10^(-24)) is 10^(-12)·i: evalReal weighs so small an imaginary part against the value's own
  // size, so it isn't dropped as rounding noise.
  for (const text of ["x", "i", "undef", "(-4)^(1/2)", "√(-10^(-24))", "ln(-1)", "asin(2)", "foo"])
    expect(evalReal(parse(text)), text).toBeNaN();
  expect(withSettings({ angle: "DEG" }, () => evalReal(parse("sin(30)+asin(1)")))).toBeCloseTo(90.5, 12);
});

test("exact numbers are compared exactly, other values against their rounding noise", () => {
  const signs: [string, number | null][] = [
    ["10^(-20)", 1],
    ["-(10^(-200))^2", -1],
    ["π-3", 1],
    ["π*10^(-30)", 1],
    ["√2+√3-√(5+2*√6)", 0],
    ["sin(π)", 0],
    ["√(10^40+1)-10^20", 1],
    ["2^20000-3^12619", -1],
    ["atan(10^20)-π/2", -1],
    ["sin(10^22)", -1],
    ["sin(10^80)", null],
    ["ln(1/sinh(5000))", -1],
    ["asinh(1/sinh(5000))", 1],
    ["x", null],
  ];
  for (const [text, sign] of signs) expect(numericSign(parse(text)), text).toBe(sign);
  // 10^25 degrees are 280 and whole turns, but no double is 10^25.
  expect(withSettings({ angle: "DEG" }, () => numericSign(parse("sin(10^25)")))).toBe(-1);
  // Equality forgives a relative gap of 1e-12 while < compares the bare doubles, so 1 and
  // 1+10^(-13) are both equal and in order.
  const truths: [string, boolean | null][] = [
    ["1=1+10^(-13)", true],
    ["1<1+10^(-13)", true],
    ["10^(-20)=0", false],
    ["x>0", null],
    ["x>0 and 1=2", false],
    ["not (x>0) or 2>1", true],
  ];
  for (const [text, truth] of truths) expect(evalTruth(parse(text)), text).toBe(truth);
});

test("hyperbolic functions have complex values, and a command may be given real ones", () => {
  // sinh/tanh equals cosh, so the first two terms cancel and cosh(i) = cos(1) remains.
  const { re, im } = evalComplex(parse("sinh(1+2i)/tanh(1+2i)-cosh(1+2i)+cosh(i)"));
  expect([re, im]).toEqual([expect.closeTo(Math.cos(1), 12), expect.closeTo(0, 12)]);
  registerNumericCommand("twice", ([t]) => 2 * t!);
  expect(compileReal(parse("twice(x)^2", { isUserFn: () => true }), "x")(3)).toBe(36);
});

test("conditional values take the branch that holds", () => {
  const step = parse("when(x>0,1,-1)");
  expect([evalComplex(step, x(2)).re, evalComplex(step, x(-2)).re]).toEqual([1, -1]);
  // Without x the condition is undecided, and there is no fourth argument to take its place.
  expect(evalComplex(step).re).toBeNaN();
  expect(evalReal(parse("piecewise(x,x<0,x^2,x<3,7)"), x(2))).toBe(4);
});

test("a compiled function agrees with the evaluation of the tree", () => {
  const texts = [
    "x^2+1",
    "√x*√(x-5)",
    "abs(i*x)",
    "ln(x)/tan(x)-x^(1/3)",
    "e^(-x)*a",
    "when(x>1,x,0)",
    "max(x,2)",
  ];
  for (const text of texts) {
    const tree = parse(text);
    const compiled = compileReal(tree, "x", new Map([["a", 3]]));
    // √x*√(x-5) at −2.5 multiplies two imaginary roots to about −4.33, which the compiled function
    // reaches only through its fallback to evalReal; at 0.5 and 3 one root stays imaginary and
    // both give NaN.
    for (const at of [-2.5, 0.5, 3, 10]) {
      const value = evalReal(
        tree,
        new Map([
          ["a", 3],
          ["x", at],
        ]),
      );
      // NaN isn't close even to itself, so it needs its own check.
      if (Number.isNaN(value)) expect(compiled(at), text).toBeNaN();
      else expect(compiled(at), text).toBeCloseTo(value, 12);
    }
  }
});
