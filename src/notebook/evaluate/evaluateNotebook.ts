import type { AdvRequest } from "../../advanced/index.ts";
import { type CasContext, resetGeneralCounter } from "../../cas/index.ts";
import type { NotebookCell, NotebookDoc } from "../document/notebook.ts";
import { evaluateAdvancedLine } from "./advancedLine.ts";
import { evaluateBuiltInLine } from "./builtInLine.ts";
import type { CellOutput, CellOutputs } from "./cellOutput.ts";
import { evaluateDataCell } from "./dataCell.ts";
import { type AdvancedLookup, NotebookRun } from "./notebookRun.ts";
import { evaluatePlotCell } from "./plotCell.ts";
import { isCommentLine, plotSource } from "./sourceText.ts";

function evaluateMathCell({ src, engine }: NotebookCell, run: NotebookRun): CellOutput {
  const evaluate = engine === "advanced" ? evaluateAdvancedLine : evaluateBuiltInLine;
  const lines = src
    .split(/\r?\n/)
    .map((line) => line.trim())
    .filter((line) => line !== "" && !isCommentLine(line))
    .map((line) => evaluate(line, run));
  return { kind: "math", lines };
}

function evaluateCell(cell: NotebookCell, run: NotebookRun): CellOutput {
  switch (cell.type) {
    case "text":
      return { kind: "text" };
    case "math":
      return evaluateMathCell(cell, run);
    case "plot":
      return plotSource(cell.src) === "" ? { kind: "text" } : evaluatePlotCell(cell.src, run);
    case "data":
      return evaluateDataCell(cell, run);
  }
}

export interface EvaluationOptions {
  /** Answers an advanced request that has been computed before. */
  readonly advanced?: AdvancedLookup;
}

export interface NotebookEvaluation {
  readonly outputs: CellOutputs;
  readonly env: CasContext;
}

/** Evaluates all cells from the first to the last; each line and each cell holds its own failure. */
export function evaluateNotebook(
  { cells, settings }: NotebookDoc,
  { advanced }: EvaluationOptions = {},
): NotebookEvaluation {
  resetGeneralCounter();
  const run = new NotebookRun(settings, advanced);
  const outputs = new Map(cells.map((cell) => [cell.id, evaluateCell(cell, run)] as const));
  return { outputs, env: run.env };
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
