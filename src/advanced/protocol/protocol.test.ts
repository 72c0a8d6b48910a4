/*
 * Checks the way of a line to the advanced engine and of its answer back, without starting a
 * worker. Lines are built into requests in a context filled by real definitions, and the trees are
 * compared with ones parsed from the input notation. Hand-made trees then probe the limits of
 * validation from both sides, and malformed answers show what normalizing makes of them. Refusals
 * are compared as short texts made of a code and its detail.
 */
import { expect, test } from "vitest";
import { evaluateText, newContext, parse, toDisplayText } from "../../cas/index.ts";
import { buildAdvRequest } from "./buildRequest.ts";
import { exprToWire, isPlainDisplayable, wireToExpr } from "./expressions.ts";
import type { WireNode } from "./records.ts";
import { normalizeAdvResult } from "./result.ts";
import { AdvValidationError, validateAdvRequest } from "./validate.ts";

/**
 * Takes text as well, since a JavaScript number can't hold hundreds of digits exactly.
 */
const whole = (n: number | string): WireNode => ({ k: "num", n: String(n), d: "1" });
const x: WireNode = { k: "sym", s: "x" };

/**
 * Gives "accepted", or code and detail such as "function foo". Other errors come out as their own
 * text, so a syntax error can't pass for a refusal.
 */
function codeOf(action: () => unknown): string {
  try {
    action();
    return "accepted";
  } catch (failure) {
    if (!(failure instanceof AdvValidationError)) return String(failure);
    return [failure.code, failure.detail].filter(Boolean).join(" ");
  }
}

/**
 * The definitions run in order in one context, so a later one can use an earlier one.
 */
function contextAfter(definitions: readonly string[]) {
  const context = newContext();
  for (const definition of definitions) evaluateText(definition, context);
  return context;
}

/**
 * After definitions in the notebook, the tree that is sent for a line (in the notation of the input language), the
 * functions sought and what they depend on.
 */
const lines = `
dsolve(y''+y=0, y(x)) ==> dsolve(_prime(_prime(y))+y=0, y(x)) # y/x
y'=y ==> _prime(y)=y # y/x
x'(t)=x ==> _dval(x(t),1)=x # x/t
f(x) ==> f*x # /x
dsolve(y''=y, y(t), y(0)=1 and y'(0)=0) ==> dsolve(_prime(_prime(y))=y, y(t), y(0)=1 and _dval(y(0),1)=0) # y/t
f(x):=2x ; dsolve(y'=f(x)*y, y(x)) ==> dsolve(_prime(y)=(2x)*y, y(x)) # y/x
f(x):=2x ; dsolve(f'=f, f(x)) ==> dsolve(_prime(f)=f, f(x)) # f/x
a:=2 ; integral(a*x, x) ==> integral(2*x, x) # /x
k:=5 ; n:=3 ; sum(k^2, k, 1, n) ==> sum(k^2, k, 1, 3) # /x
f(t):=t^2+1 ; f(f(3)) ==> (3^2+1)^2+1 # /x
f(x):=integral(x^x,x) ; f(3) ==> _with(integral(x^x,x), x=3) # /x
erf(x) ==> erf(x) # /x
k:=2 ; m:=[[1,2],[3,4]] ; m[k,1]*m[1,2] ==> 3*2 # /x
`;

