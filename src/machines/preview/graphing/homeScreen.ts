/*
 * Lays out the home screen as the last rows of finished inputs, their results and the line being
 * typed, wrapped to the width of the screen.
 */
import type { CursorKind, ScreenLine } from "../../screen.ts";
import type { GraphingState } from "./state.ts";

const COLUMNS = 26;
const ROWS = 9;

function wrap(text: string): string[] {
  // Splits by code points, so a surrogate pair isn't torn apart. An empty text gives no row at
  // all; `entryLines` then adds the one for the cursor.
  const characters = Array.from(text);
  const rows: string[] = [];
  for (let start = 0; start < characters.length; start += COLUMNS) {
    rows.push(characters.slice(start, start + COLUMNS).join(""));
  }
  return rows;
}

function cursorKindOf({ shift, alpha }: GraphingState): CursorKind {
  return shift ? "2nd" : alpha ? "alpha" : "overwrite";
}

function entryLines(state: GraphingState): ScreenLine[] {
  const { entry, cur } = state;
  const rows = wrap(entry.join(""));
  // `cur` counts tokens, the screen counts characters: behind a token "sin(" the cursor stands at
  // 4, not 1.
  const place = Array.from(entry.slice(0, cur).join("")).length;
  const cursorRow = Math.floor(place / COLUMNS);
  // Behind a full row the cursor needs a row of its own.
  if (cursorRow === rows.length) rows.push("");
  const cursor = { cursorCol: place % COLUMNS, cursorKind: cursorKindOf(state) };
  return rows.map((text, row) => (row === cursorRow ? { text, ...cursor } : { text }));
}

export function homeLines(state: GraphingState): ScreenLine[] {
  const finished = state.hist.flatMap(({ i, o }): ScreenLine[] => [
    ...wrap(i).map((text) => ({ text })),
    { text: o, align: "right" },
  ]);
  // Cut from the top, so the end of the typed line stays in sight.
  return [...finished, ...entryLines(state)].slice(-ROWS);
}
