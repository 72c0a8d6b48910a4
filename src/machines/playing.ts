import { expandChord } from "../packs/keyLabels.ts";
import type { Machine } from "./contract.ts";

const TICK_LIMIT = 400;

/** The members that pressing keys needs. */
export type PlayedMachine = Pick<Machine, "press" | "screen" | "tick">;

/** Lets a busy machine go on with its work, up to a limit that stops an endless program. */
export function finishWork(machine: PlayedMachine): void {
  for (let count = 0; count < TICK_LIMIT && machine.tick && machine.screen().ind.busy; count++) {
    machine.tick();
  }
}

/** Presses keys or chords and waits for the machine after each, as a person does. */
export function pressKeys(machine: PlayedMachine, keys: readonly string[]): void {
  for (const key of keys.flatMap(expandChord)) {
    machine.press(key);
    finishWork(machine);
  }
}
