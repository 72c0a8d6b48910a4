import { withWrittenPowers } from "./copied.ts";
import { usesDecimalComma } from "./decimalComma.ts";
import { spacedNumber } from "./digitGroups.ts";
import { withPlainSigns } from "./plainSigns.ts";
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

/** A number from any keyboard, or copied from a calculator as ⁻4.8E⁻15, with ASCII digits and plain minuses. */
export const normalizeDigits = (text: string): string =>
  withPlainSigns(text)
    .trim()
    .replace(/(?<=^|[\d.]e)[−⁻]/gi, "-");

const commaNumber = /^([+-]?\d*),(\d*)(e[+-]?\d+)?$/i;
const firstGroup = /^[+-]?[1-9]\d{0,2}$/;

/** A typed number with its decimal comma turned into a point; other texts keep their commas. */
export function normalizeNumberInput(text: string, decimalComma = usesDecimalComma()): string {
  const typed = normalizeDigits(text);
  const match = commaNumber.exec(typed);
  if (!match) return typed;
  const [, whole = "", fraction = "", exponent = ""] = match;
  if (!/\d/.test(whole + fraction)) return typed;
  const isThousands = firstGroup.test(whole) && fraction.length === 3 && exponent === "";
  if (!decimalComma && isThousands) return typed;
  return `${whole}.${fraction}${exponent}`;
}

const pointNumber = /^[+-]?(?:\d+(?:\.\d*)?|\.\d+)(?:e[+-]?\d+)?$/i;

/** A number with a point before its decimals; NaN for every other text. */
export const readPointNumber = (text: string): number => (pointNumber.test(text) ? Number(text) : Number.NaN);

const roundGroup = /(?<![\d.,])[1-9]\d{0,2}\.\d\d0(?![\d.,])/;

/** The number that nobody can tell the meaning of: 2.500, where points part thousands. 8.314 is copied from a calculator. */
export const unclearNumber = (text: string): string | undefined =>
  partsThousandsWithPoints() ? roundGroup.exec(text)?.[0] : undefined;

/** A typed number with a point before its decimals, all digits kept; nothing for a text that is none. */
export function typedNumberText(text: string, decimalComma = usesDecimalComma()): string | undefined {
  const plain = withJoinedDigits(withWrittenPowers(normalizeDigits(text)));
  if (unclearNumber(plain)) return undefined;
  const typed = normalizeNumberInput(plain, decimalComma);
  return pointNumber.test(typed) ? typed : undefined;
}

export const parseLocaleNumber = (text: string, decimalComma = usesDecimalComma()): number =>
  Number(typedNumberText(text, decimalComma) ?? Number.NaN);
