/*
 * Checks expansion, common denominators, cancelling, partial fractions, proper fractions and the
 * linear solver behind partial fractions. Most cases are pairs of input and expected text, so they
 * fix the order of terms and the placing of signs as well as the value. Several rows expect the
 * input back unchanged and mark where a command declines to act.
 */
import { expect, test } from "vitest";
import { rat, ratText } from "../numbers/rational.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { toText } from "../text/linearText.ts";
import { parse } from "../text/parser.ts";
import type { Expr } from "../tree/expr.ts";
import { expandExpr } from "./expand.ts";
import { numDen } from "./numDen.ts";
import { expandCommand, solveRationalLinear } from "./partialFractions.ts";
import { properFraction } from "./properFraction.ts";
import {
  cancelCommonFactor,
  combineSameDenominator,
  commonDenominator,
  togetherCancel,
} from "./rationalExpressions.ts";

/**
 * Commands get simplified trees, so the expected text shows simplification and command together.
 */
const read = (text: string): Expr => autoSimplify(parse(text));

function check(
  command: (e: Expr) => Expr | readonly Expr[],
  cases: readonly (readonly [string, string])[],
): void {
  for (const [input, result] of cases) {
    const answer = command(read(input));
    // A single expression has a `k`; a pair from `numDen` or `togetherCancel` is an array and is
    // written as "numerator : denominator". The input serves as the message, to tell which row
    // failed.
    expect("k" in answer ? toText(answer) : answer.map(toText).join(" : "), input).toBe(result);
  }
}

const sumOfPowers = (name: string): string =>
  Array.from({ length: 30 }, (_, k) => `${name}^${k + 1}`).join("+");

test("products and powers are multiplied out within bounds", () => {
  // The last two rows lie beyond the bounds and stay as they are; the seven-term sum to the 12th
  // power would alone have 18564 terms.
  check(expandExpr, [
    ["(x+1)^2", "x^2+2*x+1"],
    ["(a+b)*(a-b)*(c+1)", "a^2*c-b^2*c+a^2-b^2"],
    ["sin((x+1)^2)", "sin(x^2+2*x+1)"],
    ["x=(a+b)^2", "x=a^2+2*a*b+b^2"],
    ["√(x+1)*(y*√(x+1)+1)", "x*y+y+√(x+1)"],
    ["(x+1)^65", "(x+1)^65"],
    ["y*(a+b+c+d+f+g+h)^12", "y*(a+b+c+d+f+g+h)^12"],
  ]);
  // Three sums of 30 terms would give 27000 products. `toBe` demands the very same object back,
  // not just an equal one.
  const large = read(`(${sumOfPowers("x")})*(${sumOfPowers("y")})*(${sumOfPowers("z")})`);
  expect(expandExpr(large)).toBe(large);
});

test("one denominator, in lowest terms for one variable", () => {
  check(numDen, [
    ["1/x+1/y", "x+y : x*y"],
    ["x/2+1/3", "3*x+2 : 6"],
    ["1/x+1/(x+1)", "2*x+1 : x*(x+1)"],
    ["a/(b*c^2)-1/(b^3*c)", "a*b^2-c : b^3*c^2"],
  ]);
  // Cancelling works for one variable, so (x^2-y^2)/(x-y) keeps its common factor.
  check(togetherCancel, [
    ["(x^2-1)/(x^2+2x+1)", "x-1 : x+1"],
    ["(x^2-1)/(x-1)", "x+1 : 1"],
    ["(x/2-1/3)/(1-x)", "-3*x+2 : 6*x-6"],
    ["(x^2-y^2)/(x-y)", "x^2-y^2 : x-y"],
    ["1/(1+1/x)", "x : x+1"],
    ["(1/x+1/y)^2", "x^2+2*x*y+y^2 : x^2*y^2"],
  ]);
  // The denominator is multiplied out here, while `numDen` above leaves x*(x+1) as a product.
  check(commonDenominator, [
    ["1/x+1/(x+1)", "(2*x+1)/(x^2+x)"],
    ["y=1/a+1/b", "y=(a+b)/(a*b)"],
  ]);
  check(cancelCommonFactor, [
    ["1/(x^2+1)", "1/(x^2+1)"],
    ["(x^2-1)/(x-1)", "x+1"],
    ["(1+1/x)/(1-1/x)", "(x+1)/(x-1)"],
  ]);
  check(combineSameDenominator, [
    ["a/(x+1)+b/(x+1)", "(a+b)/(x+1)"],
    ["a/(x+1)+b/x", "a/(x+1)+b/x"],
  ]);
});

test("partial fractions and proper fractions", () => {
  // A squared factor gets a fraction for each of its powers, and 1/(x*y) stays whole because two
  // variables leave none to choose.
  check(expandCommand, [
    ["1/(x^2-1)", "1/(2*(x-1))-1/(2*(x+1))"],
    ["x^3/(x^2-1)", "x+1/(2*(x-1))+1/(2*(x+1))"],
    ["(3x+5)/((x-1)^2*(x^2+1))", "(5*x/2-3/2)/(x^2+1)+4/(x-1)^2-5/(2*(x-1))"],
    ["1/(x*y)", "1/(x*y)"],
  ]);
  check(properFraction, [
    ["(x^2+1)/(x-1)", "2/(x-1)+x+1"],
    ["(x^2-1)/(x-1)", "x+1"],
    ["7/2", "3+1/2"],
    ["-7/2", "-3-1/2"],
    ["1/2", "1/2"],
    ["4", "4"],
  ]);
  // The variable has to be named, since x and y both occur; y then goes into the coefficients and
  // the symbolic division is used.
  check((e) => properFraction(e, "x"), [["(x^2+y)/(x+y)", "(y^2+y)/(x+y)+x-y"]]);
});

test("linear systems over the rationals", () => {
  const solve = (rows: number[][], b: number[]) =>
    solveRationalLinear(
      rows.map((row) => row.map((c) => rat(c))),
      b.map((c) => rat(c)),
    )?.map(ratText);
  // The zero in the first pivot place forces a swap of rows: 2·y = 1 gives y = 1/2, and 3·x + y =
  // 1 gives x = 1/6.
  expect(
    solve(
      [
        [0, 2],
        [3, 1],
      ],
      [1, 1],
    ),
  ).toEqual(["1/6", "1/2"]);
  // The second row is twice the first, so one unknown stays open. The solver answers null, which
  // `?.` in `solve` turns into undefined.
  expect(
    solve(
      [
        [1, 2],
        [2, 4],
      ],
      [1, 2],
    ),
  ).toBeUndefined();
});
