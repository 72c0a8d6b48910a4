import type { ClipboardEvent } from "react";

const inOneLine = (text: string): string => text.replace(/\s+/g, " ").trim();

/**
 * The copied text, with its columns where it is a table with paragraphs in its cells: browsers write each of these cells
 * into a line of its own.
 */
export function copiedColumns(clipboard: DataTransfer): string {
  const copied = clipboard.getData("text/plain");
  const html = copied.includes("\t") ? "" : clipboard.getData("text/html");
  const [table, another] = new DOMParser().parseFromString(html, "text/html").querySelectorAll("table");
  const cells = [...(table?.rows ?? [])].map((row) => [...row.cells]);
  if (!table || another || cells.flat().some(({ rowSpan }) => rowSpan > 1)) return copied;
  const texts = cells.map((row) => row.map(({ textContent }) => inOneLine(textContent)));
  // Where other texts stand beside the table, or several lines in a cell, nobody can tell which line belongs to which cell.
  const filled = texts.flat().filter((text) => text !== "");
  const lines = copied.split(/[\r\n]+/).map(inOneLine);
  if (filled.join("\n") !== lines.filter((line) => line !== "").join("\n")) return copied;
  const rows = texts.map((row, at) =>
    row.map((text, place) => text + "\t".repeat(cells[at]![place]!.colSpan - 1)),
  );
  return rows.map((row) => row.join("\t")).join("\n");
}

/** Writes into the field, which has the focus. Only commands leave the browser's undo in order. */
function insertText(field: HTMLTextAreaElement, text: string): void {
  let isWritten = false;
  field.addEventListener("input", () => (isWritten = true), { once: true });
  // Some browsers write a plain text line by line, and stand still for half a minute with a few thousand. They take the
  // same text from HTML all at once; others do nothing.
  document.execCommand("insertHTML", false, text.replaceAll("&", "&amp;").replaceAll("<", "&lt;"));
  if (!isWritten) document.execCommand("insertText", false, text);
}

/** Pastes the text in place of the copied one, where it differs. */
export function pasteInstead(event: ClipboardEvent<HTMLTextAreaElement>, text: string): void {
  if (text === event.clipboardData.getData("text/plain")) return;
  event.preventDefault();
  insertText(event.currentTarget, text);
}

/** For fields that take a table as text. */
export const pasteColumns = (event: ClipboardEvent<HTMLTextAreaElement>): void =>
  pasteInstead(event, copiedColumns(event.clipboardData));
