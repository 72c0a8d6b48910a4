import { withCommas } from "../../machines/displayedList.ts";
import { latexFunctions } from "../../ui/math/latexNames.ts";
import { tokenizeCalcText } from "./calcTokens.ts";
import { LatexExprParser } from "./latexParser.ts";
import { escapeText, tidyLatex, wordLatex } from "./latexSymbols.ts";

/** Words beside each other, such as a message, rather than an expression. */
const prose = /[A-Za-z]{2,}\s+[A-Za-z0-9]|\s[A-Za-z]{2,}\b(?!\()/;

function parsedLatex(line: string, powersFromRight: boolean): string | null {
  const tokens = prose.test(line) ? null : tokenizeCalcText(line);
  if (!tokens?.length) return null;
  const parser = new LatexExprParser(tokens, powersFromRight);
  try {
    const latex = parser.expr();
    return parser.done() ? tidyLatex(latex) : null;
  } catch {
    return null;
  }
}

/** Solutions such as x=1 or x=2, each read by itself. */
function solutionsLatex(line: string, powersFromRight: boolean): string | null {
  const [first = "", ...others] = line.split(/ (or|and) /);
  return others.reduce<string | null>(
    (joined, part, index) => {
      const latex = index % 2 === 0 ? wordLatex(part) : parsedLatex(part, powersFromRight);
      return joined === null || latex === null ? null : joined + latex;
    },
    parsedLatex(first, powersFromRight),
  );
}

/** {1 2} for { 1 2 }, and no blank between the rows of a matrix. */
const withoutLooseBlanks = (text: string): string =>
  text.replace(/(?<=[{[]) +| +(?=[}\]])|(?<=\]) +(?=\[)/g, "");

/** Functions of the stack language as other models write them. */
const mathNames: Readonly<Record<string, string>> = { EXP: "e^", ALOG: "10^", ABS: "abs" };

function mathName(name: string): string {
  const lower = name.toLowerCase();
  const inverse = /^a((?:sin|cos|tan)h?)$/.exec(lower)?.[1];
  if (inverse) return `${inverse}⁻¹`;
  return mathNames[name] ?? (latexFunctions.has(lower) ? lower : name);
}

/** The stack language has its expressions in quotes: 'SIN(X)+1'. */
function withoutQuotes(line: string): string {
  const expression = /^'([^']+)'$/.exec(line)?.[1];
  return expression?.replace(/[A-Z]{2,}(?=\()/g, mathName) ?? line;
}

/** Calculator text as LaTeX math; what can't be read as math becomes text. */
export function textToLatex(text: string, powersFromRight = false): string {
  const lines = text
    .split("\n")
    .map((line) => line.trim())
    .filter((line) => line !== "");
  const joined = lines.join("");
  const isMatrix = /^\[\[.*\]\]$/u.test(joined);
  if (lines.length > 1 && !isMatrix)
    return lines.map((line) => textToLatex(line, powersFromRight)).join(" \\\\ ");
  const line = withCommas(withoutLooseBlanks(joined));
  return solutionsLatex(withoutQuotes(line), powersFromRight) ?? `\\text{${escapeText(line)}}`;
}
