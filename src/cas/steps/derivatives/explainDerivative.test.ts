/*
 * Pins down which rules an explanation goes through and in what order, how a quotient looks while
 * its parts are pending, and which entries get no explanation. Typed entries run through explain,
 * so the choice of rules, the display and the final answer are checked together.
 */
import { expect, test } from "vitest";
import { stepText } from "../display/stepText.ts";
import { explain } from "../explain.ts";
import { ruleSummary } from "./ruleSummary.ts";

// The expected text is the rule keys in order, then the printed answer. A second argument names
// the variable, as in t, or a point, as in x=3, which adds directSubstitution at the end.
test.each([
  ["derivative(x^2)", "powerRule 2·x"],
  ["derivative(3x)", "linearRule 3"],
  ["derivative(3x^2)", "constantMultiple powerRule 6·x"],
  ["derivative(2^x)", "expBaseRule 2^x·ln(2)"],
  ["derivative(x*e^x)", "productRule variableRule expRule x·e^x+e^x"],
  ["derivative(sin(x^2))", "chainRule powerRule 2·x·cos(x^2)"],
  ["derivative(e^(-t)+ln(t),t)", "sumRule chainExp linearRule logRule 1/t-e^(-t)"],
  ["derivative((3x+1)^4)", "chainPower sumRule linearRule constantRule 12·(3·x+1)^3"],
  ["derivative(√(x^2-49))", "writeAsPower chainPower sumRule powerRule constantRule x/(√(x^2-49))"],
  ["derivative(5^(2x))", "chainExpBase linearRule 2·5^(2·x)·ln(5)"],
  ["derivative(1/t^2,t)", "writeAsPower powerRule -2/(t^3)"],
  ["derivative(x^2,x=3)", "powerRule directSubstitution 6"],
])("%s follows the rules %s", (entry, expected) => {
  expect(ruleSummary(entry)).toBe(expected);
});

test("a quotient keeps its parentheses while its parts are worked out", () => {
  // One pending call is replaced per line, the one read first. Zeros and factors 1 vanish at once,
  // so (1+0)·(x−1) appears as x−1, but like terms are collected only in the last line.
  expect(explain("derivative((x+1)/(x-1))")?.steps.map((step) => stepText(step.after))).toEqual([
    "((d/dx(x+1))·(x-1)-(x+1)·(d/dx(x-1)))/((x-1)^2)",
    "((d/dx(x)+d/dx(1))·(x-1)-(x+1)·(d/dx(x-1)))/((x-1)^2)",
    "((1+d/dx(1))·(x-1)-(x+1)·(d/dx(x-1)))/((x-1)^2)",
    "(x-1-(x+1)·(d/dx(x-1)))/((x-1)^2)",
    "(x-1-(x+1)·(d/dx(x)+d/dx(-1)))/((x-1)^2)",
    "(x-1-(x+1)·(1+d/dx(-1)))/((x-1)^2)",
    "(x-1-(x+1))/((x-1)^2)",
    "-2/((x-1)^2)",
  ]);
});

// The second column is only the reason shown in the test's title.
test.each([
  ["derivative(x^x)", "base and exponent both change"],
  ["derivative(abs(x))", "the table has no rule for a corner"],
  ["derivative(5)", "there is nothing to differentiate"],
  ["derivative(0.5x^2)", "a decimal isn't exact"],
])("%s has no explanation: %s", (entry) => {
  expect(explain(entry)).toBeNull();
});
