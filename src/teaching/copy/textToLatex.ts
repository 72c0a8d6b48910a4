import { withCommas } from "../../machines/displayedList.ts";
import { tokenizeCalcText } from "./calcTokens.ts";
import { LatexExprParser } from "./latexParser.ts";
import { escapeText, tidyLatex } from "./latexSymbols.ts";

/** Words beside each other, such as a message, rather than an expression. */
const prose = /[A-Za-z]{2,}\s+[A-Za-z0-9]|\s[A-Za-z]{2,}\b(?!\()/;

function parsedLatex(line: string): string | null {
  const tokens = prose.test(line) ? null : tokenizeCalcText(line);
  if (!tokens?.length) return null;
  const parser = new LatexExprParser(tokens);
  try {
    const latex = parser.expr();
    return parser.done() ? tidyLatex(latex) : null;
  } catch {
    return null;
  }
}

/** Calculator text as LaTeX math; what can't be read as math becomes text. */
export function textToLatex(text: string): string {
  const lines = text
    .split("\n")
    .map((line) => line.trim())
    .filter((line) => line !== "");
  const joined = lines.join("");
  const isMatrix = /^\[\[.*\]\]$/u.test(joined);
  if (lines.length > 1 && !isMatrix) return lines.map(textToLatex).join(" \\\\ ");
  const line = withCommas(joined);
  return parsedLatex(line) ?? `\\text{${escapeText(line)}}`;
}
