/** Recognises a value that comes from outside: from storage, a link, a file or another program. */
export type Check<T> = (value: unknown) => value is T;

export const isBoolean: Check<boolean> = (value) => typeof value === "boolean";
export const isText: Check<string> = (value) => typeof value === "string";
/** Neither infinite nor NaN. */
export const isNumber: Check<number> = (value): value is number => Number.isFinite(value);

export const isRecord: Check<Readonly<Record<string, unknown>>> = (
  value,
): value is Readonly<Record<string, unknown>> =>
  typeof value === "object" && value !== null && !Array.isArray(value);

/** The record that a saved text holds; nothing when it holds none. */
export function recordIn(text: string): Readonly<Record<string, unknown>> | undefined {
  try {
    const saved: unknown = JSON.parse(text);
    return isRecord(saved) ? saved : undefined;
  } catch {
    return undefined;
  }
}

export const isOneOf =
  <T>(...choices: readonly T[]): Check<T> =>
  (value): value is T =>
    choices.some((choice) => choice === value);

export const isListOf =
  <T>(check: Check<T>): Check<readonly T[]> =>
  (value): value is readonly T[] =>
    Array.isArray(value) && value.every(check);

/** A stored record, whose fields are still to be checked; an empty one for anything else. */
export const storedRecord = (stored: unknown): Readonly<Record<string, unknown>> =>
  isRecord(stored) ? stored : {};

/** The same for a list. */
export const storedList = (stored: unknown): readonly unknown[] => (Array.isArray(stored) ? stored : []);

/** How to recognise each field of a record. */
export type FieldChecks<Fields> = { readonly [Name in keyof Fields]: Check<Fields[Name]> };

export const isRecordOf =
  <T>(checks: Partial<FieldChecks<T>>): Check<T> =>
  (value): value is T =>
    isRecord(value) &&
    Object.entries<Check<unknown> | undefined>(checks).every(([name, check]) => check?.(value[name]));

/** One check for all fields of a record. */
export const sameCheck = <Value, Fields extends Readonly<Record<keyof Fields, Value>>>(
  defaults: Fields,
  check: Check<Value>,
) => Object.fromEntries(Object.keys(defaults).map((name) => [name, check])) as unknown as FieldChecks<Fields>;

/** The defaults with every stored field over them that passes its check. A field without a check keeps its default. */
export function soundRecord<Fields extends object>(
  defaults: Fields,
  checks: Partial<FieldChecks<Fields>>,
  stored: unknown,
): Fields {
  if (!isRecord(stored)) return defaults;
  const names = Object.keys(checks) as (keyof Fields & string)[];
  const sound = names.filter((name) => Object.hasOwn(stored, name) && checks[name]?.(stored[name]));
  return { ...defaults, ...Object.fromEntries(sound.map((name) => [name, stored[name]])) };
}

/** The stored entries whose value, and whose name, pass their checks. */
export function soundEntries<Value>(
  stored: unknown,
  isSound: Check<Value>,
  isName: (name: string) => boolean = () => true,
): Record<string, Value> {
  const entries = Object.entries(storedRecord(stored));
  return Object.fromEntries(
    entries.filter((entry): entry is [string, Value] => isName(entry[0]) && isSound(entry[1])),
  );
}
