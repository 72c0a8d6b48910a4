/**
 * The menu-driven model: its state (state.ts) and the few things that all keys share.
 *
 * Where things are:
 * - A key: `routing.ts` gives it to whatever waits for one: a prompt (prompts.ts), ALPHA mode (alpha.ts), a menu,
 *   the number being typed (entry.ts). `keys.ts` names what it does otherwise.
 * - A command: a row in the table of its family in commands/. `commands/promptKinds.ts` says which argument it takes,
 *   `addresses.ts` finds what an argument means.
 * - A menu: a row in menus/registry.ts.
 * - The display: screen/screen.ts.
 * - Programs: programs/ edits, lists and runs them.
 * - Errors: `fail` from any key; the display shows the message until the next key.
 */

import { withTimeBudget } from "../../numeric/index.ts";
import type { HistoryEntry, Machine, PressOptions, ProgramText } from "../contract.ts";
import { MOST_MILLISECONDS, RunBudget } from "../rpn/runBudget.ts";
import { addToHistory } from "../rpn/savedFields.ts";
import type { TextScreen } from "../screen.ts";
import { Value42Error } from "../value42/index.ts";
import { findCommand } from "./commands/registry.ts";
import { addToTape, awaitsExponent, beginNumber, finishEntry } from "./entry.ts";
import { fail, failureText, isInterruption } from "./errors.ts";
import { awaitsElement } from "./matrixEditor.ts";
import { leaveApplications } from "./menus/leaveApplications.ts";
import { insertLine } from "./programs/editing.ts";
import { lineText } from "./programs/lineText.ts";
import { listPrograms, readPrograms } from "./programs/listing.ts";
import { dispatch } from "./routing.ts";
import { restoreState, savedText } from "./savedState.ts";
import { screenOf } from "./screen/screen.ts";
import { ungroupedText } from "./screen/valueText.ts";
import { FLAG, Hp42sState, type ProgramLine, type RunFrame } from "./state.ts";

/** These bring numbers back into X that were there before. */
const stackMoves: readonly string[] = ["R↓", "R↑", "X<>Y"];

export class Hp42s extends Hp42sState implements Machine {
  readonly model = "hp42s";

  press(key: string, { source }: PressOptions = {}): void {
    if (key === "shift") {
      this.shift = !this.shift;
      return;
    }
    const isShifted = this.shift;
    this.shift = false;
    const isTyped = source === "keyboard" && !isShifted;
    const isNegative = isTyped && key === "sub" && awaitsElement(this);
    if (isNegative) beginNumber(this);
    // Typed as on paper, the minus of 1.6E-19 is the exponent's sign. That of 1.5E+3 changes nothing.
    const isSign = isNegative || (isTyped && awaitsExponent(this));
    if (isSign && key === "add") return;
    const pressed = isSign && key === "sub" ? "chs" : key;
    this.msg = null;
    this.budget = new RunBudget();
    this.depth = 0;
    try {
      withTimeBudget(MOST_MILLISECONDS, () => dispatch(this, pressed, isShifted));
    } catch (thrown) {
      finishEntry(this, false);
      this.tape = [];
      this.msg = failureText(thrown);
    }
    leaveApplications(this);
  }

  /** Runs a command from the keyboard, or makes it a line of the program being written. */
  command(line: ProgramLine): void {
    const command = findCommand(line.op);
    if (this.prgm && !command?.immediate) {
      insertLine(this, line);
      return;
    }
    finishEntry(this, true);
    if (!command?.untaped) addToTape(this, lineText(line));
    const { inputPrompt, progs, cur, pc } = this;
    const { x } = this.st;
    this.execGuarded(line, null);
    if (this.st.x !== x) this.hasNewNumber = !stackMoves.includes(line.op);
    // A value may be worked out while a program waits for it, but not in another place of the programs.
    const isElsewhere = this.progs !== progs || this.cur !== cur || this.pc !== pc;
    if (isElsewhere && this.inputPrompt === inputPrompt) this.inputPrompt = null;
    if (command?.recorded || (line.op === "RCL" && line.arith)) this.record();
  }

  private record(): void {
    const input = this.tape.join(" ");
    this.hist = addToHistory(this.hist, { input, result: ungroupedText(this, this.st.x), at: Date.now() });
    this.tape = [];
  }

  /** Runs one line. Flag 25 lets a program test whether something works: it takes one error. */
  execGuarded(line: ProgramLine, frame: RunFrame | null): void {
    try {
      const command = findCommand(line.op) ?? fail("Nonexistent");
      command.run(this, line, frame);
    } catch (thrown) {
      // SOLVE and the integrals would take it for a gap of their function.
      if (isInterruption(thrown)) this.budget.spent = true;
      if (!(thrown instanceof Value42Error) || !this.flags[FLAG.ignoreError]) throw thrown;
      this.flags[FLAG.ignoreError] = false;
    }
  }

  screen(): TextScreen {
    return screenOf(this);
  }

  history(): readonly HistoryEntry[] {
    return [...this.hist];
  }

  getPrograms(): ProgramText[] {
    return listPrograms(this);
  }

  setProgram(name: string, text: string): void {
    readPrograms(this, name, text);
  }

  serialize(): string {
    return savedText(this);
  }

  /** A text that cannot be read leaves a new machine, or the one that was there if it is no saved state at all. */
  restore(text: string): void {
    restoreState(this, text);
  }

  reset(): void {
    Object.assign(this, new Hp42sState());
  }
}
