/*
 * Wraps the functions of a preview in a machine that holds the current state. Keys and typed text
 * go through change, which puts the next state in place; screen, history and serialize only read
 * it. A saved text comes back through the checks in kind.saved.
 */
import type { HistoryEntry, Machine, SavedForm } from "../contract.ts";
import type { Screen } from "../screen.ts";
import { readSaved, type SavedFields } from "./savedFields.ts";

export interface PreviewState {
  readonly history: readonly HistoryEntry[];
}

/** What a family's preview does. States are never changed in place, so a failed key leaves no half of one. */
export interface PreviewKind<State extends PreviewState> {
  readonly fresh: State;
  readonly saved: SavedFields<State>;
  readonly savedForm: SavedForm;
  press(state: State, key: string): State;
  input?(state: State, text: string): State;
  screen(state: State): Screen;
  /** The state that shows a fault of the preview itself. */
  failed(state: State): State;
}

const HISTORY_LENGTH = 200;

export function remember(
  history: readonly HistoryEntry[],
  input: string,
  result: string,
): readonly HistoryEntry[] {
  // The oldest entries go first once the limit is passed.
  return [...history, { input, result, at: Date.now() }].slice(-HISTORY_LENGTH);
}

export function previewMachine<State extends PreviewState>(model: string, kind: PreviewKind<State>): Machine {
  let state = kind.fresh;
  const change = (next: () => State) => {
    try {
      state = next();
    } catch {
      // The assignment did not happen, so state is still the one from before the key.
      state = kind.failed(state);
    }
  };
  // The machine has an input method only if the preview has one.
  const { input } = kind;
  return {
    model,
    press: (key) => change(() => kind.press(state, key)),
    ...(input && { input: (text: string) => change(() => input(state, text)) }),
    screen: () => kind.screen(state),
    history: () => state.history,
    serialize: () => JSON.stringify(state),
    restore: (text) => {
      // Without a usable result the present state stays.
      state = readSaved(text, kind.fresh, kind.saved) ?? state;
    },
    reset: () => {
      state = kind.fresh;
    },
  };
}
