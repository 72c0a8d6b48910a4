/*
 * Checks the symbolic derivatives in three ways: exact text for chosen inputs, numeric agreement
 * with a measured slope, and the text of repeated derivatives. Inputs for the exact and repeated
 * cases are simplified before they are differentiated, so the expected strings depend on the
 * simplifier's ordering as well as on the derivative rules.
 */
import { expect, test } from "vitest";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { toText } from "../text/linearText.ts";
import { parse } from "../text/parser.ts";
import { withSettings } from "../tree/settings.ts";
import { containsCall } from "../tree/traversal.ts";
import { evalReal } from "../values/evaluate.ts";
import { differentiate } from "./differentiate.ts";
import { nthDerivative } from "./nthDerivative.ts";

const read = (text: string) => autoSimplify(parse(text));

test("derivatives of every kind of expression", () => {
  const cases: [string, string][] = [
    ["5", "0"],
    ["{x,2}", "{1,0}"],
    ["{1,2}", "{0,0}"],
    ["[[1,x^2][3,4]]", "[[0,2*x][0,0]]"],
    ["x<x^2", "1<2*x"],
    ["2^x", "2^x*ln(2)"],
    ["abs(x)", "sign(x)"],
    ["floor(x)", "0"],
    ["fpart(3x)", "3"],
    ["log(x,2)", "1/(x*ln(2))"],
    ["gcd(x,2)", "d(gcd(x,2),x)"],
    ["integral(e^(t^2),t,x,x^2)", "2*x*e^(x^4)-e^(x^2)"],
    ["piecewise(x^2,x<0,x)", "piecewise(2*x,x<0,1)"],
    ["normCdf(-∞,x)", "√2*e^(-x^2/2)/(2*√π)"],
  ];
  for (const [input, result] of cases) expect(toText(differentiate(read(input), "x")), input).toBe(result);
  // Parsed without simplification, so the logical expression itself reaches the differentiator,
  // which has no branch for it and fails.
  expect(() => differentiate(parse("x<1 and x>0"), "x")).toThrow("Data type");
});

test("every rule agrees with the slope between two near points, in degrees too", () => {
  const calls = "sin cos tan sec csc cot asin acos atan sinh cosh tanh asinh atanh ln log".split(" ");
  // At x = 0.7 the shared argument is about 0.363, inside the domain of asin and atanh but below
  // 1, so acosh needs its own input.
  const inputs = [
    ...calls.map((name) => `${name}(x^2/3+1/5)`),
    "acosh(x+2)",
    "x^x",
    "log(5,x)",
    "√(x)*e^(-x)",
  ];
  for (const angle of ["RAD", "DEG"] as const)
    withSettings({ angle }, () => {
      for (const input of inputs) {
        const f = read(input);
        const at = (t: number) => evalReal(f, new Map([["x", t]]));
        const derivative = differentiate(f, "x");
        // A leftover derivative call would mean that no rule applied.
        expect(containsCall(derivative, "derivative")).toBe(false);
        const slope = (at(0.70001) - at(0.69999)) / 0.00002;
        const error = evalReal(derivative, new Map([["x", 0.7]])) - slope;
        // The tolerance is absolute for small slopes and grows with large ones, since the
        // difference quotient loses digits in proportion to the size.
        expect(Math.abs(error), `${input} in ${angle}`).toBeLessThan(1e-7 * (1 + Math.abs(slope)));
      }
    });
});

test("repeated derivatives come out tidied", () => {
  const cases: [string, number, string][] = [
    ["x^5", 2, "20*x^3"],
    ["sin(x)", 0, "sin(x)"],
    ["(x^2-1)/(x-1)", 0, "x+1"],
    ["x/(x+1)", 1, "1/(x+1)^2"],
    ["e^x", 500, "e^x"],
  ];
  for (const [input, n, result] of cases)
    expect(toText(nthDerivative(read(input), "x", n)), input).toBe(result);
});
