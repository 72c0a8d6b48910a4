/*
 * Checks functions compiled to doubles against expected values, gaps and compile errors. The first
 * test compiles a table of expressions in one environment and only then calls each at its point.
 * The second pins the poles of the tangent in degrees, and the third expects compiling itself to
 * throw, with a kind and a position.
 */
import { expect, test } from "vitest";
import { realValue } from "../values.ts";
import { createEnv } from "./environment.ts";
import { compileFloat, compileFloat2 } from "./floatCompiler.ts";

test("a compiled expression gives the function's value, and NaN where there is none", () => {
  const env = createEnv({ vars: { A: realValue(2) }, lists: { L1: [realValue(5), realValue(6)] } });
  env.yfuncs.Y1 = { src: "2X" };
  env.yfuncs.Y2 = { src: "X+T" };
  const cases: [expression: string, x: number, value: number][] = [
    ["A*X", 3, 6],
    ["X²-2X^3/4", 2, 0],
    ["1/X", 0, Number.NaN],
    ["√(X)", -1, Number.NaN],
    ["X^(1/3)", -8, -2],
    ["X^.5", -4, Number.NaN],
    ["X^X", 0, Number.NaN],
    ["1/(1+e^(-X))", -1000, 0],
    ["1/ln(X)", 0, Number.NaN],
    ["1/log(2,X)", 1, Number.NaN],
    ["√(X)^0", -1, Number.NaN],
    ["X!", 3, 6],
    ["X!", -0.5, Math.sqrt(Math.PI)],
    ["X!", 1e12 + 0.5, Number.NaN],
    ["gcd(X,12)", 18, 6],
    ["gcd(√(X),2)", -1, Number.NaN],
    ["XnCr2", 1e9, 499999999500000000],
    ["√(X)>1", -1, Number.NaN],
    ["L1(X)", 2, 6],
    ["L1(X)", 2.5, Number.NaN],
    ["Y1(X+1)", 3, 8],
    ["min(X,2)+round(X,1)", 1.25, 2.55],
  ];
  const compiled = cases.map(([expression]) => compileFloat(expression, env));
  // Changing A after compiling shows that its value was read then: A*X at 3 must still give 6, not
  // 300.
  env.vars.A = realValue(100);
  cases.forEach(([expression, x, value], index) => {
    const result = compiled[index]!(x);
    if (Number.isNaN(value)) expect(result, `${expression} at ${x}`).toBeNaN();
    else expect(result, `${expression} at ${x}`).toBeCloseTo(value, 9);
  });
  // T is bound by the caller and stays so inside the function that it calls.
  expect(compileFloat("Y2(10)", env, "T")(3)).toBe(13);
  // The second variable is set anew by each call, so 1+2 gives 3 and then 1+5 gives 6.
  const plane = compileFloat2("X+Y", env);
  expect([plane(1, 2), plane(1, 5)]).toEqual([3, 6]);
});

test("tan has gaps exactly at its poles in degrees", () => {
  const tan = compileFloat("tan(X)", createEnv({ angle: "DEG" }));
  // −270 % 180 is −90, whose size is half of 180, so it is a pole just like 90.
  expect([tan(90), tan(-270), tan(45), tan(89.9999) > 5e5]).toEqual([
    Number.NaN,
    Number.NaN,
    1 - 2 ** -53,
    true,
  ]);
});

test("what has no double version fails while compiling, with its place", () => {
  const env = createEnv();
  // Y1 refers to itself, so the nesting limit has to end its compiling. The expected position 2 is
  // that of the reference in 1+Y1, not a place inside Y1's own text.
  env.yfuncs.Y1 = { src: "Y1" };
  env.yfuncs.Y2 = { src: "1+" };
  // 9⁵ references would fill the memory.
  for (let n = 4; n < 9; n++) env.yfuncs[`Y${n}`] = { src: `${`Y${n + 1}+`.repeat(9)}1` };
  env.yfuncs.Y9 = { src: "X" };
  const cases: [string, string, number][] = [
    ["1+gcd(X)", "ARGUMENT", 2],
    ["min(X)", "DATA TYPE", 0],
    ['"ABC"', "DATA TYPE", 0],
    ["2∠X", "DATA TYPE", 1],
    ["1+Y1", "INVALID", 2],
    ["1+Y2", "SYNTAX", 2],
    ["Y3", "UNDEFINED", 0],
    ["Y4", "INVALID", 0],
  ];
  for (const [expression, kind, pos] of cases) {
    expect(() => compileFloat(expression, env)).toThrow(expect.objectContaining({ kind, pos }));
  }
});
