import type { HistoryEntry } from "../../machines/contract.ts";
import type { Screen, ScreenLine } from "../../machines/screen.ts";
import { mathNodeText } from "../../ui/math/index.ts";
import type { MessageKey } from "../../ui/services/translation.ts";
import { tidyLatex } from "./latexSymbols.ts";
import { mathToLatex } from "./mathToLatex.ts";
import { textToLatex } from "./textToLatex.ts";
import { toUnicodeMath } from "./unicodeMath.ts";

export type CopyFormat = "text" | "unicode" | "latex";

/** In menu order. */
export const copyFormats: readonly { readonly id: CopyFormat; readonly label: MessageKey }[] = [
  { id: "text", label: "io.copyText" },
  { id: "unicode", label: "io.copyUnicode" },
  { id: "latex", label: "io.copyLatex" },
];

function textInFormat(text: string, format: CopyFormat): string {
  const trimmed = text.trim();
  if (format === "latex") return textToLatex(trimmed);
  return format === "unicode" ? toUnicodeMath(trimmed) : trimmed;
}

export function lineToCopyText(line: ScreenLine, format: CopyFormat): string {
  if (!line.math || format === "text") return textInFormat(line.text, format);
  return format === "latex" ? tidyLatex(mathToLatex(line.math)) : mathNodeText(line.math);
}

export function entryToCopyText(entry: HistoryEntry, format: CopyFormat): string {
  const result = textInFormat(entry.result, format);
  return entry.input.trim() === "" ? result : `${textInFormat(entry.input, format)} = ${result}`;
}

const isWritten = (line: ScreenLine): boolean => line.text.trim() !== "";

/** The lines that a copy of the screen consists of. */
export function screenCopyLines(screen: Screen): readonly ScreenLine[] {
  switch (screen.kind) {
    case "text":
      // An empty line with a cursor is one that is still being written.
      return screen.lines.filter(
        (line) => isWritten(line) || (line.math !== undefined && line.cursorCol === undefined),
      );
    case "rpn":
      return [{ text: screen.message?.trim() ?? screen.entry?.text ?? screen.stack[0]?.text ?? "" }];
    case "graph":
      return [...(screen.top ?? []), ...(screen.bottom ?? [])].filter(isWritten);
    case "table":
      return [screen.header, ...screen.rows].map((cells) => ({ text: cells.join("\t") }));
  }
}

/** An input at the left and its answer at the right of the next line. */
function isAnsweredInput([input, answer, more]: readonly ScreenLine[]): boolean {
  return !more && answer?.align === "right" && input?.align !== "right";
}

export function screenToCopyText(screen: Screen, format: CopyFormat): string {
  if (screen.kind === "table") {
    const rows = [screen.header, ...screen.rows];
    if (format !== "latex") return rows.map((cells) => cells.join("\t")).join("\n");
    const columns = "c".repeat(Math.max(1, screen.header.length));
    const body = rows.map((cells) => cells.map(textToLatex).join(" & ")).join(" \\\\ ");
    return `\\begin{array}{${columns}}${body}\\end{array}`;
  }
  const lines = screenCopyLines(screen);
  const texts = lines.map((line) => lineToCopyText(line, format));
  if (format !== "text" && isAnsweredInput(lines)) return texts.join(" = ");
  return texts.join(format === "latex" ? " \\\\ " : "\n");
}
