/*
 * Checks the text conversions of this folder by tables of an input and what it should become:
 * LaTeX from symbols, typed maths, values and nodes, then prettified and drawable input, and
 * Markdown. Values are computed by the real evaluator. Markdown blocks are first written out as
 * one short string, so that a row of the table can hold a whole document.
 */
import { expect, test } from "vitest";
import { evaluateText, newContext } from "../../cas/index.ts";
import { drawableInput } from "./drawableInput.ts";
import { linearMathToLatex, mathNodeToLatex, symbolTextToLatex, valueToLatex } from "./latex.ts";
import { type InlineRun, parseMarkdown } from "./markdown.ts";
import { prettifyInput } from "./prettifyInput.ts";

// In sin x two blanks meet: one ends the command \sin, the other is the typed blank, written as "\
// ".
test.each([
  ["sin x", "\\sin \\ x"],
  ["x2", "x_{2}"],
  ["Done", "\\text{Done}"],
  ["a≤b", "a\\le b"],
  ["50%", "50\\%"],
  ["f⁻¹", "f^{-1}"],
])("the symbols %s are %s in LaTeX", (text, latex) => {
  expect(symbolTextToLatex(text)).toBe(latex);
});

// The rows with brackets and powers show how far an exponent reaches; the last two show that an
// unclosed root and a typed backslash come out as ordinary text.
test.each([
  ["x**2", "x^{2}"],
  ["sqrt(x+1)", "\\sqrt{x+1}"],
  ["√2", "\\sqrt{2}"],
  ["e^(2x)", "e^{2x}"],
  ["2^sin(x)y", "2^{\\sin (x)}y"],
  ["e^(x)^2y", "e^{(x)^{2}}y"],
  ["e^x²", "e^{x^{2}}"],
  ["x^-2.5", "x^{-2.5}"],
  ["x²⁵", "x^{25}"],
  ["2*x", "2\\cdot x"],
  ["sqrt(x", "\\mathrm{sqrt}(x"],
  ["\\href{x}", "\\backslash \\mathrm{href}\\{x\\}"],
])("the typed math %s is %s in LaTeX", (text, latex) => {
  expect(linearMathToLatex(text)).toBe(latex);
});

test("no text is too deep for LaTeX", () => {
  // 50,000 nested exponents would exhaust the call stack if they were converted one inside the
  // other. They are beyond the limit on nesting, so the text is converted sign by sign.
  expect(linearMathToLatex("^(".repeat(50_000) + ")".repeat(50_000))).not.toBe("");
});

test.each([
  ["[[1,2][3,4]]", "\\begin{bmatrix}1 & 2 \\\\ 3 & 4\\end{bmatrix}"],
  ["{1,2.5}", "\\left\\{1,\\ 2.5\\right\\}"],
  ["√(x)/2", "\\frac{\\sqrt{x}}{2}"],
])("the value %s is %s in LaTeX", (text, latex) => {
  expect(valueToLatex(evaluateText(text, newContext()).value)).toBe(latex);
});

test("powers of ten are written out", () => {
  expect(mathNodeToLatex("6.02E23")).toBe("6.02\\times 10^{23}");
  // The cursor leaves nothing behind, and 3. loses its bare point.
  expect(mathNodeToLatex({ t: "row", c: ["1.5E−7", { t: "cursor" }, "3."] })).toBe("1.5\\times 10^{-7}3");
});

// A minus gets blanks between two terms but not as a sign: in 2E-3-1E+5 just the middle one does.
test.each([
  ["x:=2*y", "x ≔ 2·y"],
  ["a<=b", "a≤b"],
  ["1.5e-3+x", "1.5e-3 + x"],
  ["2E-3-1E+5", "2E-3 - 1E+5"],
  ["f(x)=x-1", "f(x) = x - 1"],
  ["a==b", "a==b"],
  ["-x+(-1)", "-x + (-1)"],
  ["200-30%-10%", "200 - 30% - 10%"],
])("the input %s is shown as %s", (text, shown) => {
  expect(prettifyInput(text)).toBe(shown);
});

// Null stands for a line that is not drawn, as with the call of an unknown f or a name with two
// underscores.
test.each([
  ["6/2*(1+2)", "6/2 · (1 + 2)"],
  ["a:=1/2x", "a ≔ 1/2 x"],
  ["2/v0^2*x/3", "2/v0^2 · x/3"],
  ["x^2/3|x=t.b/sin(x)y", "x^2/3 | x = t.b/sin(x) y"],
  ["e^-x^2*√4x", "e^(-x^2)·√4 x"],
  ["1/f(2)", null],
  ["t.a_b_c/2", null],
  ["mean(t.a_b_c)", null],
  ["[1,√2;2/3,4]", "[1, √2 ; 2/3, 4]"],
])("the input %s is drawn as %s", (text, drawn) => {
  expect(drawableInput(text)).toBe(drawn);
});

/**
 * Nested runs become nested angle brackets, such as <b bold <i and>>.
 */
const writtenRuns = (runs: readonly InlineRun[]): string =>
  runs
    .map((run) => (run.t === "text" ? run.s : `<${run.t} ${run.t === "math" ? run.s : writtenRuns(run.c)}>`))
    .join("");

/** Each block as its kind and its runs. */
const writtenBlocks = (source: string): string =>
  parseMarkdown(source)
    .map((block) => {
      // A rule has neither items nor runs, so it has to be sorted out before the lines below read
      // them.
      if (block.t === "hr") return "hr";
      if ("items" in block) return `${block.t}: ${block.items.map(writtenRuns).join(" / ")}`;
      return `${block.t}${block.t === "h" ? block.level : ""}: ${writtenRuns(block.c)}`;
    })
    .join(" | ");

test.each([
  ["# Title\n#### no title", "h1: Title | p: #### no title"],
  ["a\r\nb\n\nc", "p: a b | p: c"],
  ["a\\*b\\*", "p: a*b*"],
  ["**bold _and_** and *it*", "p: <b bold <i and>> and <i it>"],
  ["snake_case_name 2* 3 `x*2`y", "p: snake_case_name 2* 3 <math x*2>y"],
  ["- a\n  continued\n1. b\n2) c", "ul: a continued | ol: b / c"],
  ["> a\n> b\n---", "quote: a | quote: b | hr"],
  ["**open `open", "p: **open `open"],
  ["<b>&amp;", "p: <b>&amp;"],
])("the text %j is read as %s", (source, blocks) => {
  expect(writtenBlocks(source)).toBe(blocks);
});
