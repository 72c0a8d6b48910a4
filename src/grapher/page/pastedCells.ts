import { withPlainSigns } from "../../base/plainSigns.ts";
import { readPointNumber } from "../../numeric/display/localeInput.ts";
import {
  type Delimiter,
  parseDataNumber,
  parseDelimited,
  plainRows,
} from "../../numeric/display/localeTable/index.ts";

export type Cells = readonly (readonly string[])[];

const isNumber = (cell: string): boolean => !Number.isNaN(readPointNumber(cell));
const isBlank = (cell: string): boolean => cell === "";

/** The beginning of max(1,2) or (3,4), cut at its comma. */
const isCutFormula = (cell: string): boolean => /[([{][^)\]}]*$/.test(cell);

/** 0.5 for 50%: graphs know no percent sign. */
const withoutPercent = (cell: string): string => (/^[^%]*\d%$/.test(cell) ? `${parseDataNumber(cell)}` : cell);

/** The cells of a text that was copied from a table, without its headings; none where it is a single cell. */
export function pastedCells(text: string, locale?: string): Cells | undefined {
  const plain = withPlainSigns(text);
  const read = (delimiter?: Delimiter) =>
    parseDelimited(plain, { delimiter, hasPhrases: true, keepsBlankRows: true }, locale);
  const guessed = read();
  const table = guessed.rows.some((row) => row.some(isCutFormula)) ? read("\t") : guessed;
  const cells = plainRows(table).map((row) => row.map(withoutPercent));
  // Alone, 1,234.5 is one number.
  const isWhole = table.delimiter === "," && !Number.isNaN(parseDataNumber(text));
  if (cells.length < 2 && (isWhole || (cells[0]?.length ?? 0) < 2)) return undefined;
  const others = cells.slice(1);
  return table.hasHeader && others.some((row) => row.some(isNumber)) ? others : cells;
}

/** Whether the cells hold nothing but numbers. */
export const areNumbers = (cells: Cells): boolean =>
  cells.every((row) => row.every((cell) => isBlank(cell) || isNumber(cell)));

/** Whether the cells are a table of points: numbers with at least two of them in one row. */
export const isPointTable = (cells: Cells): boolean =>
  areNumbers(cells) && cells.some((row) => row.filter(isNumber).length > 1);

/**
 * The numbers of a column as a line holds them behind what is written `before`. With nothing but blanks between them,
 * they would be multiplied.
 */
export function listText(column: Cells, before: string): string {
  const numbers = column.flat().filter((cell) => !isBlank(cell));
  const isInBrackets = /[([{,]\s*$/.test(before);
  return numbers.length < 2 || isInBrackets ? numbers.join(", ") : `[${numbers.join(", ")}]`;
}
