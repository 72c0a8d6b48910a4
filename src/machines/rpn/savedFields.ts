import { isListOf, isNumber, isRecord, isText } from "../../base/checks.ts";
import { DecNum } from "../../numeric/index.ts";
import type { HistoryEntry } from "../contract.ts";
import { commandOfKeys, type KeyCommand, type ListingSpec } from "./listing.ts";

const MOST_HISTORY = 200;

/** Reads a number of a stored state. Throws when it is none that a ten-digit model holds. */
export function storedNumber(text: unknown): DecNum {
  const value = isText(text) ? new DecNum(text) : undefined;
  if (!value?.isFinite() || value.e >= 100) throw new TypeError("not a stored number");
  return value;
}

export function addToHistory(history: readonly HistoryEntry[], entry: HistoryEntry): HistoryEntry[] {
  return [...history, entry].slice(-MOST_HISTORY);
}

/** The stored results that are whole. */
export function storedHistory(stored: unknown): HistoryEntry[] {
  const isEntry = (entry: unknown): entry is HistoryEntry =>
    isRecord(entry) && isText(entry.input) && isText(entry.result) && isNumber(entry.at);
  return Array.isArray(stored) ? stored.filter(isEntry).slice(-MOST_HISTORY) : [];
}

/** The stored steps that their keys still form, in USER mode or without it. */
export function storedProgram<Operation extends string>(
  stored: unknown,
  spec: ListingSpec<Operation>,
): KeyCommand<Operation>[] {
  const steps: readonly unknown[] = Array.isArray(stored) ? stored : [];
  return steps
    .flatMap((step) => {
      if (!isRecord(step) || !isListOf(isText)(step.keys)) return [];
      const readings = [commandOfKeys(step.keys, spec, false), commandOfKeys(step.keys, spec, true)];
      return readings.find((command) => command?.op === step.op) ?? [];
    })
    .filter(spec.programmable)
    .slice(0, spec.maxLines);
}
