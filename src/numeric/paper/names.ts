import { functions, type Habit, infixes, pairs, units } from "./habits.ts";

/** The habits of a table by their names. */
type Names = ReadonlyMap<string, readonly Habit[]>;

function namesOf(habits: readonly Habit[]): Names {
  const byName = new Map<string, Habit[]>();
  for (const habit of habits)
    for (const name of habit.names.split(" ")) byName.set(name, [...(byName.get(name) ?? []), habit]);
  return byName;
}

export const names = {
  functions: namesOf(functions),
  pairs: namesOf(pairs),
  infixes: namesOf(infixes),
  units: namesOf(units),
};

const longestName = Math.max(
  ...Object.values(names).flatMap((byName) => [...byName.keys()].map((name) => name.length)),
);

/** What must stand behind some names, so that they aren't a part of something else. */
const conditions: readonly (readonly [name: RegExp, behind: RegExp])[] = [
  // 10C3, with a variable C elsewhere.
  [/^[A-Z]$/, / ?[\d(]/y],
  // tan-1(0.75) is no tan(-1).
  [/-1$/, / ?\(| [\d.]/y],
  // The logarithm of 1000.
  [/\d$/, /(?!\d)/y],
];

function fits(name: string, text: string, end: number): boolean {
  const [, behind] = conditions.find(([form]) => form.test(name)) ?? [];
  if (behind) behind.lastIndex = end;
  return behind?.test(text) ?? true;
}

export interface FoundName {
  readonly written: string;
  readonly habits: readonly Habit[];
}

/** The longest name at a place, since asinh begins as asin does. */
export function nameAt(byName: Names, text: string, place: number): FoundName | undefined {
  if (!/[\p{L}°√∛³]/u.test(text.charAt(place))) return undefined;
  for (let length = longestName; length > 0; length--) {
    const written = text.slice(place, place + length);
    const habits = byName.get(length > 1 ? written.toLowerCase() : written);
    if (habits && fits(written, text, place + length)) return { written, habits };
  }
  return undefined;
}

/** How many values a habit takes, which its meaning tells by its letters. */
export const valuesOf = ({ means }: Habit): number =>
  typeof means === "string" && /(?<![a-z])b(?![a-z])/.test(means) ? 2 : 1;

/** The sine and whatever is written with it, such as the secant, but not the arcsine. */
export const takesAngle = (habits: readonly Habit[]): boolean =>
  habits.some(({ means }) => typeof means === "string" && /\b(?:sin|cos|tan)\(/.test(means));

/** Names that a calculator's own line has; others are never asked about. */
export const ownNames: ReadonlySet<string> = new Set(
  "sin cos tan asin acos atan arcsin arccos arctan ln log √ sqrt abs".split(" "),
);
