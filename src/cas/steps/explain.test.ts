/*
 * Pins down which rules explain an entry, which entries get no explanation, and which model
 * answers count as agreeing with one. The first two tables go through explain alone: one fixes the
 * sequence of rule keys and the answer, the other expects null. The later tables add a model's
 * answer, which canExplain weighs against the explanation's result and isEstimate tests for an
 * error beyond rounding.
 */
import { expect, test } from "vitest";
import { casSettings, withSettings } from "../tree/settings.ts";
import { stepText } from "./display/stepText.ts";
import { canExplain, explain } from "./explain.ts";
import { isEstimate } from "./modelAnswer.ts";

/** The rules in order, then the answer. */
function summary(entry: string): string | null {
  const explanation = explain(entry);
  // Keys and answer share one string, so a row fails when a step is added, dropped, renamed or
  // moved, even if the answer stays right.
  return explanation && [...explanation.steps.map((s) => s.ruleKey), stepText(explanation.result)].join(" ");
}

// A row can be traced by hand: 2/3/(4/5) is inverted to 2/3·5/4, multiplied to 10/12 and reduced
// to 5/6.
test.each([
  ["1/2+1/3", "commonDenominator addNumerators 5/6"],
  ["6/8", "reduceFraction 3/4"],
  ["2/3/(4/5)", "invertAndMultiply multiplyFractions reduceFraction 5/6"],
  ["5/6/2", "divideByWhole multiplyFractions 5/12"],
  ["4/(-6)", "moveMinusSign reduceFraction -2/3"],
  ["25%*80", "percentToFraction multiplyFractions reduceFraction 20"],
  ["25%", "percentToFraction reduceFraction 1/4"],
  ["(100-80)/80*100", "percentChangeFormula addSubtract multiplyFractions reduceFraction 25"],
  ["2^(-1)", "negativeExponent 1/2"],
  ["(2/3)^2", "evaluatePower 4/9"],
  ["5/(1/2)", "invertAndMultiply multiply 10"],
  ["5/6-1/(3/2)", "invertAndMultiply commonDenominator addNumerators 1/6"],
  ["5/6*(-1)", "multiplyFractions -5/6"],
  ["1*5/6", "multiplyFractions 5/6"],
  ["1*3/4+1/2", "commonDenominator addNumerators 5/4"],
  ["3^2*(-1)", "evaluatePower multiply -9"],
  ["expand(3(x+2))", "distributeConst 3·x+6"],
  ["1/2-2^2", "evaluatePower commonDenominator addNumerators -7/2"],
  ["expand((x+1)(x+2)(x+3))", "foil combineLike distribute combineLike x^3+6·x^2+11·x+6"],
  ["expand(-2(x+1)^2)", "squareBinomial distributeConst -2·x^2-4·x-2"],
  ["factor(2x^2+7x+3)", "splitMiddle factorGrouping commonBinomial (2·x+1)·(x+3)"],
  ["factor(x^3-x)", "factorGCF diffSquares x·(x-1)·(x+1)"],
  ["factor(8x^3+27)", "sumCubes (2·x+3)·(4·x^2-6·x+9)"],
  ["factor(x^2+6x+9)", "perfectSquareTrinomial combineRepeated (x+3)^2"],
  ["factor(x^3-6x^2+11x-6)", "rationalRoot factorTrinomial (x-1)·(x-2)·(x-3)"],
  ["factor(x^2+1)", "irreducible x^2+1"],
])("%s is worked out by %s", (entry, expected) => {
  expect(summary(entry)).toBe(expected);
});

// The second column is there for the test's title; the callback takes just the entry.
test.each([
  ["3/4", "nothing is left to do"],
  ["2+3*4", "whole numbers need no board"],
  ["1/0", "it has no value"],
  ["0.5+1/3", "a decimal isn't exact"],
  ["2^100", "nobody multiplies that by hand"],
  ["factor(x^4+5x^2+4)", "the rules don't find the factors that the engine finds"],
  ["factor(x^2-2,x)", "the answer has roots that factoring by rules doesn't reach"],
  ["factor(x*y+x)", "it has two variables"],
  ["expand(x^2+1)", "nothing multiplies out"],
  ["x+", "it can't be read"],
  ["[[1,2][3,4]]", "a matrix isn't a calculation"],
])("%s has no explanation: %s", (entry) => {
  expect(explain(entry)).toBeNull();
  // Asked separately because canExplain keeps its own remembered answers and must turn a null
  // explanation into false.
  expect(canExplain(entry)).toBe(false);
});

test("an entry is understood however its signs are typed, and the calculator's modes stay as they are", () => {
  // The work itself runs in radians and real numbers, so starting from other modes shows that they
  // are back in place afterwards.
  withSettings({ angle: "DEG", complex: "rect" }, () => {
    expect(summary(" 1÷2 − 1×3 = ")).toBe(summary("1/2-1*3"));
    expect(casSettings).toMatchObject({ angle: "DEG", complex: "rect" });
  });
});

// The work is done in radians: the integral of sin from 0 to π is 2, while degrees would give
// about .0861, so that answer is refused. One solution of several is enough, as x=3 for x²=9, but
// it has to be a right one.
test.each([
  ["(2/3)²", ".4444444444", true],
  ["⁻5⁻¹+1/2►Frac", "3/10", true],
  ["nDeriv(X²,X,3)", "6", true],
  ["fnInt(sin(X),X,0,π)", "2", true],
  ["fnInt(sin(X),X,0,π)", ".08610697", false],
  ["X²*X", "125", false],
  ["1 ÷ 3 + 1 ÷ 2", "0.67", false],
  ["100 ÷ 3 × 45", "1,500.00", true],
  ["d/dx(x^3)", "3·x^2", true],
  ["d/dx(sin(x)", "cos(x)", true],
  ["∫(x^2)dx", "x^3/3", true],
  ["solve(x²=2,x)", "x=-1.41421 or x=1.41421", true],
  ["x²=9", "x=3", true],
  ["x²=9", "x=2", false],
  // A model of algebra repeats an equation, with the values that it knows: here x=2, and y=3.
  ["2x+3=7", "2·x+3=7", true],
  ["x+y=10 and x=y+2", "x+y=10 and x=y+2", true],
  ["2x+3=7", "true", false],
  ["2x+3=2x+4", "false", false],
  ["x+y=10 and x=y+2", "x+3=10 and x=5", false],
  // Where f is x² and angles are degrees.
  ["deriv(f(x),x)", "2·x", false],
  ["d/dx(sin(x))", "π·cos(x)/180", false],
])("%s, answered by a model with %s: explained is %s", (entry, answer, expected) => {
  expect(canExplain(entry, answer)).toBe(expected);
});

// At x=1 the derivative 2x−5 is −3, which ⁻2.999999 misses by a millionth; .6666666667 is 2/3
// rounded to its last digit.
test.each([
  ["derivative(x^2-5x,x=1)", "⁻2.999999", true],
  ["derivative(x^2-5x,x=1)", "-3", false],
  ["1/3+1/3", ".6666666667", false],
  ["derivative(x^2)", "2x", false],
])("the exact value of %s and %s differ by more than rounding: %s", (entry, answer, expected) => {
  expect(isEstimate(explain(entry)!.result, answer)).toBe(expected);
});
