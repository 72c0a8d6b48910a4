import { DEC_ZERO, type DecNum } from "../../numeric/index.ts";
import type { HistoryEntry, Machine, PressOptions, ProgramText } from "../contract.ts";
import type { RpnScreen, ScreenIndicators } from "../screen.ts";
import { normaliseHp, takeOverflowFlag } from "./arithmetic.ts";
import { type DisplayMode, entryLineText, formatHpDisplay } from "./display.ts";
import { HpError } from "./errors.ts";
import { type KeyCommand, type ListingSpec, listProgram, parseProgram } from "./listing.ts";
import { NumberEntry } from "./numberEntry.ts";
import { RunBudget, RunInterrupted } from "./runBudget.ts";
import { addToHistory } from "./savedFields.ts";
import { RpnStack } from "./stack.ts";

/** Joins keys to commands. */
interface KeyReader<Operation extends string> {
  feed(key: string, user: boolean): KeyCommand<Operation> | undefined;
  /** The prefix that waits for its key. */
  shift(): "f" | "g" | undefined;
  reset(): void;
}

const ARITHMETIC_ERROR = 0;
const MOST_TAPE_TEXTS = 40;

/**
 * A ten-digit model whose keys are also the steps of its one program: the road of a key, the number being typed,
 * the display and the history. A model adds its registers and its commands.
 */
export abstract class KeystrokeMachine<Operation extends string> implements Machine {
  abstract readonly model: string;
  abstract readonly parser: KeyReader<Operation>;
  protected abstract readonly listing: ListingSpec<Operation>;
  abstract disp: DisplayMode;

  st = new RpnStack();
  /** Letter keys run programs. Not every model has this mode. */
  user = false;
  /** Program mode: commands are taken down as steps. */
  prgm = false;
  prog: readonly KeyCommand<Operation>[] = [];
  /** The line that ran last; 0 is before the first. */
  pc = 0;
  budget = new RunBudget();
  /**
   * The last key stopped inside the program: SST and R/S go on with a number that its steps are typing, which isn't
   * the person's.
   */
  midProgram = false;
  /** The last key was EEX. */
  private followsEex = false;

  /** The number being typed. Its value also stands in X. */
  entry: NumberEntry | undefined;
  error: number | undefined;
  /** Stands in place of X until the next key. */
  msg: string | undefined;
  hist: readonly HistoryEntry[] = [];
  /** What was pressed since the last result. */
  private tape: readonly string[] = [];
  /** The tape without a number that CLx has cleared: the next one takes its place. */
  private tapeBeforeCleared: readonly string[] | undefined;

  /** A command in program mode. */
  protected abstract edit(command: KeyCommand<Operation>): void;
  /**
   * A command typed at the keyboard that isn't part of a number. `goesOn`: SST or R/S goes on where the last key
   * stopped inside the program.
   */
  protected abstract carryOut(command: KeyCommand<Operation>, goesOn: boolean): void;
  /** Whether the command is no part of the calculation that the history tells, but a setting or a look at something. */
  protected abstract isAside(command: KeyCommand<Operation>): boolean;
  /** Whether the history remembers what the command left in X. Asked after it was carried out. */
  protected abstract isResult(command: KeyCommand<Operation>): boolean;
  /** The program line at the pointer, as program mode shows it. */
  protected abstract programLine(): string;
  protected abstract indicators(): ScreenIndicators;
  /** A command has failed. */
  protected onFailure(): void {}
  /** A result was too large, and the largest number stands for it. */
  protected onOverflow(): void {}

  abstract serialize(): string;
  abstract restore(text: string): void;
  abstract reset(): void;

