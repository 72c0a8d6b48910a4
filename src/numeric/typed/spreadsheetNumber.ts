import { usesDecimalComma } from "./decimalComma.ts";
import { readTypedNumber } from "./typedNumber.ts";

/** Displays with a place of its own for the exponent: 6.666667-01, and 6.67     14 with fewer digits. */
const placedExponent = /^(-?)(?=.{11}$)(\d{1,3}\.\d*) *([- ])(\d\d)$/;

/** Blanks part values, and no whole part begins with a zero: 000000E5 is a number of base 16. */
const noNumber = /\s|^[-−⁻]?0\d/;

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
  const typed = noNumber.test(shown) ? undefined : readTypedNumber(shown, "display");
  if (!typed) return undefined;
  const mantissa = typed.mantissa.replace(/^-?(?=\.)/, "$&0").replace(/\.$/, "");
  const number = mantissa + (typed.exponent && `E${typed.exponent}`);
  return decimalComma ? number.replace(".", ",") : number;
}
