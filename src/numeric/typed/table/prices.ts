import { currencySign, readWrittenNumber } from "../writtenNumber.ts";

const blank = "\\p{Zs}?";
/** A bookkeeper writes it as a bracket. */
const minus = "\\(?[-+−–]?";
/** In 5 R$\u00a06, the blank that can't break tells whose sign it is. */
const signAtEnd = `${blank}${currencySign}(?=[ \\t\\r\\n"';,|)]|$)`;

/* Every repeat has a limit: without one, a long line would be read again from each of its places. */
const signAtStart = `(?<![\\p{L}\\d])${currencySign}${blank}`;
const signInFront = new RegExp(`${signAtStart}(?=${minus}[.,]?\\d)`, "gu");
const signBehind = new RegExp(`(?<=\\d[-)]?)${signAtEnd}`, "gmu");

const inBrackets = new RegExp(`(?:${signAtStart})?\\([^()]{1,30}\\)(?:${signAtEnd})?`, "gmu");

/** The text with -$30 for a bookkeeper's ($30). */
const withMinusSigns = (text: string): string =>
  text.replace(inBrackets, (typed) =>
    readWrittenNumber(typed)?.isPrice ? `-${typed.replace(/[()]/g, "")}` : typed,
  );

/** The whole part of a price with a mark between its thousands, up to an end that proves them. */
function groupsBefore(mark: string, end: string): RegExp {
  const groups = `\\d{1,3}(?:${mark}\\d{2,3}){0,5}${mark}\\d{3}${end}`;
  const isBeforeSign = `(?=(?:[.,]\\d{1,4})?\\)?${signAtEnd})`;
  return new RegExp(
    `(?<=${currencySign}${blank}${minus})${groups}|(?<![\\d.,'’])${groups}${isBeforeSign}`,
    "gmu",
  );
}

const commasBeforePoint = groupsBefore(",", "(?=\\.\\d)");
const commas = groupsBefore(",", "(?![\\d'’])");
const points = groupsBefore("\\.", "(?!\\d)");

/**
 * The text of a table with $1250.00 for $1,250.00, whose comma would part cells. `writesCommas`: petrol may cost
 * 1,749 €.
 */
export const withUngroupedPrices = (text: string, writesCommas: boolean): string =>
  text.replace(writesCommas ? commasBeforePoint : commas, (whole) => whole.replaceAll(",", ""));

/**
 * The text of a table with -12.50 for - 12.50 €, whose blanks would part cells. `partsWithPoints`: 1.235 € is 1235 there,
 * since no price has three decimals.
 */
export function withoutCurrencySigns(text: string, partsWithPoints: boolean): string {
  const ungrouped = partsWithPoints ? text.replace(points, (whole) => whole.replaceAll(".", "")) : text;
  return withMinusSigns(ungrouped).replace(signBehind, "").replace(signInFront, "");
}

const priceWithComma = new RegExp(
  `\\d,\\d\\d\\)?${signAtEnd}|(?:€|R\\$)${blank}${minus}[\\d.]{1,15},\\d\\d(?!\\d)`,
  "mu",
);

/** Whether prices are written as 12,50 €, which no country does that parts its decimals with points. */
export const hasPricesWithComma = (text: string): boolean => priceWithComma.test(text);
