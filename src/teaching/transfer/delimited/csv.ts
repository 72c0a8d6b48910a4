import type { TableScreen } from "../../../machines/screen.ts";
import { usesDecimalComma } from "../../../numeric/index.ts";
import { spreadsheetNumber } from "../../../numeric/typed/spreadsheetNumber.ts";
import type { Rows } from "../../../numeric/typed/table/index.ts";

/** A number to 15 digits, as every spreadsheet reads it; empty when there is none. */
export function csvNumber(number: number): string {
  if (!Number.isFinite(number)) return "";
  const rounded = Number(number.toPrecision(15));
  return Object.is(rounded, -0) ? "0" : String(rounded);
}

/** The lists as columns under their names. */
export function listRows(lists: Readonly<Record<string, readonly number[]>>): Rows {
  const columns = Object.values(lists);
  const length = Math.max(0, ...columns.map((column) => column.length));
  const rows = Array.from({ length }, (_, place) =>
    columns.map((column) => {
      const value = column[place];
      return value === undefined ? "" : csvNumber(value);
    }),
  );
  return [Object.keys(lists), ...rows];
}

/** The characters of a display as other programs read them. */
const cleanCellText = (text: string): string => text.trim().replace(/[⁻−]/g, "-").replaceAll("ᴇ", "E");

const tableRows = ({ header, rows }: TableScreen): Rows => [
  header.map((cell) => cell.trim()),
  ...rows.map((row) => row.map((cell) => spreadsheetNumber(cell, false) ?? cleanCellText(cell))),
];

function csvField(text: string, delimiter: string): string {
  const needsQuotes = /["\r\n]|^\s|\s$/.test(text) || text.includes(delimiter);
  return needsQuotes ? `"${text.replaceAll('"', '""')}"` : text;
}

/**
 * A text that the spreadsheets of a country open as a table. Where people write 1,5 for one and a half, they expect
 * semicolons between the cells.
 */
export function rowsToCsv(rows: Rows, decimalComma = usesDecimalComma()): string {
  const delimiter = decimalComma ? ";" : ",";
  const written = (cell: string) => (decimalComma ? (spreadsheetNumber(cell, true) ?? cell) : cell);
  return rows
    .map((row) => `${row.map((cell) => csvField(written(cell), delimiter)).join(delimiter)}\r\n`)
    .join("");
}

export const listsToCsv = (
  lists: Readonly<Record<string, readonly number[]>>,
  decimalComma?: boolean,
): string => rowsToCsv(listRows(lists), decimalComma);

export const tableToCsv = (table: TableScreen, decimalComma?: boolean): string =>
  rowsToCsv(tableRows(table), decimalComma);
