import { expect, test } from "vitest";
import { analyzeDocument } from "../analysis/index.ts";
import { newExprItem } from "../document/items.ts";
import { userFunctionSignatures } from "../language/index.ts";
import { lineHint } from "./lineHint.ts";

/** The hint for the first line. */
function hintFor(...texts: readonly string[]): string {
  const items = texts.map((text, index) => newExprItem(text, [], { id: String(index) }));
  const { byId } = analyzeDocument({ items, settings: { deg: false, grid: true, axes: true } });
  const hint = lineHint(texts[0]!, byId.get("0")!, new Set(userFunctionSignatures(texts).keys()));
  return hint ? [hint.key.replace("grapher.hint.", ""), ...Object.values(hint.vars ?? {})].join(" ") : "";
}

test.each([
  ["y=0,5x", "decimal"],
  ["y=sin(0,5x)", "decimal"],
  ["S=(0,5,2)", "decimal"],
  ["y=f(1,2)+k", ""],
  ["y=(x-1,5)^2", "decimal"],
  ["(x-1,5)^2+(y-2)^2=4", "decimal"],
  ["y=x^2{0,5<x<2}", "decimal"],
  ["y_1~0,5x_1+b", "decimal"],
  ["y=(1,5)", ""],
  ["y=0,5x+*2", ""],
  ["y=sen(x)", "trig"],
  ["y=2tg(x)", "trig"],
  ["(t g, t)", ""],
  ["x^2+y^2=r^2", "radius"],
  ["r=2", ""],
  ["f(x)=a(x-d)^2+e", "euler"],
  ["e=2", "euler"],
  ["y=a*e^x", ""],
  ["y=e x", ""],
  ["f(u)=u+e", ""],
  ["S(2|-1)", "point S=(2, -1)"],
  ["S(2,5;-1)", "point S=(2.5, -1)"],
  ["S(2,-1)", "point S=(2, -1)"],
  ["P_1=(2|-1)", "point P_1=(2, -1)"],
  ["(2 ; -1)", "point (2, -1)"],
  ["S(2|f(2))", "point S=(2, f(2))"],
  ["y=max(x;2)", ""],
  ["y=|x|+(|x-1|)k", ""],
])("the hint for %s is %j", (text, hint) => {
  expect(hintFor(text)).toBe(hint);
});

test("letters that have a value, and functions with two inputs, are what they are", () => {
  expect(hintFor("f(x)=a(x-1)+e", "a=1")).toBe("euler");
  expect(hintFor("F(1,2)+k", "F(a,b)=a+b")).toBe("");
});