// Each row splits into line, expected tree and unknowns. "y/x" means that y is sought and depends
// on x; "/x" means that nothing is sought and `ivar` is x.
test.each(
  lines
    .trim()
    .split("\n")
    .map((line) => line.split(/ ==> | # /) as [string, string, string]),
)("%s is sent as %s", (line, tree, unknown) => {
  // Reversing puts the line itself first, whatever the number of definitions before it; they are
  // turned back into their written order below.
  const [text = "", ...definitions] = line.split(" ; ").reverse();
  const { req } = buildAdvRequest(text, contextAfter(definitions.reverse()));
  // The hook makes the parser read every unknown name before a parenthesis as a call, so that
  // `_prime(y)` and `y(x)` don't become products. Where a product is expected, the row writes it
  // out, as in f*x.
  expect(req.tree).toEqual(exprToWire(parse(tree, { isUndefinedFn: () => true })));
  expect(`${req.funcs.join()}/${req.ivar}`).toBe(unknown);
});

// The two `dsolve` rows store into the function sought and into its variable. The recursive f
// never reaches an end, so its expansion stops at the nesting limit. The last row fails in the
// parser, before any validation.
test.each([
  ["foo(x)", "function foo"],
  ["foo(x, 2)", "function foo"],
  ["define f(x)=x^2", "statement"],
  ["delvar a", "statement"],
  ["1→a→b", "statement"],
  ["y := dsolve(y'=y, y(t))", "statement"],
  ["t := dsolve(y'=y, y(t))", "statement"],
  ["f(x):=f(x-1) ; f(2)", "deep"],
  ["1+", "CasError: Syntax error"],
])("%s is refused", (line, code) => {
  const [text = "", ...definitions] = line.split(" ; ").reverse();
  expect(codeOf(() => buildAdvRequest(text, contextAfter(definitions)))).toBe(code);
});

test("a line names what it stores and what it waits for", () => {
  const build = (text: string) => buildAdvRequest(text, newContext(), { pending: new Set(["a", "ab"]) });
  expect(build("x := integral(a*sin(x), x)")).toMatchObject({ store: "x", waiting: ["a"] });
  // Both names are pending, but only those that the line uses are waited for.
  expect(build("2x → c")).toMatchObject({ store: "c", waiting: [] });
  expect(build("ab(x+1)").waiting).toEqual(["ab"]);
  // It may turn out to be a matrix.
  expect(build("ab[2,1]+{1,2}[a]").waiting).toEqual(["a", "ab"]);
});

test("equal lines in equal notebooks have equal keys", () => {
  const context = contextAfter(["a:=1/2"]);
  const { key } = buildAdvRequest("a*x", context, { approx: true });
  // The value of a has been filled in as 1/2, and the members stand in a fixed order, with
  // `approx` last. Reordering them would change the keys of equal lines.
  expect(key).toBe(
    '{"v":1,"tree":{"k":"mul","a":[{"k":"num","n":"1","d":"2"},{"k":"sym","s":"x"}]},"funcs":[],"ivar":"x","approx":true}',
  );
  expect(buildAdvRequest("1/2*x", newContext()).key).not.toBe(key);
});

/**
 * The x at the bottom lies at exactly the given depth, the root being at depth 0.
 */
const nested = (depth: number): WireNode => (depth === 0 ? x : { k: "not", a: nested(depth - 1) });
const digits = (count: number) => "9".repeat(count);

// The list itself counts as a node, so 3999 members make 4000. The sign doesn't count as a digit,
// and a denominator of several zeros is still zero.
test.each<[what: string, tree: unknown, code: string]>([
  ["4000 nodes", { k: "list", a: Array(3999).fill(x) }, "accepted"],
  ["4001 nodes", { k: "list", a: Array(4000).fill(x) }, "big"],
  ["depth 120", nested(120), "accepted"],
  ["depth 121", nested(121), "deep"],
  ["13 rows", { k: "mat", rows: Array(13).fill([x]) }, "big"],
  [
    "uneven rows",
    {
      k: "mat",
      rows: [
        [x, x],
        [x, x, x],
      ],
    },
    "invalid",
  ],
  ["a sign before 400 digits", { k: "num", n: `-${digits(400)}`, d: "1" }, "accepted"],
  ["401 digits", { k: "num", n: digits(401), d: "1" }, "number"],
  ["a denominator 0", { k: "num", n: "1", d: "000" }, "number"],
  ["no number", { k: "flt", v: Number.NaN }, "number"],
  ["an internal name", { k: "sym", s: "_x" }, "name _x"],
  ["an unknown function", { k: "fn", f: "eval", a: [x] }, "function eval"],
  ["a function sought", { k: "fn", f: "y", a: [x] }, "accepted"],
  ["an unknown relation", { k: "rel", op: "==", a: x, b: x }, "invalid"],
  ["a text", { k: "str", s: "x" }, "kind str"],
  ["a sum of nothing", { k: "add" }, "invalid"],
  ["an array", [x], "invalid"],
])("a tree with %s", (_what, tree, code) => {
  // With y among the functions sought, y(x) is accepted although y is no function of the engine.
  expect(codeOf(() => validateAdvRequest({ v: 1, tree, funcs: ["y"], ivar: "x" }))).toBe(code);
});

test("a request is copied without what doesn't belong to it", () => {
  const request = { v: 1, tree: x, funcs: ["y"], ivar: "x", approx: false, more: 1 };
  // An `approx` of false is dropped like the unknown member, so both ways of asking for an exact
  // answer give the same key.
  expect(validateAdvRequest(request)).toEqual({ v: 1, tree: x, funcs: ["y"], ivar: "x" });
  // Each change spoils one member of a request that is otherwise valid; the function x, for
  // instance, clashes with the variable x.
  for (const wrong of [{ v: 2 }, { funcs: [..."abcdf"] }, { funcs: ["x"] }, { ivar: "xy" }, { approx: 1 }])
    expect(codeOf(() => validateAdvRequest({ ...request, ...wrong }))).toBe("invalid");
});

test("an answer is read whatever arrives", () => {
  expect(normalizeAdvResult("no")).toEqual({ ok: false, error: "failed" });
  expect(normalizeAdvResult({ ok: true })).toEqual({ ok: true, tree: null, latex: "", notes: [] });
  // The number is dropped first, then the first eight of the ten texts are kept.
  expect(normalizeAdvResult({ ok: true, notes: [1, ..."abcdefghij"] })).toMatchObject({
    notes: [..."abcdefgh"],
  });
  expect(normalizeAdvResult({ error: "e".repeat(100), detail: 5 })).toEqual({
    ok: false,
    error: "e".repeat(40),
  });
});

test("LaTeX that is too long is never cut: the tree tells the answer, or it is too large", () => {
  const latex = "x".repeat(50_001);
  expect(normalizeAdvResult({ ok: true, tree: null, latex })).toEqual({ ok: false, error: "big" });
  expect(normalizeAdvResult({ ok: true, tree: x, latex })).toMatchObject({ ok: true, tree: x, latex: "" });
});

test("an answer's tree becomes an expression", () => {
  const tree: WireNode = {
    k: "add",
    a: [
      { k: "num", n: "2", d: "4" },
      { k: "fn", f: "O", a: [x] },
    ],
  };
  // Rebuilding reduces 2/4 to 1/2, and O passes as a function name of one letter.
  expect(toDisplayText(wireToExpr(tree))).toBe("1/2+O(x)");
  // Answers may have far longer numbers than requests, where 401 digits are refused.
  expect(codeOf(() => wireToExpr(whole(digits(5000))))).toBe("accepted");
  expect(codeOf(() => wireToExpr({ k: "fn", f: "alert", a: [] }))).toBe("function alert");
});

// The rows with O and the inner list fail because of a part, not the outermost node.
test.each<[WireNode, boolean]>([
  [{ k: "fn", f: "sin", a: [x] }, true],
  [{ k: "fn", f: "y", a: [x] }, true],
  [{ k: "fn", f: "besselj", a: [whole(0), x] }, false],
  [{ k: "add", a: [x, { k: "fn", f: "O", a: [x] }] }, false],
  [{ k: "list", a: [{ k: "list", a: [x] }] }, false],
])("%j is drawn by the built-in views: %s", (tree, isPlain) => {
  expect(isPlainDisplayable(wireToExpr(tree))).toBe(isPlain);
});
