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

export const isOneOf =
  <T>(...choices: readonly T[]): Check<T> =>
  (value): value is T =>
    choices.some((choice) => choice === value);

export const isListOf =
  <T>(check: Check<T>): Check<readonly T[]> =>
  (value): value is readonly T[] =>
    Array.isArray(value) && value.every(check);

/** How to recognise each field of a record. */
export type FieldChecks<Fields> = { readonly [Name in keyof Fields]: Check<Fields[Name]> };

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
  const entries = isRecord(stored) ? Object.entries(stored) : [];
  return Object.fromEntries(
    entries.filter((entry): entry is [string, Value] => isName(entry[0]) && isSound(entry[1])),
  );
}
