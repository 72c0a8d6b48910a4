import { isBulleted } from "../copied.ts";
import { withPlainSigns } from "../plainSigns.ts";
import { withWrittenPowers } from "../powersOfTen.ts";
import { detectDelimiter } from "./delimiter.ts";
import { detectHeader, withNamedRows, withUnitsInNames } from "./headings.ts";
import { type Country, canBeDecimals, countryOf, guessMarks, type NumberMarks } from "./marks.ts";
import { withoutCurrencySigns, withUngroupedPrices } from "./prices.ts";
import { type Delimiter, type Rows, splitDelimited } from "./rows.ts";
import { isDataNumber } from "./tableNumber.ts";
import { withWholeNames } from "./unitHeadings.ts";

export interface DelimitedTable extends NumberMarks {
  readonly rows: Rows;
  readonly delimiter: Delimiter;
  readonly hasHeader: boolean;
}

/** What is given replaces the guess. */
export interface DelimitedOptions extends Partial<Omit<DelimitedTable, "rows" | "commaColumns">> {
  /** Cells may hold several words or a formula: blanks part nothing but numbers. */
  readonly hasPhrases?: boolean;
  /** In a single column, a blank row is a blank cell. */
  readonly keepsBlankRows?: boolean;
}

/**
 * The text with plain signs for those that part cells in other scripts: 72、65 or 72، 65. Where plain ones do, these stand
 * inside the cells, as does the wide blank of a name in front of a plain one.
 */
function withPlainDelimiters(text: string): string {
  if (/[;|\t]|(?<!\d),|,(?!\d{3})/.test(text)) return text;
  const plain = text.replaceAll("、", "\t").replace(/[，،؛；]/g, withPlainSigns);
  return / \d/.test(text) ? plain : plain.replaceAll("\u3000", " ");
}

const linesOf = (text: string): readonly string[] => text.split(/\r?\n/).filter((line) => line.trim() !== "");

/** Whether commas with a blank part all lines alike, and the others belong to numbers, as in 1, 980 above 2, 1,085. */
function hasCommasInCells(text: string, decimalComma: boolean): boolean {
  const lines = linesOf(text);
  const rows = lines.map((line) => line.trim().split(/,[ \t]+/));
  const [{ length: width } = []] = rows;
  return (
    width > 1 &&
    !text.includes('"') &&
    rows.every(({ length }) => length === width) &&
    new Set(lines.map((line) => line.split(",").length)).size > 1 &&
    rows.flat().every((cell) => !cell.includes(",") || isDataNumber(cell, decimalComma))
  );
}

/**
 * 9,81, 9,79 with a tab between its numbers, and likewise 1,200, 1,300: there, commas without a blank belong to the
 * numbers. In 102, 115,120, 130 a blank is only missing, and (1,2), (3,4) are points.
 */
export function withPartedNumbers(text: string, decimalComma: boolean): string {
  const cells = text.split(/,[ \t]+|[\r\n]+/).filter((cell) => cell.trim() !== "");
  const withComma = cells.filter((cell) => cell.includes(","));
  const areNumbers =
    withComma.length * 2 > cells.length &&
    !withComma.every((cell) => cell.includes("(")) &&
    cells.every((cell) => isDataNumber(cell, decimalComma)) &&
    (!decimalComma || canBeDecimals(withComma));
  return areNumbers || hasCommasInCells(text, decimalComma) ? text.replace(/,[ \t]+/g, "\t") : text;
}

const inBrackets = /^\(([^()]*)\)[,;]?$/;

/**
 * A list of points, (1,2) in every line, without its brackets; nothing for any other text. A bookkeeper writes -12,50 as
 * (12,50), too, but among other numbers.
 */
function coordinatesOf(text: string): { lines: string; delimiter?: Delimiter } | undefined {
  const points = linesOf(text).map((line) => inBrackets.exec(line.trim())?.[1]);
  const isPoint = (inner = "") => /[,;|]/.test(inner);
  if (points.length < 2 || !points.every(isPoint)) return undefined;
  const isPair = points.every((inner = "") => /^[^,;|]*,[^,;|]*$/.test(inner));
  return { lines: points.join("\n"), ...(isPair && { delimiter: "," }) };
}

const place = /^\s*\[\d+\]\s/;
const framed = /^\s*\|(.*)\|\s*$/;

/**
 * The text without what only shows its form: the places in a list that a statistics program prints in several lines, as in
 * [1] 12 15 and [3] 18, and the frame of a Markdown table.
 */
function withoutFrame(text: string): string {
  const lines = linesOf(text);
  if (lines.length > 0 && lines.every((line) => place.test(line)))
    return lines.map((line) => line.replace(place, "")).join(" ");
  if (lines.length < 2 || !lines.every((line) => framed.test(line))) return text;
  return lines
    .filter((line) => !/^[\s|:-]+$/.test(line))
    .map((line) => line.replace(framed, "$1"))
    .join("\n");
}

/** The text with plain numbers for its prices, whose blanks would part cells: -1250,00 for - 1.250,00 €. */
export function withNumbersForPrices(text: string, { writesCommas, partsWithPoints }: Country): string {
  const plain = withoutCurrencySigns(withUngroupedPrices(text, writesCommas), partsWithPoints);
  return isBulleted(linesOf(text)) ? plain : plain.replace(/^([-−]) +(?=\d)/gm, "$1");
}

/** Reads any text as a table: what parts its cells, how its numbers are written and whether it has headings. */
export function parseDelimited(
  typed: string,
  options: DelimitedOptions = {},
  locale?: string,
): DelimitedTable {
  const plainest = withWrittenPowers(withPlainDelimiters(withoutFrame(typed)));
  const coordinates = coordinatesOf(plainest);
  const listed = coordinates?.lines ?? plainest;
  const { decimalComma, hasPhrases } = options;
  const country = countryOf(listed, locale);
  const { writesCommas } = country;
  const given =
    decimalComma === undefined
      ? country
      : { writesCommas: decimalComma, partsWithPoints: decimalComma && country.partsWithPoints };
  const text = options.delimiter ? listed : withPartedNumbers(listed, given.writesCommas);
  const known = options.delimiter ?? coordinates?.delimiter;
  const ungrouped = withUngroupedPrices(text, given.writesCommas);
  const plain = known && known !== " " ? ungrouped : withNumbersForPrices(text, given);
  const delimiter = known ?? detectDelimiter(plain, { decimalComma, writesCommas, hasPhrases });
  const cells = splitDelimited(delimiter === " " ? plain : ungrouped, delimiter, options.keepsBlankRows);
  const rows = delimiter === "," ? withWholeNames(cells) : cells;
  const marks = decimalComma === undefined ? guessMarks(rows, delimiter, country) : { decimalComma };
  const hasHeader = options.hasHeader ?? detectHeader(rows, marks);
  const named = hasHeader && delimiter === " " ? withNamedRows(rows) : rows;
  return {
    ...marks,
    rows: hasHeader ? withUnitsInNames(named, marks.decimalComma) : named,
    delimiter,
    hasHeader,
  };
}
