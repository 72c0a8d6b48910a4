/*
 * Checks angle expansion, collection and the search for shorter forms on expressions parsed from
 * text. Where the exact shape matters the printed result is compared; for larger inputs the value
 * at one fixed point stands in, since many shapes would be right. The search runs with text length
 * as its size and no further normalizing.
 */
import { expect, test } from "vitest";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { toDisplayText } from "../text/linearText.ts";
import { parse } from "../text/parser.ts";
import type { Expr } from "../tree/expr.ts";
import { evalReal } from "../values/evaluate.ts";
import { rewriteSearch } from "./rewriteSearch.ts";
import { trigCollect } from "./trigCollect.ts";
import { trigExpand } from "./trigExpand.ts";

const read = (text: string): Expr => autoSimplify(parse(text));

const POINT = new Map([
  ["x", 0.7],
  ["y", 1.9],
]);

function expectSameValue(a: Expr, b: Expr): void {
  // Eight digits means the two values may differ by less than 5e-9, which leaves room for
  // rounding.
  expect(evalReal(a, POINT)).toBeCloseTo(evalReal(b, POINT), 8);
}

test("sums and multiples of angles are written in the single angles, and collected again", () => {
  // 13 lies just above the largest multiple that is expanded, so sin(13x) must come back whole;
  // cos(x)^13 below does the same for the highest power collected.
  const expanded: [string, string][] = [
    ["sin(2x)", "2·cos(x)·sin(x)"],
    ["cos(x+y)", "cos(x)·cos(y)-sin(x)·sin(y)"],
    ["cos(3x)", "4·(cos(x))^3-3·cos(x)"],
    ["sin(13x)", "sin(13·x)"],
    ["sin(x/2)", "sin(x/2)"],
  ];
  for (const [input, result] of expanded) expect(toDisplayText(trigExpand(read(input))), input).toBe(result);
  const collected: [string, string][] = [
    ["2sin(x)*cos(x)", "sin(2·x)"],
    ["sin(x)^2", "-cos(2·x)/2+1/2"],
    ["sin(x)*sin(y)", "cos(x-y)/2-cos(x+y)/2"],
    ["cos(x)^13", "(cos(x))^13"],
  ];
  for (const [input, result] of collected)
    expect(toDisplayText(trigCollect(read(input))), input).toBe(result);
  for (const input of [
    "tan(2x)",
    "sin(3x-2y)*cos(5x)",
    "sin(x)^5*cos(y)^4+cos(x)*sin(y)",
    "cos(-7x)+tan(x+y)",
  ]) {
    expectSameValue(trigExpand(read(input)), read(input));
    expectSameValue(trigCollect(read(input)), read(input));
  }
});

test("the search keeps the shortest equivalent form", () => {
  const search = (input: string, accept = true): string => {
    const size = (e: Expr) => toDisplayText(e).length;
    return toDisplayText(
      rewriteSearch(
        read(input),
        size,
        (e) => e,
        () => accept,
      ),
    );
  };
  const cases: [string, string][] = [
    ["1-sin(x)^2", "(cos(x))^2"],
    ["cosh(x)^2-sinh(x)^2", "1"],
    ["1+tan(x)^2", "(sec(x))^2"],
    ["tan(x)*cos(x)", "sin(x)"],
    ["x^2-1", "x^2-1"],
  ];
  for (const [input, result] of cases) expect(search(input), input).toBe(result);
  // With every candidate refused the input itself must return, even though sin(x) is shorter.
  expect(search("tan(x)*cos(x)", false)).toBe("cos(x)·tan(x)");
});
