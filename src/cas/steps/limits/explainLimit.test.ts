/*
 * Checks explanations of limits from typed entry to written steps. One table compares the sequence
 * of rules and the value reached, one the arithmetic shown when the point is put in, and one
 * collects entries that get no explanation at all.
 */
import { expect, test } from "vitest";
import { ruleSummary } from "../derivatives/ruleSummary.ts";
import { stepText } from "../display/stepText.ts";
import { explain } from "../explain.ts";

test.each([
  ["limit(x^2-3x,x,-2)", "directSubstitution 10"],
  ["limit((x^2-4)/(x-2),x,2)", "indeterminate factorNumDen cancelCommon directSubstitution 4"],
  ["limit(((x+h)^2-x^2)/h,h,0)", "indeterminate factorNumDen cancelCommon directSubstitution 2·x"],
  ["limit((1-cos(x))/x^2,x,0)", "indeterminate lhopital lhopitalAgain directSubstitution 1/2"],
  ["limit((3x^2+1)/(2x^2-x),x,∞)", "divideByHighestPower termsToZero 3/2"],
  ["limit(x/(x^2+1),x,-∞)", "divideByHighestPower termsToZero 0"],
  ["limit(5-3/x,x,∞)", "termsToZero 5"],
])("%s follows the rules %s", (entry, expected) => {
  expect(ruleSummary(entry)).toBe(expected);
});

// The first step is read in both rows. For the second row that step is "indeterminate", so its
// work shows the 0/0 with 2 still uncancelled.
test.each([
  ["limit(x^2-3x,x,-2)", "(-2)^2-3·(-2)"],
  ["limit((x^2-4)/(x-2),x,2)", "(2^2-4)/(2-2)"],
])("%s shows what was put in: %s", (entry, expected) => {
  expect(stepText(explain(entry)!.steps[0]!.work!)).toBe(expected);
});

// The second column only feeds the test title; the callback ignores it and checks for null alone.
test.each([
  ["limit(1/x,x,0)", "the two sides differ"],
  ["limit(x^3/x,x,∞)", "it grows beyond all bounds"],
  ["limit(e^x,x,-∞)", "−∞ is no number to put in"],
  ["limit(x^2,x)", "the point is missing"],
])("%s has no explanation: %s", (entry) => {
  expect(explain(entry)).toBeNull();
});
