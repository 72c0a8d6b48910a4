import { splitDelimitedRows } from "../../base/delimitedRows.ts";
import { readDataNumber } from "./dataNumber.ts";
import { type Delimiter, guessCsvDelimiter } from "./guessDelimiter.ts";
import { withPlainPrices } from "./pastedColumns.ts";

export interface DataTable {
  readonly columns: readonly DataTableColumn[];
  /** How many rows of data there are. */
  readonly rows: number;
}

interface ColumnNames {
  /** As the first row names it. */
  readonly label: string;
  /** How other cells write it, unique within the table. */
  readonly key: string;
}

/** A column of numbers has NaN in its empty cells, a column of texts "". */
export type DataTableColumn = ColumnNames &
  (
    | { readonly numeric: true; readonly values: readonly number[] }
    | { readonly numeric: false; readonly values: readonly string[] }
  );

export type DataValue = number | string;
export type DataRow = readonly DataValue[];

const isWritten = (cell: string): boolean => cell !== "";
const isNumberCell = (cell: string): boolean => readDataNumber(cell) !== undefined;
const columnOf = (rows: readonly (readonly string[])[], place: number): string[] =>
  rows.map((row) => row[place] ?? "");

/** Which columns hold numbers alone, by place. Looks at the written cells only: rows may have any length. */
function numericColumns(rows: readonly (readonly string[])[]): readonly boolean[] {
  const isNumeric: boolean[] = [];
  for (const row of rows)
    row.forEach((cell, place) => {
      if (isWritten(cell)) isNumeric[place] = isNumeric[place] !== false && isNumberCell(cell);
    });
  return isNumeric;
}

/** Whether the first row names the columns. */
export function hasHeaderRow([first, ...later]: readonly (readonly string[])[]): boolean {
  if (!first) return false;
  const isWord = (cell: string) => isWritten(cell) && !isNumberCell(cell);
  if (later.length === 0) return first.some(isWord);
  const isNumeric = numericColumns(later);
  if (first.some((_, place) => isNumeric[place]))
    return first.some((cell, place) => isNumeric[place] && isWord(cell));
  const laterCells = new Set(later.flat());
  return (
    first.every((cell) => isWritten(cell) && !laterCells.has(cell)) && new Set(first).size === first.length
  );
}

const LONGEST_KEY = 24;

/** Makes a label into a name for expressions, one that is free, and takes it. */
export function columnKey(label: string, index: number, taken: Set<string>): string {
  const word = label
    .toLowerCase()
    .normalize("NFKD")
    .replace(/[\u0300-\u036f]/g, "")
    .replace(/[^a-z0-9]+/g, "_")
    .replace(/^_|_$/g, "");
  const name = word === "" ? `c${index + 1}` : /^[a-z]/.test(word) ? word : `c${word}`;
  const cut = name.slice(0, LONGEST_KEY);
  let key = cut;
  for (let count = 2; taken.has(key); count++) key = `${cut}${count}`;
  taken.add(key);
  return key;
}

function columnFrom(names: ColumnNames, cells: readonly string[]): DataTableColumn {
  const written = cells.filter(isWritten);
  if (written.length === 0 || !written.every(isNumberCell))
    return { ...names, numeric: false, values: cells };
  return { ...names, numeric: true, values: cells.map((cell) => readDataNumber(cell) ?? Number.NaN) };
}

export interface DataTableOptions {
  readonly delimiter?: Delimiter;
  readonly header?: boolean;
}

/**
 * One long row among many short ones would make a table that no memory holds, and thousands of columns one that no
 * page draws: then the last columns are left out.
 */
const MOST_CELLS = 2_000_000;
const MOST_COLUMNS = 5000;

/** Reads any text; what isn't given is guessed. */
export function parseDataTable(written: string, options: DataTableOptions = {}): DataTable {
  const text = withPlainPrices(written);
  const rows = splitDelimitedRows(text, options.delimiter ?? guessCsvDelimiter(text));
  const hasHeader = options.header ?? hasHeaderRow(rows);
  const header = hasHeader ? (rows[0] ?? []) : [];
  const dataRows = hasHeader ? rows.slice(1) : rows;
  const longest = rows.reduce((length, row) => Math.max(length, row.length), 0);
  const width = Math.min(longest, MOST_COLUMNS, Math.floor(MOST_CELLS / rows.length));
  const taken = new Set<string>();
  const columns = Array.from({ length: width }, (_, place) => {
    const label = header[place] || `c${place + 1}`;
    return columnFrom({ label, key: columnKey(label, place, taken) }, columnOf(dataRows, place));
  });
  return { columns, rows: dataRows.length };
}

/** -1 when no column has this key or label. */
export function findColumn({ columns }: DataTable, name: string): number {
  const key = name.trim().toLowerCase();
  return columns.findIndex((column) => column.key === key || column.label.toLowerCase() === key);
}

export function tableRows({ columns, rows }: DataTable): DataRow[] {
  return Array.from({ length: rows }, (_, row) => columns.map(({ values }) => values[row]!));
}

/** A table with the same columns and other rows. */
export function tableFromRows({ columns }: DataTable, rows: readonly DataRow[]): DataTable {
  return {
    rows: rows.length,
    columns: columns.map((column, place) => {
      const values = rows.map((row) => row[place]!);
      return { ...column, values } as DataTableColumn;
    }),
  };
}
