/*
 * Enters whole calculator lines and compares what they show, either the text of a value or the
 * kind of an error. The lines run through evaluateSource with one function table that holds the
 * common and the bridge functions, and enter gives each line a new environment unless it is handed
 * one. The later tests call compileFloat, the time budget, the error mapping and the rounding
 * helpers directly.
 */
import { expect, test } from "vitest";
import { snapDecimal } from "../analysis/shortDecimal.ts";
import { isCalcError } from "../errors.ts";
import {
  type CalcEnv,
  commonFunctions,
  compileFloat,
  createEnv,
  evaluateSource,
  FunctionTable,
} from "../language/index.ts";
import { withTimeBudget } from "../timeBudget.ts";
import type { CalcValue } from "../values.ts";
import { toCalcError } from "./errorMapping.ts";
import { polishExtremum } from "./polishExtremum.ts";
import { registerBridgeFunctions } from "./register.ts";

const functions = new FunctionTable(commonFunctions);
// This has to happen before the first line is evaluated, since the environments below are all
// created with this one table.
registerBridgeFunctions(functions);

function textOf(value: CalcValue): string {
  switch (value.k) {
    case "real":
      return value.v.toString();
    case "list":
      return `{${value.v.map(textOf).join(",")}}`;
    case "mat":
      // Rows follow each other without a comma, in the same form as the matrices typed in the
      // tables below.
      return `[${value.v.map((row) => `[${row.join(",")}]`).join("")}]`;
    default:
      // Other kinds of values show only their tag, so a row that yields one by mistake fails with
      // a readable name.
      return value.k;
  }
}

/** What a person reads after entering the line: a value or the kind of an error. */
function enter(line: string, env: CalcEnv = createEnv({ functions })): string {
  // The default environment is created anew for each call, so nothing stored by one row is there
  // for the next.
  try {
    return textOf(evaluateSource(line, env));
  } catch (thrown) {
    if (isCalcError(thrown)) return thrown.kind;
    // Anything but a calculator error is a fault of the program and must not pass for an expected
    // kind.
    throw thrown;
  }
}

// nDeriv is a symmetric difference with step 0.001, so for X³ at 2 it shows 12 + 0.001² =
// 12.000001 and not 12. An equation is solved as the difference of its sides, so X²=2 and X²-2
// have the same root. The sum from 0 to 100001 spans one more than the 100000 allowed and ends in
// DOMAIN.
test.each([
  ["nDeriv(X³,X,2)", "12.000001"],
  ["nDeriv(X²,X,1,0)", "DOMAIN"],
  ["nDeriv(X²,2,1)", "SYNTAX"],
  ["fnInt(X²,X,0,3)", "9"],
  ["fnInt(cos(X),X,0,π)", "0"],
  ["fnInt(1/X,X,0,1)", "DIVIDE BY 0"],
  ["fnInt(e^(-X²),X,-1ᴇ99,1ᴇ99)²", "3.1415926535898"],
  ["fnInt(fnInt(X*T,X,0,1),T,0,2)", "1"],
  ["solve(X²-2,X,1)", "1.4142135623731"],
  ["solve(X²=2,X,1)", "1.4142135623731"],
  ["solve(tan(X),X,2)", "3.1415926535898"],
  ["solve(1.6ᴇ-19-X,X,0)", "0.00000000000000000016"],
  ["solve(e^(X)-1,X,0.5)", "0"],
  ["solve(X²+1,X,0)", "NO SIGN CHG"],
  ["solve(abs(X-5)=X-5,X,7)", "7"],
  ["solve(2(X+1)=2X+2,X,3)", "3"],
  ["solve(1/X+2=1/X+5,X,0)", "NO SIGN CHG"],
  ["solve(8.8X/(X+2300)=8.8,X,0)", "NO SIGN CHG"],
  ["solve(2.3ᴇ-28/(X-3),X,0)", "DOMAIN"],
  ["solve(1/sin(X),X,0)", "NO SIGN CHG"],
  ["solve(sin(X)=X,X,1)", "0"],
  ["solve(cos(X)+1,X,0)", "3.1415926535898"],
  ["solve((X-1)²e^(X),X,0)", "1"],
  ["solve(1ᴇ-12(X²+1),X,5)", "NO SIGN CHG"],
  ["solve(√(2-X²),X,0)", "1.4142135623731"],
  ["solve(cos(X),X,0)", "1.5707963267949"],
  ["solve(1/X+1/(X+7)=1/9,X,1)", "15.156603957914"],
  ["solve((X^4+1)/X^5,X,2)", "NO SIGN CHG"],
  ["solve((cos(X)-X)^(1/3),X,.5)", "0.73908513321516"],
  ["solve(cos(sin(X)/cos(5)),X,2)", "2.6797756330777"],
  ["solve(fnInt(T²,T,0,X)-9,X,1)", "3"],
  ["solve(normalcdf(-1ᴇ99,X)-1,X,1)", "NO SIGN CHG"],
  ["solve(X²-6X+9,X,0)", "3"],
  ["solve(X³-3X²+3X-1,X,5)", "1"],
  ["solve(X²-1ᴇ-20,X,1)", "0.0000000001"],
  ["solve(2X²-.12X+.0018,X,-2)", "0.03"],
  ["solve(1ᴇ6X²-6ᴇ6X+9ᴇ6,X,0)", "3"],
  ["solve((X-1/3)²,X,0)", "0.33333333333333"],
  ["solve(X²-4,X,{-5,0})", "-2"],
  ["solve(X²+1,X,1,{.00001,5})", "NO SIGN CHG"],
  ["solve(X²-4,X,1,{0})", "DIM MISMATCH"],
  ["solve(√(-1-X²),X,1)", "BAD GUESS"],
  ["solve(Y9(X),X,1)", "UNDEFINED"],
  ["fMin((X-1.5)²+3,X,4,0)", "1.5"],
  ["fMax(sin(X),X,0,3)", "1.570796327"],
  ["fMin(abs(X-1)+X/2,X,-1,5)", "1"],
  // Right before a jump, and where a curve ends: both still have the height that was found.
  ["fMin(int(1.7X)-.1X,X,‾1,5)→A:int(1.7A)", "-2"],
  ["fMin(√(5-X²),X,0,5)→A:√(5-A²)<1ᴇ‾5", "1"],
  ["fMin((X-1.23456789ᴇ-6)²,X,0,1ᴇ-5)", "0.00000123456789"],
  ["Σ(A²,A,1,10)", "385"],
  ["sigma(A,A,5,1)", "0"],
  ["sigma(1,A,1ᴇ99,1ᴇ99)", "1"],
  ["sigma(1,A,0,100001)", "DOMAIN"],
  ["sigma(i,A,0,1)", "DATA TYPE"],
])("%s ==> %s", (line, shown) => {
  expect(enter(line)).toBe(shown);
});

