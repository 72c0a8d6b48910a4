import { withoutCurrencySigns } from "../prices.ts";
import { canBeDecimals, canBeThousands, countDelimiter } from "./delimitedRows.ts";
import type { Delimiter, Rows } from "./splitDelimited.ts";
import { isDataNumber } from "./tableNumber.ts";

const sampledLines = 20;
/** A class's grades may all have one decimal but for the last. */
const columnLines = 1000;
/** The earlier one wins a tie. */
const candidates: readonly Delimiter[] = ["\t", ";", ",", "|"];

interface Occurrences {
  readonly delimiter: Delimiter;
  readonly min: number;
  readonly max: number;
}

const isRegular = ({ min, max }: Occurrences): boolean => min > 0 && min === max;

function scoreOf(found: Occurrences): number {
  const { delimiter, min, max } = found;
  return (min > 0 ? 100 : 0) + (min === max ? 50 : 0) + min + (delimiter === "\t" ? 0.5 : 0);
}

function firstLines(text: string, count: number): string[] {
  const lines: string[] = [];
  for (const [line] of text.matchAll(/[^\r\n]+/g)) {
    if (line.trim() !== "") lines.push(line);
    if (lines.length === count) break;
  }
  return lines;
}

const isNumber = (text: string): boolean => isDataNumber(text) || isDataNumber(text, true);

/**
 * Whether blanks separate cells. Those in the name of a single column, as in "List 3", don't, nor that of 50 %, nor those
 * of 1 250 above 980 and of 12 000.
 */
function hasBlankCells(lines: readonly string[], { hasPhrases }: TextFacts): boolean {
  const rows = lines.map((line) => line.trim().split(/[ \t]+(?!%)/));
  const start = Number(rows.length > 1 && !rows[0]!.every(isNumber));
  const cells = rows.slice(start);
  if (hasPhrases && !cells.flat().every(isNumber)) return false;
  const counts = new Set(cells.map(({ length }) => length));
  const numbers = lines.slice(start);
  const isColumn =
    (counts.size > 1 || numbers.some((line) => / 0\d\d/.test(line))) && numbers.every(isNumber);
  return !isColumn && Math.max(...counts) > 1;
}

/** In "1,65","58,5" commas also separate the cells. */
const hasQuotedComma = (line: string): boolean => line.split(",").length - 1 > countDelimiter(line, ",");

/** How people write numbers where the text comes from. */
export interface Country {
  /** One and a half as 1,5. */
  readonly writesCommas: boolean;
  /** A million as 1.000.000. */
  readonly partsWithPoints: boolean;
}

/** What is known about a text. */
interface TextFacts extends Pick<Country, "writesCommas"> {
  /** Whether its commas are decimal marks. */
  readonly decimalComma?: boolean;
  /** Cells may hold several words: blanks part nothing but numbers. */
  readonly hasPhrases?: boolean;
}

/**
 * Whether the commas belong to numbers, as in a column of 7,5 and 4,25 and 9. Where they could as well separate two
 * columns of whole numbers, the language decides.
 */
function hasCommaNumbers(lines: readonly string[], { decimalComma, writesCommas }: TextFacts): boolean {
  const withComma = lines.filter((line) => line.includes(","));
  const cells = withComma.flatMap((line) => line.split(/[\s;|]+/)).filter((cell) => cell.includes(","));
  const isDecimal = decimalComma !== false && cells.every((cell) => isDataNumber(cell, true));
  if (!isDecimal && !cells.every((cell) => isDataNumber(cell))) return false;
  const counts = new Set(lines.map((line) => line.split(",").length));
  // Cut at its commas, 1,5 2,5 would leave 5 2, and 10,000 or 950,00 a 000 or 00 that nobody writes for itself.
  const isCuttable =
    withComma.every((line) => line.split(",").every((cell) => cell === "" || isDataNumber(cell))) &&
    !cells.some((cell) => (isDecimal && /,0\d+$/.test(cell)) || (isDataNumber(cell) && /,0\d\d/.test(cell)));
  return counts.size > 1 || !isCuttable || (isDecimal && writesCommas && canBeDecimals(cells));
}

