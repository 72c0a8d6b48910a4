import { DEC_ZERO } from "../../numeric/index.ts";
import { binary, unary } from "./calculationKeys.ts";
import type { Ba2Machine, NumberEntry } from "./machine.ts";
import { cur, showItemSafe } from "./worksheetKeys.ts";

const MOST_DIGITS = 10;

function digitCount(typed: string): number {
  return typed.replace(".", "").replace(/^0+/, "").length;
}

function withKey(typed: string, key: string): string {
  if (key === ".") return typed.includes(".") ? typed : `${typed || "0"}.`;
  if (digitCount(typed) >= MOST_DIGITS) return typed;
  return typed === "0" ? key : typed + key;
}

/** The number being typed, or a new one. */
function openEntry(machine: Ba2Machine): NumberEntry {
  if (machine.entry) return machine.entry;
  machine.afterOp = false;
  machine.operand = false;
  machine.tape.dropClosedGroup();
  machine.unlabel();
  return { neg: false, s: "" };
}

/** A digit or the point. */
export function digit(machine: Ba2Machine, key: string): void {
  if (cur(machine)?.item.kind === "set") return;
  const entry = openEntry(machine);
  machine.entry = { ...entry, s: withKey(entry.s, key) };
}

/** A typed minus, as people write −5000 behind 6 I/Y. False where it subtracts. */
export function beginNegative(machine: Ba2Machine): boolean {
  const { entry, view } = machine;
  const isOnlySign = entry?.isWritten && entry.s === "";
  if (!isOnlySign && (entry || !view.isStored)) return false;
  machine.entry = { neg: !openEntry(machine).neg, s: "", isWritten: true };
  return true;
}

/** Keys that take −5 for one number. Others work on the 5, as in −3², or on what they bring, as in −(2+3). */
const takesSign = new Set(
  "0 1 2 3 4 5 6 7 8 9 dot neg back clr pct add sub mul div eq enter sto n iy pv pmt fv".split(" "),
);

/** Parts a typed minus from its number where the next key doesn't mean both. */
export function partMinus(machine: Ba2Machine, key: string, shifted: boolean): void {
  const { entry } = machine;
  if (!entry?.isWritten || (takesSign.has(key) && !shifted)) return;
  machine.showValue(DEC_ZERO);
  if (entry.neg) binary(machine, "-");
  if (entry.s !== "") machine.entry = { neg: false, s: entry.s };
}

export function back(machine: Ba2Machine): void {
  const { entry } = machine;
  if (!entry) return;
  // The point has brought its 0.
  const s = entry.s === "0." ? "" : entry.s.slice(0, -1);
  const hasSign = entry.isWritten ? entry.s !== "" : s !== "";
  machine.entry = { ...entry, neg: entry.neg && hasSign, s };
}

export function changeSign(machine: Ba2Machine): void {
  if (machine.entry) machine.entry = { neg: !machine.entry.neg, s: machine.entry.s };
  else unary(machine, (x) => x.neg());
}

/** CE/C: first the number being typed, then the whole calculation; in a worksheet, back to the item's value. */
export function clear(machine: Ba2Machine): void {
  if (machine.ws) {
    if (machine.entry || machine.calc.pending() || !machine.view.eq) showItemSafe(machine);
    return;
  }
  if (machine.entry) machine.entry = null;
  else {
    machine.resetCalc();
    machine.unlabel();
  }
  machine.x = DEC_ZERO;
}
