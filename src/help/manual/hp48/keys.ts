import pack from "../../../packs/hp48.ts";
import type { ManualBlock, ManualExample, ManualScreen } from "../../records.ts";
import { example, shownStep, step } from "../../writing.ts";
import type { ScriptedStep } from "../hp12c/keys.ts";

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

const numberPattern = /^(-?)([\d.]+)(?:e(-?)(\d+))?$/;

/** The sign comes after the digits, as on the calculator. */
function numberKeys([, sign, mantissa = "", exponentSign, exponent]: RegExpMatchArray): string[] {
  return [
    ...[...mantissa].map((character) => (character === "." ? "dot" : character)),
    ...(sign ? ["chs"] : []),
    ...(exponent ? ["eex", ...exponent] : []),
    ...(exponentSign ? ["chs"] : []),
  ];
}

const shiftKeys: Readonly<Record<string, string>> = { L: "lshift", R: "rshift" };

function hp48Keys(script: string): string[] {
  const words = script.split(/\s+/).filter((word) => word !== "");
  return words.flatMap((word) => {
    if (word.startsWith("@")) return nameKeys(word.slice(1));
    const number = word.match(numberPattern);
    return number ? numberKeys(number) : [shiftKeys[word] ?? word];
  });
}

export function workedExample(
  title: string,
  steps: readonly ScriptedStep[],
  expect: readonly string[],
  extra: Pick<ManualExample, "formula" | "notes"> = {},
): ManualBlock {
  const played = steps.map(([say, script, isShown = false]) =>
    (isShown ? shownStep : step)(say, hp48Keys(script)),
  );
  return example(title, played, expect, extra);
}

export function screenBlock(
  script: string,
  caption: string,
  extra: Pick<ManualScreen, "frame" | "highlight" | "callouts"> = {},
): ManualBlock {
  return { screen: { keys: hp48Keys(script), caption, ...extra } };
}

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
