/*
 * Reads a stored history, dropping entries whose input or result isn't text or whose time isn't a
 * number.
 */
import { isNumber, isRecordOf, isText, storedList } from "../base/checks.ts";
import type { HistoryEntry } from "./contract.ts";

export const isHistoryEntry = isRecordOf<HistoryEntry>({ input: isText, result: isText, at: isNumber });

/** The sound entries of a stored history. */
export const readHistory = (stored: unknown): HistoryEntry[] => storedList(stored).filter(isHistoryEntry);
