/*
 * Replaces regression calls inside a formula by the functions they fit, so that the rest of the
 * evaluation sees ordinary expressions. Data is read through the run, and each fit leaves a note
 * for the label of the plot.
 */
import { closingBracket } from "../../base/closingBracket.ts";
import { CasError } from "../../cas/index.ts";
import { type FitKind, fitNotebookRegression, r2Text } from "./fitRegression.ts";
import type { NotebookRun } from "./notebookRun.ts";
import { splitArgs } from "./sourceText.ts";

const fitKinds: Readonly<Record<string, FitKind>> = { linreg: "lin", quadreg: "quad", expreg: "exp" };
const regressionCall = /\b(linreg|quadreg|expreg)\s*\(/i;
const MOST_CALLS = 8;

export interface ExpandedText {
  readonly text: string;
  /** The equation and r² of each fit. */
  readonly notes: readonly string[];
}

/** Puts the fitted functions of x in the places of the regressions. */
export function expandRegressions(text: string, run: NotebookRun): ExpandedText {
  const notes: string[] = [];
  let expanded = text;
  // The search starts from the beginning each time, because a replacement shifts the positions
  // after it. After eight replacements any further call stays in the text.
  for (let count = 0; count < MOST_CALLS; count++) {
    const call = regressionCall.exec(expanded);
    if (!call) break;
    // The pattern ends with the parenthesis, so the last matched character is the opening one.
    const open = call.index + call[0].length - 1;
    const close = closingBracket(expanded, open, expanded.length);
    const args = splitArgs(expanded.slice(open + 1, close));
    if (args.length !== 2) throw new CasError(args.length < 2 ? "Too few arguments" : "Too many arguments");
    const [xs, ys] = run.numericPair(args[0]!, args[1]!);
    const fit = fitNotebookRegression(fitKinds[call[1]!.toLowerCase()]!, xs, ys);
    notes.push(`${fit.label}   ${r2Text(fit)}`);
    expanded = expanded.slice(0, call.index) + fit.expr + expanded.slice(close + 1);
  }
  return { text: expanded, notes };
}
