import { type AngleUnit, createRandom } from "../../numeric/index.ts";
import type { HistoryEntry } from "../contract.ts";
import type { NumberEntry } from "../rpn/numberEntry.ts";
import { RunBudget } from "../rpn/runBudget.ts";
import { type Matrix42, type Value42, type Value42Display, v42Zero } from "../value42/index.ts";
import { ValueStack } from "./stack.ts";

export type Arithmetic = "+" | "-" | "×" | "÷";
export type NumberBase = 2 | 8 | 10 | 16;
export type CurveModel = "LIN" | "LOG" | "EXP" | "PWR";

/** A command with its argument, or a number (`num`), a text (`str`) or a text to append (`astr`). */
export interface ProgramLine {
  readonly op: string;
  readonly arg?: string;
  /** Register arithmetic of STO and RCL. */
  readonly arith?: Arithmetic;
}

export type Program = readonly ProgramLine[];

export interface Position {
  /** Which program. */
  readonly space: number;
  /** The line that ran last; 0 is the top of the program. */
  readonly line: number;
}

/** A program that runs. */
export interface RunFrame {
  /** Where its subroutines return to, the innermost last. */
  readonly ret: Position[];
  /** False for a function that SOLVE or an integration calls. */
  readonly top: boolean;
  done: boolean;
}

export interface MenuFrame {
  readonly id: string;
  /** Any whole number: rows wrap around. */
  readonly row: number;
}

export type PromptKind = "reg" | "lbl" | "digits" | "name";

/** The argument of a command while it is being typed. */
export interface ArgPrompt {
  readonly op: string;
  readonly kind: PromptKind;
  readonly digits: string;
  /** The letter of a stack register follows. */
  readonly st: boolean;
  readonly ind: boolean;
  /** GTO only: the number of a line follows. */
  readonly dot: boolean;
  readonly name: string | null;
  readonly row: number;
  readonly arith?: Arithmetic;
  readonly backToAlpha: boolean;
}

/** A program waits for a value. */
export interface InputPrompt {
  readonly arg: string;
  readonly label: string;
}

export interface MatrixIndex {
  readonly name: string;
  readonly i: number;
  readonly j: number;
}

export interface MatrixEditor {
  /** The variable being edited, or null for the matrix that was in X. */
  readonly target: string | null;
  readonly m: Matrix42;
  /** The element in X, counted row by row. */
  readonly i: number;
  /** X before the editor opened. */
  readonly saved: Value42;
}

export interface SolverState {
  readonly label: string;
  readonly vars: readonly string[];
  /** Up to two numbers for each variable, the latest last. */
  readonly guesses: ReadonlyMap<string, readonly number[]>;
}

export interface IntegState {
  readonly label: string;
  readonly vars: readonly string[];
  readonly ivar: string | null;
}

const FIRST_REGISTERS = 25;
const FIRST_SUM_REGISTER = 11;

export const FLAG = {
  ignoreError: 25,
  groupDigits: 29,
  allSums: 60,
  noLogarithmicModel: 61,
  noExponentialModel: 62,
  noPowerModel: 63,
  growMatrix: 66,
} as const;

const FLAG_COUNT = 100;
/** Set on a new machine. Flag 26 has no effect; programs may ask for it. */
export const FIRST_FLAGS: readonly number[] = [26, FLAG.groupDigits, FLAG.allSums];

const freshFlags = (): boolean[] =>
  Array.from({ length: FLAG_COUNT }, (_, flag) => FIRST_FLAGS.includes(flag));

/** Everything that a calculator holds, as it is when new. */
export class Hp42sState {
  st = new ValueStack();
  regs: Value42[] = Array<Value42>(FIRST_REGISTERS).fill(v42Zero);
  /** In the order in which they were made. */
  vars = new Map<string, Value42>();
  alpha = "";
  angle: AngleUnit = "DEG";
  polar = false;
  cpxres = false;
  /** The comma is the radix mark. */
  comma = false;
  disp: Value42Display = { mode: "fix", n: 4 };
  flags = freshFlags();
  /** The programs; there is always one, perhaps empty. */
  progs: readonly Program[] = [[]];
  cur = 0;
  pc = 0;
  slvPgm: string | null = null;
  intPgm: string | null = null;
  sigReg = FIRST_SUM_REGISTER;
  fit: CurveModel = "LIN";
  index: MatrixIndex | null = null;
  prgm = false;
  rng = createRandom();
  hist: readonly HistoryEntry[] = [];

  // From here on nothing is stored.
  base: NumberBase = 10;
  menus: readonly MenuFrame[] = [];
  prompt: ArgPrompt | null = null;
  alphaOn = false;
  /** The letter group chosen. */
  alphaSub: number | null = null;
  /** The first character typed replaces the ALPHA register. */
  alphaFresh = true;
  shift = false;
  entry: NumberEntry | null = null;
  /** The digits of a number typed in another base. */
  baseEntry: string | null = null;
  /** Since the last menu key a number was typed or computed, and it still stands in X. */
  hasNewNumber = false;
  /** A program line being typed: a number, or a text. */
  progEntry: NumberEntry | null = null;
  progStr: string | null = null;
  /** Shown until the next key. */
  msg: string | null = null;
  inputPrompt: InputPrompt | null = null;
  editor: MatrixEditor | null = null;
  solver: SolverState | null = null;
  integ: IntegState | null = null;
  /** What was keyed since the last result of the history. */
  tape: readonly string[] = [];

  /** Where subroutines return to, the innermost last. */
  ret: Position[] = [];
  /** Open subroutines and function calls. */
  depth = 0;
  budget = new RunBudget();
  solving = 0;
  integrating = 0;
}
