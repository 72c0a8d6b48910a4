import { type Delimiter, parseDelimited } from "../../numeric/typed/table/index.ts";
import { readDataNumber } from "./dataNumber.ts";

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

function columnFrom(names: ColumnNames, cells: readonly string[], decimalComma: boolean): DataTableColumn {
  const numbers = cells.map((cell) => (cell === "" ? Number.NaN : readDataNumber(cell, decimalComma)));
  return cells.some((cell) => cell !== "") && numbers.every((number) => number !== undefined)
    ? { ...names, numeric: true, values: numbers }
    : { ...names, numeric: false, values: cells };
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

/**
 * A notebook says the same in every country, so that of the browser doesn't count here: a pasted text has had its
 * numbers written for everybody.
 */
const everyCountry = "en";

/** Reads any text; what isn't given is guessed. */
export function parseDataTable(
  text: string,
  { delimiter, header: hasHeadings }: DataTableOptions = {},
): DataTable {
  const { rows, hasHeader, decimalComma } = parseDelimited(
    text,
    { delimiter, hasHeader: hasHeadings, hasPhrases: true },
    everyCountry,
  );
  const header = hasHeader ? (rows[0] ?? []) : [];
  const dataRows = hasHeader ? rows.slice(1) : rows;
  const longest = rows.reduce((length, row) => Math.max(length, row.length), 0);
  const width = Math.min(longest, MOST_COLUMNS, Math.floor(MOST_CELLS / rows.length));
  const taken = new Set<string>();
  const columns = Array.from({ length: width }, (_, place) => {
    const label = header[place] || `c${place + 1}`;
    const cells = dataRows.map((row) => row[place] ?? "");
    return columnFrom({ label, key: columnKey(label, place, taken) }, cells, decimalComma);
  });
  return { columns, rows: dataRows.length };
}

/**
 * -1 when no column has this key or label. Beside a time t, the temperature T is found as it is written. "Mass, kg" can do
 * without its unit.
 */
export function findColumn({ columns }: DataTable, name: string): number {
  const written = name.trim();
  const key = written.toLowerCase();
  const fits: readonly ((column: DataTableColumn) => boolean)[] = [
    (column) => column.key === written,
    (column) => column.label === written,
    (column) => column.key === key || column.label.toLowerCase() === key,
    (column) => column.label.toLowerCase().startsWith(`${key},`),
  ];
  return fits.reduce((place, fit) => (place < 0 ? columns.findIndex(fit) : place), -1);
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
