import type { TableScreen } from "../../../machines/screen.ts";

/** A number to 15 digits, as every spreadsheet reads it; empty when there is none. */
export function csvNumber(number: number): string {
  if (!Number.isFinite(number)) return "";
  const rounded = Number(number.toPrecision(15));
  return Object.is(rounded, -0) ? "0" : String(rounded);
}

export function csvField(text: string, delimiter: string): string {
  const needsQuotes = /["\r\n,]|^\s|\s$/.test(text) || text.includes(delimiter);
  return needsQuotes ? `"${text.replaceAll('"', '""')}"` : text;
}

export function rowsToCsv(rows: readonly (readonly string[])[], delimiter = ","): string {
  return rows.map((row) => `${row.map((cell) => csvField(cell, delimiter)).join(delimiter)}\r\n`).join("");
}

export function listsToCsv(
  lists: Readonly<Record<string, readonly number[]>>,
  format: (number: number) => string = csvNumber,
): string {
  const columns = Object.values(lists);
  const length = Math.max(0, ...columns.map((column) => column.length));
  const rows = Array.from({ length }, (_, place) =>
    columns.map((column) => {
      const value = column[place];
      return value === undefined ? "" : format(value);
    }),
  );
  return rowsToCsv([Object.keys(lists), ...rows]);
}

/** The characters of a display as other programs read them. */
export const cleanCellText = (text: string): string => text.trim().replace(/[⁻−]/g, "-").replaceAll("ᴇ", "E");

export function tableToCsv({ header, rows }: TableScreen): string {
  return rowsToCsv([header.map((cell) => cell.trim()), ...rows.map((row) => row.map(cleanCellText))]);
}
