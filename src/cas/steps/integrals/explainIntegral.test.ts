/*
 * Feeds integrals as text to explain and compares the steps that come back. One table fixes the
 * order of the rules and the final form, a single test the order of substitutions, another table
 * the last two steps between bounds, and the last one the inputs that get null. Results are
 * compared as exact text, so a change in how an answer is written fails here as well.
 */
import { expect, test } from "vitest";
import { ruleSummary } from "../derivatives/ruleSummary.ts";
import { stepText } from "../display/stepText.ts";
import { explain } from "../explain.ts";

// The expected string holds the rule keys in the order they are applied, then the result. For
// 1/(x^2+x), the part 1/x gets lnRule, and -1/(x+1) gets constantMultipleInt and then
// tableIntegral.
test.each([
  ["integral(x^2)", "powerRuleInt (x^3)/3"],
  ["integral(3x^2+1/x)", "sumRuleInt constantMultipleInt powerRuleInt lnRule x^3+ln(|x|)"],
  ["integral((2x+3)^4)", "linearSubstitution ((2·x+3)^5)/10"],
  ["integral(2x*cos(x^2))", "uSubstitution tableIntegral backSubstitute sin(x^2)"],
  ["integral(√(x))", "writeAsPower powerRuleInt (2·x^(3/2))/3"],
  ["integral(x*ln(x))", "integrationByParts constantMultipleInt powerRuleInt (x^2·ln(x))/2-(x^2)/4"],
  [
    "integral(x^3*e^(x^2))",
    "uSubstitutionScaled constantMultipleInt tableIntegral backSubstitute ((x^2-1)·e^(x^2))/2",
  ],
  [
    "integral(sin(x)^3)",
    "powerIdentity uSubstitutionScaled sumRuleInt powerRuleInt constantIntegral backSubstitute ((cos(x))^3)/3-cos(x)",
  ],
  ["integral(e^x*sin(x))", "integrationByParts integrationByParts partsTwice ((sin(x)-cos(x))·e^x)/2"],
  ["integral(1/(4x^2+9))", "constantMultipleInt arctanForm (tan⁻¹((2·x)/3))/6"],
  ["integral(1/(x^2+2x+5))", "uSubstitutionPlain arctanForm backSubstitute (tan⁻¹(x/2+1/2))/2"],
  ["integral(1/√(9-x^2))", "arcsinForm sin⁻¹(x/3)"],
  [
    "integral(1/(x^2+x))",
    "partialFractions sumRuleInt lnRule constantMultipleInt tableIntegral -ln(|x+1|)+ln(|x|)",
  ],
])("%s follows the rules %s", (entry, expected) => {
  expect(ruleSummary(entry)).toBe(expected);
  expect(explain(entry)?.noteKey).toBe("steps.note.plusC");
});

test("each substitution is undone before the next integral begins", () => {
  const { steps = [] } = explain("integral(3x^2*cos(x^3)+x*sin(x^2))") ?? {};
  // Only steps with a name among their vars are kept, so the sum rule before the two substitutions
  // doesn't count.
  expect(steps.flatMap(({ ruleKey, vars }) => (vars?.name ? [`${ruleKey} ${vars.u}`] : []))).toEqual([
    "uSubstitution x^3",
    "backSubstitute x^3",
    "uSubstitutionScaled x^2",
    "backSubstitute x^2",
  ]);
});

test.each([
  ["integral(x^2-x,x,-1,2)", "(2^3)/3-(2^2)/2-(((-1)^3)/3-((-1)^2)/2)", "3/2"],
  ["integral(1/x^2,x,1,∞)", "lim_(x→∞)(-1/x)-(-1/1)", "1"],
  ["integral(ln(x),x,0,1)", "ln(1)-1-lim_(x→0)(x·ln(x)-x)", "-1"],
])("%s puts in its bounds: %s = %s", (entry, difference, result) => {
  const { steps = [], noteKey } = explain(entry) ?? {};
  // The difference of the two ends comes before its value: 8/3-2-(-1/3-1/2) is 3/2.
  expect(steps.slice(-2).map((step) => stepText(step.after))).toEqual([difference, result]);
  // A constant would cancel between the bounds, so no note asks for one.
  expect(noteKey).toBeUndefined();
});

test.each([
  ["integral(e^(x^2))", "there is no antiderivative"],
  ["integral(1/x,x,-1,1)", "the area isn't finite"],
  ["integral(x,x,0)", "a bound is missing"],
])("%s has no explanation: %s", (entry) => {
  expect(explain(entry)).toBeNull();
});
