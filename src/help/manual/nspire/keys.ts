import { openers } from "../../openers.ts";
import type { ManualBlock } from "../../records.ts";
import { screen, scriptedExamples } from "../../writing.ts";

/*
 * Examples of this manual name their keys in scripts that read like the line they type: "2+3⏎". What has no character
 * of its own stands in braces as key ids: "{menu 3 1}x^2›=4,x)⏎".
 */

const keysOfCharacter: Readonly<Record<string, string>> = {
  "+": "add",
  "-": "sub",
  "*": "mul",
  "/": "div",
  // An exponent and a root are boxes that only "›" leaves.
  "^": "pow",
  "√": "ctrl sq",
  "›": "right",
  "‹": "left",
  "▲": "up",
  "▼": "down",
  "(": "lparen",
  ")": "rparen",
  "[": "ctrl lparen",
  "]": "ctrl rparen",
  "⦃": "shift lparen",
  "⦄": "shift rparen",
  ",": "comma",
  ".": "dot",
  "=": "eq",
  "<": "ctrl eq 3",
  ">": "ctrl eq 4",
  "|": "ctrl div",
  ":": "assign",
  "→": "ctrl assign",
  "~": "neg",
  "²": "sq",
  "!": "ctrl xvar",
  "°": "ctrl dot",
  ᵀ: "menu 7 6",
  π: "pi",
  ⅈ: "ctrl pi",
  θ: "theta",
  "∞": "inf",
  " ": "space",
  "⌫": "del",
  "⏎": "enter",
  // Enter for a decimal answer.
  "≈": "ctrl enter",
};

const splitWords = (text: string): string[] => text.split(/\s+/).filter((word) => word !== "");

function keysOfPiece(piece: string): string[] {
  if (piece.startsWith("{") && piece.endsWith("}")) return splitWords(piece.slice(1, -1));
  const keys = keysOfCharacter[piece] ?? (/^[0-9a-z]$/.test(piece) ? piece : undefined);
  if (keys === undefined) throw new Error(`no key for ${piece}`);
  return splitWords(keys);
}

const nspireKeysFor = (script: string): string[] =>
  (script.match(/\{[^}]*\}|./gsu) ?? []).flatMap(keysOfPiece);

export const stepsExample = scriptedExamples(nspireKeysFor);

export const oneStepExample = (
  title: string,
  say: string,
  script: string,
  expect: readonly string[],
  extra?: Parameters<typeof stepsExample>[3],
): ManualBlock => stepsExample(title, [[say, script]], expect, extra);

export const scriptScreen = (script: string, caption: string): ManualBlock =>
  screen(nspireKeysFor(script), caption);

/** Opens the settings. There → changes a line and enter goes to the next; the last enter keeps the settings. */
export const SETTINGS_SCRIPT = "{menu 9}";

/*
 * The lists of functions, emptied: on a calculator in use, rules from an earlier example would still be there.
 */
export const EMPTY_LIST_SCRIPT = `{${openers.nspire.functionGraphs}}`;
export const PARAMETRIC_SCRIPT = `{${openers.nspire.parametricGraphs}}`;
export const POLAR_SCRIPT = `{${openers.nspire.polarGraphs}}`;
