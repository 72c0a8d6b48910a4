/*
 * Tests the evaluator from entry line to displayed text. Most tests are tables that map a line to
 * what the screen shows, or to an error kind with its position, and run each line in an
 * environment of its own. Others share one environment on purpose, to check what persists between
 * lines. The plain import of the built-ins matters: it fills the common function table that a new
 * environment uses by default.
 */
import { expect, test } from "vitest";
import { formatValue } from "../display/numberFormat.ts";
import { isCalcError } from "../errors.ts";
import { realValue, withDigits } from "../values.ts";
import "./builtIns.ts";
import type { CalcEnv } from "./environment.ts";
import { createEnv } from "./environment.ts";
import { evaluateSource } from "./evaluator.ts";
import { expectReal } from "./expectations.ts";
import { compileFloat } from "./floatCompiler.ts";
import type { EagerFunctionSpec } from "./registry.ts";
import { commonFunctions, FunctionTable } from "./registry.ts";

/** What the screen shows with all stored digits, or the error and its place. */
function show(line: string, env: CalcEnv = createEnv()): string {
  try {
    return formatValue(evaluateSource(line, env), { digits: 14, leadingZero: true });
  } catch (thrown) {
    // The position is a zero-based offset into the line: "1+2/0" fails at 3, the division sign.
    if (isCalcError(thrown)) return `${thrown.kind} ${thrown.pos}`;
    // Anything but a calculator error is a defect in the program, so it must fail the test and not
    // become text.
    throw thrown;
  }
}

function expectLines(lines: Readonly<Record<string, string>>, settings: Partial<CalcEnv> = {}): void {
  // A new environment per line keeps stores and Ans from leaking into the next one. Comparing
  // whole objects reports all wrong lines at once.
  const shown = Object.keys(lines).map((line) => [line, show(line, createEnv(settings))]);
  expect(Object.fromEntries(shown)).toEqual(lines);
}

test("precedence is that of the handheld calculators", () => {
  expectLines({
    "-2²": "-4",
    "2^-10": "9.765625E-4",
    "2^-1": "0.5",
    "4^-1.5": "0.125",
    "2^3^2": "512",
    "e^2^3=e^(8)": "1",
    "6/2(1+2)": "9",
    "2‾3": "-6",
    "√4+5": "7",
    "2(3+4→A": "14",
    "3 10^(8": "300000000",
    "2³ √(4": "16",
    "3! =5": "0",
    "3!=5": "1",
    "3ˣ√(‾8": "-2",
    "5nCr2*3": "30",
    ":::7": "7",
    "1⌟2": "SYNTAX 1",
  });
  // The same lines under other parse options: 6/2(1+2) is now 6/(2·3) = 1 instead of 9, and 2^3^2
  // is (2^3)^2 = 64 instead of 512.
  expectLines({ "6/2(1+2)": "1", "2^3^2": "64" }, { parse: { powAssoc: "left", implicitHigher: true } });
  // In textbook mode ⌟ builds fractions and mixed numbers. A power binds tighter than the bar:
  // -1⌟2⌟4^2*8 reads 4^2 = 16 first, then 1 2/16 = 1.125, times 8, negated.
  expectLines(
    {
      "3⌟4/3⌟4": "1",
      "-1⌟2⌟4^2*8": "-9",
      "1⌟‾2": "-0.5",
      "1⌟2⌟3⌟4": "SYNTAX 5",
      "2‾3": "SYNTAX 1",
      "2*‾3": "-6",
    },
    { parse: { powAssoc: "right", implicitHigher: false, textbook: true } },
  );
});

test("a failure names the innermost place that failed", () => {
  expectLines({
    "": "SYNTAX 0",
    "1.2.3": "SYNTAX 3",
    "(1+2)3)": "SYNTAX 6",
    "5→2": "SYNTAX 2",
    "1+2/0": "DIVIDE BY 0 3",
    "5+sin({1,ln(0)})": "DOMAIN 9",
    "L1(1,2)": "ARGUMENT 0",
    "gcd(1.5,3)": "DOMAIN 0",
    "sin(1,2)": "ARGUMENT 0",
    "Y1(3)": "UNDEFINED 0",
    '"A"+1': "DATA TYPE 3",
  });
  // Such deep nesting must end in a calculator error of either kind. A native stack overflow would
  // be rethrown by `show` and fail here.
  expect(show("(".repeat(20000))).toMatch(/^(INVALID|SYNTAX)/);
});

