/*
 * Maps key ids to actions, with one table for a key alone and one for a key after 2nd. An entry
 * pairs a function, which works on the machine passed to it, with marks for the modes that outlast
 * the key. The tables hold no machine state, so machines can share them. Modes such as hyp, pend
 * and rstAsk are set on the machine, where they wait for a later key.
 */
import { DEC_ONE, toDec } from "../../numeric/index.ts";
import { type BinaryOperator, divide, factorial } from "./arithmetic.ts";
import { binary, equals, kConstant, lparen, percent, rparen, unary } from "./calculationKeys.ts";
import { raise } from "./errors.ts";
import { FLOATING } from "./format.ts";
import type { Ba2Machine, PendingMemory } from "./machine.ts";
import { back, beginNegative, changeSign, clear, digit } from "./numberEntry.ts";
import { type TrigName, trig } from "./trigonometry.ts";
import { clearTvm, tvmKey, tvmKeys } from "./tvmKeys.ts";
import {
  clearWorksheet,
  compute,
  deleteEntry,
  enter,
  insertEntry,
  move,
  openWs,
  toggleSetting,
} from "./worksheetKeys.ts";
import type { WorksheetId } from "./worksheets/registry.ts";

/** What a key does; `inv` tells whether INV was pressed before it. */
type KeyRun = (machine: Ba2Machine, inv: boolean) => void;

interface KeyAction {
  readonly run: KeyRun;
  /** Leaves a waiting CPT waiting. */
  readonly keepsCompute?: boolean;
  /**
   * 2nd sqrt carries this mark so that INV and HYP can be combined for one trigonometric key.
   */
  readonly keepsInv?: boolean;
  /**
   * sq, recip and div carry it in the primary table too; after 2nd they are sin, cos and tan, the
   * keys that use HYP up.
   */
  readonly keepsHyp?: boolean;
}

/**
 * Without a second argument INV changes nothing. yx passes "^" and "root", so INV turns the power
 * into a root, and its second function has the two the other way round.
 */
const operator =
  (op: BinaryOperator, inverse = op): KeyRun =>
  (machine, inv) =>
    binary(machine, inv ? inverse : op);

const opens =
  (id: WorksheetId): KeyRun =>
  (machine) =>
    openWs(machine, id);

const trigKey = (name: TrigName): KeyAction => ({
  keepsHyp: true,
  run(machine, inv) {
    // The mode is read first and cleared before the calculation, so HYP is used up even when trig
    // raises an error.
    const { hyp, s } = machine;
    machine.hyp = false;
    unary(machine, (x) => trig(name, x, { inv, hyp, degrees: s.angle === "DEG" }));
  },
});

const root: KeyRun = (machine) => unary(machine, (x) => (x.isNeg() ? raise("invalid") : x.sqrt()));
const square: KeyRun = (machine) => unary(machine, (x) => x.times(x));
const logarithm: KeyRun = (machine) => unary(machine, (x) => (x.isPos() ? x.ln() : raise("invalid")));
const exponential: KeyRun = (machine) => unary(machine, (x) => x.exp());

/**
 * Changes the value itself and not just its display: with 2 decimals 2.236 becomes 2.24, and later
 * steps go on with 2.24. The floating display has no fixed decimals, so there the value stays.
 */
const round: KeyRun = (machine) => {
  const { dec } = machine.s;
  unary(machine, (x) => (dec === FLOATING ? x : x.toDecimalPlaces(dec)));
};

const random: KeyRun = (machine) => {
  machine.result(toDec(machine.rng.next()).toSignificantDigits(10));
};

/**
 * STO and RCL do nothing yet but note which of them was pressed; the key after them names the
 * place, as in 5 sto 1.
 */
const awaits =
  (k: PendingMemory["k"]): KeyRun =>
  (machine) => {
    machine.pend = { k };
  };

const hyperbolic: KeyRun = (machine) => {
  machine.hyp = true;
};

/**
 * Resets nothing by itself: the flag puts the question, and the display then offers ENTER.
 */
const askReset: KeyRun = (machine) => {
  machine.rstAsk = true;
};

const digits = [..."0123456789"].map((key): [string, KeyAction] => [
  key,
  { run: (machine) => digit(machine, key) },
]);

