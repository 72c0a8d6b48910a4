import { withPlainSigns } from "../../../base/plainSigns.ts";

const minusSigns = /[−⁻]/g;

interface NumberForm {
  readonly pattern: RegExp;
  readonly thousands: string;
}

/**
 * Groups of three digits hold together by one kind of mark: the other of comma and point, a blank, an apostrophe.
 * The first group begins with no zero: 0,125 is never 125.
 */
function numberForm(thousands: string, decimalMark: string): NumberForm {
  const whole = `(?<whole>[1-9]\\d{0,2}(?<mark>[${thousands} '’\\u00a0\\u202f])\\d{3}(?:\\k<mark>\\d{3})*|\\d*)`;
  const fraction = `(?:[${decimalMark}](?<fraction>\\d+))?`;
  const exponent = "(?:(?:[eEᴇ]|×10\\^)(?<exponent>[-+]?\\d+))?";
  return {
    pattern: new RegExp(`^(?<sign>[-+]?)${whole}${fraction}${exponent}(?<percent>%?)$`, "u"),
    thousands,
  };
}

const withPoint = numberForm(",", ".");
const withComma = numberForm(".", ",");

/** Blanks and apostrophes that stand beside a digit on one side only say nothing. */
const looseMarks = /(?<!\d)[ '’\u00a0\u202f]+|[ '’\u00a0\u202f]+(?!\d)/gu;

/** The number in a cell, NaN when it holds none. */
export function parseDataNumber(cell: string, decimalComma = false): number {
  const text = withPlainSigns(cell)
    .trim()
    .replace(/^\((.*)\)$/s, "-$1")
    .replace(looseMarks, "")
    .replace(minusSigns, "-");
  const parts = (decimalComma ? withComma : withPoint).pattern.exec(text)?.groups;
  if (!parts) return Number.NaN;
  const { sign = "", whole = "", fraction = "", exponent = "0", percent } = parts;
  const digits = whole.replace(/\D/g, "");
  if (digits === "" && fraction === "") return Number.NaN;
  // Dividing by 100 would cost the last digit: 1.1% is 0.011.
  const power = Number(exponent) - (percent ? 2 : 0);
  const number = Number(`${sign}${digits || "0"}.${fraction || "0"}e${power}`);
  return Number.isFinite(number) ? number : Number.NaN;
}

export const isDataNumber = (cell: string, decimalComma = false): boolean =>
  !Number.isNaN(parseDataNumber(cell, decimalComma));
