import { latexToText, unwrapped } from "../grapher/index.ts";
import { withoutMarkup } from "../numeric/typed/copied.ts";
import { withTypedSigns } from "./numberText.ts";

/** Commands that mean something here. A word for any other would turn up as a factor. */
const known =
  /\\(?:[,;! ()[\]]|(?:[dt]?frac|sqrt|cdot|times|div|left|right|leq?|geq?|infty|pi|theta|displaystyle|quad|sum|prod|int|(?:arc)?(?:sin|cos|tan)h?|ln|log|exp)(?![a-zA-Z]))/g;

/** A function's name and the power behind it in sin²x. */
const called = "(?<![A-Za-z])((?:arc)?(?:sin|cos|tan)h?|ln|log|exp) ?(\\^\\d|\\^\\(\\d\\))?";
/** The 2x of sin 2x and the 2 of ln 2, but not that of cos 2 pi. */
const argument = "\\d*(?: ?theta|\\p{L})|[\\d.]+(?! ?\\p{L})";
const inBrackets = "\\(((?:[^()]|\\([^()]*\\))*)\\)";

/** What LaTeX becomes on the graph page, and how notebooks write it. */
const spellings: readonly (readonly [typed: RegExp, written: string])[] = [
  [/\s+/g, " "],
  // Without the blank, x_1x_2 would be one name.
  [/_\{(\w+)\}(?=\w)/g, "_$1 "],
  [/_\{(\w+)\}/g, "_$1"],
  // Twice, for x^{n^{2}}.
  [/\^\{([^{},]*)\}/g, "^($1)"],
  [/\^\{([^{},]*)\}/g, "^($1)"],
  [/(?<![A-Za-z])((?:sin|cos|tan)h?) ?\^\(-1\)/g, "arc$1 "],
  [new RegExp(`${called}(?: |(?<=[\\d)]))(${argument})(?![\\p{L}\\d(^])`, "gu"), "$1($3)$2"],
  [new RegExp(`${called} ?${inBrackets}`, "g"), "$1($3)$2"],
  [new RegExp(`log_(\\w+) ?${inBrackets}`, "g"), "log($2,$1)"],
  [/log_(\w+) (\w+)(?![\w(^])/g, "log($2,$1)"],
  [/\bnthroot\(/g, "root("],
  [/\bint\(/g, "integral("],
  [/\bint (.+?) ?d(\p{L})(?!\p{L})/gu, "integral($1,$2)"],
  [/\bprod\(/g, "product("],
  [/\^\((?:(\d)\)(?![\d.])|(\p{L})\)(?![\p{L}\d.(]))/gu, "^$1$2"],
];

/** A word that has found no arguments would be a factor, too. */
const unread = /\\|d\/d|(?<![A-Za-z])(?:int|sum|prod|log_\w+)(?![\w(])/;

/** $\frac{1}{2}x^{2}$ as ((1)/(2))x^2. What can't be read stays as it is and is refused. */
function withoutLatex(typed: string): string {
  const line = unwrapped(typed).replaceAll("**", "^");
  // A\(b+c) divides by A: only \) tells that \( is a bracket.
  if (!/\\[a-zA-Z)]|[\^_]\{/.test(line) || line.replace(known, "").includes("\\")) return line;
  const text = latexToText(line);
  const written = spellings.reduce((result, [found, spelled]) => result.replace(found, spelled), text);
  return unread.test(written) ? line : written.trim();
}

/** Copied formulas as a math cell reads them. */
export const pastedFormulas = (copied: string): string =>
  withTypedSigns(withoutMarkup(copied).split("\n").map(withoutLatex).join("\n"));
