import type { Screen, ScreenLine, TypingPlace } from "../../../machines/screen.ts";

/** The line of the display in which the cursor stands. */
export function cursorLine(screen: Screen | null): ScreenLine | undefined {
  const lines = screen?.kind === "text" ? screen.lines : screen && "bottom" in screen ? screen.bottom : [];
  return lines?.find(({ cursorCol }) => cursorCol !== undefined);
}

export function textBeforeCursor(screen: Screen | null): string {
  const line = cursorLine(screen);
  return line?.text.slice(0, line.cursorCol) ?? "";
}

/**
 * The line with the number that is being typed, also without a cursor. Nothing while an error shows, which says itself
 * that typing is over, nor where each digit is a step of a program.
 */
export function entryLine(screen: Screen | null): string | undefined {
  let line: string | undefined;
  if (screen?.ind.extra?.includes("PRGM")) return undefined;
  if (screen?.kind === "rpn") line = screen.message ?? screen.entry?.text ?? screen.stack[0]?.text;
  if (screen?.kind === "text")
    line = screen.lines.filter(({ text, keys }) => text.trim() && !keys).at(-1)?.text;
  return /error/i.test(line ?? "") ? undefined : (line ?? "");
}

/** The words of an error that is on show. */
export function errorTitle(screen: Screen | null): string | undefined {
  const title = screen?.kind === "text" ? screen.lines.find(({ text }) => text.trim())?.text : undefined;
  return title && /\berr(?:or)?\b/i.test(title) ? title.trim() : undefined;
}

/** What can be typed there, beside the signs that have keys of their own. */
export const placeOf = (screen: Screen | null): TypingPlace =>
  screen && screen.kind !== "rpn" ? screen : {};

/** Whether a text is being typed, in which letters and digits are no more than that. */
export const holdsText = ({ letters }: TypingPlace): boolean => letters?.a !== undefined;

/** Displays part thousands and write signs in their own way; the digits are those that were typed. */
export const digitsOf = (text: string): string => text.replace(/\D/g, "");
