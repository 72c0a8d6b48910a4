/*
 * Fixes what the parser accepts, which tree each text gives and how bad input is refused. Trees
 * are compared through canonicalKey, so an expected tree is written as one string. The first three
 * tests look at parse alone, with and without hooks, while the last sends a value through
 * autoSimplify and toText and back again.
 */
import { expect, test } from "vitest";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { CasError } from "../tree/errors.ts";
import { canonicalKey } from "../tree/identity.ts";
import { toText } from "./linearText.ts";
import { type ParseHooks, parse } from "./parser.ts";

test("statements become raw trees", () => {
  // Each pair holds a text and the key of its raw tree: # marks a number, operators stand before
  // their operands, and ; parts matrix rows. In x||x|=2 the first bar means "such that", because
  // the = comes before it could find a partner; the next two then enclose x.
  const cases: [string, string][] = [
    ["2x", "*(#2,x)"],
    ["xy", "xy"],
    ["-x^2", "*(#-1,^(x,#2))"],
    ["2^3^2", "^(#2,^(#3,#2))"],
    ["2^-1", "^(#2,#-1)"],
    ["x²³", "^(x,#23)"],
    ["√2x", "*(^(#2,#1/2),x)"],
    ["1<x≤3", "and(<(#1,x),≤(x,#3))"],
    ["sin⁻¹(1)+Arcsin(1)", "+(asin(#1),asin(#1))"],
    ["3!%", "*(factorial(#3),#1/100)"],
    ["(n-2)!=6", "=(factorial(+(n,#-2)),#6)"],
    ["n!=6", "≠(n,#6)"],
    ["5 != 6", "≠(#5,#6)"],
    ["30°", "_deg(#30)"],
    ["2𝑖", "*(#2,i)"],
    ["1.5E3", "_dec(#1500)"],
    ["1.5e3", "*(_dec(#3/2),e3)"],
    ["2ᴇ‾3", "_dec(#1/500)"],
    ["1E400", `_dec(#${10n ** 400n})`],
    ["2./x", "_ediv(#2,x)"],
    ["f(x)", "*(f,x)"],
    ["f(x,y)", "_index(f,x,y)"],
    ["m(1,:)", "_index(m,#1,_all())"],
    ["Define f(x)=x*f(x-1)", "_define(f(x),*(x,f(+(x,#-1))))"],
    ["a:=5", "_define(a,#5,_assign)"],
    ["5→a->b", "_store(b,_store(a,#5))"],
    ["DelVar a,b", "_delvar(a,b)"],
    ["m[1,2]:=3", "_setidx(m,{#1,#2},#3)"],
    ["x+y|x=1 and y=2", "_with(+(x,y),and(=(x,#1),=(y,#2)))"],
    ['"a"&"b', '_cat("a","b")'],
    ["1:2:9", "_range(#1,#2,#9)"],
    ["[1 2;3 4]", "[#1,#2;#3,#4]"],
    ["[[1,2],[3,4]]", "[#1,#2;#3,#4]"],
    ["[1 2\n3 4]", "[#1,#2;#3,#4]"],
    ["[1 -2]", "[#1,#-2]"],
    ["[1 - 2]", "[+(#1,#-2)]"],
    ["sin(x", "sin(x)"],
    ["|x-1|*2", "*(abs(+(x,#-1)),#2)"],
    // A bar behind a value: an absolute value, or "such that"
    ["2|x|+1", "+(*(#2,abs(x)),#1)"],
    ["|x-1|+2|x+3|=9", "=(+(abs(+(x,#-1)),*(#2,abs(+(x,#3)))),#9)"],
    ["2||x|-1|", "*(#2,abs(+(abs(x),#-1)))"],
    ["2|when(x>0,x,1)|", "*(#2,abs(when(>(x,#0),x,#1)))"],
    ["[a |b| c]", "[a,abs(b),c]"],
    ["2ln|x|", "*(#2,ln(abs(x)))"],
    ["x|x||x=3", "_with(*(x,abs(x)),=(x,#3))"],
    ["x*y|(x=2)|(y=3)", "_with(_with(*(x,y),=(x,#2)),=(y,#3))"],
    ["x||x|=2", "_with(x,=(abs(x),#2))"],
    ["1−2×3÷4", "+(#1,*(#-1,*(#2,#3,^(#4,#-1))))"],
  ];
  for (const [text, key] of cases) expect(canonicalKey(parse(text)), text).toBe(key);
});

test("a person's function goes before an alias when its arguments fit", () => {
  // d is also an alias of derivative, so the parser counts the arguments first: one fits this
  // hook, two do not and fall back to the alias.
  const hooks: ParseHooks = {
    isUserFn: (name, count) => name === "d" && (count === undefined || count === 1),
  };
  expect(canonicalKey(parse("d(3)", hooks))).toBe("d(#3)");
  expect(canonicalKey(parse("d(x^2,x)", hooks))).toBe("derivative(^(x,#2),x)");
  expect(canonicalKey(parse("a[2]", { isStoredArray: (name) => name === "a" }))).toBe("_index(a,#2)");
  // Without the hook an unknown name before a parenthesis is multiplied, as f(x) above.
  expect(canonicalKey(parse("foo(2)", { isUndefinedFn: () => true }))).toBe("foo(#2)");
});

test("every refused text ends in a message of the engine", () => {
  // 1<x>3 fails because only relations of the same direction chain, which leaves > unread at the
  // end.
  const syntax = [
    "",
    "  ",
    "1<x>3",
    "2+",
    "(1]",
    "a b)",
    "f(x+1):=2",
    "π:=1",
    "#",
    "[]",
    "1 2 +",
    "|2|x|-1|",
    ".",
    "1.2.3",
  ];
  for (const text of syntax) expect(() => parse(text), text).toThrow(new CasError("Syntax error"));
  // Rows of two and one entries are refused since no entry could stand for a block.
  expect(() => parse("[1,2;3]")).toThrow("Dimension error");
  expect(() => parse("1E999999999")).toThrow("Too complex");
  expect(() => parse("(".repeat(100000))).toThrow("Too complex");
  // Each open bracket may start two forms; they must not be tried over and over.
  expect(() => parse(`${"[".repeat(40)}1;+`)).toThrow("Syntax error");
});

test("printed results can be typed back", () => {
  const texts = [
    "-(x+y)*sin(x)",
    "x*(x+1)/y",
    "1/(5*(x+y))",
    "(9*(x+π))/(y+1)",
    "√(x+1)-root(x,3)",
    "(1/2)^x",
    "2*√3/3-1",
    "{1,x<2,[[1,2][3,4]]}",
  ];
  for (const text of texts) {
    const value = autoSimplify(parse(text));
    // Parsing gives a raw tree again, so it must be simplified before the keys can match.
    expect(canonicalKey(autoSimplify(parse(toText(value)))), text).toBe(canonicalKey(value));
  }
});
