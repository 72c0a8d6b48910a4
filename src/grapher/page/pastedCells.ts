import { withPlainSigns } from "../../numeric/typed/plainSigns.ts";
import {
  type Delimiter,
  hasDecimalCommas,
  parseDataNumber,
  parseDelimited,
  plainTableNumber,
} from "../../numeric/typed/table/index.ts";

export type Cells = readonly (readonly string[])[];

const isBlank = (cell: string): boolean => cell === "";
/** Whether the cell is a number as graphs are kept with it. */
const isNumber = (cell: string): boolean => !isBlank(cell) && plainTableNumber(cell) === cell;

/** Whether the cells hold nothing but numbers. */
export const areNumbers = (cells: Cells): boolean =>
  cells.every((row) => row.every((cell) => isBlank(cell) || isNumber(cell)));

/** max(1,2) or (3,4), or what is left when it is cut at its comma. */
const isFormula = (cell: string): boolean => /[([{][^)\]}]{0,200}(?:,|$)/.test(cell);

/** A number as graphs are kept with it. They know no percent sign. */
function cellText(cell: string, decimalComma: boolean): string {
  const number = isFormula(cell) ? undefined : plainTableNumber(cell, decimalComma);
  return number?.endsWith("%") ? `${parseDataNumber(number)}` : (number ?? cell);
}

/** The cells of a text that was copied from a table, without its headings; none where it is a single cell. */
export function pastedCells(text: string, locale?: string): Cells | undefined {
  const plain = withPlainSigns(text);
  const read = (delimiter?: Delimiter) =>
    parseDelimited(plain, { delimiter, hasPhrases: true, keepsBlankRows: true }, locale);
  const guessed = read();
  const table = guessed.rows.some((row) => row.some(isFormula)) ? read("\t") : guessed;
  const cells = table.rows.map((row) => row.map((cell, col) => cellText(cell, hasDecimalCommas(table, col))));
  const [first = [], ...others] = cells;
  // In one line, 1,234.5 and 12 000 are numbers, and 2x+1,5 is a formula.
  const isWhole =
    !/[\t;]/.test(table.delimiter) &&
    (!Number.isNaN(parseDataNumber(text, table.decimalComma)) || !areNumbers(cells));
  if (others.length === 0 && (first.length < 2 || isWhole)) return undefined;
  return table.hasHeader && others.some((row) => row.some(isNumber)) ? others : cells;
}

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
