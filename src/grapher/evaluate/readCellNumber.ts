import { usesDecimalComma } from "../../numeric/index.ts";
import { withPlainSigns } from "../../numeric/typed/plainSigns.ts";
import { numberOf, readTypedNumber } from "../../numeric/typed/typedNumber.ts";
import { parseLine } from "../language/index.ts";
import { evaluateNode } from "./compileNode.ts";
import { isLate } from "./effort.ts";
import { EMPTY_SCOPE, type GraphScope } from "./environment.ts";
import { toNumber } from "./graphValue.ts";

/** Most cells of long tables. */
const PLAIN = /^-?(?:\d+|\d*\.\d+)$/;

const year = "(?:19|20)\\d\\d";
const month = "(?:0?[1-9]|1[0-2])";
const day = "(?:0?[1-9]|[12]\\d|3[01])";
const dates = [
  `${year}([-/])${month}\\1${day}`,
  // Many put the month first.
  `${day}([-/]|\\. )${day}\\2${year}`,
  `${day}/${day}/\\d\\d`,
  `${year}-1[0-2]`,
  // 2000 may as well be no year: 10/2000 is computed.
  `${month}[-/](?!\\d\\d00)${year}`,
];
const calendarDate = new RegExp(`^(?:${dates.join("|")})$`);
/** 05 is the number of a day or month, never one to compute with. */
const withLeadingZero = /^(?=.*\b0\d)\d+([-/])\d+(?:\1\d+)?$/;

/** Days and months would be differences and quotients. 20-3-5 and 1/2 are. */
function isDate(text: string): boolean {
  const typed = withPlainSigns(text).trim();
  return calendarDate.test(typed) || withLeadingZero.test(typed);
}

/** A product is computed: 1.5 × 10−3 is 12 and 0.5 345 is 172.5 in graphs that people have kept. */
const readNumber = (text: string, decimalComma = false) =>
  /[×·]\s?10[-−]|\.\d+\s+\d/.test(text) ? undefined : readTypedNumber(text, "cell", decimalComma);

/** A typed number; 1,5 is one and a half. Undefined for a text that has to be computed. */
export function readPlainNumber(text: string): number | undefined {
  const typed = text.trim();
  if (typed === "") return Number.NaN;
  if (PLAIN.test(typed)) return Number(typed);
  const number = readNumber(typed);
  return number?.exponent === "" ? numberOf(number) : undefined;
}

/**
 * Where commas are decimal, 1,235 is meant as 1.235. Somebody else may open the graph, so it is kept with the point that
 * everybody reads alike. Other texts stay as they are typed.
 */
export const withCommonPoint = (text: string, decimalComma = usesDecimalComma()): string =>
  decimalComma && !readNumber(text) && readNumber(text, true) ? text.replace(",", ".") : text;

/** The number in a table cell or a range field, which may be an expression such as 2π; NaN when there is none. */
export function readCellNumber(text: string, scope: GraphScope = EMPTY_SCOPE): number {
  const plain = readPlainNumber(text);
  if (plain !== undefined) return plain;
  // In a line of the list, 1.6e-19 would be 1.6 times e, minus 19.
  const withPower = readNumber(text);
  if (withPower) return numberOf(withPower);
  if (isLate() || isDate(text)) return Number.NaN;
  try {
    return toNumber(evaluateNode(parseLine(text, { userFns: new Set(scope.fns.keys()) }), scope));
  } catch {
    return Number.NaN;
  }
}
