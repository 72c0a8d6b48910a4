import { isListOf, isRecord, isText, recordIn, storedList, storedRecord } from "../../base/checks.ts";
import { clamp } from "../../base/clamp.ts";
import { DEC_ZERO, DecNum } from "../../numeric/index.ts";
import type { HistoryEntry } from "../contract.ts";
import { readHistory } from "../savedHistory.ts";
import type { DisplayMode } from "./display.ts";
import { commandOfKeys, type KeyCommand, type ListingSpec } from "./listing.ts";

const MOST_HISTORY = 200;

export type StoredRecord = Readonly<Record<string, unknown>>;

/** The record of a saved text; nothing when the text isn't a state of this version. */
export function savedRecord(text: string, version: number): StoredRecord | undefined {
  const saved = recordIn(text);
  return saved?.v === version ? saved : undefined;
}

export const wholeWithin = (stored: unknown, smallest: number, largest: number): number =>
  clamp(Math.trunc(Number(stored)) || 0, smallest, largest);

/** Reads a number of a stored state. Throws when it is none that a ten-digit model holds. */
export function storedNumber(text: unknown): DecNum {
  const value = isText(text) ? new DecNum(text) : undefined;
  if (!value?.isFinite() || value.e >= 100) throw new TypeError("not a stored number");
  return value;
}

/** Like `storedNumber`, but a missing number is 0. */
export const numberOr0 = (text: unknown): DecNum => (text === undefined ? DEC_ZERO : storedNumber(text));

/** A stored display mode of those that the model has, or its usual one. */
export function storedDisplay(
  stored: unknown,
  modes: readonly DisplayMode["mode"][],
  usual: DisplayMode,
): DisplayMode {
  const { mode, n } = storedRecord(stored);
  const known = modes.find((name) => name === mode);
  return known ? { mode: known, n: wholeWithin(n, 0, 9) } : usual;
}

export function addToHistory(history: readonly HistoryEntry[], entry: HistoryEntry): HistoryEntry[] {
  return [...history, entry].slice(-MOST_HISTORY);
}

export const storedHistory = (stored: unknown): HistoryEntry[] => readHistory(stored).slice(-MOST_HISTORY);

/** The stored steps that their keys still form, in USER mode or without it. */
export function storedProgram<Operation extends string>(
  stored: unknown,
  spec: ListingSpec<Operation>,
): KeyCommand<Operation>[] {
  return storedList(stored)
    .flatMap((step) => {
      if (!isRecord(step) || !isListOf(isText)(step.keys)) return [];
      const readings = [commandOfKeys(step.keys, spec, false), commandOfKeys(step.keys, spec, true)];
      return readings.find((command) => command?.op === step.op) ?? [];
    })
    .filter(spec.programmable)
    .slice(0, spec.maxLines);
}
