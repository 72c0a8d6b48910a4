/*
 * Carries out the statements that write text or need the user. Output goes to `run.term`; a
 * question is left in `run.wait` or passed to `run.ask`, and the runner returns without waiting
 * for the answer. The screen that owns the run reads the wait and continues the program later.
 */
import { Ti84Error } from "../errors.ts";
import { SCREEN_COLUMNS, SCREEN_ROWS } from "../tokenLine.ts";
import { placeOf } from "../tokenPlace.ts";
import type { Token } from "../tokens.ts";
import type { ProgramMenuItem, ProgramRun } from "./run.ts";
import type { StatementRunner } from "./statementRunners.ts";
import { labelName } from "./statements.ts";

/**
 * A title and up to nine pairs of text and label: 1 + 2 × 9. Each item can thus have a digit key
 * from 1 to 9.
 */
const MOST_MENU_ARGUMENTS = 19;

/** A row or column of the screen, counted from 0. */
function screenPlace(run: ProgramRun, tokens: readonly Token[], count: number): number {
  const place = run.num(tokens).toNumber();
  // Fractions and places off the screen are refused, with the error pointing at the argument.
  // Place 1 becomes 0.
  if (!Number.isInteger(place) || place < 1 || place > count) throw new Ti84Error("DOMAIN", placeOf(tokens));
  return place - 1;
}

const textOf = (run: ProgramRun, tokens: readonly Token[]): string => run.oneLine(run.ev(tokens, false));

/** Statements that write on the screen or ask the user. */
export const terminalStatements = {
  // Without arguments it only brings the text screen back into view.
  disp: (run, statement) => {
    run.display = "home";
    for (const arg of run.args(statement, 0, Number.POSITIVE_INFINITY, false)) run.disp(run.ev(arg, false));
  },
  pause: (run, { rest }) => {
    // Without a value the graph or table stays in view.
    if (rest.length > 0) {
      run.display = "home";
      run.disp(run.ev(rest, false));
    }
    run.wait = { k: "pause" };
  },
  clrhome: (run) => {
    run.display = "home";
    run.term.clear();
  },
  output: (run, statement) => {
    const [row = [], column = [], value = []] = run.args(statement, 3, 3);
    const place = [screenPlace(run, row, SCREEN_ROWS), screenPlace(run, column, SCREEN_COLUMNS)] as const;
    run.display = "home";
    run.term.put(...place, textOf(run, value));
  },
  input: (run, statement) => {
    // A single argument is the variable to ask for; with two, the first is the text shown and the
    // second the variable.
    const [first, second] = run.args(statement, 0, 2, false);
    if (!first) run.wait = { k: "pause" };
    else if (second) run.ask(second, [], textOf(run, first));
    else run.ask(first, [], "?");
  },
  prompt: (run, statement) => {
    const [first, ...others] = run.args(statement, 0, Number.POSITIVE_INFINITY, false);
    run.ask(first, others);
  },
  menu: (run, statement) => {
    const args = run.args(statement, 3, MOST_MENU_ARGUMENTS);
    // A title with complete pairs makes an odd count: 3 is one choice, while 4 leaves a text
    // without its label.
    if (args.length % 2 === 0) throw new Ti84Error("ARGUMENT");
    const [title = [], ...choices] = args;
    const titleText = textOf(run, title);
    const items: ProgramMenuItem[] = [];
    for (let index = 0; index < choices.length; index += 2) {
      const [text = [], target = []] = choices.slice(index, index + 2);
      const label = labelName(target);
      // Only the form of the label is checked here, not whether the program has it.
      if (label === "") throw new Ti84Error("SYNTAX", placeOf(target));
      items.push({ text: textOf(run, text), label });
    }
    run.display = "home";
    // Set after all texts have been evaluated, so an error in one leaves no half-built menu.
    run.wait = { k: "menu", title: titleText, items, sel: 0, scroll: 0 };
  },
} satisfies Record<string, StatementRunner>;
