import { DEC_ZERO } from "../../numeric/index.ts";
import { unary } from "./calculationKeys.ts";
import type { Ba2Machine } from "./machine.ts";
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

/** A digit or the point. */
export function digit(machine: Ba2Machine, key: string): void {
  if (cur(machine)?.item.kind === "set") return;
  if (!machine.entry) {
    machine.afterOp = false;
    machine.operand = false;
    machine.tape.dropClosedGroup();
    machine.unlabel();
  }
  const { neg, s } = machine.entry ?? { neg: false, s: "" };
  machine.entry = { neg, s: withKey(s, key) };
}

export function back(machine: Ba2Machine): void {
  if (!machine.entry) return;
  const s = machine.entry.s.slice(0, -1);
  machine.entry = { neg: machine.entry.neg && s !== "", s };
}

export function changeSign(machine: Ba2Machine): void {
  if (machine.entry) machine.entry = { ...machine.entry, neg: !machine.entry.neg };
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
