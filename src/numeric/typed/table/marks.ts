import { usesDecimalComma } from "../decimalComma.ts";
import { partsThousandsWithPoints } from "../thousandsPoints.ts";
import { plainDigits } from "../writtenNumber.ts";
import { hasPricesWithComma } from "./prices.ts";
import type { Delimiter, Rows } from "./rows.ts";
import { isDataNumber, parseDataNumber, readCell } from "./tableNumber.ts";

/** How people write numbers where the text comes from. */
export interface Country {
  /** One and a half as 1,5. */
  readonly writesCommas: boolean;
  /** A million as 1.000.000. */
  readonly partsWithPoints: boolean;
}

/** A price tells how its writer writes; otherwise the country of the browser does, whatever language the page has. */
export const countryOf = (text: string, locale?: string): Country => ({
  writesCommas: usesDecimalComma(locale) || hasPricesWithComma(text),
  partsWithPoints: partsThousandsWithPoints(locale),
});

/** How the numbers of a table are written. */
export interface NumberMarks {
  readonly decimalComma: boolean;
  /** In a table without decimal commas, the columns that have them, or 2.500 for two thousand five hundred. */
  readonly commaColumns?: ReadonlySet<number>;
}

/** Whether commas are decimal marks in a column. */
export const hasDecimalCommas = ({ decimalComma, commaColumns }: NumberMarks, column: number): boolean =>
  decimalComma || (commaColumns?.has(column) ?? false);

/**
 * Whether 1,5 and 2,25 can be numbers of one column. A spreadsheet writes 2,5 or 2,50 in it, but not both: 1,5 and 2,10
 * are pairs.
 */
export function canBeDecimals(texts: readonly string[]): boolean {
  const decimals = texts.map((text) => /,(\d*)/.exec(text)?.[1] ?? "").filter((digits) => digits !== "");
  return (
    new Set(decimals.map(({ length }) => length)).size < 2 || !decimals.some((digits) => digits.endsWith("0"))
  );
}

/**
 * By its points alone, in a country where they part thousands: they do in a column of 2.500 and 3.200, and not in the
 * 1.251 and 2.340 of a measuring device. No price has three decimals.
 */
function guessByPoints(roundness: ReadonlyMap<number, number>): NumberMarks {
  const grouped = [...roundness].filter(([, balance]) => balance >= 0).map(([column]) => column);
  if (grouped.length === roundness.size) return { decimalComma: grouped.length > 0 };
  return { decimalComma: false, commaColumns: new Set(grouped) };
}

export function guessMarks(rows: Rows, delimiter: Delimiter, country: Country): NumberMarks {
  let balance = 0;
  let hasComma = false;
  /** For each column with points, how many more of its numbers end with a zero than with another digit. */
  const roundness = new Map<number, number>();
  for (const row of rows) {
    for (const [index, cell] of row.entries()) {
      const number = /[.,]/.test(cell) ? readCell(cell) : undefined;
      if (!number) continue;
      const { digits, isPrice } = number;
      // What is a number either way says nothing: 1,234 may be a thousand or a little more than one.
      const isCommaNumber = plainDigits(digits, ",") !== undefined;
      balance += Number(isCommaNumber) - Number(plainDigits(digits, ".") !== undefined);
      if (!isCommaNumber) continue;
      hasComma ||= digits.includes(",");
      if (!digits.includes(".")) continue;
      const round = isPrice || digits.endsWith("0") ? 1 : -1;
      // Numbers in one line are one list.
      const column = rows.length > 1 ? index : 0;
      roundness.set(column, (roundness.get(column) ?? 0) + round);
    }
  }
  if (balance !== 0) return { decimalComma: balance > 0 };
  // A file has semicolons because its commas are decimal marks. In one line, anybody types them.
  const isExported = delimiter === ";" && rows.length > 1;
  // Between commas that part cells, one in quotes may also part thousands.
  if (hasComma && delimiter !== ",") return { decimalComma: country.writesCommas || isExported };
  return country.partsWithPoints ? guessByPoints(roundness) : { decimalComma: false };
}

/**
 * A workbook keeps its numbers with points in every country, but web services write 1,75 as text: a number where people
 * write so, in columns without points.
 */
export function workbookMarks(rows: Rows, locale?: string): NumberMarks {
  if (!usesDecimalComma(locale)) return { decimalComma: false };
  const hasPoints = (column: number) =>
    rows.some((row) => row[column]?.includes(".") && isDataNumber(row[column]));
  const columns = [...(rows[0] ?? []).keys()];
  return { decimalComma: false, commaColumns: new Set(columns.filter((column) => !hasPoints(column))) };
}

/** The numbers of a list, which are all written alike; NaN for every other text. */
export function listNumbers(texts: readonly string[], delimiter: Delimiter = "\t"): readonly number[] {
  const column = texts.map((text) => [text]);
  const { decimalComma } = guessMarks(column, delimiter, countryOf(""));
  return texts.map((text) => {
    const number = parseDataNumber(text, decimalComma);
    // Beside 1.234,5 and 2.345, 0.125 can mean one thing only.
    return Number.isNaN(number) ? parseDataNumber(text, !decimalComma) : number;
  });
}
