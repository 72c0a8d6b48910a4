/*
 * Pins down as exact strings what calculator text, math trees, history entries and whole screens
 * become when copied. The two tables call textToLatex and toUnicodeMath directly. The later tests
 * mostly go through lineToCopyText, entryToCopyText and screenToCopyText, which pick a converter
 * by format and by whether a line carries math that isn't flat. A single blank or brace that moves
 * in the output fails a test.
 */
import { expect, test } from "vitest";
import type { MathNode } from "../../base/mathNode.ts";
import type { Screen } from "../../machines/screen.ts";
import { entryToCopyText, lineToCopyText, screenToCopyText } from "./copyFormats.ts";
import { textToLatex } from "./textToLatex.ts";
import { toUnicodeMath } from "./unicodeMath.ts";

// No flag is passed here, so 2^3^2 is read from the left and the first power gets parentheses. In
// 10^(3)²+310^(2) the tokenizer takes 10^( as a function at the start, but reads 310 as a number
// before it meets the caret. Text that can't be read as math is expected back whole inside
// \text{}.
test.each([
  ["2x+3=7", "2x+3=7"],
  ["3*4", String.raw`3\cdot 4`],
  ["2 3", String.raw`2\cdot 3`],
  ["2(3)", String.raw`2\left(3\right)`],
  ["(x+1)/(x-1)", String.raw`\frac{x+1}{x-1}`],
  ["(x+1)^2", String.raw`{\left(x+1\right)}^{2}`],
  ["x²", "x^{2}"],
  ["2^-3", "{2}^{-3}"],
  ["2^3^2", String.raw`{\left({2}^{3}\right)}^{2}`],
  ["4⁻¹²", String.raw`\left(4^{-1}\right)^{2}`],
  ["1.5ᴇ3²+e^(2)^x", String.raw`\left(1.5\times 10^{3}\right)^{2}+{\left(e^{2}\right)}^{x}`],
  ["10^(3)²+310^(2)", String.raw`\left(10^{3}\right)^{2}+{310}^{2}`],
  ["2^3ˣ√8", String.raw`\sqrt[{{2}^{3}}]{8}`],
  ["d/dx(x²)", String.raw`\frac{d}{dx}\left(x^{2}\right)`],
  ["sin⁻¹(0.5)", String.raw`\sin^{-1}\left(0.5\right)`],
  ["round(x,2", String.raw`\operatorname{round}\left(x,2\right)`],
  ["Y1(3)", String.raw`Y1\left(3\right)`],
  ["(1+3√2)/3", String.raw`\frac{1+3\sqrt{2}}{3}`],
  ["x=-√2 or x=√2", String.raw`x=-\sqrt{2}\ \text{or}\ x=\sqrt{2}`],
  ["{ 1 2 }", String.raw`\left\{1,2\right\}`],
  ["∫(x^2,x)", String.raw`\text{$\int$(x\^{}2,x)}`],
  ["3ˣ√8", String.raw`\sqrt[3]{8}`],
  ["-1⌟3/4", String.raw`-1\frac{3}{4}`],
  ["3⌟4÷1⌟2⌟3", String.raw`\frac{3}{4}\div 1\frac{2}{3}`],
  ["1.5ᴇ-7", String.raw`1.5\times 10^{-7}`],
  ["[[1,2][3,4]]", String.raw`\begin{bmatrix}1 & 2 \\ 3 & 4\end{bmatrix}`],
  ["{1,2,3}", String.raw`\left\{1,2,3\right\}`],
  ["[ 1 -2 3 ]", String.raw`\begin{bmatrix}1 & -2 & 3\end{bmatrix}`],
  ["{.5 1}", String.raw`\left\{.5,1\right\}`],
  ["[[ ⁻2  1]\n [1.5 4]]", String.raw`\begin{bmatrix}-2 & 1 \\ 1.5 & 4\end{bmatrix}`],
  ["2πr≤Ans", String.raw`2\pi r\le \mathrm{Ans}`],
  ["ERR:SYNTAX", String.raw`\text{ERR:SYNTAX}`],
  ["Press ENTER to go", String.raw`\text{Press ENTER to go}`],
  ["'SIN(X)/√X+EXP(2*X)'", String.raw`\frac{\sin\left(X\right)}{\sqrt{X}}+e^{2\cdot X}`],
  ["'ASIN(X)' 2 *", String.raw`\text{'ASIN(X)' 2 *}`],
  ["50%_x", String.raw`\text{50\%\_x}`],
  ["2+*3 x^2", String.raw`\text{2+*3 x\^{}2}`],
  ["", String.raw`\text{}`],
])("%s in LaTeX", (text, latex) => {
  expect(textToLatex(text)).toBe(latex);
});

// A lone digit may become a superscript, but x^23 and 2^3^2 keep their carets: written as x²3 or
// 2³², they would say something else.
test.each([
  ["x^2*3", "x²×3"],
  ["x^23", "x^23"],
  ["2^3^2", "2^3^2"],
  ["2^3²", "2^3²"],
  ["x^-12", "x^-12"],
  ["x^(-1)+pi", "x⁻¹+π"],
  ["(x^-1)", "(x⁻¹)"],
  ["x^(-1+n)", "x^(-1+n)"],
  ["1.5ᴇ⁻7", "1.5×10^−7"],
])("%s with typographic characters", (text, unicode) => {
  expect(toUnicodeMath(text)).toBe(unicode);
});

