/**
 * The financial model: its state and the few changes of it that all keys share.
 *
 * Where things are:
 * - A key: `keys.ts` names what it does in each layer. `routing.ts` first offers it to whatever waits for a key.
 * - A worksheet: listed in worksheets/registry.ts. Its lines are made with the functions of worksheets/items.ts, and
 *   what they hold is a record of `Ba2State` (state.ts), which is stored as it stands.
 * - Errors: `raise` one from any key; the machine shows its number. Calls into the numeric library run in `wrapLibrary`.
 */

import { createRandom, DEC_ZERO, type DecNum, toDec } from "../../numeric/index.ts";
import type { HistoryEntry, Machine, PressOptions } from "../contract.ts";
import type { Screen } from "../screen.ts";
import { type BinaryOperator, ba2Normalize } from "./arithmetic.ts";
import { errorCodeOf } from "./errors.ts";
import { FLOATING, formatBa2Value, SHOWN_DIGITS, withoutThousandsMarks } from "./format.ts";
import { readLists, writeLists } from "./lists.ts";
import { Ba2OperatorStack } from "./operatorStack.ts";
import { dispatch } from "./routing.ts";
import { restoreState, savedText } from "./savedState.ts";
import { copiedScreenOf, screenOf } from "./screen.ts";
import { defaultState } from "./state.ts";
import { CalculationTape } from "./tape.ts";
import type { WorksheetId } from "./worksheets/registry.ts";

/** The number being typed: a sign, and digits with at most one point. */
export interface NumberEntry {
  readonly neg: boolean;
  readonly s: string;
  /** Begun with a minus that was typed on the computer. On paper, −3² is −9. */
  readonly isWritten?: boolean;
}

/** What stands around the value on the line. */
export interface View {
  readonly label?: string;
  /** An equals sign after the label: the value belongs to it. */
  readonly eq: boolean;
  /** The mark of a computed value. */
  readonly star: boolean;
  /** Shown in place of the value: a date or a setting. */
  readonly text?: string;
  /** The day of the week of a date. */
  readonly dow?: string;
  /** The value is stored, or its line asks for another: a minus typed on the computer begins the next one. */
  readonly isStored?: boolean;
}

export interface OpenWorksheet {
  readonly id: WorksheetId;
  /** The item shown. */
  readonly idx: number;
}

/** STO or RCL, waiting for its memory digit. */
export interface PendingMemory {
  readonly k: "sto" | "rcl";
  readonly op?: BinaryOperator;
}

/** The K constant: an operator and its right operand, applied again by each "=". */
export interface RepeatedOperation {
  readonly op: BinaryOperator;
  readonly b: DecNum;
}

const PLAIN_VIEW: View = { eq: false, star: false };
const FIRST_RANDOM_STATE = 24301;
const MOST_HISTORY = 200;

export class Ba2Machine implements Machine {
  readonly model = "ba2";
  /** Settings, memories and worksheet data. */
  s = defaultState();
  /** The value shown. */
  x: DecNum = DEC_ZERO;
  entry: NumberEntry | null = null;
  view: View = PLAIN_VIEW;
  ws: OpenWorksheet | null = null;
  readonly calc = new Ba2OperatorStack();
  readonly tape = new CalculationTape();
  kconst: RepeatedOperation | null = null;
  /** The last key was an operator, so the next one replaces it. */
  afterOp = false;
  /** The value shown is a part of the calculation and waits for its operator, as (2 + 3) does. */
  operand = false;
  ans: DecNum = DEC_ZERO;

  shift = false;
  inv = false;
  hyp = false;
  /** CPT waits for the key of the variable to compute. */
  cptPending = false;
  pend: PendingMemory | null = null;
  /** The question whether to reset is on the display. */
  rstAsk = false;
  error: number | null = null;

  /** Keys of computed values: "tvm.PV", "bond.PRI". */
  stars = new Set<string>();
  readonly rng = createRandom(FIRST_RANDOM_STATE);
  hist: HistoryEntry[] = [];

