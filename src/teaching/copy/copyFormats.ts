import type { MathNode } from "../../base/mathNode.ts";
import type { HistoryEntry } from "../../machines/contract.ts";
import type { Screen, ScreenLine } from "../../machines/screen.ts";
import { mathNodeText } from "../../ui/math/index.ts";
import type { StartMessageKey } from "../../ui/services/translation.ts";
import { tidyLatex } from "./latexSymbols.ts";
import { mathToLatex } from "./mathToLatex.ts";
import { textToLatex } from "./textToLatex.ts";
import { toUnicodeMath } from "./unicodeMath.ts";

export type CopyFormat = "text" | "unicode" | "latex";

/** In menu order. */
export const copyFormats: readonly { readonly id: CopyFormat; readonly label: StartMessageKey }[] = [
  { id: "text", label: "io.copyText" },
  { id: "unicode", label: "io.copyUnicode" },
  { id: "latex", label: "io.copyLatex" },
];

function textInFormat(text: string, format: CopyFormat, powersFromRight = false): string {
  const trimmed = text.trim();
  if (format === "latex") return textToLatex(trimmed, powersFromRight);
  return format === "unicode" ? toUnicodeMath(trimmed) : trimmed;
}

/** Some results have a mixed number as 1 3/4. In an entry, the blank may stand for a product. */
function resultInFormat(text: string, format: CopyFormat, powersFromRight?: boolean): string {
  // Whole numbers in base 16 have eight digits; the E of 000000E5 is one of them.
  if (format === "latex" && /^h?(?=\d*[A-F])[\dA-F]{8}$/.test(text)) return `\\mathrm{${text}}`;
  const isScalar = !/^\s*[{[]/.test(text);
  const mixed = /(?<=(?<![\d./])\d+) (?=\d+\/)/g;
  const written = format === "latex" && isScalar ? text.replace(mixed, "⌟") : text;
  return textInFormat(written, format, powersFromRight);
}

/** Math that is one line of text, as it was typed. */
const isFlat = (node: MathNode): boolean =>
  typeof node === "string" || node.t === "cursor" || (node.t === "row" && node.c.every(isFlat));

/** `powersFromRight`: how the model reads 2^3^2. */
export function lineToCopyText(line: ScreenLine, format: CopyFormat, powersFromRight = false): string {
  const copied = line.align === "right" ? resultInFormat : textInFormat;
  if (!line.math || format === "text") return copied(line.text, format, powersFromRight);
  if (isFlat(line.math)) return copied(mathNodeText(line.math), format, powersFromRight);
  return format === "latex" ? tidyLatex(mathToLatex(line.math)) : mathNodeText(line.math);
}

/** `powersFromRight`: how the model that computed the entry reads 2^3^2. */
export function entryToCopyText(
  { input, result }: Pick<HistoryEntry, "input" | "result">,
  format: CopyFormat,
  powersFromRight = false,
): string {
  const copied = resultInFormat(result, format, powersFromRight);
  return input.trim() === "" ? copied : `${textInFormat(input, format, powersFromRight)} = ${copied}`;
}

/** The labels of menu keys belong to the keys. */
const isWritten = (line: ScreenLine): boolean => line.text.trim() !== "" && !line.keys;

/** A matrix stands in several lines, a row in each. */
function withWholeMatrices(lines: readonly ScreenLine[]): ScreenLine[] {
  const joined: ScreenLine[] = [];
  for (const line of lines) {
    const last = joined.at(-1);
    const isOpen = last !== undefined && /^\s*\[\[/.test(last.text) && !/\]\s*\]\s*$/.test(last.text);
    const row = line.text.trim();
    if (isOpen && row.startsWith("[")) {
      joined[joined.length - 1] = { ...last, text: `${last.text.trimEnd()}\n${row}` };
    } else joined.push(line);
  }
  return joined;
}

/** The lines that a copy of the screen consists of. */
export function screenCopyLines(screen: Screen): readonly ScreenLine[] {
  switch (screen.kind) {
    case "text":
      // An empty line with a cursor is one that is still being written.
      return withWholeMatrices(
        screen.lines.filter(
          (line) =>
            isWritten(line) || (line.math !== undefined && line.cursorCol === undefined && !line.keys),
        ),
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

export function screenToCopyText(screen: Screen, format: CopyFormat, powersFromRight = false): string {
  if (screen.kind === "table") {
    const rows = [screen.header, ...screen.rows];
    if (format !== "latex") return rows.map((cells) => cells.join("\t")).join("\n");
    const columns = "c".repeat(Math.max(1, screen.header.length));
    const body = rows.map((cells) => cells.map((cell) => textToLatex(cell)).join(" & ")).join(" \\\\ ");
    return `\\begin{array}{${columns}}${body}\\end{array}`;
  }
  const lines = screenCopyLines(screen);
  const texts = lines.map((line) => lineToCopyText(line, format, powersFromRight));
  if (format !== "text" && isAnsweredInput(lines)) return texts.join(" = ");
  return texts.join(format === "latex" ? " \\\\ " : "\n");
}
