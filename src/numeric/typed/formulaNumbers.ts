import { usesDecimalComma } from "./decimalComma.ts";
import { spacedNumber } from "./digitGroups.ts";
import { partsThousandsWithPoints } from "./thousandsPoints.ts";

/**
 * Where a number begins that belongs to no name and no exponent. The look back begins only at a digit, and blanks fit
 * it in one way: otherwise a long run of blanks would take minutes.
 */
const freeNumber = new RegExp(
  `(?=[\\d.])(?<![\\p{L}\\p{M}\\p{N}_.]|\\^\\s*(?:[-+−]\\s*)?)${spacedNumber.source}`,
  "gu",
);

/** 12 000x as 12000x, for a language that would read a product there. x^2 345 stays one. */
export const withJoinedDigits = (text: string): string =>
  text.replace(freeNumber, (number) => number.replace(/\s/g, ""));

/** 10,000 and, as in India, 1,50,000; not 0,125. */
const groupedByCommas = /(?<![\p{L}\p{N}_.,])[1-9]\d{0,2}(?:,\d{2,3})*,\d{3}(?![\d,])/gu;

/** 1.250,50 and 1.250.000, which no point for decimals explains. */
const groupedByPoints = /(?<![\p{L}\p{N}_.,])[1-9]\d{0,2}(?:(?:\.\d{3})+,\d+|(?:\.\d{3}){2,})(?![\d.,])/gu;

/**
 * 10,000x as 10000x, where people part thousands so. A comma may also part two values: max(1,200). Where decimals have
 * commas, 1.250,50x as 1250.50x.
 */
export const withoutThousandsMarks = (text: string, decimalComma = usesDecimalComma()): string =>
  decimalComma
    ? text.replace(groupedByPoints, (number) => number.replaceAll(".", "").replace(",", "."))
    : text.replace(groupedByCommas, (number) => number.replaceAll(",", ""));

/** In round(2/3,2) the second number counts decimals, as it does behind all but a bare number. */
const commaInCall =
  /(?<![\p{L}_])(log(?:_\w+)?\s*\((?:[^(),]|\([^()]*\))*\d|round\s*\(\s*[-−]?\d+),(?=\d)/giu;

/**
 * log(3,2x) as log(3.2x) where decimals have commas: this one parts off a second input, so the line can be read and means
 * something else. In log(8, 2), with a blank behind it, it is meant to.
 */
export const withDecimalsInCalls = (text: string, decimalComma = usesDecimalComma()): string =>
  decimalComma ? text.replace(commaInCall, "$1.") : text;

const roundGroup = /(?<![\d.,])[1-9]\d{0,2}\.\d\d0(?![\d.,])/;

/** The number that nobody can tell the meaning of: 2.500, where points part thousands. 8.314 is copied from a calculator. */
export const unclearNumber = (text: string): string | undefined =>
  partsThousandsWithPoints() ? roundGroup.exec(text)?.[0] : undefined;

/** In round(3,14159,2) only the first comma belongs to a number. */
const decimal = /(?<![\d.])\d+,\d+/g;
const pointOrDecimal = /(?<!\p{L})\(\s*[-−]?\d+\s*,\s*[-−]?\d+\s*\)|(?<![\d.])\d+,\d+/gu;

interface Commas {
  readonly decimalComma?: boolean;
  /** Whether two whole numbers in brackets are a point. */
  readonly hasPoints?: boolean;
}

/**
 * How a line is meant that fails only because of the commas in its numbers, or of the semicolons in max(x;2). `canBeRead`
 * tries another one.
 */
export function meantByCommas(
  text: string,
  canBeRead: (line: string) => boolean,
  { decimalComma, hasPoints }: Commas = {},
): { readonly line: string; readonly isDecimal: boolean } | undefined {
  const joined = withoutThousandsMarks(text, decimalComma);
  const withPoints = joined.replace(hasPoints ? pointOrDecimal : decimal, (found) =>
    found.startsWith("(") ? found : found.replace(",", "."),
  );
  // Beside commas that part values, semicolons part the rows of a matrix.
  const withCommas = withPoints.includes(",") ? withPoints : withPoints.replaceAll(";", ",");
  const line = [joined, withPoints, withCommas].find((other) => other !== text && canBeRead(other));
  return line === undefined ? undefined : { line, isDecimal: joined === text && line === withPoints };
}
