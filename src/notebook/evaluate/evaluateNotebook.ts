import type { AdvRequest } from "../../advanced/index.ts";
import { type CasContext, resetGeneralCounter } from "../../cas/index.ts";
import type { NotebookCell, NotebookDoc } from "../document/notebook.ts";
import { withTypedSigns, withWholeMatrices } from "../numberText.ts";
import { evaluateAdvancedLine } from "./advancedLine.ts";
import { evaluateBuiltInLine } from "./builtInLine.ts";
import type { CellOutput, CellOutputs, MathLine } from "./cellOutput.ts";
import { evaluateDataCell } from "./dataCell.ts";
import { withHints } from "./lineHints.ts";
import { type AdvancedLookup, NotebookRun } from "./notebookRun.ts";
import { evaluatePlotCell } from "./plotCell.ts";
import { isCommentLine, plotSource } from "./sourceText.ts";

const LONGEST_TIME = 20_000;
const TOO_COMPLEX = "Too complex";

/** What one cell, or all of them together, may still spend. */
class TimeBudget {
  #left = LONGEST_TIME;

  /** Undefined when no time is left. Waiting for the next step costs nothing. */
  spend<Result>(work: () => Result): Result | undefined {
    if (this.#left <= 0) return undefined;
    const start = Date.now();
    const result = work();
    this.#left -= Date.now() - start;
    return result;
  }
}

/** Pauses behind each line. */
function* evaluateMathCell({ src, engine }: NotebookCell, run: NotebookRun, time: TimeBudget) {
  const isAdvanced = engine === "advanced";
  const evaluate = (line: string): MathLine => {
    const { vars, fns } = run.env;
    const evaluated = (isAdvanced ? evaluateAdvancedLine : evaluateBuiltInLine)(line, run);
    return withHints(evaluated, run, (name) => vars.has(name) || fns.has(name), isAdvanced);
  };
  const lines: MathLine[] = [];
  for (const line of withWholeMatrices(withTypedSigns(src))
    .split(/\r?\n/)
    .map((text) => text.trim())) {
    if (line === "" || isCommentLine(line)) continue;
    const evaluated = time.spend(() => evaluate(line));
    if (!evaluated) run.skip(line, "untold");
    lines.push(evaluated ?? { input: line, error: TOO_COMPLEX });
    yield;
  }
  return { kind: "math", lines } as const;
}

function* evaluateCell(cell: NotebookCell, run: NotebookRun, time: TimeBudget): Generator<void, CellOutput> {
  switch (cell.type) {
    case "text":
      return { kind: "text" };
    case "math":
      return yield* evaluateMathCell(cell, run, time);
    case "plot":
      if (plotSource(cell.src) === "") return { kind: "text" };
      return time.spend(() => evaluatePlotCell(cell.src, run)) ?? { kind: "error", error: TOO_COMPLEX };
    case "data":
      return evaluateDataCell(cell, run);
  }
}

export interface EvaluationOptions {
  /** Answers an advanced request that has been computed before. */
  readonly advanced?: AdvancedLookup;
  /** Cells that don't share the time of the others, by their ids. */
  readonly ownTime?: ReadonlySet<string>;
}

export interface NotebookEvaluation {
  readonly outputs: CellOutputs;
  readonly env: CasContext;
}

/**
 * Evaluates all cells from the first to the last; each line and each cell holds its own failure. Pauses behind each
 * line and each cell with the outputs that are complete.
 */
export function* evaluateInSteps(
  { cells, settings }: NotebookDoc,
  { advanced, ownTime }: EvaluationOptions = {},
): Generator<CellOutputs, NotebookEvaluation> {
  resetGeneralCounter();
  const run = new NotebookRun(settings, advanced);
  const outputs = new Map<string, CellOutput>();
  const shared = new TimeBudget();
  for (const cell of cells) {
    const steps = evaluateCell(cell, run, ownTime?.has(cell.id) ? new TimeBudget() : shared);
    let step = steps.next();
    for (; !step.done; step = steps.next()) yield outputs;
    outputs.set(cell.id, step.value);
    yield outputs;
  }
  return { outputs, env: run.env };
}

export function evaluateNotebook(notebook: NotebookDoc, options?: EvaluationOptions): NotebookEvaluation {
  const steps = evaluateInSteps(notebook, options);
  for (;;) {
    const { done, value } = steps.next();
    if (done) return value;
  }
}

export interface PendingRequest {
  readonly key: string;
  readonly req: AdvRequest;
}

/** What the advanced engine has to be asked, each question once. */
export function pendingAdvancedRequests(outputs: CellOutputs): readonly PendingRequest[] {
  const requests = new Map<string, PendingRequest>();
  for (const output of outputs.values())
    for (const { adv } of output.kind === "math" ? output.lines : [])
      if (adv?.status === "pending" && !requests.has(adv.key)) requests.set(adv.key, adv);
  return [...requests.values()];
}
