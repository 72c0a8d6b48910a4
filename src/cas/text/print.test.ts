/*
 * Pins down the exact output of the printers: single floats through formatFloat, one-line text
 * through toDisplayText and toText, and nested layout nodes through toMathNode. The typed inputs
 * pass through parse and autoSimplify before they are printed, so an expectation can change
 * because of the simplifier's order of terms as well as because of a printer.
 */
import { expect, test } from "vitest";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { flt } from "../tree/expr.ts";
import { allDigits, type FloatFormat, formatFloat, withFloatFormat } from "./formatFloat.ts";
import { toDisplayText, toText } from "./linearText.ts";
import { toMathNode } from "./mathLayout.ts";
import { parse } from "./parser.ts";

// The values sit at the edges of the formats: with six digits 0.001 stays plain while 0.0001 gets
// an exponent, and 999999.9 rounds up to a seventh digit and becomes 1.E6. A whole float keeps its
// point, which tells 4. from an exact 4.
test("floats in every format", () => {
  const six: FloatFormat = { mode: "float", digits: 6 };
  const fix: FloatFormat = { mode: "fix", digits: 2 };
  const cases: [number, FloatFormat, string][] = [
    [0.0001, six, "1.E-4"],
    [0.001, six, "0.001"],
    [1234567, six, "1.23457E6"],
    [999999.9, six, "1.E6"],
    [100, six, "100."],
    [-2.5, six, "-2.5"],
    [0, six, "0."],
    [Number.NaN, six, "undef"],
    [Number.NEGATIVE_INFINITY, six, "-∞"],
    [1000, { mode: "float", digits: 4 }, "1000."],
    [341.8225, six, "341.823"],
    [2.675, fix, "2.68"],
    [-0.001, fix, "-0.00"],
    [0.0001, fix, "1.E-4"],
    [Math.PI, fix, "3.14"],
    [3.7, { mode: "fix", digits: 0 }, "4."],
    [1e12, fix, "1.E12"],
    [9.9996, { mode: "sci", digits: 4 }, "1.E1"],
    [0.1 + 0.2, allDigits, "0.30000000000000004"],
    [-1.25e-7, allDigits, "-1.25E-7"],
    [4, allDigits, "4."],
  ];
  for (const [x, format, text] of cases) expect(formatFloat(x, format)).toBe(text);
});

test("results as text", () => {
  const cases: [string, string][] = [
    ["x*(x+1)/y", "x·(x+1)/y"],
    ["-1/2*x", "-x/2"],
    ["a/(b*c)-(d+1)^(-2)", "a/(b·c)-1/(d+1)^2"],
    ["(-1+√2)*x", "x·(√2-1)"],
    ["e^(1-x)*(2-3x-x^2)^2/√(1-x^2)", "(-x^2-3·x+2)^2·e^(1-x)/√(1-x^2)"],
    ["sin(x)^2+|x|^2+x!", "x^2+(sin(x))^2+x!"],
    ["x<2 and y>3 or not x<2", "x<2 and y>3 or not (x<2)"],
    ["(x^2)^y", "(x^2)^y"],
    ["x^(y+1)*e^(-x)", "x^(y+1)·e^(-x)"],
    ["integral(ln(x),x)", "∫(ln(x),x)"],
    ["[1,2;3,x]", "[[1,2][3,x]]"],
  ];
  for (const [input, text] of cases) expect(toDisplayText(autoSimplify(parse(input)))).toBe(text);
  expect(toDisplayText(flt(-1e-9))).toBe("-1.E-9");
  // One node is printed twice: with all digits inside the callback and with six after it, so the
  // chosen format must end with the callback and must not stick to the node.
  const third = flt(1 / 3);
  expect(withFloatFormat(allDigits, () => toText(third))).toBe("0.3333333333333333");
  expect(toText(third)).toBe("0.333333");
});

test("results as layout", () => {
  const layout = (text: string) => toMathNode(autoSimplify(parse(text)));
  expect(layout("-√(x+1)/2")).toEqual({
    t: "row",
    c: ["-", { t: "frac", n: { t: "sqrt", c: { t: "row", c: ["x", "+", "1"] } }, d: "2" }],
  });
  expect(layout("log(x,3)")).toEqual({ t: "row", c: [{ t: "sub", b: "log", s: "3" }, "(", "x", ")"] });
  expect(layout("sigma(k^2,k,1,n)")).toEqual({
    t: "row",
    c: [
      { t: "sub", b: { t: "sup", b: "Σ", e: "n" }, s: { t: "row", c: ["k", "=", "1"] } },
      { t: "row", c: ["(", { t: "sup", b: "k", e: "2" }, ")"] },
    ],
  });
});
