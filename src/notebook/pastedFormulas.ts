import { latexToText, unwrapped } from "../grapher/index.ts";
import { withoutListMarks } from "../numeric/display/localeCopied.ts";
import { withTypedSigns } from "./numberText.ts";

/** Commands that mean something here. A word for any other would turn up as a factor. */
const known =
  /\\(?:[,;! ()[\]]|(?:[dt]?frac|sqrt|cdot|times|div|left|right|leq?|geq?|infty|pi|theta|displaystyle|quad|sum|prod|int|(?:arc)?(?:sin|cos|tan)h?|ln|log|exp)(?![a-zA-Z]))/g;

const names = "(?<![A-Za-z])((?:arc)?(?:sin|cos|tan)h?|ln|log|exp)";

/** What LaTeX becomes on the graph page, and how notebooks write it. */
const spellings: readonly (readonly [typed: RegExp, written: string])[] = [
  [/[\^]\{([^{},]*)\}/g, "^($1)"],
  [/[\^]\{([^{},]*)\}/g, "^($1)"],
  [/\^\((\d|\p{L})\)/gu, "^$1"],
  [/_\{(\w+)\}/g, "_$1"],
  [new RegExp(`${names}\\s*(\\^\\d)?\\s+(\\d*\\p{L})(?![\\p{L}(^])`, "gu"), "$1($3)$2"],
  [new RegExp(`${names}\\s*(\\^\\d)?\\s*(\\((?:[^()]|\\([^()]*\\))*\\))`, "g"), "$1$3$2"],
  [/log_(\w+)\s*\(([^()]*)\)/g, "log($2,$1)"],
  [/\bnthroot\(/g, "root("],
  [/\bint\(/g, "integral("],
  [/\bprod\(/g, "product("],
  [/\s+/g, " "],
];

/** $\frac{1}{2}x^{2}$ as ((1)/(2))x^2. What can't be read stays as it is and is refused. */
function withoutLatex(typed: string): string {
  const line = unwrapped(typed).replaceAll("**", "^");
  if (!/\\[a-zA-Z]|\^\{/.test(line) || line.replace(known, "").includes("\\")) return line;
  const text = latexToText(line);
  if (text.includes("d/d")) return line;
  return spellings.reduce((result, [found, written]) => result.replace(found, written), text).trim();
}

/** Copied formulas as a math cell reads them. */
export const pastedFormulas = (copied: string): string =>
  withTypedSigns(withoutListMarks(copied).split("\n").map(withoutLatex).join("\n"));
