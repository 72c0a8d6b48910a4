import {
  type DelimitedTable,
  hasDecimalCommas,
  parseDataNumber,
} from "../../../numeric/typed/table/index.ts";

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

export function tableColumns(table: DelimitedTable): DataColumn[] {
  const { rows, hasHeader } = table;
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
      const value = parseDataNumber(cell, hasDecimalCommas(table, index));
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
