import { closingBracket } from "../../../base/closingBracket.ts";

/** Marks the cursor while a text is put together; no key types it. */
export const CURSOR_MARK = "\u0001";

export const withoutMark = (text: string): string => text.replace(CURSOR_MARK, "");

/** An exponent, index or the like: a single character stands bare, anything else in parentheses. */
export function grouped(text: string): string {
  const shown = withoutMark(text);
  return shown.length > 1 || /[+−\-×÷]/.test(shown) ? `(${text})` : text;
}

/** True for (3+4), not for (3)+(4). */
const isOneGroup = (text: string): boolean =>
  text.startsWith("(") && closingBracket(text, 0) === text.length - 1;

/** Puts the pieces from one to the last in parentheses. */
export function enclose(pieces: string[], start: number): void {
  if (isOneGroup(withoutMark(pieces.slice(start).join("")))) return;
  pieces[start] = `(${pieces[start] ?? ""}`;
  pieces[pieces.length - 1] += ")";
}

/** A side of a fraction: numbers and what is in parentheses already stand bare. */
export function fractionSide(text: string): string {
  const shown = withoutMark(text);
  return /^[0-9.]+$/.test(shown) || isOneGroup(shown) ? text : grouped(text);
}
