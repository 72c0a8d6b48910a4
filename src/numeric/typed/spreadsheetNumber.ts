import { usesDecimalComma } from "./decimalComma.ts";

/** Whole parts begin with no zero: 000000E5 is a number of base 16. */
const shownNumber =
  /^(?<sign>[-−⁻]?)(?=[.,]?\d)(?<digits>(?:0|[1-9]\d*|[1-9]\d{0,2}(?<mark>[.,])\d{3}(?:\k<mark>\d{3})*)?(?:[.,]\d*)?)(?:(?:[eEᴇ]|×10\^)(?<exponent>[-+−⁻]?\d+))?$/u;

/** Displays with a place of its own for the exponent: 6.666667-01, and 6.67     14 with fewer digits. */
const placedExponent = /^(-?)(?=.{11}$)(\d{1,3}\.\d*) *([- ])(\d\d)$/;

/** With a point before the decimals alone. The mark there is the only one of its kind, as in 1.234,5. */
function withPoint(digits: string): string {
  const last = Math.max(digits.lastIndexOf("."), digits.lastIndexOf(","));
  const end = last >= 0 && digits.indexOf(digits.charAt(last)) === last ? last : digits.length;
  const decimals = digits.slice(end + 1);
  return `${digits.slice(0, end).replace(/\D/g, "") || "0"}${decimals && `.${decimals}`}`;
}

/**
 * The number on a calculator's display as a spreadsheet reads it, with all its digits: ⁻2.5×10^⁻7 as -2.5E-7. Nothing
 * for everything else, such as fractions, lists and numbers of other bases.
 */
export function spreadsheetNumber(text: string, decimalComma = usesDecimalComma()): string | undefined {
  const shown = text
    .trim()
    .replace(
      placedExponent,
      (_, sign, digits, exponentSign: string, exponent) =>
        `${sign}${digits}E${exponentSign.trim()}${exponent}`,
    );
  const { sign, digits = "", exponent } = shownNumber.exec(shown)?.groups ?? {};
  if (digits === "") return undefined;
  const number = `${sign && "-"}${withPoint(digits)}${exponent ? `E${exponent.replace(/^[−⁻]/, "-")}` : ""}`;
  return decimalComma ? number.replace(".", ",") : number;
}