// Without a number of successes binompdf lists all of them, from 0 to 2 for two trials. The last
// argument 1 of invNorm asks for the middle area: 0.95 there leaves 0.025 on each side. With 1ᴇ99
// degrees of freedom invT has to agree with the normal distribution in all digits shown.
test.each([
  ["normalcdf(-1ᴇ99,1.96)", "0.97500210485178"],
  ["normalpdf({0,1})", "{0.39894228040143,0.24197072451914}"],
  ["normalpdf(0,0,0)", "DOMAIN"],
  ["invNorm(0.95,0,1,1)", "{-1.9599639845401,1.9599639845401}"],
  ["invNorm(0.5,0,1,3)", "DOMAIN"],
  ["invT(0.975,1ᴇ99)", "1.9599639845401"],
  ["χ²cdf(0,3.841458820694,1)", "0.95"],
  ["binompdf(2,0.5)", "{0.25,0.5,0.25}"],
  ["binompdf(2,0.5,{0,2})", "{0.25,0.25}"],
  ["binompdf(3ᴇ8,0.5)", "INVALID DIM"],
  ["binomcdf(3,0.5,1.5)", "DOMAIN"],
  ["geometpdf(0.5,3)", "0.125"],
])("%s ==> %s", (line, shown) => {
  expect(enter(line)).toBe(shown);
});

// Commands that store a result are followed by a colon and the name of the target, which shows
// what was stored. In the *row+ row, −3 times the first row is added to the second: 3 − 3 = 0 and
// 4 − 6 = −2. Columns of unequal length are filled up with 0, as {4} is beside {1,2,3}.
test.each([
  ["rowSwap([[1,2][3,4]],1,2)", "[[3,4][1,2]]"],
  ["rowSwap([[1,2][3,4]],1,3)", "INVALID DIM"],
  ["row+([[1,2][3,4]],1,2)", "[[1,2][4,6]]"],
  ["*row(2,[[1,2][3,4]],1)", "[[2,4][3,4]]"],
  ["*row+(-3,[[1,2][3,4]],1,2)", "[[1,2][0,-2]]"],
  ["dim(randM(2,3))", "{2,3}"],
  ["randM(100,1)", "INVALID DIM"],
  ["List►matr({1,2,3},{4},[A]):[A]", "[[1,4][2,0][3,0]]"],
  ["List►matr(seq(X,X,1,100),[A])", "INVALID DIM"],
  ["Matr►list([[1,2][3,4]],L1,L2):L2", "{2,4}"],
  ["Matr►list([[1,2][3,4]],2,L1):L1", "{2,4}"],
  ["Matr►list([[1,2][3,4]],3,L1)", "INVALID DIM"],
  ["{1,2}→L1:Fill(1/3,L1):L1", "{0.33333333333333,0.33333333333333}"],
  ["Fill(1,[A])", "UNDEFINED"],
])("%s ==> %s", (line, shown) => {
  expect(enter(line)).toBe(shown);
});

