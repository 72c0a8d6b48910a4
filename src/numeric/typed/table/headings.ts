import { hasDecimalCommas, type NumberMarks } from "./marks.ts";
import type { Rows } from "./rows.ts";
import { isDataNumber } from "./tableNumber.ts";

const headedRows = 100;

/** A year is a heading, too, but not above other numbers of its kind. */
const isYearAbove = (cell: string, below: readonly string[]): boolean =>
  /^(?:19|20)\d\d$/.test(cell) && below.length > 0 && !below.some((other) => /^\d{4}$/.test(other));

/**
 * Whether the first row names the columns: above numbers it has words, and no numbers like those. In a table of texts,
 * names stand nowhere else.
 */
export function detectHeader(rows: Rows, marks: NumberMarks): boolean {
  const isNumber = (cell: string, column: number) => isDataNumber(cell, hasDecimalCommas(marks, column));
  const [first = [], ...next] = rows.slice(0, headedRows).map((row) => row.map((cell) => cell.trim()));
  if (first.every((cell, index) => cell === "" || isNumber(cell, index))) return false;
  const columns = first.map((heading, index) => {
    const below = next.map((row) => row[index] ?? "").filter((cell) => cell !== "");
    const numbers = below.filter((cell) => isNumber(cell, index));
    const isNumeric = below.length > 0 && numbers.length * 2 >= below.length;
    return { heading, isNumeric, isName: !isNumber(heading, index) || isYearAbove(heading, below) };
  });
  const named = columns.filter(({ heading, isNumeric }) => isNumeric && heading !== "");
  if (columns.some(({ isNumeric }) => isNumeric))
    return named.length > 0 && named.every(({ isName }) => isName);
  const texts = new Set(next.flat());
  return (
    columns.every(({ heading, isName }) => heading !== "" && isName && !texts.has(heading)) &&
    new Set(first).size === first.length
  );
}

/** Statistics programs print the number or name of each row in front, with nothing above it. */
export function withNamedRows(rows: Rows): Rows {
  const [names = [], ...others] = rows;
  let end = names.length;
  while (names[end - 1] === "") end--;
  if (end === names.length || others.some((row) => row.at(-1) === "")) return rows;
  return [[...names.slice(end), ...names.slice(0, end)], ...others];
}

/** A cell without a value, in one of the ways to say so. */
const noValue = /^(?:n\/?a|nan|[-–—?.]*)$/i;

/** Data loggers write the units in a row of their own, below the names and above nothing but numbers. */
export function withUnitsInNames(rows: Rows, decimalComma: boolean): Rows {
  const [names = [], units = [], ...others] = rows;
  const isNumber = (cell: string) => isDataNumber(cell, decimalComma);
  const canBeUnit = (unit: string, column: number) =>
    unit === "" ||
    (names[column] && !isNumber(unit) && others.every((row) => !row[column] || isNumber(row[column])));
  const hasUnits = units.every(canBeUnit) && !units.every((unit) => noValue.test(unit));
  if (others.length < 2 || !hasUnits) return rows;
  return [names.map((name, column) => `${name} ${units[column] ?? ""}`.trim()), ...others];
}