test("rounding inside a computation never shows", () => {
  // The two long sine arguments mark the boundary: π written with 14 digits counts as π and gives
  // 0, while one digit fewer leaves a genuine difference of about 7.9E-13 that must stay visible.
  expectLines({
    "1/3*3-1": "0",
    "1/3+1/3+1/3=1": "1",
    "int(125^(1/3))": "5",
    "fPart(1/3*3)": "0",
    "√(2)²=2": "1",
    "sin(1)²+cos(1)²-1": "0",
    "4tan⁻¹(1)-π": "0",
    "sin(π)": "0",
    "sin(3.1415926535898)": "0",
    "sin(3.141592653589)": "7.9323846264338E-13",
    "sin(411557987)": "2.5367160519637E-9",
    "ln(1/3*3)": "0",
    "acos(1/3*3)": "0",
    "acosh(1/3*3)": "0",
    "sin(ᴇ‾30)": "1E-30",
    "(-8)^(1/3*3)": "-8",
    "round(2.5,0)": "3",
    "round(‾2.5,0)": "-3",
    "remainder(‾7,3)": "-1",
    "int(‾2.7)": "-3",
    "seq(X,X,0,2,2/3)": "{0 0.66666666666667 1.3333333333333 2}",
  });
});

test("powers, roots and logarithms outside the real numbers", () => {
  // Results are checked again when they are rounded to 14 digits: 1+9.99999999999999ᴇ99 only
  // reaches 1E100 by that rounding, yet it must overflow. Too small a result becomes 0 without an
  // error.
  expectLines({
    "0^0": "DOMAIN 1",
    "0^‾1": "DIVIDE BY 0 1",
    "(‾8)^(1/3)": "-2",
    "(‾8)^(2/3)": "4",
    "(‾8)^.5": "NONREAL ANS 4",
    "√(‾4)": "NONREAL ANS 0",
    "(1+i)²": "2i",
    "9.9ᴇ99*2": "OVERFLOW 6",
    "1+9.99999999999999ᴇ99": "OVERFLOW 1",
    "ᴇ‾99/10": "0",
    "69!": "1.7112245242814E98",
    "70!": "OVERFLOW 2",
    ".5!-√(π)/2": "0",
    "(‾1)!": "DOMAIN 4",
    "52nCr5": "2598960",
    "atanh(1)": "DOMAIN 0",
  });
  expectLines(
    { "√(‾4)": "2i", "ln(‾1)": "3.1415926535898i", "(‾8)^.5": "2.8284271247462i", "√(3+4i)": "2+i" },
    { complex: "a+bi" },
  );
});

test("a number that only a search for a root may use is out of range again behind it", () => {
  // The order matters: evaluating with 60 digits puts ᴇ150 and ᴇ149 into the evaluator's cache of
  // literals. The next line then shows that a cached literal is still checked against the normal
  // range.
  withDigits(60, () => expect(show("ᴇ150/ᴇ149")).toBe("10"));
  expect([show("ᴇ150/ᴇ149"), show("ᴇ‾150*ᴇ99")]).toEqual(["OVERFLOW 0", "0"]);
});

test("angles in degrees are exact", () => {
  // 1/3*270 is not exactly 90 in decimals but must still hit the pole of the tangent. The tiny
  // sine shows the opposite limit: a small angle must not be flattened to 0.
  expectLines(
    {
      "sin(30)": "0.5",
      "sin(180)": "0",
      "sin(‾4ᴇ‾36)": "-6.9813170079773E-38",
      "cos(‾270)": "0",
      "cos(450)": "0",
      "tan(45)": "1",
      "tan(‾270)": "DOMAIN 0",
      "tan(1/3*270)": "DOMAIN 0",
      "asin(0.5)": "30",
      "sin(60)-√(3)/2": "0",
      "2∠90": "2i",
      "12°30'15\"": "12.504166666667",
      "sin({0,90})": "{0 1}",
      "angle(‾1)": "180",
    },
    { angle: "DEG" },
  );
  // In radians the pole raises an error only with this setting, whereas the degree lines above
  // fail without it.
  expect(show("tan(π/2)", createEnv({ tanPoleError: true }))).toBe("DOMAIN 0");
});