test("a graph can show areas and derivatives whose formula uses the graph's own variable", () => {
  const env = createEnv({ functions });
  expect(compileFloat("fnInt(T²,T,0,X)", env)(3)).toBeCloseTo(9, 9);
  expect(compileFloat("fnInt(X*T,T,0,1)", env)(3)).toBeCloseTo(1.5, 9);
  // X is both the bound variable and the graph's own here: the point is the outer X, 3, while X²
  // is evaluated on both sides of it.
  expect(compileFloat("nDeriv(X²,X,X)", env)(3)).toBeCloseTo(6, 9);
  expect(compileFloat("normalcdf(0,X)", env)(1.96)).toBeCloseTo(0.4750021048518, 12);
  // A compiled function answers an impossible deviation with NaN, where the entered line above
  // ends in DOMAIN.
  expect(compileFloat("normalpdf(X,0,-1)", env)(1)).toBeNaN();
});

test("an evaluation ends when its time is up, however deep the work is hidden", () => {
  // Each sum spans 99999, just within the limit, so only the clock can stop the 10¹⁵ innermost
  // terms of the first line. The other two hide the work in an integral and in a search for a
  // root.
  const endless = [
    "sigma(sigma(sigma(A,A,0,99999),B,0,99999),C,0,99999)",
    "fnInt(sigma(sigma(A*X,A,0,99999),B,0,99999),X,0,1)",
    "solve(fnInt(fnInt(fnInt(√(X*T*A),T,0,1),A,0,1),B,0,X)-1ᴇ9,X,1)",
  ];
  for (const line of endless) {
    const started = Date.now();
    expect(
      withTimeBudget(50, () => enter(line)),
      line,
    ).toBe("ITERATIONS");
    // Far more than the 50 ms of the budget, so that a slow machine doesn't fail the test.
    expect(Date.now() - started).toBeLessThan(2000);
  }
  // The expired budget must not reach beyond its own call.
  expect(enter("sigma(A,A,0,9)")).toBe("45");
});

test("library errors get the calculators' names", () => {
  expect(toCalcError(new RangeError("NO SIGN CHNG")).kind).toBe("NO SIGN CHG");
  // A plain object used as a table of messages would find its inherited constructor under this
  // name.
  expect(toCalcError(new RangeError("constructor")).kind).toBe("DOMAIN");
  expect(toCalcError(new Error("odd")).message).toBe("DOMAIN: odd");
  // A thrown value need not be an Error.
  expect(toCalcError("odd").kind).toBe("DOMAIN");
});

test("computed numbers become the short decimals that they stand for", () => {
  expect(snapDecimal(2.0000000000000004)).toBe(2);
  // toBe tells 0 from −0, so the sign has to go as well.
  expect(snapDecimal(-1e-13)).toBe(0);
  expect(snapDecimal(2 / 3)).toBe(0.666666666667);
  // With a tolerance of 0 nothing may change.
  expect(snapDecimal(Math.PI, 0)).toBe(Math.PI);
  const parabola = (x: number) => (x - 1 / 3) ** 2;
  // The start is about 2.3e-8 off, where the parabola is only about 5e-16 high; the result has to
  // be within 5e-13.
  expect(polishExtremum(parabola, 0.33333331, 0, 1)).toBeCloseTo(1 / 3, 12);
  // Where the function has no values, the start comes back as it was.
  expect(polishExtremum(() => Number.NaN, 0.5, 0, 1)).toBe(0.5);
});

test("what keeps all digits still drops the rounding of doubles", () => {
  // The lines share one environment and run in order, because A and Ans carry over from one to the
  // next.
  const env = createEnv({ functions });
  const answers = ["1/3→A", "Ans-A", "3A-1", "χ²cdf(0,3.841458820694,1)", "Ans-.95"].map((line) =>
    textOf(evaluateSource(line, env, { allDigits: true })),
  );
  // The area comes from doubles, yet it has to be exactly 0.95, or the last difference would show
  // the rounding.
  expect(answers).toEqual([`0.${"3".repeat(32)}`, "0", "0", "0.95", "0"]);
});
