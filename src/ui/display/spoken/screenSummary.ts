/*
 * Reduces any of the four kinds of screen to one short text, trimming what the text, RPN and graph
 * screens supply.
 */
import type { Screen } from "../../../machines/screen.ts";
import { lastWrittenLine, rpnMainText } from "../screenText.ts";

/** The short text that is announced after a key press. */
export function screenSummary(screen: Screen): string {
  switch (screen.kind) {
    case "text":
      return lastWrittenLine(screen.lines)?.text.trim() ?? "";
    case "rpn":
      return rpnMainText(screen).trim();
    case "graph":
      return [...(screen.top ?? []), ...(screen.bottom ?? [])].map(({ text }) => text.trim()).join(", ");
    case "table": {
      const { header, rows, selected } = screen;
      if (!selected) return header.join(", ");
      // Pairs each title with the cell of the selected row: titles X and Y over 2 and 4 give "X 2,
      // Y 4". A missing row or cell leaves the title alone.
      return header.map((title, column) => `${title} ${rows[selected.row]?.[column] ?? ""}`).join(", ");
    }
  }
}
