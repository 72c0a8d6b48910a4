/*
 * Checks the tree helpers, mostly on parsed expressions: keys and equality, the two sort orders,
 * searching and rebuilding, small integers and settings. Several checks use `toBe` on nodes, so
 * they demand the same object and not just an equal tree.
 */
import { expect, test } from "vitest";
import { toText } from "../text/linearText.ts";
import { parse } from "../text/parser.ts";
import { type Expr, exactNum, flt, matOf, smallInt, sym } from "./expr.ts";
import { ExprMap } from "./exprMap.ts";
import { canonicalKey, sameExpr } from "./identity.ts";
import { factorOrder, termOrder } from "./order.ts";
import { casSettings, withSettings } from "./settings.ts";
import {
  children,
  containsSymbol,
  freeVars,
  isConstant,
  replaceSubexpr,
  substitute,
  withChildren,
} from "./traversal.ts";

test("the canonical key names a tree, and equal trees are found again", () => {
  expect(canonicalKey(parse("x+1"))).toBe("+(x,#1)");
  expect(
    canonicalKey(
      matOf([
        [exactNum(1), exactNum(2)],
        [exactNum(3), exactNum(4)],
      ]),
    ),
  ).toBe("[#1,#2;#3,#4]");
  // The values match, but an exact number and a float are different kinds of node.
  expect(sameExpr(exactNum(-1, 2), flt(-0.5))).toBe(false);
  expect(sameExpr(parse("sin(x)^2/y"), parse("sin(x)^2/y"))).toBe(true);
  const seen = new ExprMap<number>();
  // Fifty keys take the index past its linear search of 8 items, so later lookups go through the
  // hash buckets. `x^33+34` was never stored and must miss.
  for (let i = 0; i < 50; i++) seen.set(parse(`x^${i}+${i}`), i);
  expect([seen.get(parse("x^33+33")), seen.get(parse("x^33+34")), seen.size]).toEqual([33, undefined, 50]);
});

test("a symbol is the same node however many names a long session has used", () => {
  for (let i = 0; i < 3000; i++) sym(`used#${i}`);
  const late = sym("late#1");
  // One shared node per name lets `sameExpr` stop at its first test.
  expect(sym("late#1")).toBe(late);
});

test("sums read in descending degree, products from numbers to powers of e", () => {
  const sorted = (text: string, order: (a: Expr, b: Expr) => number) =>
    text
      .split(" ")
      .map((each) => parse(each))
      .sort(order)
      .map(toText)
      .join(" ");
  const sums = ["x^2 x*y x 1", "x π", "x e^x", "x sin(x)", "x √2 3", "2 3*i", "1/x 1"];
  // Each list is its own expected answer and goes in reversed, so a comparator that answered 0
  // throughout would fail.
  for (const terms of sums) expect(sorted(terms.split(" ").reverse().join(" "), termOrder)).toBe(terms);
  const factors = "3 √2 i π x y x+1 x^2+1 sin(x) e^x";
  expect(sorted(factors.split(" ").reverse().join(" "), factorOrder)).toBe(factors);
});

test("a tree is searched and rebuilt without touching what doesn't change", () => {
  const x = parse("x*y+π*z+e^t");
  expect(freeVars(x)).toEqual(["t", "x", "y", "z"]);
  expect([isConstant(parse("π+e")), isConstant(parse("1+undef")), containsSymbol(x, "π")]).toEqual([
    true,
    false,
    true,
  ]);
  // Object literals inherit a property called `constructor`, so a lookup in one would find
  // something here; the map finds nothing and the tree comes back untouched.
  expect(substitute(x, new Map([["constructor", sym("u")]]))).toBe(x);
  // The product stays `π*2`, since substituting neither reorders nor simplifies.
  expect(toText(substitute(x, new Map([["z", exactNum(2)]])))).toBe("x*y+π*2+e^t");
  expect(toText(replaceSubexpr(parse("sin(x)^2+sin(x)"), parse("sin(x)"), sym("u")))).toBe("u^2+u");
  const matrix = parse("[1,2,3;4,5,6]");
  expect(children(matrix)).toHaveLength(6);
  expect(toText(withChildren(matrix, [...children(matrix)].reverse()))).toBe("[[6,5,4][3,2,1]]");
});

test("small integers are read from exact numbers and floats", () => {
  // 2^60 is refused as an exact integer, while the larger float 1e20 is passed on; 5/2 is refused
  // because it isn't whole.
  expect([exactNum(2n ** 60n), flt(1e20), exactNum(5, 2), exactNum(-7)].map(smallInt)).toEqual([
    null,
    1e20,
    null,
    -7,
  ]);
});

test("settings come back after a callback that fails", () => {
  expect(() =>
    withSettings({ angle: "DEG" }, () => {
      // The message carries the angle seen inside the callback, so the error itself shows that the
      // mode was active.
      throw new Error(casSettings.angle);
    }),
  ).toThrow("DEG");
  expect(casSettings.angle).toBe("RAD");
});
