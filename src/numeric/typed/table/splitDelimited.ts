import { splitDelimitedRows } from "./delimitedRows.ts";

export type Delimiter = "," | "\t" | ";" | "|" | " ";

export type Rows = readonly (readonly string[])[];

/** Beyond this many cells, rows keep their own lengths: one long row among many short ones would fill the memory. */
const maxPaddedCells = 4_000_000;

/** Rows with empty cells up to the length of the longest. */
export function padded(rows: Rows): Rows {
  const width = rows.reduce((longest, row) => Math.max(longest, row.length), 0);
  if (width * rows.length > maxPaddedCells) return rows;
  return rows.map((row) =>
    row.length === width ? row : [...row, ...new Array<string>(width - row.length).fill("")],
  );
}

/** The cells of a text. A blank as delimiter stands for runs of blanks and tabs. */
export const splitDelimited = (text: string, delimiter: Delimiter, keepsBlankRows = false): Rows =>
  padded(splitDelimitedRows(text, delimiter, keepsBlankRows));
