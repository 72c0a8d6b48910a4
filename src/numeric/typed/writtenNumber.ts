import { withPlainSigns } from "./plainSigns.ts";
import { withWrittenPowers } from "./powersOfTen.ts";

/** What stands before or behind a price. */
export const currencySign =
  "(?:[A-Z]{0,2}\\p{Sc}|Rs\\.?|Rp|TL|kr\\.?|zł|Kč|[đ元円원]|CHF|EUR|USD|GBP|BRL|INR|IDR|VND|CNY|JPY|KRW|(?:\\p{Script=Arabic}\\.){2})";

/**
 * The orders in which the parts of a number may stand: 5 for its digits with their marks, - for a sign and e for a power
 * of ten, which may both be missing, $ for any currency, _ for a minus behind an amount. Blanks may stand where these
 * have one. A new order is a new entry.
 */
const orders = [
  "-5e",
  "-5e %",
  "-% 5",
  "-$ 5e",
  "$ -5e",
  "-5e $",
  // A bookkeeper's −5
  "5_",
  "5_ $",
  "( 5e )",
  "( 5 % )",
  "( $ 5 )",
  "( 5 $ )",
  "$ ( 5 )",
  "( 5 ) $",
] as const;

const parts: Readonly<Record<string, string>> = {
  "-": "(?:(?<sign>[-+−⁻])\\p{Zs}*)?",
  // A dash may stand for the cents: 45.– and, in India, 450/-.
  "5": "(?<digits>[.,]?\\d+(?:(?:[.,']|\\p{Zs}+)\\d+)*[.,]?)(?:(?<=[.,])[-—]{1,2}|/-)?",
  e: "(?:[eEᴇ](?<exponent>[-+−⁻]?\\d+))?",
  $: currencySign,
  // The minus of 12.50-. A school mark of 2- has none.
  _: "(?<=[.,]\\d\\d)[-−]",
  "(": "\\(",
  ")": "\\)",
  " ": "\\p{Zs}*",
};

const patterns = orders.map((order) => ({
  order,
  pattern: new RegExp(`^${[...order].map((part) => parts[part] ?? part).join("")}$`, "u"),
}));

/** A number as somebody wrote it, taken apart. */
export interface WrittenNumber {
  readonly isNegative: boolean;
  /** With their marks, as in 1.234,5, and single blanks. What the marks mean is asked with `plainDigits`. */
  readonly digits: string;
  /** Of the power of ten, such as -3; "" without one. */
  readonly exponent: string;
  readonly isPrice: boolean;
  readonly isPercentage: boolean;
  /** A bookkeeper's (12) or 12.00-, which are negative. */
  readonly isFromLedger: boolean;
}

/** The parts of a number in any usual spelling; nothing for every other text. */
export function readWrittenNumber(text: string): WrittenNumber | undefined {
  if (!/\p{Nd}/u.test(text)) return undefined;
  const typed = withWrittenPowers(withPlainSigns(text).trim());
  for (const { order, pattern } of patterns) {
    const found = pattern.exec(typed)?.groups;
    if (!found) continue;
    const { sign = "", digits = "", exponent = "" } = found;
    // Two numbers may each have a blank that can't break, and another kind between them.
    const [blank = " ", ...others] = new Set(digits.match(/\p{Zs}+/gu));
    if (others.length > 0) return undefined;
    const isFromLedger = /[(_]/.test(order);
    return {
      isNegative: isFromLedger || /[-−⁻]/.test(sign),
      digits: digits.replaceAll(blank, " "),
      exponent: exponent.replace(/[−⁻]/, "-"),
      isPrice: order.includes("$"),
      isPercentage: order.includes("%"),
      isFromLedger,
    };
  }
  return undefined;
}

export type DecimalMark = "." | ",";

/** 165 170 182 177 is a row of heights: among the digits of one number, a group begins with 0. */
const rowOfValues = "(?!\\d{3}(?: [1-9]\\d\\d){3,}$)";

/**
 * Thousands are parted by one kind of mark, behind one to three digits that begin with no zero: 0,125 is never 125.
 * Behind the decimal mark, blanks alone part groups: 6.022 140 76.
 */
const formWith = (decimalMark: string, thousandsMark: string, otherGroups = "") =>
  new RegExp(
    `^${rowOfValues}(?:[1-9]\\d{0,2}([${thousandsMark}' ])\\d{3}(?:\\1\\d{3})*${otherGroups}|\\d*)(?:[${decimalMark}](?:\\d*|(?:\\d{3} )+\\d{1,3}))?$`,
  );

const forms: Readonly<Record<DecimalMark, RegExp>> = {
  // India parts 12,34,567.
  ".": formWith(".", ",", "|[1-9]\\d?(?:,\\d\\d)+,\\d{3}"),
  ",": formWith(",", "."),
};

/**
 * The digits with nothing but a point before the decimals, 1234.5 for 1.234,5, where the decimal mark is the given one;
 * nothing where they can't be meant so. "5." keeps its point.
 */
export function plainDigits(digits: string, decimalMark: DecimalMark): string | undefined {
  if (!forms[decimalMark].test(digits)) return undefined;
  return digits.replace(decimalMark === "." ? /[,' ]/g : /[.' ]/g, "").replace(",", ".");
}

/** The number as programs read it, -1.5e-3, for the given decimal mark; brackets make it negative, % is left to the caller. */
export function plainNumberText(written: WrittenNumber, decimalMark: DecimalMark): string | undefined {
  const digits = plainDigits(written.digits, decimalMark);
  if (digits === undefined) return undefined;
  return `${written.isNegative ? "-" : ""}${digits}${written.exponent && `e${written.exponent}`}`;
}
