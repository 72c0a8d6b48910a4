import { usesDecimalComma } from "../../../numeric/index.ts";
import { parseDataNumber } from "./dataNumber.ts";
import { detectDelimiter, detectHeader, guessDecimalComma } from "./guesses.ts";
import { type Delimiter, type Rows, splitDelimited } from "./splitDelimited.ts";

export interface DelimitedTable {
  readonly rows: Rows;
  readonly delimiter: Delimiter;
  readonly decimalComma: boolean;
  readonly hasHeader: boolean;
}

/** What is given replaces the guess. */
export type DelimitedOptions = Partial<Omit<DelimitedTable, "rows">>;

/** `writesCommas`: whether people here write 1,5 for one and a half. */
export function parseDelimited(
  text: string,
  options: DelimitedOptions = {},
  writesCommas = usesDecimalComma(),
): DelimitedTable {
  const facts = { decimalComma: options.decimalComma, writesCommas };
  const delimiter = options.delimiter ?? detectDelimiter(text, facts);
  const rows = splitDelimited(text, delimiter);
  const decimalComma = options.decimalComma ?? guessDecimalComma(rows, delimiter, writesCommas);
  return { rows, delimiter, decimalComma, hasHeader: options.hasHeader ?? detectHeader(rows, decimalComma) };
}

export interface DataColumn {
  readonly name: string;
  readonly values: readonly number[];
  /** For each value its data row, counted from 0. */
  readonly places: readonly number[];
  /** The data rows, counted from 1, whose cells say something else than a number. */
  readonly bad: readonly number[];
}

/** A, B, … Z, AA, AB, … as spreadsheets name their columns. */
export function columnLetters(index: number): string {
  const last = String.fromCharCode(65 + (index % 26));
  return index < 26 ? last : columnLetters(Math.floor(index / 26) - 1) + last;
}

export function tableColumns({ rows, hasHeader, decimalComma }: DelimitedTable): DataColumn[] {
  const [header = [], ...named] = hasHeader ? rows : [[], ...rows];
  const width = rows.reduce((longest, row) => Math.max(longest, row.length), 0);
  const columns = Array.from({ length: width }, (_, index) => ({
    name: header[index]?.trim() || columnLetters(index),
    values: [] as number[],
    places: [] as number[],
    bad: [] as number[],
  }));
  named.forEach((row, place) => {
    row.forEach((cell, index) => {
      if (cell.trim() === "") return;
      const value = parseDataNumber(cell, decimalComma);
      if (Number.isNaN(value)) {
        columns[index]?.bad.push(place + 1);
        return;
      }
      columns[index]?.values.push(value);
      columns[index]?.places.push(place);
    });
  });
  return columns;
}
