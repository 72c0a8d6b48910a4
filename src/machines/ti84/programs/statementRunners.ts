/*
 * Maps each kind of statement to the function that carries it out. Runners evaluate through the
 * ProgramRun and leave their effects in shared state: `run.display` picks the view, `run.wait`
 * halts the program, and a raised `gver` makes the run's screen build its graph anew. Control and
 * terminal statements come from their own modules and are merged into the same table.
 */
import { Ti84Error } from "../errors.ts";
import { lineCommands } from "../extension.ts";
import { type DrawingKind, draw } from "../graph/drawing.ts";
import { executeLine, storesSetting } from "../lineExecution.ts";
import { isStandardList, listNameIn } from "../listFormulas.ts";
import type { Ti84Machine } from "../machine.ts";
import { emptyDrawing } from "../state.ts";
import type { Token } from "../tokens.ts";
import { controlStatements } from "./controlStatements.ts";
import { kindOf, type StatementKind } from "./keywords.ts";
import type { ProgramRun, RunFrame } from "./run.ts";
import { type ProgramStatement, splitProgramArgs } from "./statements.ts";
import { terminalStatements } from "./terminalStatements.ts";

/**
 * Carries out a statement. `at` is its index; `frame.pc` already names the next one, so a runner changes it
 * only to go on elsewhere.
 */
export type StatementRunner = (
  run: ProgramRun,
  statement: ProgramStatement,
  frame: RunFrame,
  at: number,
) => void;

const evaluateLine: StatementRunner = (run, { toks }) => {
  // Null means that the line stores no formula and still has to be carried out below.
  if (run.m.storeFormula(toks) !== null) return;
  if (lineCommands.has(toks[0] ?? "") || storesSetting(toks)) {
    executeLine(run.m, run.withKeys(toks));
    return;
  }
  const value = run.ev(toks);
  // A line with → leaves `lastVal` alone, so the outcome shown at the end comes from an expression
  // that stored nothing.
  if (!toks.includes("→")) run.lastVal = value;
};

/**
 * A standard list is emptied but stays present, while a list with another name is removed. A name
 * that fits no pattern is a syntax error.
 */
function deleteVariable(machine: Ti84Machine, name: string): void {
  const { env } = machine;
  const list = listNameIn(name, true);
  if (/^[A-Zθ]$/.test(name)) {
    delete env.vars[name];
  } else if (/^Str[0-9]$/.test(name)) {
    delete env.strs[name];
  } else if (/^\[[A-J]\]$/.test(name)) {
    delete env.mats[name.charAt(1)];
  } else if (list) {
    machine.detachFormula(list);
    if (isStandardList(name)) env.lists[list] = [];
    else delete env.lists[list];
  } else {
    throw new Ti84Error("SYNTAX");
  }
}

/** The names in DelVar ADelVar B; a keyword stands before each but the first. */
function deletedNames(tokens: readonly Token[]): string[] {
  // Starts with one empty name because `rest` has lost the first keyword: A, DelVar, B grows from
  // [""] to ["A"], ["A", ""] and ["A", "B"].
  const names = [""];
  for (const token of tokens) {
    if (kindOf(token) === "delvar") names.push("");
    else names[names.length - 1] += token;
  }
  return names.map((name) => name.trim());
}

/**
 * `draw` gets functions instead of finished values, so it decides how the arguments are split and
 * which are evaluated as numbers or texts.
 */
const drawing =
  (kind: DrawingKind): StatementRunner =>
  (run, { rest }) => {
    const tokens = run.withKeys(rest);
    run.display = "graph";
    draw(kind, {
      machine: run.m,
      tokens,
      args: (closed) => splitProgramArgs(tokens, closed),
      num: (part) => run.num(part),
      text: (part) => run.oneLine(run.ev(part, false)),
    });
  };

/** Then has none: it only marks where its If goes on. */
export const statementRunners: Readonly<Record<Exclude<StatementKind, "then">, StatementRunner>> = {
  ...controlStatements,
  ...terminalStatements,
  expr: evaluateLine,
  delvar: (run, { rest }) => {
    for (const name of deletedNames(rest)) deleteVariable(run.m, name);
  },
  dispgraph: (run) => {
    run.display = "graph";
    // The functions may use variables that the program has changed.
    run.m.gver++;
  },
  // Unlike a graph, a table halts the program at once; in this pause the arrow keys move through
  // the table until Enter.
  disptable: (run) => {
    run.display = "table";
    run.m.gver++;
    run.wait = { k: "pause" };
  },
  clrtable: (run) => {
    run.m.tblAsk = [];
  },
  clrdraw: (run) => {
    run.display = "graph";
    run.m.drawing = emptyDrawing;
  },
  text: drawing("text"),
  line: drawing("line"),
  pton: drawing("pton"),
  ptoff: drawing("ptoff"),
  ptchange: drawing("ptchange"),
  circle: drawing("circle"),
  drawf: drawing("drawf"),
  tangent: drawing("tangent"),
  drawinv: drawing("drawinv"),
  shade: drawing("shade"),
  horiz: drawing("horiz"),
  vert: drawing("vert"),
};
