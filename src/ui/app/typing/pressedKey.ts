import type { Machine } from "../../../machines/contract.ts";
import type { Screen } from "../../../machines/screen.ts";

/** A key that the page has pressed itself, since what reads typed signs together wasn't there yet. */
export interface PressedKey {
  /** The display before it. */
  readonly screen: Screen | null;
  /** Takes it back. Models whose keys act at once have nothing for it. */
  readonly undo: (() => void) | undefined;
}

/** What puts a machine back into its present state. */
export function stateOf(machine: Machine): () => void {
  const undo = machine.snapshot?.();
  if (undo) return undo;
  // The text has all that changes in place, but no question that a key has opened.
  const [fields, state] = [{ ...machine }, machine.serialize()];
  return () => {
    Object.assign(machine, fields);
    machine.restore(state);
  };
}
