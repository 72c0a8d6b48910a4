/*
 * Handles the five TVM keys: storing, computing, recalling and clearing. Values live as texts in
 * the machine's state, and a set of stars remembers which of them were computed. Storing and
 * recalling first leave an open worksheet, while clearing keeps it open.
 */
import { DEC_ZERO, type DecNum, type TvmVariable, toDec } from "../../numeric/index.ts";
import { storeValue } from "./calculationKeys.ts";
import type { Ba2Machine } from "./machine.ts";
import { computeTvm } from "./timeValue.ts";
import { showItem } from "./worksheetKeys.ts";

export const tvmKeys: ReadonlyMap<string, TvmVariable> = new Map([
  ["n", "N"],
  ["iy", "I"],
  ["pv", "PV"],
  ["pmt", "PMT"],
  ["fv", "FV"],
]);

const labelOf = (variable: TvmVariable): string => (variable === "I" ? "I/Y" : variable);
/**
 * Has the form of the worksheet items' markers, a group and a name joined by a dot, as in tvm.PV.
 */
const markerOf = (variable: TvmVariable): string => `tvm.${variable}`;

function showVariable(machine: Ba2Machine, variable: TvmVariable, value: DecNum): void {
  machine.showValue(value);
  // Reads the star from the set, so the marker must be added or deleted before this runs.
  machine.view = { label: labelOf(variable), eq: true, star: machine.stars.has(markerOf(variable)) };
}

/** The TVM keys belong to the calculator: they leave a worksheet, but take the number typed in it along. */
function leaveWorksheet(machine: Ba2Machine): void {
  if (!machine.ws) return;
  machine.commitEntry();
  machine.clearPending();
  machine.ws = null;
}

/** After CPT the variable is computed, otherwise the value shown is stored in it. */
export function tvmKey(machine: Ba2Machine, variable: TvmVariable): void {
  leaveWorksheet(machine);
  if (machine.cptPending) {
    machine.resetCalc();
    const value = computeTvm(machine.s, variable);
    // Reached after a successful solve; an error leaves the stars as they were.
    machine.stars.add(markerOf(variable));
    showVariable(machine, variable, value);
    machine.ans = value;
    machine.push(`CPT ${labelOf(variable)}`, `${labelOf(variable)}= ${machine.fmt(value)}`);
    return;
  }
  const value = storeValue(machine);
  machine.s.tvm[variable] = value.toString();
  machine.stars.delete(markerOf(variable));
  machine.tape.clear();
  showVariable(machine, variable, value);
  // showVariable has replaced the whole view, so the stored mark has to be added after it.
  machine.view = { ...machine.view, isStored: true };
}

export function recallTvm(machine: Ba2Machine, variable: TvmVariable): void {
  leaveWorksheet(machine);
  machine.result(toDec(machine.s.tvm[variable]));
  showVariable(machine, variable, machine.x);
}

/** CLR TVM keeps P/Y, C/Y and the payment timing. */
export function clearTvm(machine: Ba2Machine): void {
  for (const variable of tvmKeys.values()) {
    machine.s.tvm[variable] = "0";
    machine.stars.delete(markerOf(variable));
  }
  // An open worksheet is drawn again because its item may depend on the cleared values.
  if (machine.ws) showItem(machine);
  else {
    machine.resetCalc();
    machine.showValue(DEC_ZERO);
  }
}
