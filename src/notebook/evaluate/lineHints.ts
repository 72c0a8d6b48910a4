import { meantByCommas, unclearNumber } from "../../numeric/typed/formulaNumbers.ts";
import type { MathLine } from "./cellOutput.ts";
import type { Hint } from "./hint.ts";
import { meantHints } from "./meantLine.ts";
import type { NotebookRun } from "./notebookRun.ts";
import { expandRegressions } from "./regressionCalls.ts";
import { sameNames } from "./sameNames.ts";
import { isPlotCommand } from "./sourceText.ts";
import { asksForAdvanced } from "./suggestAdvanced.ts";

const startsWord = "(?<![\\p{L}\\p{M}\\p{N}_.])";
const endsWord = "(?![\\p{L}\\p{M}\\p{N}_])";

const withoutQuotes = (text: string): string => text.replace(/"[^"]*"/g, "");

/** A capital I or E that isn't part of a number such as 2E-3. */
const capitalConstant = new RegExp(`${startsWord}(?:[\\d.]+(?!E[-+−⁻]\\d))?([IE])${endsWord}`, "gu");

function typedConstants({ input, error }: MathLine): Hint[] {
  const typed = new Set([...withoutQuotes(input).matchAll(capitalConstant)].map(([, name]) => name));
  // In sum(I^2,I,1,3) the name is the sum's own.
  if (error === undefined && /,\s*I\s*,/.test(input)) typed.delete("I");
  return [...typed].map((name) => ({ text: name === "I" ? "nb.hint.i" : "nb.hint.e" }));
}

const parameters = "\\p{L}\\w*(?:\\s*,\\s*\\p{L}\\w*)*";
/** f(x), or speed(t)=…: a longer name alone is more likely a function that the notebook lacks. */
const callOfNames = new RegExp(
  `(?<![Dd]efine\\s+)${startsWord}([A-Za-z]|\\p{L}[\\p{L}\\p{M}\\p{N}_]+(?=\\([^()]*\\)\\s*=))\\(${parameters}\\)(?!\\s*:=)`,
  "gu",
);

/** In sin x and sin^2(x), the function has become a factor. */
const bareFunction = new RegExp(
  `${startsWord}((?:a|arc)?(?:sin|cos|tan)h?|ln|log|sqrt)(?![\\p{L}\\d_⁻]|\\s*[(|])`,
  "iu",
);

/** What looks like a function but is a factor. The advanced engine refuses those that it doesn't know. */
function missingFunction({ input, error, table }: MathLine, run: NotebookRun, isAdvanced: boolean): Hint[] {
  if (table || isPlotCommand(input) || (!isAdvanced && asksForAdvanced(input))) return [];
  for (const [call, name] of isAdvanced ? [] : input.matchAll(callOfNames))
    if (run.isUnknown(name!)) return [{ text: "nb.hint.define", names: { example: `${call}:=…` } }];
  const bare = bareFunction.exec(withoutQuotes(input))?.[1];
  if (bare !== undefined) return [{ text: "nb.hint.brackets", names: { name: bare } }];
  if (isAdvanced) return [];
  // binom(5,2) fails, since a factor has no two arguments.
  const isRead = error === undefined || error === "Data type";
  const name = isRead ? run.undeclaredCall(input) : undefined;
  return name === undefined ? [] : [{ text: "nb.hint.noFunction", names: { name } }];
}

/** Errors that a comma within a number leads to; the last one is a code of the advanced engine. */
const commaErrors: readonly unknown[] = ["Syntax error", "Too many arguments", "Argument error", "args"];

/** What helps where a line fails only because of its commas. */
function commaHints({ input, error, adv }: MathLine, run: NotebookRun): readonly Hint[] {
  const failure = adv?.status === "error" ? adv.error : error;
  if (!commaErrors.includes(failure)) return [];
  const meant = meantByCommas(input, (line) => {
    try {
      run.evaluateAside(expandRegressions(line, run).text);
      return true;
    } catch {
      return false;
    }
  });
  if (!meant) return [];
  return meant.isDecimal
    ? [{ text: "grapher.hint.decimal" }]
    : [{ text: "grapher.hint.meant", names: { line: meant.line } }];
}

/** 2.500 is two and a half here, also where it is written for 2500. */
const pointHints = ({ input }: MathLine): readonly Hint[] =>
  unclearNumber(withoutQuotes(input)) ? [{ text: "grapher.hint.decimal" }] : [];

/** The line with what may help its reader. `hadValue` tells whether a name had one before the line. */
export function withHints(
  line: MathLine,
  run: NotebookRun,
  hadValue: (name: string) => boolean,
  isAdvanced: boolean,
): MathLine {
  const hints = [
    ...(line.hints ?? []),
    ...sameNames(line, run, hadValue),
    ...typedConstants(line),
    ...missingFunction(line, run, isAdvanced),
    ...commaHints(line, run),
    ...pointHints(line),
    ...meantHints(line.input, run),
  ];
  return hints.length > 0 ? { ...line, hints } : line;
}
