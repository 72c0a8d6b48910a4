import { clamp } from "../../../base/clamp.ts";
import { commonFunctions, usesDecimalComma } from "../../../numeric/index.ts";
import { withoutMarkup, withWrittenPowers } from "../../../numeric/typed/copied.ts";
import { withPlainSigns } from "../../../numeric/typed/plainSigns.ts";
import { hasPricesWithComma, withNumbersForPrices } from "../../../numeric/typed/prices.ts";
import { canBeThousands } from "../../../numeric/typed/table/delimitedRows.ts";
import { hasDecimalCommas, parseDataNumber, parseDelimited } from "../../../numeric/typed/table/index.ts";
import { partsThousandsWithPoints } from "../../../numeric/typed/thousandsPoints.ts";
import { readPointNumber } from "../../../numeric/typed/typedNumber.ts";

/** Beyond this no calculator holds a number, and sums of squares would be infinite. */
const beyondCalculators = 1e100;

const commaNumber = /^([+-]?\d+),(\d+(?:e[+-]?\d+)?)$/i;

const groupedByPoints = /^[+-]?[1-9]\d{0,2}(?:\.\d{3})+(?:,\d+)?(?:e-2)?$/;
const groupedByCommas = /^[+-]?[1-9]\d{0,2}(?:,\d{3})+(?:\.\d+)?(?:e-2)?$/;

/** The pieces with 1234.5 for 1.234,5, and with 2345 for the 2.345 beside it. No group begins with the 0 of 0.125. */
function withoutPoints(pieces: readonly string[]): readonly string[] {
  const isProven = pieces.some((piece) => groupedByPoints.test(piece) && /,|\..*\./.test(piece));
  if (!isProven && !(partsThousandsWithPoints() && canBeThousands(pieces))) return pieces;
  return pieces.map((piece) =>
    groupedByPoints.test(piece) ? piece.replaceAll(".", "").replace(",", ".") : piece,
  );
}

/** The pieces with 10000 for 10,000. In 120,135 the comma parts two values, but nobody writes 000 or 050 for one. */
function withoutCommas(pieces: readonly string[]): readonly string[] {
  const withComma = pieces.filter((piece) => piece.includes(","));
  const isProven =
    withComma.some((piece) => /,0\d\d/.test(piece)) &&
    withComma.every((piece) => groupedByCommas.test(piece));
  return isProven ? pieces.map((piece) => piece.replaceAll(",", "")) : pieces;
}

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

/**
 * The text with -$30 for a bookkeeper's ($30), 12.5e-2 for 12.5 %, and 12000 where an apostrophe or a blank that can't
 * break parts it.
 */
const withPlainAmounts = (text: string): string =>
  text
    .replace(/\((?=[^()\d]{0,4}\p{Sc})([^()]*)\)/gu, "-$1")
    .replace(/(?<=\d)[ \u00a0\u202f]?%/g, "e-2")
    .replace(/(?<=\d)[\u00a0\u202f'](?=\d{3}(?!\d))/g, "");

/** The numbers of a copied column or table, read as all pages read them. Commas and blanks may both part a list. */
function columnNumbers(text: string): readonly number[] | undefined {
  const table = parseDelimited(text);
  const cells = table.rows.flatMap((row) =>
    row.map((cell, column) => ({ cell, decimalComma: hasDecimalCommas(table, column) })),
  );
  if (
    (table.delimiter === "," && table.rows.some((row) => row.length > 1)) ||
    cells.some(({ cell }) => /\d \d/.test(cell)) ||
    // Among other numbers (12,50) is a bookkeeper's, but alone (1,2) holds two.
    cells.every(({ cell }) => /^\(.*,/.test(cell))
  )
    return undefined;
  const values = cells
    .filter(({ cell }) => cell !== "")
    .map(({ cell, decimalComma }) => parseDataNumber(cell, decimalComma));
  return values.some(Number.isNaN) ? undefined : values;
}

/** The numbers between brackets, commas, semicolons and white space; what is none is passed over. */
export function parseDataList(copied: string): number[] {
  const text = withoutMarkup(copied);
  return [...(columnNumbers(text) ?? looseNumbers(text))].filter(
    (value) => Math.abs(value) < beyondCalculators,
  );
}

function looseNumbers(text: string): readonly number[] {
  const hasCommas = usesDecimalComma() || hasPricesWithComma(text);
  // In Japan and China 、 parts values, and never a number. Nor does the name of a list: 点数：72.
  const listed = withPlainSigns(withWrittenPowers(text).replaceAll("、", ";")).replace(/(?<=\p{L}):/gu, ";");
  const amounts = withPlainAmounts(listed.replaceAll("−", "-"));
  const plain = withNumbersForPrices(amounts, hasCommas);
  const typed = withoutBrackets(plain).trim();
  const pieces = typed.split(/[\s;]+/).map((piece) => piece.replace(/^,+|(?<!,),+$/g, ""));
  // Where something else parts the values, 1,5 is one of them.
  const hasDecimalCommas = hasCommas && /[\s;]/.test(typed);
  return (hasCommas ? withoutPoints(pieces) : withoutCommas(pieces))
    .flatMap((piece) => (hasDecimalCommas ? piece.replace(commaNumber, "$1.$2") : piece).split(","))
    .map(readPointNumber)
    .filter((value) => !Number.isNaN(value));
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
