/*
 * Sifts a stored history entry by entry, so that a damaged entry is dropped while the others keep
 * their order.
 */
import { isNumber, isRecord, isText } from "../../base/checks.ts";
import type { HistoryEntry } from "../contract.ts";

/** The sound entries of a stored history. */
export function readHistory(stored: unknown): HistoryEntry[] {
  if (!Array.isArray(stored)) return [];
  return stored.flatMap((entry: unknown): HistoryEntry[] => {
    if (!isRecord(entry)) return [];
    const { input, result, at } = entry;
    // Copying these three fields leaves behind whatever else the record holds.
    return isText(input) && isText(result) && isNumber(at) ? [{ input, result, at }] : [];
  });
}
