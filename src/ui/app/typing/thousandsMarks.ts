import type { Screen } from "../../../machines/screen.ts";
import { cursorLine, holdsText, placeOf, textBeforeCursor } from "./display.ts";

/** The last three digits of 1'250, as it was typed. */
const lastGroup = /(?<![\d.,°])\d{1,3}(?:'\d{3})*'(\d{3})$/;

/**
 * The ' of 1'250 parts thousands. Where a calculator has taken it for minutes or for a pair of quotes, these go again:
 * answers what to type for it.
 */
export function signsToJoin(typed: string, screen: Screen | null): readonly string[] {
  const [, group] = lastGroup.exec(typed) ?? [];
  if (!group || !/['°]\d{3}$/.test(textBeforeCursor(screen)) || holdsText(placeOf(screen))) return [];
  const { text = "", cursorCol = 0 } = cursorLine(screen) ?? {};
  const closing = text[cursorCol] === "'" ? ["Delete"] : [];
  return [...Array.from(`'${group}`, () => "Backspace"), ...closing, ...group];
}