export function detectDelimiter(text: string, facts: TextFacts): Delimiter {
  const column = firstLines(text.replace(/^\uFEFF/, ""), columnLines);
  const lines = column.slice(0, sampledLines);
  const found = candidates
    .map((delimiter): Occurrences => {
      const counts = lines.map((line) => countDelimiter(line, delimiter));
      return { delimiter, min: Math.min(...counts), max: Math.max(...counts) };
    })
    .filter(({ max }) => max > 0);
  // Where one of these separates every line alike, a comma is the decimal mark of 0,5;1,25.
  const isSeparated = found.some((one) => /[\t;]/.test(one.delimiter) && isRegular(one));
  const isInNumbers =
    isSeparated || (facts.decimalComma ? !lines.some(hasQuotedComma) : hasCommaNumbers(column, facts));
  const [best, ...others] = found.filter(({ delimiter }) => delimiter !== "," || !isInNumbers);
  if (best) return others.reduce((top, one) => (scoreOf(one) > scoreOf(top) ? one : top), best).delimiter;
  if (hasBlankCells(lines, facts)) return " ";
  return isInNumbers ? "\t" : ",";
}

/** How the numbers of a table are written. */
export interface NumberMarks {
  readonly decimalComma: boolean;
  /** In a table without decimal commas, the columns with 2.500 for two thousand five hundred. */
  readonly groupedColumns?: ReadonlySet<number>;
}

/** By its points alone, in a country where they part thousands. */
function guessByPoints(columns: ReadonlyMap<number, readonly string[]>): NumberMarks {
  const grouped = [...columns].filter(([, cells]) => canBeThousands(cells)).map(([index]) => index);
  if (grouped.length === columns.size) return { decimalComma: columns.size > 0 };
  return { decimalComma: false, groupedColumns: new Set(grouped) };
}

export function guessMarks(rows: Rows, delimiter: Delimiter, country: Country): NumberMarks {
  let balance = 0;
  let hasComma = false;
  const pointColumns = new Map<number, string[]>();
  for (const row of rows) {
    for (const [index, cell] of row.entries()) {
      if (!/[.,]/.test(cell)) continue;
      // What is a number either way says nothing: 1,234 may be a thousand or a little more than one.
      const isNumber = isDataNumber(cell, true);
      balance += Number(isNumber) - Number(isDataNumber(cell, false));
      if (!isNumber) continue;
      hasComma ||= cell.includes(",");
      if (!cell.includes(".")) continue;
      // Numbers in one line are one list.
      const place = rows.length > 1 ? index : 0;
      const column = pointColumns.get(place);
      const number = withoutCurrencySigns(cell);
      if (column) column.push(number);
      else pointColumns.set(place, [number]);
    }
  }
  if (balance !== 0) return { decimalComma: balance > 0 };
  // Between commas that part cells, one in quotes may also part thousands.
  // A file has semicolons because its commas are decimal marks. In one line, anybody types them.
  if (hasComma && delimiter !== ",")
    return { decimalComma: (delimiter === ";" && rows.length > 1) || country.writesCommas };
  return country.partsWithPoints ? guessByPoints(pointColumns) : { decimalComma: false };
}

const headedRows = 100;

/** A year is a heading, too, but not above other numbers of its kind. */
const isYearAbove = (cell: string, below: readonly string[]): boolean =>
  /^(?:19|20)\d\d$/.test(cell) && below.length > 0 && !below.some((other) => /^\d{4}$/.test(other));

/**
 * Whether the first row names the columns: above numbers it has words, and no numbers like those. In a table of texts,
 * names stand nowhere else.
 */
export function detectHeader(rows: Rows, decimalComma: boolean): boolean {
  const isNumber = (cell: string) => isDataNumber(cell, decimalComma);
  const [first = [], ...next] = rows.slice(0, headedRows).map((row) => row.map((cell) => cell.trim()));
  if (first.every((cell) => cell === "" || isNumber(cell))) return false;
  const columns = first.map((heading, index) => {
    const below = next.map((row) => row[index] ?? "").filter((cell) => cell !== "");
    const isNumeric = below.length > 0 && below.filter(isNumber).length * 2 >= below.length;
    return { heading, isNumeric, isName: !isNumber(heading) || isYearAbove(heading, below) };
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
