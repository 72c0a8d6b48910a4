import type { Screen } from "../../../machines/screen.ts";
import { cursorLine, errorTitle } from "./display.ts";

/**
 * A cell or field that has kept nothing of what was typed, in the calculator's own words: L1(2)=5+ – SYNTAX Error. The
 * next value takes its place, or stands in that of the next cell.
 */
export function failedCell(before: Screen | null, after: Screen | null): string | undefined {
  const cell = cursorLine(before)?.text.trim() ?? "";
  const error = errorTitle(after);
  return error && /^[^=:+−·×^]+[=:]/.test(cell) ? `${cell} – ${error}` : undefined;
}
