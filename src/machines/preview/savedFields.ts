import {
  type Check,
  type FieldChecks,
  isListOf,
  isNumber,
  isRecord,
  recordIn,
  soundRecord,
} from "../../base/checks.ts";
import { isHistoryEntry } from "../savedHistory.ts";

/** How to recognise each field that outlives a session. A field without a check starts afresh. */
export type SavedFields<State> = Partial<FieldChecks<State>>;

export const isIndexBelow =
  (length: number): Check<number> =>
  (value): value is number =>
    Number.isInteger(value) && (value as number) >= 0 && (value as number) < length;

export const isNumberTable: Check<Readonly<Record<string, number>>> = (
  value,
): value is Readonly<Record<string, number>> => isRecord(value) && Object.values(value).every(isNumber);

export const isHistory = isListOf(isHistoryEntry);

/** The saved fields over a fresh state; nothing when the text holds no state. */
export function readSaved<State extends object>(
  text: string,
  fresh: State,
  fields: SavedFields<State>,
): State | undefined {
  const saved = recordIn(text);
  return saved && soundRecord(fresh, fields, saved);
}
