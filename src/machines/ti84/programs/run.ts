import {
  type CalcValue,
  DEC_ZERO,
  type DecNum,
  isNumeric,
  realValue,
  stripHint,
} from "../../../numeric/index.ts";
import { quotedTokens } from "../entryText.ts";
import { errorKindOf, Ti84Error } from "../errors.ts";
import { executeLine, storesSetting } from "../lineExecution.ts";
import type { Ti84Machine } from "../machine.ts";
import { TokenLine } from "../tokenLine.ts";
import { inPlaceOf, placeOf } from "../tokenPlace.ts";
import { cellCount, type Token } from "../tokens.ts";
import { type CompiledProgram, compileProgram } from "./compile.ts";
import { evaluateStatement } from "./expressions.ts";
import { programLines } from "./programText.ts";
import { statementRunners } from "./statementRunners.ts";
import { type ProgramStatement, splitProgramArgs } from "./statements.ts";
import { ProgramTerminal } from "./terminal.ts";

/** A slice ends after so many milliseconds, so that the page answers keys and draws between two slices. */
export const SLICE_MS = 40;
/** Ends a slice even when the clock is set back meanwhile. */
const SLICE_STATEMENTS = 200_000;
/** A program that only waits for a key gives its time back after so many looks at an idle keyboard. */
const SLICE_IDLE_POLLS = 64;

const MAX_FRAMES = 40;

/** An open block. A For loop's end and step stay what they were when it began. */
export type ControlEntry =
  | { readonly k: "if" | "while" | "repeat"; readonly at: number }
  | {
      readonly k: "for";
      readonly at: number;
      readonly v: string;
      readonly end: DecNum;
      readonly step: DecNum;
    };

export interface RunFrame {
  readonly prog: CompiledProgram;
  /** Index of the next statement. */
  pc: number;
  ctrl: ControlEntry[];
}

export interface ProgramMenuItem {
  readonly text: string;
  readonly label: string;
}

/** What a run waits for. */
export type RunWait =
  | { readonly k: "pause" }
  | {
      readonly k: "input";
      readonly prompt: string;
      readonly target: readonly Token[];
      /** Variables to ask for afterwards. */
      readonly queue: readonly (readonly Token[])[];
    }
  | {
      readonly k: "menu";
      readonly title: string;
      readonly items: readonly ProgramMenuItem[];
      readonly sel: number;
      /** The first item shown. */
      readonly scroll: number;
    };

const argumentLists = new WeakMap<ProgramStatement, readonly (readonly Token[])[]>();

/** One run of a program, worked off in slices. */
export class ProgramRun {
  readonly m: Ti84Machine;
  /** The line that started the run. */
  readonly input: string;
  /** The running program last, behind those that called it. */
  frames: RunFrame[];
  readonly term = new ProgramTerminal();
  wait: RunWait | null = null;
  /** What is typed at a prompt. */
  readonly ed = new TokenLine();
  /** The getKey code of the last key that nobody has read yet. */
  key = 0;
  done = false;
  display: "home" | "graph" | "table" = "home";
  /** The value of the last statement, when that was an expression. */
  lastVal: CalcValue | null = null;
  /** The statement at work, where an error is shown. */
  cur: { readonly prog: CompiledProgram; readonly stmt: ProgramStatement } | null = null;
  private idle = 0;
  private readonly called = new Map<string, { readonly text: string; readonly prog: CompiledProgram }>();

  constructor(machine: Ti84Machine, program: CompiledProgram, input: string) {
    this.m = machine;
    this.input = input;
    this.frames = [{ prog: program, pc: 0, ctrl: [] }];
  }

  /** Runs until the program ends, waits or has used up its slice. */
  step(limit = SLICE_STATEMENTS): void {
    const start = Date.now();
    this.idle = 0;
    for (let count = 0; !this.done && !this.wait; count++) {
      // Some statements take milliseconds, so the clock is read before each.
      if (count >= limit || this.idle > SLICE_IDLE_POLLS || Date.now() - start > SLICE_MS) return;
      const frame = this.frames.at(-1);
      const statement = frame?.prog.stmts[frame.pc];
      if (frame && statement) this.exec(frame, statement);
      else this.ret();
    }
  }

  private exec(frame: RunFrame, statement: ProgramStatement): void {
    this.cur = { prog: frame.prog, stmt: statement };
    this.lastVal = null;
    this.m.refreshFormulas();
    const at = frame.pc++;
    if (statement.kind !== "then") statementRunners[statement.kind](this, statement, frame, at);
  }

  /** Ends the running program; its caller goes on. */
  ret(): void {
    this.frames.pop();
    this.done = this.frames.length === 0;
  }

  stop(): void {
    this.frames = [];
    this.done = true;
  }

  call(name: string): void {
    const text = Object.hasOwn(this.m.programs, name) ? this.m.programs[name] : undefined;
    if (text === undefined) throw new Ti84Error("UNDEFINED");
    if (this.frames.length >= MAX_FRAMES) throw new Ti84Error("MEMORY");
    let known = this.called.get(name);
    if (known?.text !== text) {
      known = { text, prog: compileProgram(name, programLines(text)) };
      this.called.set(name, known);
    }
    this.frames.push({ prog: known.prog, pc: 0, ctrl: [] });
  }

  /** Goes on behind the End of a block. */
  jumpEnd(frame: RunFrame, opening: number): void {
    frame.pc = this.endOf(frame, opening) + 1;
  }

