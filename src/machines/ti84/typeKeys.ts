/**
 * Types a text on the keypad: the grapher's walkthrough and the manuals show the keys that a student
 * would press. This module loads without the machine.
 */
import pack from "../../packs/ti84.ts";

/** The key that types each capital letter after `alpha`. X has a key of its own. */
export const ALPHA_LETTER_KEYS: Readonly<Record<string, string>> = Object.fromEntries(
  pack.rows.flat().flatMap(({ id, alpha = "" }) => (/^[A-WYZ]$/.test(alpha) ? [[alpha, id]] : [])),
);

/** Tried in this order before single characters. Menu paths start on the menu's first tab. */
const phrases: readonly (readonly [text: string, keys: string])[] = [
  ["sin⁻¹(", "2nd sin"],
  ["cos⁻¹(", "2nd cos"],
  ["tan⁻¹(", "2nd tan"],
  ["sin(", "sin"],
  ["cos(", "cos"],
  ["tan(", "tan"],
  ["log(", "log"],
  ["ln(", "ln"],
  ["10^(", "2nd log"],
  ["e^(", "2nd ln"],
  ["√(", "2nd sq"],
  ["dim(", "2nd stat right 3"],
  ["sum(", "2nd stat left 5"],
  ["mean(", "2nd stat left 3"],
  ["det(", "2nd inv right 1"],
  ["ᵀ", "2nd inv right 2"],
  ["[A]", "2nd inv 1"],
  ["[B]", "2nd inv 2"],
  ["[C]", "2nd inv 3"],
  ["abs(", "math right 1"],
  ["Y1", "vars right 1 1"],
  ["Y2", "vars right 1 2"],
  ["Ans", "2nd neg"],
  ["⁻¹", "inv"],
  // The lists L1 to L6, the imaginary unit and the constant e
  ["@1", "2nd 1"],
  ["@2", "2nd 2"],
  ["@3", "2nd 3"],
  ["@4", "2nd 4"],
  ["@5", "2nd 5"],
  ["@6", "2nd 6"],
  ["#i", "2nd dot"],
  ["#e", "2nd div"],
];

const characters: Readonly<Record<string, string>> = {
  ".": "dot",
  "+": "add",
  "-": "sub",
  "*": "mul",
  "/": "div",
  "^": "pow",
  "(": "lparen",
  ")": "rparen",
  ",": "comma",
  "²": "sq",
  "~": "neg",
  "→": "sto",
  X: "xt",
  ᴇ: "2nd comma",
  π: "2nd pow",
  "{": "2nd lparen",
  "}": "2nd rparen",
  "[": "2nd mul",
  "]": "2nd sub",
  ":": "alpha dot",
  '"': "alpha add",
  " ": "alpha 0",
  θ: "alpha 3",
};

function characterKeys(character: string): string {
  if (/^[0-9]$/.test(character)) return character;
  const keys = characters[character];
  if (keys) return keys;
  const letterKey = ALPHA_LETTER_KEYS[character];
  if (letterKey) return `alpha ${letterKey}`;
  throw new Error(`typeKeys: cannot type ${character}`);
}

/** The key ids that type a text. Throws for a character that has no keys. */
export function typeKeysFor(text: string): string[] {
  const keys: string[] = [];
  for (let at = 0; at < text.length; ) {
    const phrase = phrases.find(([start]) => text.startsWith(start, at));
    const typed = phrase?.[0] ?? String.fromCodePoint(text.codePointAt(at) ?? 0);
    keys.push(...(phrase?.[1] ?? characterKeys(typed)).split(" "));
    at += typed.length;
  }
  return keys;
}
