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
  const values = listNumbers(cells, rows.length > 1 ? delimiter : "\t");
  const isTable = rows.length > 1 && delimiter !== " " && !cells.some((cell) => openBracket.test(cell));
  if (values.every(Number.isNaN) || (!isTable && values.some(Number.isNaN))) return undefined;
  return values.flatMap((value, place) => (Number.isNaN(value) ? looseNumbers(cells[place]!) : value));
}

/** The numbers among words and brackets. */
function looseNumbers(text: string): readonly number[] {
  const country = countryOf(text);
  const plain = withPlainSigns(withWrittenPowers(text).replaceAll("、", ";"));
  const pieces = withoutBrackets(withNumbersForPrices(plain, country))
    .split(/[ \t\r\n;]+(?!%)|(?<=\p{L}):/u)
    .map((piece) => piece.replace(/^,+|,+$/g, ""))
    .filter((piece) => /\d/.test(piece));
  // In 120,135 128 and in c(12,15), commas part the values, but nobody writes 000 or 050 for one.
  const hasCommaNumbers =
    pieces.some((piece) => /,0\d\d/.test(piece)) || (pieces.length > 1 && country.writesCommas);
  const numbers = pieces.flatMap((piece) => (hasCommaNumbers && isNumber(piece) ? piece : piece.split(",")));
  return listNumbers(numbers).filter((value) => !Number.isNaN(value));
}

/** The numbers between brackets, commas, semicolons and white space; what is none is passed over. */
export function parseDataList(copied: string): number[] {
  const text = withoutMarkup(copied);
  const values = tableNumbers(text) ?? looseNumbers(text);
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
