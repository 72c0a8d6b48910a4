/*
 * Computes one typed line of a math cell and turns the outcome into a MathLine. Regression calls
 * are expanded first, then the line becomes either a table, built column by column, or a single
 * value with a decimal beside it. What is thrown on the way ends in evaluateBuiltInLine, which
 * writes it as an error with hints, or as waiting if a value is still being computed. Lines share
 * the run, so they have to be evaluated in their order in the notebook.
 */
import { CasError, doneExpr, toCasError, toDisplayText } from "../../cas/index.ts";
import { withoutBarePoints } from "../numberText.ts";
import type { MathLine, TextTable } from "./cellOutput.ts";
import { decimalCompanion } from "./decimalCompanion.ts";
import { type Hint, hintsOf } from "./hint.ts";
import { type NotebookRun, PendingValueError } from "./notebookRun.ts";
import { expandRegressions } from "./regressionCalls.ts";
import { isPlotCommand, matchCall, splitArgs } from "./sourceText.ts";
import { suggestAdvanced } from "./suggestAdvanced.ts";

/** A text that uses up the stack fails in many ways, each with a sentence of the platform's own. */
export function errorText(failure: unknown): string {
  const error = toCasError(failure);
  return error instanceof CasError ? error.message : "Too complex";
}

const MOST_ROWS = 2000;

/** The arguments of a `table` command side by side, headed by the arguments as they were typed. */
function makeTable(headers: readonly string[], args: readonly string[], run: NotebookRun): TextTable {
  const columns = args.map((arg) => run.evaluateColumn(arg));
  const length = columns.reduce((longest, column) => Math.max(longest, column.length), 0);
  // The limit holds for the longest column and is tested before a row is written: 2000 rows pass,
  // 2001 fail.
  if (length > MOST_ROWS) throw new CasError("Too many rows");
  const rows = Array.from({ length }, (_, row) =>
    columns.map((column) => {
      // Shorter columns run out first: {1,2,3} beside {1/2,2.5} leaves the second cell of the
      // third row empty.
      const item = column[row];
      return item ? withoutBarePoints(toDisplayText(item)) : "";
    }),
  );
  return { headers, rows };
}

const argumentsOf = (text: string): string[] => splitArgs(matchCall(text)?.inner ?? "");

const unsolvable: Hint = { text: "steps.noSolution" };

function evaluateLine(input: string, run: NotebookRun): Omit<MathLine, "input"> {
  if (isPlotCommand(input)) throw new CasError("Use a plot cell for plots");
  const { text, notes } = expandRegressions(input, run);
  const note = notes.length > 0 ? notes.join("\n") : undefined;
  if (matchCall(text)?.name === "table")
    return { note, table: makeTable(argumentsOf(input), argumentsOf(text), run) };
  const { value, approx: isApprox, stored, isUnsolvable } = run.evaluate(text);
  // The decimal has to be found in the notebook's angle unit: in degrees sin(40) gets 0.642788, in
  // radians it would get 0.745113.
  const approx = isApprox || value === doneExpr ? undefined : run.inAngle(() => decimalCompanion(value));
  return { value, isApprox, stored, note, approx, ...(isUnsolvable && { hints: [unsolvable] }) };
}

/** Evaluates a line with the symbolic engine of the page. */
export function evaluateBuiltInLine(input: string, run: NotebookRun): MathLine {
  let line: MathLine;
  try {
    line = { input, ...evaluateLine(input, run) };
  } catch (failure) {
    // Has to come before the general error, since a value that is still pending is no mistake of
    // this line.
    if (failure instanceof PendingValueError) {
      run.skip(input, "pending");
      return { input, adv: { status: "waiting" } };
    }
    line = { input, error: errorText(failure), hints: hintsOf(failure) };
  }
  return suggestAdvanced(input, line) ? { ...line, suggest: true } : line;
}
