import { usesDecimalComma } from "../../../../numeric/index.ts";
import { readTypedNumber } from "../../../../numeric/typed/typedNumber.ts";
import { FormulaDecimal } from "../../../formula/index.ts";

export interface MeasuredNumber {
  /** With its sign, and a point for the comma. */
  readonly mant: string;
  readonly exp: number;
  /** A comma was typed for the point. */
  readonly comma: boolean;
}

/** Beyond any measurement. Each digit is shown for itself, and those of a pasted table would hold up the page. */
export const longestMeasured = 1000;

/** Exponents end at four digits: all zeros of the number are written out for the calculator. */
const longestExponent = 4;

/** The 23 of 6.02 × 1023, whose exponent was copied as a part of the line. */
const lostExponent = /(?<=[x×*·]\s?10)(?=\d\d\s*$)/;

/** Reads 0.00450, 1.20×10^3 and 6.02e23. */
export function parseMeasured(text: string, decimalComma = usesDecimalComma()): MeasuredNumber | null {
  if (text.length > longestMeasured) return null;
  const typed = readTypedNumber(text.replace(lostExponent, "^"), "measured", decimalComma);
  if (!typed || typed.exponent.replace(/\D/g, "").length > longestExponent) return null;
  return { mant: typed.mantissa, exp: Number(typed.exponent), comma: typed.hasComma };
}

export interface MeasuredDigit {
  readonly character: string;
  /** "maybe": nobody can tell whether this zero was measured. */
  readonly sig: boolean | "maybe";
}

export interface SigFigInfo {
  readonly value: FormulaDecimal;
  readonly count: number;
  readonly ambiguous: boolean;
  /** With the zeros that may count. */
  readonly maxCount: number;
  /** The power of ten of the last significant digit. */
  readonly lsd: number;
  readonly exponent: number;
  readonly digits: readonly MeasuredDigit[];
}

/** Which digits count: from the first to the last, in their order and without the point. */
function significantRange(digits: string, hasPoint: boolean, decimals: number) {
  const first = digits.search(/[1-9]/);
  const end = digits.length - 1;
  if (first < 0) return { first: 0, last: end, count: Math.max(1, decimals) };
  const last = hasPoint ? end : digits.search(/0*$/) - 1;
  return { first, last, count: last - first + 1 };
}

export function countSigFigs(text: string, comma = usesDecimalComma()): SigFigInfo | null {
  const measured = parseMeasured(text, comma);
  if (!measured) return null;
  const written = measured.mant.replace(/^[+-]/, "");
  const point = written.indexOf(".");
  const hasPoint = point >= 0;
  const decimals = hasPoint ? written.length - point - 1 : 0;
  const digits = written.replace(".", "");
  const { first, last, count } = significantRange(digits, hasPoint, decimals);
  const uncertain = digits.length - 1 - last;
  const markOf = (place: number) => (place > last ? "maybe" : place >= first);
  return {
    value: new FormulaDecimal(`${measured.mant}e${measured.exp}`),
    count,
    ambiguous: uncertain > 0,
    maxCount: count + uncertain,
    lsd: uncertain - decimals + measured.exp,
    exponent: measured.exp,
    digits: [...written].map((character, place) =>
      character === "."
        ? { character: measured.comma ? "," : ".", sig: false }
        : { character, sig: markOf(hasPoint && place > point ? place - 1 : place) },
    ),
  };
}
