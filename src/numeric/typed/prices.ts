const blank = "[ \\u00a0\\u202f]?";
const codes = "CHF|EUR|USD|GBP|BRL|INR|IDR|VND|CNY|JPY|KRW";
const sign = `(?:[A-Z]{0,2}\\p{Sc}|Rs\\.?|Rp|TL|kr|zł|Kč|[đ元円원]|${codes}|(?:\\p{Script=Arabic}\\.){2})`;
const minus = "[-+−–]?";
const cellEnd = "(?=[\\s\"';,|)]|$)";

/* Every repeat has a limit: without one, a long line would be read again from each of its places. */
const signInFront = new RegExp(`(?<![\\p{L}\\d])${sign}${blank}(?=${minus}[.,]?\\d)`, "gu");
const signBehind = new RegExp(`(?<=\\d)${blank}${sign}${cellEnd}`, "gmu");

/** The whole part of a price with commas between its thousands, up to an end that proves them. */
function groupsBefore(end: string): RegExp {
  const groups = `\\d{1,3}(?:,\\d{2,3}){0,5},\\d{3}${end}`;
  const isBeforeSign = `(?=(?:\\.\\d{1,4})?${blank}${sign}${cellEnd})`;
  return new RegExp(`(?<=${sign}${blank}${minus})${groups}|(?<![\\d.,])${groups}${isBeforeSign}`, "gmu");
}

const groupsBeforePoint = groupsBefore("(?=\\.\\d)");
const groupsBeforeAny = groupsBefore("(?!\\d)");

/**
 * The text of a table with $1250.00 for $1,250.00, whose comma would part cells. `writesCommas`: petrol may cost
 * 1,749 €.
 */
export const withUngroupedPrices = (text: string, writesCommas: boolean): string =>
  text.replace(writesCommas ? groupsBeforePoint : groupsBeforeAny, (whole) => whole.replaceAll(",", ""));

/** The text of a table, or of a cell, with 12.50 for €12.50 and 12.50 €, whose blank would part cells. */
export const withoutCurrencySigns = (text: string): string =>
  text.replace(signInFront, "").replace(signBehind, "");

/** The text of a table with plain numbers for its prices: 1250.00 for $1,250.00. */
export const withNumbersForPrices = (text: string, writesCommas: boolean): string =>
  withoutCurrencySigns(withUngroupedPrices(text, writesCommas));

const priceWithComma = new RegExp(
  `\\d,\\d\\d${blank}${sign}${cellEnd}|(?:€|R\\$)${blank}${minus}[\\d.]{1,15},\\d\\d(?!\\d)`,
  "mu",
);

/** Whether prices are written as 12,50 €, which no country does that parts its decimals with points. */
export const hasPricesWithComma = (text: string): boolean => priceWithComma.test(text);
