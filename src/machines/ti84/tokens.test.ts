/*
 * Checks the way from text to tokens and keys, and how an entry line edits and wraps its tokens.
 * The expected values are written out by hand, so a change to the token registry or the key
 * phrases shows up here.
 */
import { expect, test } from "vitest";
import { TokenLine, wrapEntry } from "./tokenLine.ts";
import { registeredTokens, tokenizeEntry } from "./tokens.ts";
import { textToEntryTokens } from "./typedText.ts";
import { typeKeysFor } from "./typeKeys.ts";

test("the longest token wins, and joined tokens give the text back", () => {
  const cases: [text: string, tokens: string[]][] = [
    ["sin⁻¹(.5)", ["sin⁻¹(", ".", "5", ")"]],
    ["L12", ["L1", "2"]],
    ["2 and 3", ["2", " and ", "3"]],
    ["x̄+p̂", ["x̄", "+", "p̂"]],
    ["floor(X", ["floor(", "X"]],
    ["foo(", ["f", "o", "o", "("]],
    ["DispGraph:Disp X", ["DispGraph", ":", "Disp ", "X"]],
    ["1-Var Stats:1-Var Stats L1", ["1-Var Stats", ":", "1-Var Stats ", "L1"]],
    ["πR²", ["π", "R", "²"]],
    ["1.10^(5)10^(5)", [..."1.10^(5)", "10^(", "5", ")"]],
    ["[[A][2]]+[A]", [..."[[A][2]]+", "[A]"]],
    ["∟LEFT+LEFT", [..."∟LEFT+", "LEFT"]],
  ];
  for (const [text, tokens] of cases) expect(tokenizeEntry(text)).toEqual(tokens);
  // The registry is a set, so a text registered twice counts once; adding a token changes this
  // number.
  expect(registeredTokens()).toHaveLength(355);
});

test("typing replaces a shown value at once, later one whole token at a time", () => {
  // The line is fresh, so sin( replaces all three tokens and 2 follows it. After home, 7
  // overwrites sin( as a whole, which leaves 72.
  const line = new TokenLine(["⁻", "1", "0"], { fresh: true });
  line.insert("sin(");
  line.insert("2");
  line.home();
  line.insert("7");
  expect(line.text()).toBe("72");
  // The cursor stands behind the 7, so insert mode puts the 0 between 7 and 2.
  line.ins = true;
  line.insert("0");
  expect(line.text()).toBe("702");
  line.end();
  line.del();
  expect(line.text()).toBe("70");
});

test("a full last line leaves the cursor on a line of its own", () => {
  // 26 cells fill row 0; the cursor is at cell 26, which is row 1, column 0.
  const lines = wrapEntry(new TokenLine([..."1".repeat(26)]), "", 26, "overwrite");
  expect(lines).toEqual([{ text: "1".repeat(26) }, { text: "", cursorCol: 0, cursorKind: "overwrite" }]);
});

test("a text is typed with the keys that a student would press", () => {
  expect(typeKeysFor("sin(@1)+[B]→X").join(" ")).toBe("sin 2nd 1 rparen add 2nd inv 2 sto xt");
  expect(typeKeysFor('~1ᴇ9:"A"').join(" ")).toBe(
    "neg 1 2nd comma 9 alpha dot alpha add alpha math alpha add",
  );
  // Only the capital X has a key; the 2 before it types normally.
  expect(() => typeKeysFor("2x")).toThrow("typeKeys: cannot type x");
});

test("a plain minus is a sign or a subtraction by its place", () => {
  const cases: [text: string, tokens: string][] = [
    ["-X^2-3", "⁻ X ^ 2 − 3"],
    ["2*(-1)", "2 * ( ⁻ 1 )"],
    ["sqrt(2)**-pi", "√( 2 ) ^ ⁻ π"],
    ["r*cos(2theta)", "r * cos( 2 θ )"],
  ];
  for (const [text, tokens] of cases) expect(textToEntryTokens(text).join(" ")).toBe(tokens);
});
