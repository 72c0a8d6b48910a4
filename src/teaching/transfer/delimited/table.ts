import { hasPricesWithComma, withNumbersForPrices } from "../../../numeric/display/localePrices.ts";
import { partsThousandsWithPoints } from "../../../numeric/display/localeThousands.ts";
import { usesDecimalComma } from "../../../numeric/index.ts";
import { parseDataNumber } from "./dataNumber.ts";
import { type Country, detectDelimiter, detectHeader, guessMarks, type NumberMarks } from "./guesses.ts";
import { type Delimiter, type Rows, splitDelimited } from "./splitDelimited.ts";

export interface DelimitedTable extends NumberMarks {
  readonly rows: Rows;
  readonly delimiter: Delimiter;
  readonly hasHeader: boolean;
}

/** What is given replaces the guess. */
export type DelimitedOptions = Partial<Omit<DelimitedTable, "rows" | "groupedColumns">>;

/** A price tells how its writer writes; otherwise the country of the browser does, whatever language the page has. */
const countryOf = (text: string, locale?: string): Country => ({
  writesCommas: usesDecimalComma(locale) || hasPricesWithComma(text),
  partsWithPoints: partsThousandsWithPoints(locale),
});

export function parseDelimited(
  text: string,
  options: DelimitedOptions = {},
  locale?: string,
): DelimitedTable {
  const { decimalComma } = options;
  const country = countryOf(text, locale);
  const plain = withNumbersForPrices(text, decimalComma ?? country.writesCommas);
  const delimiter =
    options.delimiter ?? detectDelimiter(plain, { decimalComma, writesCommas: country.writesCommas });
  const rows = splitDelimited(plain, delimiter);
  const marks = decimalComma === undefined ? guessMarks(rows, delimiter, country) : { decimalComma };
  return {
    ...marks,
    rows,
    delimiter,
    hasHeader: options.hasHeader ?? detectHeader(rows, marks.decimalComma),
  };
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

export function tableColumns({
  rows,
  hasHeader,
  decimalComma,
  groupedColumns,
}: DelimitedTable): DataColumn[] {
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
      const value = parseDataNumber(cell, decimalComma || groupedColumns?.has(index));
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
