import type { ClipboardEvent } from "react";

/** The texts that hold something, whatever blanks they have. */
const filled = (texts: readonly string[]): string =>
  texts
    .map((text) => text.replace(/\s/g, ""))
    .filter((text) => text !== "")
    .join("\n");

/**
 * The copied text, with its columns where it is a table with paragraphs in its cells: browsers write each of these cells
 * into a line of its own.
 */
export function copiedColumns(clipboard: DataTransfer): string {
  const copied = clipboard.getData("text/plain");
  const hasLoneCells = /^[^\t\r\n]+$/m.test(copied);
  const html = hasLoneCells ? clipboard.getData("text/html") : "";
  const [table, another] = new DOMParser().parseFromString(html, "text/html").querySelectorAll("table");
  const cells = [...(table?.rows ?? [])].map((row) => [...row.cells]);
  if (!table || another || cells.flat().some(({ rowSpan }) => rowSpan > 1)) return copied;
  // Where other texts stand beside the table, or several lines in a cell, nobody can tell which line belongs to which cell.
  const texts = cells.flat().map(({ textContent }) => textContent);
  if (filled(texts) !== filled(copied.split(/[\t\r\n]/))) return copied;
  // Blanks that can't break stay: they part thousands.
  const textOf = ({ textContent, colSpan }: HTMLTableCellElement) =>
    textContent.replace(/[ \t\r\n]+/g, " ").trim() + "\t".repeat(colSpan - 1);
  return cells.map((row) => row.map(textOf).join("\t")).join("\n");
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
