import { canBeThousands, splitDelimitedRows } from "../../base/delimitedRows.ts";
import { withPlainSigns } from "../../base/plainSigns.ts";
import { normalizeNumberInput, readPointNumber } from "../../numeric/display/localeInput.ts";
import { hasPricesWithComma, withNumbersForPrices } from "../../numeric/display/localePrices.ts";
import { partsThousandsWithPoints } from "../../numeric/display/localeThousands.ts";
import { usesDecimalComma } from "../../numeric/index.ts";

export type Cells = readonly (readonly string[])[];

/** 1,234.5 or 1.234,5 or 1 234, with the mark that parts the thousands and the decimals with theirs. */
const groupedNumber = /^([-+−]?[1-9]\d{0,2})((?:([., '’\u00a0\u202f])\d{3})(?:\3\d{3})*)((?!\3)[.,]\d+)?$/u;

const isGrouped = (text: string): boolean => groupedNumber.test(text.trim());

/** Whether commas stand between cells, and not in max(1,2) or in numbers such as 1,050 or 1,234.50 above 987. */
function areCellsParted(text: string): boolean {
  const lines = text.split(/[\r\n]+/).filter((line) => line.trim() !== "");
  const withComma = lines.filter((line) => line.includes(","));
  const isColumn = lines.length === 1 || withComma.length < lines.length || /,0\d\d/.test(text);
  return withComma.length > 0 && !/[([{]/.test(text) && !(isColumn && withComma.every(isGrouped));
}

function delimiterOf(text: string, hasCommas: boolean): string {
  if (text.includes("\t")) return "\t";
  if (text.includes(";")) return ";";
  return !hasCommas && areCellsParted(text) ? "," : "\t";
}

/** A cell without the marks between thousands, and with the point that graphs are kept with. */
function cellText(cell: string, hasCommas: boolean, pointsPart: boolean): string {
  const [, start = "", groups = "", mark = "", decimals = ""] = groupedNumber.exec(cell.trim()) ?? [];
  const isSure = decimals !== "" || groups.length > 4 || !/[.,]/.test(mark);
  const partsThousands = isSure || (mark === "." ? pointsPart : !hasCommas);
  const plain =
    start && partsThousands ? start + groups.replace(/\D/g, "") + decimals.replace(",", ".") : cell;
  return normalizeNumberInput(plain, hasCommas);
}

const isNumber = (cell: string): boolean => !Number.isNaN(readPointNumber(cell));
const isBlank = (cell: string): boolean => cell === "";

/** Whether points part thousands in a column: 1.250.000 proves it, in some countries 2.500 and 3.200 do as well. */
const doPointsPart = (column: readonly string[], partsWithPoints: boolean): boolean =>
  column.some((cell) => /\d\.\d{3}\.\d{3}/.test(cell)) || (partsWithPoints && canBeThousands(column));

/** The cells of a text that was copied from a table, without its headings; none where it is a single cell. */
export function pastedCells(
  text: string,
  writesCommas = usesDecimalComma(),
  partsWithPoints = partsThousandsWithPoints(),
): Cells | undefined {
  const hasCommas = writesCommas || hasPricesWithComma(text);
  const plain = withNumbersForPrices(withPlainSigns(text), hasCommas);
  const written = splitDelimitedRows(plain, delimiterOf(plain, hasCommas), true);
  if (written.length < 2 && (written[0]?.length ?? 0) < 2) return undefined;
  const columns = written.reduce((most, { length }) => Math.max(most, length), 0);
  const pointsPart = Array.from({ length: columns }, (_, col) =>
    doPointsPart(
      written.map((row) => row[col] ?? ""),
      partsWithPoints,
    ),
  );
  const cells = written.map((row) => row.map((cell, col) => cellText(cell, hasCommas, pointsPart[col]!)));
  const [first = [], ...others] = cells;
  const hasHeadings =
    !first.some(isNumber) && !first.every(isBlank) && others.some((row) => row.some(isNumber));
  return hasHeadings ? others : cells;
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
