import {
  type Check,
  type FieldChecks,
  isListOf,
  isNumber,
  isRecord,
  isText,
  soundRecord,
} from "../../base/checks.ts";
import type { HistoryEntry } from "../contract.ts";

/** How to recognise each field that outlives a session. A field without a check starts afresh. */
export type SavedFields<State> = Partial<FieldChecks<State>>;

export const isIndexBelow =
  (length: number): Check<number> =>
  (value): value is number =>
    Number.isInteger(value) && (value as number) >= 0 && (value as number) < length;

export const isRecordOf =
  <T extends object>(fields: FieldChecks<T>): Check<T> =>
  (value): value is T =>
    isRecord(value) &&
    (Object.keys(fields) as (keyof T & string)[]).every((name) => fields[name](value[name]));

export const isNumberTable: Check<Readonly<Record<string, number>>> = (
  value,
): value is Readonly<Record<string, number>> => isRecord(value) && Object.values(value).every(isNumber);

export const isHistory = isListOf(isRecordOf<HistoryEntry>({ input: isText, result: isText, at: isNumber }));

/** The saved fields over a fresh state; nothing when the text holds no state. */
export function readSaved<State extends object>(
  text: string,
  fresh: State,
  fields: SavedFields<State>,
): State | undefined {
  try {
    const saved: unknown = JSON.parse(text);
    return isRecord(saved) ? soundRecord(fresh, fields, saved) : undefined;
  } catch {
    return undefined;
  }
}
