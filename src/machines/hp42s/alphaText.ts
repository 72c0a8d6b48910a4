/*
 * Translates between character codes 0 to 255 and characters, and cuts text to the alpha
 * register's length by keeping its end.
 */
import { fail } from "./errors.ts";

export const ALPHA_SIZE = 44;

/** The characters of codes 0 to 31. */
export const CHAR_TABLE = "÷×√∫▒Σ▸π¿≤\n≥≠↵↓→←μ£°ÅÑÄ∡ᴇÆ…␛ÖÜ▒•";
const APPEND_MARK = "├";
const APPEND_CODE = 127;
const LARGEST_CODE = 255;

const firstCharacters = [...CHAR_TABLE];

export function characterOf(code: number): string {
  if (code < 0 || code > LARGEST_CODE) return fail("Invalid Data");
  return firstCharacters[code] ?? (code === APPEND_CODE ? APPEND_MARK : String.fromCodePoint(code));
}

export function codeOf(character: string): number {
  // ▒ stands at 4 and 30; the first match wins, so code 30 comes back as 4.
  const special = firstCharacters.indexOf(character);
  if (special >= 0) return special;
  if (character === APPEND_MARK) return APPEND_CODE;
  const code = character.codePointAt(0) ?? 0;
  return code <= LARGEST_CODE ? code : 0;
}

/** The end of a text that has grown too long. */
export const lastOf = (text: string): string => [...text].slice(-ALPHA_SIZE).join("");
