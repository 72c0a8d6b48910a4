import { clamp } from "../../../base/clamp.ts";
import type { DrawnText } from "../state.ts";
import { SCREEN_COLUMNS, SCREEN_ROWS } from "../tokenLine.ts";
import { cellsOf } from "../tokens.ts";
import { COLUMN_STEPS, ROW_STEPS } from "./window.ts";

/** Texts drawn at pixels as lines of the display, down to the lowest that is used; later texts cover earlier ones. */
export function drawnTextLines(texts: readonly DrawnText[]): string[] {
  const rows: string[][] = [];
  for (const { row, col, text } of texts) {
    const line = clamp(Math.floor((row * SCREEN_ROWS) / (ROW_STEPS + 1)), 0, SCREEN_ROWS - 1);
    const start = Math.max(0, Math.floor((col * SCREEN_COLUMNS) / (COLUMN_STEPS + 1)));
    while (rows.length <= line) rows.push([]);
    const cells = rows[line] ?? [];
    cellsOf(text).forEach((cell, index) => {
      if (start + index >= SCREEN_COLUMNS) return;
      while (cells.length < start + index) cells.push(" ");
      cells[start + index] = cell;
    });
  }
  return rows.map((cells) => cells.join(""));
}
