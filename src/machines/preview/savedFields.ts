import type { HistoryEntry } from "../contract.ts";

type Check<T> = (value: unknown) => value is T;

/** How to recognise each field that outlives a session. A field without a check starts afresh. */
export type SavedFields<State> = { readonly [Field in keyof State]?: Check<State[Field]> };

export const isBoolean: Check<boolean> = (value) => typeof value === "boolean";
export const isText: Check<string> = (value) => typeof value === "string";
export const isNumber: Check<number> = (value): value is number => Number.isFinite(value);

export const isIndexBelow =
  (length: number): Check<number> =>
  (value): value is number =>
    Number.isInteger(value) && (value as number) >= 0 && (value as number) < length;

export const isOneOf =
  <T>(...choices: readonly T[]): Check<T> =>
  (value): value is T =>
    choices.some((choice) => choice === value);

export const isListOf =
  <T>(check: Check<T>): Check<readonly T[]> =>
  (value): value is readonly T[] =>
    Array.isArray(value) && value.every(check);

export const isRecordOf =
  <T extends object>(fields: { readonly [Field in keyof T]: Check<T[Field]> }): Check<T> =>
  (value): value is T =>
    typeof value === "object" &&
    value !== null &&
    (Object.keys(fields) as (keyof T)[]).every((name) => fields[name]((value as T)[name]));

export const isNumberTable: Check<Readonly<Record<string, number>>> = (
  value,
): value is Readonly<Record<string, number>> =>
  typeof value === "object" && value !== null && Object.values(value).every(isNumber);

export const isHistory = isListOf(isRecordOf<HistoryEntry>({ input: isText, result: isText, at: isNumber }));

/** The saved fields over a fresh state; nothing when the text holds no state. */
export function readSaved<State extends object>(
  text: string,
  fresh: State,
  fields: SavedFields<State>,
): State | undefined {
  let saved: Partial<State> | null;
  try {
    saved = JSON.parse(text);
  } catch {
    return undefined;
  }
  if (typeof saved !== "object" || saved === null) return undefined;
  const names = Object.keys(fields) as (keyof State)[];
  const valid = names.filter((name) => fields[name]?.(saved[name]));
  return { ...fresh, ...Object.fromEntries(valid.map((name) => [name, saved[name]])) };
}
