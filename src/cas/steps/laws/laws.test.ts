/*
 * Runs typed entries through explain and compares the category, the rule keys and the text after
 * each step. The tables cover entries with a chain of laws, entries that belong to arithmetic, and
 * entries that get no explanation.
 */
import { expect, test } from "vitest";
import { stepText } from "../display/stepText.ts";
import { explain } from "../explain.ts";

/**
 * Puts an explanation on one line, category first, then each rule with its result. Null is passed
 * on, so a missing explanation can be told from one without steps.
 */
function board(entry: string): string | null {
  const explanation = explain(entry);
  if (!explanation) return null;
  return [explanation.category, ...explanation.steps.map((s) => `${s.ruleKey} ${stepText(s.after)}`)].join(
    "; ",
  );
}

// The order of the steps is part of the expectation. In 6x^5*y/(3x^2*y) the y goes first because
// equal factors cancel before powers are joined, then 5 − 2 = 3 gives x^3, and 6/3 is left for the
// closing simplify.
test.each([
  ["x^2*x^3", "exponent; productOfPowers x^5"],
  ["x^3/x^5", "exponent; quotientOfPowers x^(-2); negativeExponent 1/(x^2)"],
  ["(x^2)^3", "exponent; powerOfPower x^6"],
  ["(x/y)^3", "exponent; powerOfQuotient (x^3)/(y^3)"],
  ["((1/2)^2)^3", "exponent; powerOfPower (1/2)^6; evaluatePower 1/64"],
  ["(2x)^3", "exponent; powerOfProduct 2^3·x^3; evaluatePower 8·x^3"],
  [
    "6x^5*y/(3x^2*y)",
    "exponent; cancelCommonFor (6·x^5)/(3·x^2); quotientOfPowers (6·x^3)/3; simplify 2·x^3",
  ],
  ["2^3*2^2", "exponent; productOfPowers 2^5; evaluatePower 32"],
  ["x^0", "exponent; zeroExponent 1"],
  ["log(100)", "log; rewriteAsPower log(10^2); logInverse 2"],
  ["log(1/8,2)", "log; rewriteAsPower log_2(2^(-3)); logInverse -3"],
  ["e^(ln(5))+ln(1)", "log; expLogInverse 5+ln(1); logOfOne 5+0; simplify 5"],
  ["(x^2-1)/(x-1)", "rational; factorNumDen ((x-1)·(x+1))/(x-1); cancelCommonFor x+1"],
  ["(x-7)(x+2)/(8(x+2))", "rational; cancelCommonFor (x-7)/8; calculatorForm x/8-7/8"],
  ["x/(x+1)+1/(x+1)", "rational; addNumerators (x+1)/(x+1); cancelCommonFor 1"],
  [
    "comdenom(1/x+1/(x+1))",
    "rational; commonDenominatorExpr (x+1)/(x·(x+1))+x/(x·(x+1)); addNumerators (x+1+x)/(x·(x+1)); simplifyNumerator (2·x+1)/(x^2+x)",
  ],
  [
    "comdenom(1/(x^2-1)-1/(2x-2))",
    "rational; commonDenominatorExpr 2/(2·(x-1)·(x+1))-(x+1)/(2·(x-1)·(x+1)); addNumerators (2-(x+1))/(2·(x-1)·(x+1)); simplifyNumerator (1-x)/(2·(x-1)·(x+1)); factorNumDen (-(x-1))/(2·(x-1)·(x+1)); cancelCommonFor -1/(2·x+2)",
  ],
])("%s follows from its laws", (entry, expected) => {
  expect(board(entry)).toBe(expected);
});

// Only the category is checked here: constants that cancel must not be claimed by the laws,
// whatever steps they get.
test.each([
  ["1/3*3/4", "fraction"],
  ["(120-100)/100*100", "percent"],
])("numbers that cancel in %s are arithmetic", (entry, category) => {
  expect(explain(entry)?.category).toBe(category);
});

// The second column is the reason and shows up only in the test's title.
test.each([
  ["2^3", "a single power needs no law"],
  ["1/x+1/(x+1)", "the engine leaves the sum as it is"],
  ["2^x*2^3", "the engine writes 2^(x+3) as 8·2^x"],
  ["2x+1", "nothing is left to do"],
])("%s has no explanation: %s", (entry) => {
  expect(board(entry)).toBeNull();
});