test("lists, matrices and strings", () => {
  // [[1/3,1][1,3]] must count as singular although 1/3 is rounded, while a matrix with entries as
  // far apart as 1E30 and 1 must still be inverted.
  expectLines({
    "{1,2,3}+10": "{11 12 13}",
    "{1,2}+{1,2,3}": "DIM MISMATCH 5",
    "L1+1": "INVALID DIM 2",
    "[[1,2][3,4]]^-1*[[1,2],[3,4]]": "[[1 0]\n [0 1]]",
    "[[1,2][2,4]]⁻¹": "SINGULAR MAT 12",
    "[[ᴇ30]]⁻¹": "[[1E-30]]",
    "[[ᴇ30,0][0,1]]⁻¹": "[[1E-30 0]\n [    0 1]]",
    "[[1/3,1][1,3]]⁻¹": "SINGULAR MAT 14",
    "[[1,2][3,4]]^256": "DOMAIN 12",
    "[[1,2]]*[[1,2]]": "DIM MISMATCH 7",
    "det([[1,2][3,4]])": "-2",
    "rref([[1,2,3][4,5,6]])": "[[1 0 -1]\n [0 1  2]]",
    "ref([[1,2,3][4,5,6]])": "[[1 1.25 1.5]\n [0    1   2]]",
    "identity(0)": "INVALID DIM 0",
    "augment(identity(60),identity(60))": "INVALID DIM 0",
    "cumSum([[1,2][3,4]])": "[[1 2]\n [4 6]]",
    "ΔList({1,4,9})": "{3 5}",
    "sum({1,2,3,4},2,3)": "5",
    "seq(X²,X,1,5)": "{1 4 9 16 25}",
    "seq(X,X,1,1000)": "INVALID DIM 0",
    "sortA({3,1,2})": "{1 2 3}",
    "median({1,2,3},{1,0,5})": "3",
    "median({1,2,3,4})": "2.5",
    "variance({1,2,3,4})": "1.6666666666667",
    "stdDev({5})": "DOMAIN 0",
  });
  // The joined string would have 80,000 characters, above the limit of 65,535. Position 4 is the
  // plus sign.
  expect(show("Str1+Str1", createEnv({ strs: { Str1: "A".repeat(40_000) } }))).toBe("MEMORY 4");
});

test("what a line stores stays, also when a later part fails", () => {
  // All lines share this environment, so their order is part of the test: 5→L1(1) must survive the
  // failing store behind it, and X must still be 4 after the sequence that bound it fails.
  const env = createEnv();
  const journey: [string, string][] = [
    ["1→A:A+1", "2"],
    ["Ans*10", "20"],
    ["5→L1(1):7→L1(3)", "INVALID DIM 9"],
    ["L1", "{5}"],
    ["3→dim(L1)", "3"],
    ["{3,1,2}→L1:{30,10,20}→L2:sortA(L1,L2):L2", "{10 20 30}"],
    ["{2,2}→dim([A]):9→[A](2,1)", "9"],
    ["[A]", "[[0 0]\n [9 0]]"],
    ["{1.5,2}→dim([A])", "INVALID DIM 7"],
    ['"X²"→Y1:4→X:Y1(3)+X', "13"],
    ["Y1({1,2})", "{1 4}"],
    ['"Y2+1"→Y2:2+Y2', "INVALID 12"],
    ['"1+"→Y3:2+Y3', "SYNTAX 10"],
    ["seq(ln(X),X,0,1)", "DOMAIN 4"],
    ["X", "4"],
    ["1/3→B:B*3", "0.99999999999999"],
    ["5→rand:rand→C:5→rand:C=rand", "1"],
  ];
  expect(journey.map(([line]) => [line, show(line, env)])).toEqual(journey);
  // The last statement reads the 2 before it as Ans, but afterwards Ans is again the 1 left by the
  // last line of the journey.
  evaluateSource("1:2:Ans+1", env, { setAns: false });
  expect(show("Ans", env)).toBe("1");
});

test("random numbers stay inside their limits", () => {
  const env = createEnv();
  const draws = evaluateSource("randInt(5,1,200)", env);
  const numbers =
    draws.k === "list" ? draws.v.map((item) => (item.k === "real" ? item.v.toNumber() : 0)) : [];
  // The limits were given in reverse order. Equality with the full set shows that both ends can be
  // drawn and nothing lies outside; an item that isn't real was turned into 0 and would fail here.
  expect([...new Set(numbers)].sort()).toEqual([1, 2, 3, 4, 5]);
  expectLines({ "rand(0)": "DOMAIN 0", "randBin(0,.5)": "DOMAIN 0", "randBin(ᴇ12,.5)": "DOMAIN 0" });
});

test("what a model adds or replaces stays its own, in graphs too", () => {
  // The new table builds on the common one: iPart is still found, although only int and tens are
  // registered here.
  const functions = new FunctionTable(commonFunctions);
  const tens: EagerFunctionSpec = {
    min: 1,
    max: 1,
    impl: ([x]) => realValue(expectReal(x).div(10).floor().times(10)),
  };
  functions.registerFunctions({ int: tens, tens });
  const env = createEnv({ functions });
  expect(["int(47)", "tens(47)", "iPart(4.7)"].map((line) => show(line, env))).toEqual(["40", "40", "4"]);
  // The default environment still has the ordinary int, and tens is unknown there.
  expect(["int(47)", "tens(47)"].map((line) => show(line))).toEqual(["47", "SYNTAX 0"]);
  // The float compiler must refuse a replaced int, since using its ordinary meaning would make a
  // graph disagree with the evaluator. With the common table it compiles.
  expect(() => compileFloat("int(X)", env)).toThrow();
  expect(compileFloat("int(X)", createEnv())(4.7)).toBe(4);
});
