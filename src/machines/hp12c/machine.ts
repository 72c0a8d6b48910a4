/**
 * The financial RPN model: its registers and the road of a key.
 *
 * Where things are:
 * - A key: `keys.ts` joins keys to commands, `commands.ts` names what each command does.
 * - A financial command: `financialKeys.ts` (n, i, PV, PMT, FV), `amortization.ts`, `cashFlows.ts`, `bonds.ts`,
 *   `depreciation.ts`, `dates.ts`.
 * - The program: `program.ts`, while it is written and while it runs.
 * - Errors: `hpFail` with one of `errorCodes` (`errors.ts`) from any command; the machine shows the number.
 */

import { DEC_ZERO, type DecNum } from "../../numeric/index.ts";
import type { HistoryEntry, Machine, ProgramText } from "../contract.ts";
import { normaliseHp, takeOverflowFlag } from "../rpn/arithmetic.ts";
import { formatHpDisplay } from "../rpn/display.ts";
import { HpError } from "../rpn/errors.ts";
import { listProgram, parseProgram } from "../rpn/listing.ts";
import { NumberEntry } from "../rpn/numberEntry.ts";
import { RunBudget, RunInterrupted } from "../rpn/runBudget.ts";
import { addToHistory } from "../rpn/savedFields.ts";
import { RpnStack } from "../rpn/stack.ts";
import type { Screen } from "../screen.ts";
import { commands, isAside, isResult } from "./commands.ts";
import { errorCodes } from "./errors.ts";
import { type Command, type FinancialKey, KeyParser, listingSpec, tapeText } from "./keys.ts";
import { editProgram } from "./program.ts";
import { emptyFinancial, REGISTERS, withItem } from "./registers.ts";
import { restoreState, savedText } from "./savedState.ts";
import { START_DISPLAY, screenOf } from "./screen.ts";

const MOST_TAPE_TEXTS = 40;

export class Hp12c implements Machine {
  readonly model = "hp12c";
  st = new RpnStack();
  /**
   * R0 to R9, then R.0 to R.9. R0 is also the first cash flow and R1 to R19 the later ones; R1 to R6 are the
   * sums of the statistics.
   */
  regs: readonly DecNum[] = Array(REGISTERS).fill(DEC_ZERO);
  fin = emptyFinancial;
  /** How often each cash flow comes in a row. */
  nj: readonly number[] = Array(REGISTERS).fill(1);
  disp = START_DISPLAY;
  /** Payments at the beginning of periods. */
  begin = false;
  /** Dates with the day first. */
  dmy = false;
  /** Compound interest for the odd part of a period. */
  compound = false;
  /** AMORT has run since PV was set: with payments in advance, only the very first one bears no interest. */
  amortized = false;

  /** Program mode: keys are recorded. */
  prgm = false;
  prog: readonly Command[] = [];
  /** The line carried out last; 0 is before the first. */
  pc = 0;
  budget = new RunBudget();
  /** The last key ended inside the program: SST and R/S go on with what its steps have begun to type. */
  private midProgram = false;

  entry: NumberEntry | undefined;
  error: number | undefined;
  /** Stands in place of X until the next key. */
  msg: string | undefined;
  readonly parser = new KeyParser();
  /** The last command was a financial key: the next one computes instead of storing. */
  finFlag = false;
  /** The last financial key computed. */
  lastTvmComputed = false;
  hist: readonly HistoryEntry[] = [];
  /** What was pressed since the last result. */
  private tape: readonly string[] = [];

  press(key: string): void {
    if (this.error !== undefined) {
      this.error = undefined;
      this.parser.reset();
      return;
    }
    this.msg = undefined;
    const command = this.parser.feed(key);
    if (!command) return;
    try {
      if (this.prgm && command.op !== "on") editProgram(this, command);
      else this.carryOut(command);
    } catch (thrown) {
      this.tape = [];
      // R/S goes on with a run that took too long, in the middle of a number if need be.
      this.midProgram = thrown instanceof RunInterrupted;
      if (!this.midProgram) {
        this.entry = undefined;
        this.finFlag = false;
        this.error = thrown instanceof HpError ? thrown.code : errorCodes.arithmetic;
      }
    }
    // This model has no sign for an overflow, and the next machine must not find this one's.
    takeOverflowFlag();
  }

  /** A command typed at the keyboard. */
  private carryOut(command: Command): void {
    const { op } = command;
    this.budget = new RunBudget();
    const goesOn = this.midProgram && (op === "sst" || op === "rs");
    this.midProgram = op === "sst";
    if (this.typeNumber(command)) return;
    if (!goesOn) {
      if (this.entry) this.print(this.entry.token());
      this.entry = undefined;
      if (op === "rs") this.finFlag = false;
    }
    if (!isAside(op)) this.print(tapeText(command));
    this.perform(command, false);
    if (op === "tvm" ? this.lastTvmComputed : isResult(op)) this.recordResult();
  }

  /** A step of the program. */
  runStep(step: Command): void {
    if (this.typeNumber(step)) return;
    this.entry = undefined;
    if (step.op === "rs") this.finFlag = false;
    else this.perform(step, true);
  }

  private perform(command: Command, running: boolean): void {
    const { op } = command;
    commands[op](this, command, running);
    if (op === "tvm" || op === "x12" || op === "d12") this.finFlag = true;
    else if (!isAside(op) && op !== "rs") this.finFlag = false;
  }

  /** Takes the command when it is part of a number. */
  private typeNumber({ op, arg = "" }: Command): boolean {
    const startsNumber = op === "digit" || op === "dot" || op === "eex";
    if (!startsNumber && !(op === "chs" && this.entry)) return false;
    if (!this.entry) {
      this.st.push(DEC_ZERO);
      this.entry = new NumberEntry();
    }
    if (op === "digit") this.entry.digit(arg);
    else if (op === "dot") this.entry.dot();
    else if (op === "eex") this.entry.startExp();
    else this.entry.chs();
    this.st.x = normaliseHp(this.entry.value());
    this.finFlag = false;
    return true;
  }

  private print(text: string): void {
    this.tape = [...this.tape, text].slice(-MOST_TAPE_TEXTS);
  }

  private recordResult(): void {
    const result = formatHpDisplay(this.st.x, this.disp).text.trim();
    this.hist = addToHistory(this.hist, { input: this.tape.join(" "), result, at: Date.now() });
    this.tape = [];
  }

  setRegister(index: number, value: DecNum): void {
    this.regs = withItem(this.regs, index, value);
  }

  setFinancial(key: FinancialKey, value: DecNum): void {
    this.fin = { ...this.fin, [key]: value };
    if (key === "pv") this.amortized = false;
  }

  screen(): Screen {
    return screenOf(this);
  }

  history(): readonly HistoryEntry[] {
    return [...this.hist];
  }

  getPrograms(): ProgramText[] {
    return this.prog.length === 0 ? [] : [{ name: "PROGRAM", text: listProgram(this.prog, listingSpec) }];
  }

  /** The model keeps one program, whatever its name. */
  setProgram(_name: string, text: string): void {
    this.prog = parseProgram(text, listingSpec);
    this.pc = 0;
  }

  serialize(): string {
    return savedText(this);
  }

  /** A text that is none of this model's changes nothing; one that is damaged leaves the start state. */
  restore(text: string): void {
    restoreState(this, text);
  }

  reset(): void {
    Object.assign(this, new Hp12c());
  }
}
