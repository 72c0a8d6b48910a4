/*
 * Decides where a key goes and which prefixes it uses up. "on" and "2nd" are handled ahead of
 * everything else; for other keys an open reset question comes before an error, and an error
 * before a pending STO or RCL and the key tables. The shift is read and dropped first, so it lasts
 * for one key.
 */
import { primaryKeys, secondKeys } from "./keys.ts";
import type { Ba2Machine } from "./machine.ts";
import { pendKey } from "./memoryKeys.ts";
import { partMinus } from "./numberEntry.ts";
import { showItemSafe } from "./worksheetKeys.ts";

/** Sends a key to whatever waits for it: a question, an error, a pending STO or RCL, or its own action. */
export function dispatch(machine: Ba2Machine, key: string, isTyped: boolean): void {
  if (key === "on") {
    machine.error = null;
    machine.rstAsk = false;
    machine.clearPrefixes();
    machine.quit();
    return;
  }
  if (key === "2nd") {
    machine.shift = !machine.shift;
    return;
  }
  const shifted = machine.shift;
  machine.shift = false;
  if (machine.rstAsk) answerReset(machine, key, shifted);
  else if (machine.error !== null) leaveError(machine, key, shifted);
  else runKey(machine, key, shifted, isTyped);
}

function runKey(machine: Ba2Machine, key: string, shifted: boolean, isTyped: boolean): void {
  // Cleared before the call because pendKey may set it anew: STO × leaves { k: "sto", op: "*" }
  // for the digit that follows.
  const { pend } = machine;
  machine.pend = null;
  if (pend && !shifted && pendKey(machine, pend, key)) return;
  partMinus(machine, key, shifted);
  if (shifted) second(machine, key);
  else if (key === "inv") machine.inv = !machine.inv;
  else primary(machine, isTyped && key === "sub" ? "typedMinus" : key);
}

function answerReset(machine: Ba2Machine, key: string, shifted: boolean): void {
  machine.rstAsk = false;
  if (key !== "enter" || shifted) return;
  machine.fullReset();
  // Set after fullReset, whose quit puts the plain view back.
  machine.view = { eq: false, star: false, label: "RST" };
}

/**
 * Only "clr" and a shifted "cpt" leave the error; other keys that get here are swallowed.
 */
function leaveError(machine: Ba2Machine, key: string, shifted: boolean): void {
  const quits = key === "cpt" && shifted;
  if (!quits && key !== "clr") return;
  machine.error = null;
  if (machine.ws && !quits) showItemSafe(machine);
  else machine.quit();
}

function primary(machine: Ba2Machine, key: string): void {
  const entry = primaryKeys.get(key);
  if (!entry) return;
  // Read before it is cleared, since the action gets the old value as its argument.
  const { inv } = machine;
  machine.inv = false;
  if (!entry.keepsHyp) machine.hyp = false;
  if (!entry.keepsCompute) machine.cptPending = false;
  entry.run(machine, inv);
}

function second(machine: Ba2Machine, key: string): void {
  const entry = secondKeys.get(key);
  if (!entry) return;
  const { inv } = machine;
  machine.cptPending = false;
  if (!entry.keepsInv) machine.inv = false;
  if (!entry.keepsHyp) machine.hyp = false;
  entry.run(machine, inv);
}
