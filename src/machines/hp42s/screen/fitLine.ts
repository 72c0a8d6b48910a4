import type { ScreenLine } from "../../screen.ts";

export const DISPLAY_COLUMNS = 23;

/** The ALPHA register may hold line feeds; the display has none. */
const charactersOf = (text: string): string[] => [...text.replaceAll("\n", "↵")];

/** A line that is only read: a mark at its end tells that there is more. */
export function readLine(text: string): ScreenLine {
  const characters = charactersOf(text);
  const isLong = characters.length > DISPLAY_COLUMNS;
  return { text: isLong ? `${characters.slice(0, DISPLAY_COLUMNS - 1).join("")}…` : characters.join("") };
}

/** A line being typed: its end stays in sight. */
export function typedLine(text: string): ScreenLine {
  const characters = charactersOf(text);
  const line: ScreenLine = { text: characters.join(""), cursorCol: Math.max(0, characters.length - 1) };
  return characters.length > DISPLAY_COLUMNS ? { ...line, align: "right" } : line;
}
