/*
 * Checks how texts are split into tokens, which offset an error reports, and that words added to
 * one function table reach the tables standing on it. `spell` writes the tokens as short text, so
 * that a whole line can be compared at a glance.
 */
import { expect, test } from "vitest";
import { commonFunctions, FunctionTable } from "./registry.ts";
import { tokenizeExpr } from "./tokenizer.ts";

/**
 * An opening parenthesis behind a name means that the function token includes it. The slice drops
 * the closing "eof" token.
 */
const spell = (text: string, functions = commonFunctions) =>
  tokenizeExpr(text, functions)
    .map(({ type, value, paren }) => `${type}:${value}${paren ? "(" : ""}`)
    .slice(0, -1)
    .join(" ");

test("the longest spelling wins, and blanks separate what would read as one", () => {
  // Several cases come in pairs that differ by context: "10^(2)" is one function, but behind a
  // number it falls apart into 10, ^ and a parenthesis.
  const cases: Record<string, string> = {
    "2sin(30": "num:2 fn:sin( num:30",
    "sinh⁻¹A": "fn:asinh var:A",
    "10^(2)": "fn:tenpow( num:2 rp:)",
    "2 10^(2)": "num:2 num:10 op:^ lp:( num:2 rp:)",
    "3E-A": "num:3 var:E op:- var:A",
    "3ᴇ‾5": "num:3e-5",
    ᴇ3: "num:1e3",
    "∟ABCDEF": "list:ABCDE var:F",
    "[K]": "lk:[ var:K rk:]",
    "[B]ᵀ": "mat:B post:ᵀ",
    '"HELLO': "str:HELLO",
    "12°30'15\"": "num:12 post:° num:30 post:' num:15 post:\"",
    "A^-1": "var:A post:⁻¹",
    "A^-1E3": "var:A op:^ op:- num:1e3",
    "e^(2)": "fn:exp( num:2 rp:)",
    "1/3►Frac": "num:1 op:/ num:3 conv:Frac",
    "Y₁+r2": "yfn:Y1 op:+ yfn:r2",
  };
  expect(Object.fromEntries(Object.keys(cases).map((text) => [text, spell(text)]))).toEqual(cases);
  for (const [text, place] of [
    ["x", 0],
    ["2ᴇ", 1],
    ["1+.", 2],
    ["∟1", 0],
  ] as const) {
    // The offset is that of the offending character: in "2ᴇ" it is the mark at 1, not the start of
    // the number.
    expect(() => tokenizeExpr(text)).toThrow(expect.objectContaining({ kind: "SYNTAX", pos: place }));
  }
});

test("a word added later is recognised at once, also by the tables above, and by no other", () => {
  const shared = new FunctionTable(commonFunctions);
  const own = new FunctionTable(shared);
  const read = () => spell("tan(1", own);
  // This first reading fills the cached token table of `own`, so the next one succeeds only if a
  // change further down renews it.
  expect(read()).toBe("fn:tan( num:1");
  shared.addFunctionName("cot", "ctg");
  expect(spell("ctg(1", own)).toBe("fn:cot( num:1");
  expect(() => spell("ctg(1")).toThrow();
});