  press(key: string, { source, typed = key }: PressOptions = {}): void {
    // Typed as on paper, the minus of 1.6E-19 is the exponent's sign. That of 1.5E+3 changes nothing.
    const isSign = this.followsEex && source === "keyboard";
    if (isSign && key === "add") return;
    this.followsEex = false;
    const command = this.parser.feed(isSign && key === "sub" ? "chs" : key, this.user);
    if (this.error !== undefined) {
      // The next key only ends the error. Of a typed sign that takes two, such as ², the second must not act alone.
      if (!command && typed.toLowerCase() !== key) return;
      this.error = undefined;
      // Nobody who types 25 means 5.
      if (source !== "keyboard" || !/^(?:[\d.,π]|pi)$/.test(typed)) {
        this.parser.reset();
        return;
      }
    }
    this.msg = undefined;
    if (!command) return;
    this.followsEex = command.op === "eex";
    try {
      if (this.prgm) this.edit(command);
      else this.type(command);
    } catch (thrown) {
      this.tape = [];
      // R/S continues a run that took too long, in the middle of a number if need be.
      this.midProgram = thrown instanceof RunInterrupted;
      if (!this.midProgram) {
        this.entry = undefined;
        this.error = thrown instanceof HpError ? thrown.code : ARITHMETIC_ERROR;
        this.onFailure();
      }
    }
    // Taken in any case: the next machine must not find this one's.
    if (takeOverflowFlag()) this.onOverflow();
  }

  private type(command: KeyCommand<Operation>): void {
    const { op } = command;
    this.budget = new RunBudget();
    const goesOn = this.midProgram && (op === "sst" || op === "rs");
    if (this.midProgram && !goesOn) this.endNumber();
    this.midProgram = op === "sst";
    const { entry, tape, tapeBeforeCleared } = this;
    this.tapeBeforeCleared = op === "clx" && entry ? tape : undefined;
    if (this.typeNumber(command)) {
      this.tape = tapeBeforeCleared ?? tape;
      return;
    }
    if (!goesOn) this.endNumber();
    if (!this.isAside(command)) this.print(this.listing.name(command));
    this.carryOut(command, goesOn);
    if (this.isResult(command)) this.recordResult();
  }

  /**
   * Types a digit, a point or an exponent, or changes the number being typed. False for every other command. Program
   * steps come here as well.
   */
  typeNumber({ op, arg = "" }: KeyCommand<Operation>): boolean {
    const begins = op === "digit" || op === "dot" || op === "eex";
    const changes = op === "chs" || op === "back";
    if (!begins && !(changes && this.entry)) return false;
    if (!this.entry) this.push(DEC_ZERO);
    const entry = this.entry ?? new NumberEntry();
    this.entry = entry;
    if (op === "digit") entry.digit(arg);
    else if (op === "dot") entry.dot();
    else if (op === "eex") entry.startExp();
    else if (op === "chs") entry.chs();
    else if (!entry.back()) {
      this.entry = undefined;
      this.st.clx();
      return true;
    }
    this.st.x = normaliseHp(entry.value());
    return true;
  }

  private endNumber(): void {
    if (this.entry) this.print(this.entry.token());
    this.entry = undefined;
  }

  /** Puts a number above the others, or in place of X after ENTER and CLx. */
  push(value: DecNum): void {
    this.st.push(value);
  }

  private print(text: string): void {
    this.tape = [...this.tape, text].slice(-MOST_TAPE_TEXTS);
  }

  private recordResult(): void {
    const result = formatHpDisplay(this.st.x, this.disp).text.trim();
    this.hist = addToHistory(this.hist, { input: this.tape.join(" "), result, at: Date.now() });
    this.tape = [];
  }

  screen(): RpnScreen {
    const { entry } = this;
    const prefix = this.parser.shift();
    const message = this.message();
    return {
      kind: "rpn",
      ind: { shift: prefix === "f", alpha: prefix === "g", ...this.indicators() },
      stack: this.st.levels().map((value) => ({ text: formatHpDisplay(value, this.disp).text })),
      ...(message !== undefined ? { message } : entry && { entry: { text: entryLineText(entry) } }),
    };
  }

  private message(): string | undefined {
    if (this.error !== undefined) return `  Error ${this.error}`;
    return this.prgm ? this.programLine() : this.msg;
  }

  history(): readonly HistoryEntry[] {
    return [...this.hist];
  }

  getPrograms(): ProgramText[] {
    return this.prog.length === 0 ? [] : [{ name: "PROGRAM", text: listProgram(this.prog, this.listing) }];
  }

  /** The model keeps one program, whatever its name. */
  setProgram(_name: string, text: string): void {
    this.prog = parseProgram(text, this.listing);
    this.pc = 0;
    this.midProgram = false;
    this.endNumber();
  }
}
