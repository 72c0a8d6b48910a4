import { clamp } from "../../../base/clamp.ts";
import { commonFunctions } from "../../../numeric/index.ts";
import { withoutMarkup } from "../../../numeric/typed/copied.ts";
import { withPlainSigns } from "../../../numeric/typed/plainSigns.ts";
import { withWrittenPowers } from "../../../numeric/typed/powersOfTen.ts";
import {
  countryOf,
  isDataNumber,
  listNumbers,
  parseDelimited,
  type Rows,
  withNumbersForPrices,
} from "../../../numeric/typed/table/index.ts";

/** Beyond this no calculator holds a number, and sums of squares would be infinite. */
const beyondCalculators = 1e100;

const call = /((?<![\p{L}√∛])[\p{L}√∛]*)\(([^()]*)(?:\)|$)/gu;
const bracket = /(?:(?<![\p{L}\d])\p{L}[\p{L}\d]*)?([([{])|[)\]}]/gu;

/** The text with commas for the brackets around values, as in {12,15} and c(12,15). The 2 of sqrt(2) or 2) is none. */
function withoutBrackets(text: string): string {
  let depth = 0;
  return text
    .replace(call, (typed, name: string, inside: string) =>
      commonFunctions.isFunctionName(name) || !/[,;\s]/.test(inside.trim()) ? "x" : typed,
    )
    .replace(bracket, (typed, opener?: string) => {
      if (!opener && depth === 0) return typed;
      depth += opener ? 1 : -1;
      return ",";
    });
}

/** The beginning of a list that goes on in the next cell. */
const openBracket = /[([{][^)\]}]*$/;

/** 12 kg among the headings, but neither Quiz 2 nor 1. Quiz. */
const measured = /^[-−+]?[\d.,]*\d\s/;

const isNumber = (text: string): boolean => isDataNumber(text) || isDataNumber(text, true);
/** Trial 1, but neither A: 5 nor R$ 5. */
const isName = (cell = ""): boolean => /^(?:\p{L}[^:]*:?)?$/u.test(cell) && !isNumber(cell);

/** The columns without those that name the rows of the others. */
function withoutNames(rows: Rows): Rows {
  const isNamed = (rows[0] ?? []).map((_, column) => rows.every((row) => isName(row[column])));
  return rows.length < 2 ? rows : rows.map((row) => row.filter((_, column) => !isNamed[column]));
}

/** The numbers of a copied column or table. Nothing where commas and blanks may both part a list. */
function tableNumbers(text: string): readonly number[] | undefined {
  const { rows, delimiter, hasHeader } = parseDelimited(text);
  const mayBeList = delimiter === "," && !hasHeader && !text.includes('"');
  if (mayBeList && rows.some(({ length }) => length > 1)) return undefined;
  const isHeaded = hasHeader && !rows[0]!.every((cell) => measured.test(cell));
  const below = rows.slice(Number(isHeaded));
  const cells = (delimiter === " " ? below : withoutNames(below)).flat().filter((cell) => cell !== "");
  // Among other numbers (12,50) is a bookkeeper's, but alone (1,2) holds two.
  if (cells.every((cell) => /^\(.*,/.test(cell))) return undefined;
  const isTable = rows.length > 1 && delimiter !== " " && !cells.some((cell) => openBracket.test(cell));
  if (!cells.some(isNumber) || (!isTable && !cells.every(isNumber))) return undefined;
  const numbers = cells.flatMap((cell) => (isNumber(cell) ? cell : looseNumbers(cell, true)));
  return listNumbers(numbers, rows.length > 1 ? delimiter : "\t");
}

const pointInBrackets = /[([{]\s*\d+,\d+\s*[)\]}]/;

/** 45,200 and 3,769,495, but 120,135,128 is rather three values. */
const groupedByCommas = /^[-+−]?(?:[1-9]\d{0,2}|[1-9]\d?(?:,\d{3})+),\d{3}$/;

/**
 * Whether the commas of 45,200 above 980 part thousands: as values of one list, 45 and 200 would lie too far apart. 120,135
 * above 98,128 is four values, and 1,234 567 in one line three.
 */
function haveThousands(text: string, pieces: readonly string[]): boolean {
  const withComma = pieces.filter((piece) => piece.includes(","));
  const isColumn = withComma.length > 1 || (pieces.length > 1 && text.trim().includes("\n"));
  if (!isColumn || !withComma.every((piece) => groupedByCommas.test(piece))) return false;
  const values = (withComma.join().match(/\d+/g) ?? []).map(Number);
  const least = values.reduce((a, b) => Math.min(a, b), Number.POSITIVE_INFINITY);
  return values.some((value) => value > 4 * least) && !pointInBrackets.test(text);
}

/** The numbers among words and brackets. In a cell of a table, no comma parts them. */
function looseNumbers(text: string, isCell = false): readonly string[] {
  const country = countryOf(text);
  const plain = withPlainSigns(withWrittenPowers(text).replaceAll("、", ";"));
  const pieces = withoutBrackets(withNumbersForPrices(plain, country))
    .split(/[ \t\r\n;]+(?!%)|(?<=\p{L}):/u)
    .map((piece) => piece.replace(/^,+|,+$/g, ""))
    .filter((piece) => /\d/.test(piece));
  // In 120,135 128 and in c(12,15), commas part the values, but nobody writes 000 or 050 for one.
  const hasCommaNumbers =
    isCell ||
    pieces.some((piece) => /,0\d\d/.test(piece)) ||
    (pieces.length > 1 && country.writesCommas) ||
    haveThousands(plain, pieces);
  return pieces.flatMap((piece) => (hasCommaNumbers && isNumber(piece) ? piece : piece.split(",")));
}

/** The numbers between brackets, commas, semicolons and white space; what is none is passed over. */
export function parseDataList(copied: string): number[] {
  const text = withoutMarkup(copied);
  const values = tableNumbers(text) ?? listNumbers(looseNumbers(text));
  return values.filter((value) => Math.abs(value) < beyondCalculators);
}

export interface HistogramBin {
  readonly lo: number;
  /** Where the next bin begins. */
  readonly hi: number;
  readonly count: number;
}

const widthSteps = [1, 2, 2.5, 5, 10];

/** Quotients of decimal fractions end a little beside the whole number that they are: 0.3 / 0.1. */
const slack = 1e-9;

/** As many bins as Sturges' rule advises, with round bounds. */
export function histogramBins(values: readonly number[]): HistogramBin[] {
  if (values.length === 0) return [];
  const min = values.reduce((a, b) => Math.min(a, b));
  const max = values.reduce((a, b) => Math.max(a, b));
  if (min === max) return [{ lo: min - 0.5, hi: min + 0.5, count: values.length }];
  const rawWidth = (max - min) / Math.ceil(Math.log2(values.length) + 1);
  const magnitude = 10 ** Math.floor(Math.log10(rawWidth));
  const width = magnitude * (widthSteps.find((step) => step * magnitude >= rawWidth * (1 - slack)) ?? 10);
  const start = Math.floor(min / width + slack) * width;
  // Multiples, not running sums: those drift off the round bounds.
  const edge = (place: number) => start + place * width;
  const counts: number[] = [];
  while (edge(counts.length) <= max + slack * width) counts.push(0);
  for (const value of values) {
    const place = Math.floor((value - start) / width + slack);
    counts[clamp(place, 0, counts.length - 1)]! += 1;
  }
  return counts.map((count, place) => ({ lo: edge(place), hi: edge(place + 1), count }));
}