  press(key: string, { source }: PressOptions = {}): void {
    try {
      dispatch(this, key, source === "keyboard");
    } catch (thrown) {
      this.resetCalc();
      this.clearPrefixes();
      this.error = errorCodeOf(thrown);
    }
  }

  screen(): Screen {
    return screenOf(this);
  }

  copiedScreen(): Screen | undefined {
    return copiedScreenOf(this);
  }

  history(): readonly HistoryEntry[] {
    return [...this.hist];
  }

  serialize(): string {
    return savedText(this);
  }

  /** A text that cannot be read leaves a machine fresh from `reset`. */
  restore(text: string): void {
    this.reset();
    try {
      restoreState(this, text);
    } catch {
      this.reset();
    }
  }

  reset(): void {
    this.fullReset();
    this.hist = [];
    this.error = null;
    this.rstAsk = false;
    this.clearPrefixes();
  }

  getLists(): Record<string, number[]> {
    return readLists(this.s.data);
  }

  setLists(lists: Readonly<Record<string, readonly number[]>>): void {
    writeLists(this, lists);
  }

  /** A value as the history keeps it. */
  fmt(value: DecNum): string {
    return withoutThousandsMarks(formatBa2Value(value, this.s.dec, this.s.sepEU), this.s.sepEU);
  }

  /**
   * A value that the history says was computed with. The display may round 1.055 to 1.06, and 1.06 × 100 isn't 105.50.
   * Only endless decimals stay rounded.
   */
  operandText(value: DecNum): string {
    const dec =
      value.precision() <= SHOWN_DIGITS && value.decimalPlaces() > this.s.dec ? FLOATING : this.s.dec;
    return withoutThousandsMarks(formatBa2Value(value, dec, this.s.sepEU), this.s.sepEU);
  }

  /** The number being typed, or else the one shown. */
  val(): DecNum {
    if (!this.entry) return this.x;
    const { neg, s } = this.entry;
    const typed = s === "" || s === "." ? DEC_ZERO : toDec(s);
    return neg ? typed.neg() : typed;
  }

  commitEntry(): void {
    if (this.entry) this.x = ba2Normalize(this.val());
    this.entry = null;
    this.operand = false;
  }

  /** Shows a new value, on which the next operator can work. */
  result(value: DecNum): void {
    const next = ba2Normalize(value);
    this.tape.dropClosedGroup();
    this.showValue(next);
  }

  showValue(value: DecNum): void {
    this.x = value;
    this.entry = null;
    this.afterOp = false;
    this.operand = false;
    this.unlabel();
  }

  /** Inside a worksheet the label stays to remind of the item, but the value is no longer the item's. */
  unlabel(): void {
    const label = this.ws ? this.view.label : undefined;
    this.view = label === undefined ? PLAIN_VIEW : { ...PLAIN_VIEW, label };
  }

  push(input: string, result: string): void {
    this.hist = [...this.hist, { input, result, at: Date.now() }].slice(-MOST_HISTORY);
  }

  /** Forgets the pending operations; the next ones follow the order that FORMAT chooses. */
  clearPending(): void {
    this.calc.clear();
    this.calc.aos = this.s.aos;
    this.tape.clear();
  }

  /** Prints the pending operations anew, with the values that they have by now. */
  resumeTape(): void {
    const { nums, ops } = this.calc.save();
    this.tape.resume(
      nums.map((number) => this.operandText(toDec(number))),
      ops,
    );
  }

  resetCalc(): void {
    this.clearPending();
    this.entry = null;
    this.afterOp = false;
    this.operand = false;
    this.kconst = null;
    this.cptPending = false;
  }

  clearPrefixes(): void {
    this.shift = false;
    this.inv = false;
    this.hyp = false;
    this.pend = null;
  }

  /** Back to an empty calculator display. */
  quit(): void {
    this.resetCalc();
    this.ws = null;
    this.x = DEC_ZERO;
    this.view = PLAIN_VIEW;
  }

  /** Everything but the history. */
  fullReset(): void {
    this.s = defaultState();
    this.stars = new Set();
    this.ans = DEC_ZERO;
    this.rng.setState(FIRST_RANDOM_STATE);
    this.quit();
  }
}
