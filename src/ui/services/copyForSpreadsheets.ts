import { spreadsheetNumber } from "../../numeric/typed/spreadsheetNumber.ts";
import { copyText } from "./clipboard.ts";

type Rows = readonly (readonly string[])[];

const cellsOf = (text: string): Rows => text.split("\n").map((line) => line.split("\t"));

const escaped = (text: string): string => text.replaceAll("&", "&amp;").replaceAll("<", "&lt;");

function htmlOf(rows: Rows): string {
  if (rows.some((row) => row.length > 1)) {
    const cells = (row: readonly string[]) => row.map((cell) => `<td>${escaped(cell)}</td>`).join("");
    return `<table>${rows.map((row) => `<tr>${cells(row)}</tr>`).join("")}</table>`;
  }
  const lines = rows.map(([line = ""]) => escaped(line));
  return lines.length === 1 ? `<span>${lines[0]}</span>` : lines.map((line) => `<p>${line}</p>`).join("");
}

/** The name of a result, as in "PMT= -732.81" and "x̄=2.5". */
const resultName = /^\p{L}[\p{L}\p{M}\d/²']*=\s*/u;

/**
 * Copies a text as it stands and, for spreadsheets, its cells with the numbers of the browser's country: a German one
 * takes 3.125 for 3125. True when it reached the clipboard; never rejects.
 */
export async function copyForSpreadsheets(text: string, rows = cellsOf(text)): Promise<boolean> {
  let hasNumber = false;
  const written = rows.map((row) =>
    row.map((cell) => {
      const name = resultName.exec(cell)?.[0] ?? "";
      const number = spreadsheetNumber(cell.slice(name.length));
      hasNumber ||= number !== undefined;
      return number === undefined ? cell : name + number;
    }),
  );
  if (!hasNumber) return copyText(text);
  const typed = (type: string, content: string) => ({ [type]: new Blob([content], { type }) });
  try {
    const item = new ClipboardItem({ ...typed("text/plain", text), ...typed("text/html", htmlOf(written)) });
    await navigator.clipboard.write([item]);
    return true;
  } catch {
    // Older browsers take text alone.
    return copyText(text);
  }
}
