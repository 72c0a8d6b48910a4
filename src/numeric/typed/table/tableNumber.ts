import { plainNumberText, readWrittenNumber, type WrittenNumber } from "../writtenNumber.ts";

/** Spreadsheets mark a cell of text with an apostrophe, and programs quote with two. */
const quotes = /^\s*'+|'+\s*$/g;

/** The parts of the number in a cell. The comma of 5, and the blank of 0.125 7 part cells. */
export function readCell(cell: string): WrittenNumber | undefined {
  const written = readWrittenNumber(cell.replace(quotes, ""));
  return written && /,$|[.,]\d+ /.test(written.digits) ? undefined : written;
}

/** The number in a cell with a point before its decimals and all its digits; nothing when the cell holds none. */
export function plainTableNumber(cell: string, decimalComma = false): string | undefined {
  const written = readCell(cell);
  const number = written && plainNumberText(written, decimalComma ? "," : ".");
  if (!number) return undefined;
  const plain = number.replace(/^(-?)\./, "$10.").replace(/\.(?!\d)/, "");
  return written.isPercentage ? `${plain}%` : plain;
}

/** The number in a cell, NaN when it holds none. */
export function parseDataNumber(cell: string, decimalComma = false): number {
  const plain = plainTableNumber(cell, decimalComma);
  if (plain === undefined) return Number.NaN;
  const [digits = "", exponent = "0"] = plain.replace("%", "").split("e");
  // Dividing by 100 would cost the last digit: 1.1% is 0.011.
  const number = Number(`${digits}e${Number(exponent) - (plain.endsWith("%") ? 2 : 0)}`);
  return Number.isFinite(number) ? number : Number.NaN;
}

export const isDataNumber = (cell: string, decimalComma = false): boolean =>
  !Number.isNaN(parseDataNumber(cell, decimalComma));