  endOf(frame: RunFrame, opening: number): number {
    const end = frame.prog.end.get(opening);
    if (end === undefined) throw new Ti84Error("SYNTAX");
    return end;
  }

  /** Goes on behind a label. Blocks that don't hold it are left for good. */
  goto(frame: RunFrame, label: string): void {
    const { labels, end } = frame.prog;
    const place = labels.get(label);
    if (place === undefined) throw new Ti84Error("LABEL");
    frame.ctrl = frame.ctrl.filter(({ at }) => at < place && place <= (end.get(at) ?? -1));
    frame.pc = place + 1;
  }

  /** The arguments of a statement, with `least` to `most` of them. */
  args(
    statement: ProgramStatement,
    least: number,
    most: number,
    closed = true,
  ): readonly (readonly Token[])[] {
    let args = argumentLists.get(statement);
    if (!args) {
      args = splitProgramArgs(statement.rest, closed);
      argumentLists.set(statement, args);
    }
    if (args.length < least || args.length > most) throw new Ti84Error("ARGUMENT");
    return args;
  }

  /** The tokens with the key that was last pressed in place of each getKey. */
  withKeys(tokens: readonly Token[]): readonly Token[] {
    if (!tokens.includes("getKey")) return tokens;
    const quoted = quotedTokens(tokens);
    const read = tokens.map((token, index) => (token === "getKey" && !quoted[index] ? this.getKey() : token));
    return inPlaceOf(tokens, read);
  }

  /** The blank keeps the number apart from a digit before it. */
  private getKey(): Token {
    const { key } = this;
    this.key = 0;
    // A game is heard as it goes on, not again at its end.
    this.term.settle();
    if (key === 0) this.idle++;
    return ` ${key}`;
  }

  ev(tokens: readonly Token[], setAns = true): CalcValue {
    if (tokens.length === 0) throw new Ti84Error("SYNTAX", placeOf(tokens));
    return evaluateStatement(this.m, this.withKeys(tokens), setAns);
  }

  num(tokens: readonly Token[]): DecNum {
    const value = this.ev(tokens, false);
    if (value.k !== "real") throw new Ti84Error("DATA TYPE", placeOf(tokens));
    return value.v;
  }

  truth(tokens: readonly Token[]): boolean {
    return !this.num(tokens).isZero();
  }

  varName(tokens: readonly Token[] = []): string {
    const name = tokens.join("");
    if (!/^[A-Zθ]$/.test(name)) throw new Ti84Error("SYNTAX", placeOf(tokens));
    return name;
  }

  getVar(name: string): DecNum {
    const value = this.m.env.vars[name];
    if (value && value.k !== "real") throw new Ti84Error("DATA TYPE");
    return value?.v ?? DEC_ZERO;
  }

  setVar(name: string, value: DecNum): void {
    this.m.env.vars[name] = realValue(value);
  }

  valueLines(value: CalcValue): string[] {
    if (value.k === "str") return [value.v];
    return value.k === "done" ? [] : this.m.fmtValue(value);
  }

  oneLine(value: CalcValue): string {
    return this.valueLines(value).join("");
  }

  /** Writes texts on the left and everything else on the right, as the home screen does. */
  disp(value: CalcValue): void {
    const lines = this.valueLines(value);
    // The rows of a matrix stay under each other.
    const width = Math.max(...lines.map(cellCount));
    const isText = value.k === "str";
    for (const line of lines) {
      this.term.writeLine(isText ? line : line + " ".repeat(width - cellCount(line)), !isText);
    }
  }

  ask(
    target: readonly Token[] | undefined,
    queue: readonly (readonly Token[])[] = [],
    prompt = `${target?.join("").trim()}=?`,
  ): void {
    if (!target || target.length === 0) throw new Ti84Error("SYNTAX");
    this.display = "home";
    this.term.nextRow();
    this.ed.clear();
    this.wait = { k: "input", prompt, target, queue };
  }

  /** Takes what was typed at the prompt. */
  submit(): void {
    const { wait } = this;
    if (wait?.k !== "input") return;
    const name = wait.target.join("").trim();
    if (/^Str[0-9]$/.test(name)) {
      this.m.env.strs[name] = this.ed.text();
    } else {
      if (this.ed.empty()) return;
      try {
        this.storeTyped([...this.ed.toks], name, wait.target);
      } catch (error) {
        // A place in the typed text is none in the program.
        throw new Ti84Error(errorKindOf(error));
      }
    }
    this.term.writeLine(wait.prompt + this.ed.shownText());
    this.term.settle();
    this.wait = null;
    const [next, ...others] = wait.queue;
    if (next) this.ask(next, others);
  }

  private storeTyped(typed: readonly Token[], name: string, target: readonly Token[]): void {
    const { env } = this.m;
    if (/^[A-Zθ]$/.test(name)) {
      const value = this.ev(typed, false);
      if (!isNumeric(value)) throw new Ti84Error("DATA TYPE");
      env.vars[name] = stripHint(value);
      return;
    }
    const line = [...typed, "→", ...target];
    if (!storesSetting(line)) {
      this.ev(line, false);
      return;
    }
    const { ans } = env;
    executeLine(this.m, line);
    env.ans = ans;
  }

  chooseMenu(index: number): void {
    const item = this.wait?.k === "menu" ? this.wait.items[index] : undefined;
    const frame = this.frames.at(-1);
    if (!item || !frame) return;
    this.wait = null;
    this.display = "home";
    this.goto(frame, item.label);
  }
}