// With the flag set, the 3 takes the second exponent first. In e^(X)^(2) the X is itself a base
// and keeps its parentheses, while in the last e^(X) the braces replace them.
test("a tower of powers copies as the model reads it", () => {
  const entry = { input: "2^3^2", result: "512", at: 0 };
  expect(entryToCopyText(entry, "latex", true)).toBe("{2}^{{3}^{2}} = 512");
  expect(textToLatex("e^(X)^(2)+e^(X)", true)).toBe(String.raw`e^{{\left(X\right)}^{2}}+e^{X}`);
});

// The upper limit sits in the sup node inside the sub node, and the copy has to bring both to the
// same sign. The line's `text` plays no part, because its math isn't flat and the format is LaTeX.
test("a sum copies with its limits", () => {
  const math: MathNode = {
    t: "row",
    c: [{ t: "sub", b: { t: "sup", b: "Σ", e: "10" }, s: "x=1" }, "(", { t: "sup", b: "x", e: "2" }, ")"],
  };
  expect(lineToCopyText({ text: "Σ(x²,1,10)", math }, "latex")).toBe(String.raw`\sum_{x=1}^{10}({x}^{2})`);
});

test("a function that was typed letter by letter copies as one, a variable before it stays one", () => {
  const group: MathNode = { t: "row", c: ["(", "x", ")"] };
  // The square root at the end keeps the row from being flat. Without it lineToCopyText would turn
  // the nodes back into text and never reach mathToLatex.
  const copied = (...c: MathNode[]) =>
    lineToCopyText({ text: "", math: { t: "row", c: [...c, { t: "sqrt", c: "2" }] } }, "latex");
  expect(copied("c", "o", "s", group)).toBe(String.raw`\cos (x)\sqrt{2}`);
  expect(copied("c", "o", "s", { t: "sup", b: group, e: "2" })).toBe(String.raw`\cos {(x)}^{2}\sqrt{2}`);
  expect(copied("a", "sin(", "x", ")")).toBe(String.raw`a\sin (x)\sqrt{2}`);
  expect(copied("3", "ᴇ", "-", "12")).toBe(String.raw`3\times 10^{-12}\sqrt{2}`);
});

test("a history entry copies as input = result, without an input as the result", () => {
  expect(entryToCopyText({ input: " x^2*3 ", result: "12" }, "unicode")).toBe("x²×3 = 12");
  expect(entryToCopyText({ input: "1/2", result: ".5" }, "latex")).toBe(String.raw`\frac{1}{2} = .5`);
  expect(entryToCopyText({ input: "", result: "12" }, "text")).toBe("12");
  // The same blank means two things: in the input 2 3/4 is the product 2·3 over 4, in the result 1
  // 3/4 is a mixed number.
  const mixed = { input: "2 3/4", result: "-1 3/4+1 1/2i" };
  expect(entryToCopyText(mixed, "latex")).toBe(String.raw`\frac{2\cdot 3}{4} = -1\frac{3}{4}+1\frac{1}{2}i`);
});

test("a number in base 16 copies with all its digits", () => {
  // Read as tokens, this would be the letter h and the number 000000E5, whose E5 counts as a power
  // of ten.
  expect(entryToCopyText({ input: "", result: "h000000E5" }, "latex")).toBe(String.raw`\mathrm{h000000E5}`);
});

test("every kind of screen copies what it says", () => {
  const half = { t: "frac", n: "1", d: "2" } as const;
  // The last line is empty and holds the cursor, so it is left out. That leaves one input and one
  // right-aligned answer, which are joined with an equals sign except in plain text.
  const natural: Screen = {
    kind: "text",
    ind: {},
    lines: [
      { text: "1/2", math: half },
      { text: "0.5", align: "right" },
      { text: "", math: "", cursorCol: 0 },
    ],
  };
  const table: Screen = { kind: "table", ind: {}, header: ["X", "Y"], rows: [["1", "√(2)"]] };
  // Both matrix rows must become one line before the check for an answered input, which fails on a
  // third line. The line with menu keys is dropped.
  const matrix: Screen = {
    kind: "text",
    ind: {},
    lines: [
      { text: "5*2^3", math: "5*2^3" },
      { text: "[[1 2] ", align: "right" },
      { text: " [3 4]]", align: "right" },
      { text: "MAT MATH", keys: ["MAT", "MATH"] },
    ],
  };
  // The entry being typed goes before the stack, and a message before both, which is why the last
  // case below copies the error.
  const stack: Screen = { kind: "rpn", ind: {}, stack: [{ text: "7" }], entry: { text: "4" } };
  const copies = [
    [natural, "text", "1/2\n0.5"],
    [natural, "unicode", "1/2 = 0.5"],
    [natural, "latex", String.raw`\frac{1}{2} = 0.5`],
    [matrix, "text", "5*2^3\n[[1 2]\n[3 4]]"],
    [matrix, "latex", String.raw`5\cdot {2}^{3} = \begin{bmatrix}1 & 2 \\ 3 & 4\end{bmatrix}`],
    [table, "unicode", "X\tY\n1\t√(2)"],
    [table, "latex", String.raw`\begin{array}{cc}X & Y \\ 1 & \sqrt{2}\end{array}`],
    [stack, "text", "4"],
    [{ ...stack, message: " Error 0 " }, "latex", String.raw`\text{Error 0}`],
  ] as const;
  for (const [screen, format, copy] of copies) expect(screenToCopyText(screen, format)).toBe(copy);
});
