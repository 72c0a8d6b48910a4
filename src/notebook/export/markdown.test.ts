/*
 * Checks the Markdown export end to end: small notebooks are built, evaluated by the real
 * evaluator and written out, then compared as text. The cases centre on escaping, on errors shown
 * as quotes, on words that depend on the page language, and on limits of long tables.
 */
import { expect, test } from "vitest";
import { loadLanguageTable, setLanguage } from "../../ui/services/texts.ts";
import { type CellType, newCell, newNotebook } from "../document/notebook.ts";
import { evaluateNotebook } from "../evaluate/evaluateNotebook.ts";
import { markdownTable, notebookToMarkdown } from "./notebookToMarkdown.ts";

function exported(cells: readonly (readonly [CellType, string])[], title = ""): string {
  const notebook = { ...newNotebook(title), cells: cells.map(([type, src]) => newCell(type, src)) };
  return notebookToMarkdown(notebook, evaluateNotebook(notebook).outputs).trimEnd();
}

test("a notebook is written as Markdown with its results", () => {
  // The blank math cell at the end must leave no block at all. No block here contains an empty
  // line, so splitting at empty lines gives one entry per block.
  const cells = [
    ["text", "The value of `x^2` is a<b, not <b>."],
    ["math", "1/3\n2*3*"],
    ["data", "x|y\n1|a,b"],
    ["plot", "plot()"],
    ["math", " "],
  ] as const;
  expect(exported(cells, " Lab ").split("\n\n")).toEqual([
    "# Lab",
    "The value of $x^{2}$ is a\\<b, not \\<b>.",
    "```\n1/3\n2*3*\n```",
    "$$\\frac{1}{3} \\approx 0.333333$$",
    "> **2\\*3\\*** — Syntax error",
    "**Table `t`** (1 rows)",
    "| x | y |\n| --- | --- |\n| 1 | a,b |",
    "Lists: `t.x`",
    "```\nplot()\n```",
    "> Plot syntax: args",
  ]);
  expect(exported([["text", "`e^x^2`, ![p](https://a.test)"]])).toBe("$e^{x^{2}}$, !\\[p](https://a.test)");
  expect(markdownTable(["![p](https://a.test)", "\\["], [])).toContain(
    "| !\\[p](https://a.test) | \\\\\\[ |",
  );
  // A source with three backticks needs a fence of four, or it would close its own block.
  expect(exported([["math", "```\n1"]])).toContain("````\n```\n1\n````");
  // One or two backslashes before the sign both come out as three: an odd number gets two more, an
  // even number one more.
  expect(exported([["text", "\\<b>, \\\\<b>"]], "<b>")).toBe("# \\<b>\n\n\\\\\\<b>, \\\\\\<b>");
});

test.each([
  ["de", "solve(x^2=4,x)", "x=-2\\ \\text{oder}\\ x=2"],
  ["de", "x=3 and y=2", "x=3\\ \\text{und}\\ y=2"],
  ["es", "x=3 and y=2", "x=3,\\ y=2"],
] as const)(
  "the words between solutions are in the language of the page: %s, %s",
  async (language, line, shown) => {
    await loadLanguageTable(language);
    setLanguage(language);
    const text = exported([["math", line]]);
    // The language is shared by the whole module, so English is restored before the assertion,
    // which may throw.
    setLanguage("en");
    expect(text).toContain(`$$${shown}$$`);
  },
);

test("the legend of a plot is white in programs without style variables", () => {
  // The pattern stops at the first closing parenthesis, so it captures the whole address only
  // because the export encodes parentheses.
  const [, address] = /\((data:[^)]+)\)/.exec(exported([["plot", "plot(sin(x), x, 0, 9)"]]))!;
  const svg = decodeURIComponent(address!);
  expect(svg).toMatch(/<rect [^>]*fill="white"/);
  expect(svg).not.toContain("var(");
});

test("a long table is cut, and its bars are no columns", () => {
  const rows = Array.from({ length: 250 }, (_, row) => [`${row}`, "a|b"]);
  const lines = markdownTable(["n", "text"], rows).split("\n");
  // 203 lines are the header, the separator, 200 rows and the line for the 50 rows left out.
  expect([lines.length, lines[2], lines.at(-1)]).toEqual([203, "| 0 | a\\|b |", "| … 50 more | |"]);
});