/**
 * CPT has to be still waiting when tvmKey runs, or cpt pmt couldn't be told from storing a
 * payment.
 */
const variables = [...tvmKeys].map(([key, variable]): [string, KeyAction] => [
  key,
  { run: (machine) => tvmKey(machine, variable), keepsCompute: true },
]);

/**
 * typedMinus tries beginNegative first and subtracts only if that declines. sqrt and sq are
 * inverses, so INV makes each do the other's work.
 */
export const primaryKeys: ReadonlyMap<string, KeyAction> = new Map<string, KeyAction>([
  ...digits,
  ...variables,
  ["dot", { run: (machine) => digit(machine, ".") }],
  ["back", { run: back }],
  ["neg", { run: changeSign }],
  ["clr", { run: clear }],
  ["add", { run: operator("+") }],
  ["sub", { run: operator("-") }],
  ["typedMinus", { run: (machine, inv) => beginNegative(machine) || operator("-")(machine, inv) }],
  ["mul", { run: operator("*") }],
  ["div", { run: operator("/"), keepsHyp: true }],
  ["yx", { run: operator("^", "root") }],
  ["eq", { run: equals }],
  ["lp", { run: lparen }],
  ["rp", { run: rparen }],
  ["pct", { run: percent }],
  ["sqrt", { run: (machine, inv) => (inv ? square : root)(machine, inv) }],
  ["sq", { run: (machine, inv) => (inv ? root : square)(machine, inv), keepsHyp: true }],
  ["recip", { run: (machine) => unary(machine, (x) => divide(DEC_ONE, x)), keepsHyp: true }],
  ["ln", { run: (machine, inv) => (inv ? exponential : logarithm)(machine, inv) }],
  ["sto", { run: awaits("sto"), keepsCompute: true }],
  ["rcl", { run: awaits("rcl"), keepsCompute: true }],
  ["cpt", { run: compute, keepsCompute: true }],
  ["enter", { run: enter }],
  ["up", { run: (machine) => move(machine, -1) }],
  ["down", { run: (machine) => move(machine, 1) }],
  ["cf", { run: opens("cf") }],
  ["npv", { run: opens("npv") }],
  ["irr", { run: opens("irr") }],
]);

/**
 * The ids here must be exactly the keys that have a second legend in the pack. 2nd n multiplies by
 * the payments per year: 30 with P/Y 12 gives 360. 2nd eq brings back the last answer from `ans`.
 */
export const secondKeys: ReadonlyMap<string, KeyAction> = new Map<string, KeyAction>([
  ["cpt", { run: (machine) => machine.quit() }],
  ["enter", { run: toggleSetting }],
  ["up", { run: deleteEntry }],
  ["down", { run: insertEntry }],
  ["n", { run: (machine) => unary(machine, (x) => x.times(machine.s.tvm.PY)) }],
  ["iy", { run: opens("py") }],
  ["pv", { run: opens("amort") }],
  ["pmt", { run: opens("bgn") }],
  ["fv", { run: clearTvm }],
  ["pct", { run: kConstant }],
  ["sqrt", { run: hyperbolic, keepsInv: true, keepsHyp: true }],
  ["sq", trigKey("sin")],
  ["recip", trigKey("cos")],
  ["div", trigKey("tan")],
  ["inv", { run: round }],
  ["lp", { run: random }],
  ["rp", { run: (machine) => unary(machine, factorial) }],
  ["yx", { run: operator("root", "^") }],
  ["mul", { run: operator("nCr") }],
  ["sub", { run: operator("nPr") }],
  ["ln", { run: (machine, inv) => (inv ? logarithm : exponential)(machine, inv) }],
  ["7", { run: opens("data") }],
  ["8", { run: opens("stat") }],
  ["9", { run: opens("depr") }],
  ["4", { run: opens("bond") }],
  ["5", { run: opens("date") }],
  ["6", { run: opens("iconv") }],
  ["1", { run: opens("pch") }],
  ["2", { run: opens("prof") }],
  ["3", { run: opens("brk") }],
  ["0", { run: opens("mem") }],
  ["dot", { run: opens("format") }],
  ["neg", { run: askReset }],
  ["eq", { run: (machine) => machine.result(machine.ans) }],
  ["clr", { run: clearWorksheet }],
]);
