import pack from "../../../packs/hp48.ts";
import type { ManualBlock } from "../../records.ts";
import { screen, scriptedExamples, scriptKeys } from "../../writing/builders.ts";

/*
 * Examples of this manual name their keys in scripts: "12.5 enter L sqrt quote @Area enter sto". L and R are the
 * shift keys, a number is one word, and @ begins a name, which is typed with the letters locked. All other words are
 * key ids of the pack.
 */

const letterKeyIds: ReadonlyMap<string, string> = new Map(
  pack.rows.flat().flatMap(({ id, alpha }) => (alpha ? [[alpha, id]] : [])),
);

function letterKeys(letter: string): string[] {
  const key = letterKeyIds.get(letter.toUpperCase());
  if (key === undefined) return [];
  return letter === letter.toUpperCase() ? [key] : ["lshift", key];
}

/** Only letters and digits: a name has no other characters here. */
function nameKeys(name: string): string[] {
  const typed = [...name].flatMap((character) =>
    /\d/.test(character) ? [character] : letterKeys(character),
  );
  return ["alpha", "alpha", ...typed, "alpha"];
}

const shiftKeys: Readonly<Record<string, string>> = { L: "lshift", R: "rshift" };

function hp48Keys(script: string): string[] {
  return scriptKeys(script, (word) =>
    word.startsWith("@") ? nameKeys(word.slice(1)) : [shiftKeys[word] ?? word],
  );
}

export const workedExample = scriptedExamples(hp48Keys);

export const screenBlock = (script: string, caption: string): ManualBlock =>
  screen(hp48Keys(script), caption);

/** A figure for each page of a menu; `pages` are the captions. */
export const menuPages = (menu: string, pages: readonly string[]): ManualBlock[] =>
  pages.map((caption, page) => screenBlock(menu + " nxt".repeat(page), caption));

/** The keys that open a menu. */
export const STAT_MENU = "apps nxt nxt f1";
export const MTH_MENU = "L apps";
export const PRG_MENU = "L mode";
export const STACK_MENU = "L tool";
export const MATRX_MENU = "L var";
export const SYMB_MENU = "L quote";
export const CPLX_MENU = "R apps";
export const TEST_MENU = "R mode";
export const LIST_MENU = "R tool";
export const STR_MENU = "R var";
export const BASE_MENU = "R nxt";

/** Objects that several examples put on the stack. */
export const VECTOR_123 = "L 9 1 spc 2 spc 3 enter";
export const LIST_123 = "L 8 1 spc 2 spc 3 enter";

/** A matrix of two columns. */
export const pairMatrix = (rows: readonly (readonly [number, number])[]): string =>
  `L 9 ${rows.map(([a, b]) => `L 9 ${a} spc ${b}`).join(" R right ")} enter`;

export const MATRIX_1234 = pairMatrix([
  [1, 2],
  [3, 4],
]);

export const quotedName = (name: string): string => `quote @${name} enter`;

export const storeIn = (value: string, name: string): string => `${value} ${quotedName(name)} sto`;
