import { withPlainSigns } from "../plainSigns.ts";
import { withoutCurrencySigns } from "../prices.ts";

const minusSigns = /[−⁻]/g;

const blankMarks = " '’\\u00a0\\u202f";

/**
 * Groups of three digits hold together by one kind of mark: the other of comma and point, a blank, an apostrophe.
 * The first group begins with no zero: 0,125 is never 125. India parts 12,34,567.
 */
function numberForm(thousands: string, decimals: string, otherGroups = ""): RegExp {
  const groups = `[1-9]\\d{0,2}(?<mark>[${thousands}${blankMarks}])\\d{3}(?:\\k<mark>\\d{3})*`;
  const exponent = "(?:(?:[eEᴇ]|×10\\^)(?<exponent>[-+]?\\d+))?";
  return new RegExp(
    `^(?<sign>[-+]?)(?<whole>${groups}${otherGroups}|\\d*)(?:${decimals})?${exponent}(?<percent>%?)$`,
    "u",
  );
}

/** Calculators write 5. for a whole number. The comma of 5, parts cells. */
const withPoint = numberForm(",٬", "\\.(?<fraction>\\d*)", "|[1-9]\\d?(?:,\\d\\d)+,\\d{3}");
const withComma = numberForm(".", ",(?<fraction>\\d+)");

/** Blanks and apostrophes that stand beside a digit on one side only say nothing. */
const looseMarks = new RegExp(`(?<!\\d)[${blankMarks}]+|[${blankMarks}]+(?!\\d)`, "gu");

function partsOf(cell: string, decimalComma: boolean): Readonly<Record<string, string>> | undefined {
  const text = cell
    .trim()
    .replace(/^\((.*)\)$/s, "-$1")
    .replace(looseMarks, "")
    .replace(minusSigns, "-")
    // In Turkish the sign stands first.
    .replace(/^([-+]?)%(.+)$/s, "$1$2%");
  return (decimalComma ? withComma : withPoint).exec(text)?.groups;
}

/** The number in a cell with a point before its decimals and all its digits; nothing when the cell holds none. */
export function plainTableNumber(cell: string, decimalComma = false): string | undefined {
  const typed = withPlainSigns(cell);
  const parts = partsOf(typed, decimalComma) ?? partsOf(withoutCurrencySigns(typed), decimalComma);
  if (!parts) return undefined;
  const { sign = "", whole = "", fraction, exponent, percent = "" } = parts;
  if (!whole && !fraction) return undefined;
  const decimals = fraction ? `.${fraction}` : "";
  return `${sign}${whole.replace(/\D/g, "") || "0"}${decimals}${exponent ? `e${exponent}` : ""}${percent}`;
}

/** The number in a cell, NaN when it holds none. */
export function parseDataNumber(cell: string, decimalComma = false): number {
  const plain = plainTableNumber(cell, decimalComma);
  if (plain === undefined) return Number.NaN;
  const [digits = "", exponent = "0"] = plain.replace("%", "").split("e");
  // Dividing by 100 would cost the last digit: 1.1% is 0.011.
  const number = Number(`${digits}e${Number(exponent) - (plain.endsWith("%") ? 2 : 0)}`);
  return Number.isFinite(number) ? number : Number.NaN;
}

export const isDataNumber = (cell: string, decimalComma = false): boolean =>
  !Number.isNaN(parseDataNumber(cell, decimalComma));
