/*
 * Checks the printed result of factoring, from parsing through simplifying to display text, so a
 * change in the order of factors fails just as a wrong factor does. The tables pair an input with
 * its exact text. The first two leave the variable out and so stay with rational factors, while
 * the last names x. The solveZero module is imported without bindings, just to have it run.
 */
import { expect, test } from "vitest";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import "../solve/solveZero.ts";
import { toDisplayText } from "../text/linearText.ts";
import { parse } from "../text/parser.ts";
import { factorExpr } from "./factorExpr.ts";
import type { FactorDomain } from "./factorOver.ts";

/**
 * The input is simplified before factoring, so factorExpr sees the simplifier's form and not the
 * text as typed.
 */
function factored(input: string, x?: string, domain?: FactorDomain): string {
  return toDisplayText(factorExpr(autoSimplify(parse(input)), x, domain));
}

test("factors come out in their order of printing", () => {
  const cases: [string, string][] = [
    ["12", "2^2·3"],
    ["-1/12", "-1/(2^2·3)"],
    ["1", "1"],
    ["0", "0"],
    ["x^2-5x+6", "(x-2)·(x-3)"],
    ["x^4-1", "(x-1)·(x+1)·(x^2+1)"],
    ["6x^2+5x+1", "(3·x+1)·(2·x+1)"],
    ["2x+4", "2·(x+2)"],
    ["-x-1", "-(x+1)"],
    ["x^4+1", "x^4+1"],
    ["x^2-2", "x^2-2"],
    ["x+sin(x)", "x+sin(x)"],
    ["(x^2-1)/(x^2+2x+1)", "(x-1)/(x+1)"],
    ["x^2-x=x", "x·(x-1)=x"],
  ];
  // The input is passed to expect as a message as well, which tells the failing row of the table.
  for (const [input, result] of cases) expect(factored(input), input).toBe(result);
});

test("polynomials in several variables", () => {
  const cases: [string, string][] = [
    ["x^2-y^2", "(x-y)·(x+y)"],
    ["x^2*y-y", "y·(x-1)·(x+1)"],
    ["6x^2*y^3-9x*y^2", "3·x·y^2·(2·x·y-3)"],
    ["x^2*y+x*y^2+x+y", "(x+y)·(x·y+1)"],
    ["x^4*y^4-1", "(x·y-1)·(x·y+1)·(x^2·y^2+1)"],
    ["x^2+2x*y+y^2-z^2", "(x+y+z)·(x+y-z)"],
    ["(x+y+z)^3*(x-y)", "(x+y+z)^3·(x-y)"],
    ["x^2+y^2+z^2-1", "x^2+y^2+z^2-1"],
    ["(x^2-y^2)/(x-y)", "x+y"],
    ["(a*x+b*x)/(a^2+2a*b+b^2)", "x/(a+b)"],
  ];
  for (const [input, result] of cases) expect(factored(input), input).toBe(result);
});

// An undefined domain lets the default apply, and that is "real" once x is given. The same x^4-2
// therefore keeps the factor x^2+√2 in one row and falls into four linear factors under "complex".
test("a named variable allows square roots, the complex command also i", () => {
  const cases: [string, FactorDomain | undefined, string][] = [
    ["x^2-2", undefined, "(x-√2)·(x+√2)"],
    ["(2x^2-1)^2", undefined, "4·(x-√2/2)^2·(x+√2/2)^2"],
    ["x^2+1", undefined, "x^2+1"],
    ["x^4+1", undefined, "(x^2+√2·x+1)·(x^2-√2·x+1)"],
    ["x^4-2", undefined, "(x-root(2,4))·(x+root(2,4))·(x^2+√2)"],
    ["x^4-2", "complex", "(x+root(2,4)·i)·(x-root(2,4)·i)·(x-root(2,4))·(x+root(2,4))"],
    // Its roots are known, but not their real parts.
    ["x^4+2x^2+3", undefined, "x^4+2·x^2+3"],
    ["x^2+1", "complex", "(x+i)·(x-i)"],
    ["3x^2+3x+3", "complex", "3·(x+1/2+√3·i/2)·(x+1/2-√3·i/2)"],
  ];
  for (const [input, domain, result] of cases) expect(factored(input, "x", domain), input).toBe(result);
});
