import { superscriptNumber } from "../../numeric/index.ts";
import { withPlainSigns } from "../../numeric/typed/plainSigns.ts";
import { numberOf, readTypedNumber } from "../../numeric/typed/typedNumber.ts";

export const withMinusSign = (text: string): string => text.replace("-", "−");

/** "1.20 × 10³". */
export const timesPowerOfTen = (mantissa: string, exponent: string): string =>
  `${withMinusSign(mantissa)} × 10${superscriptNumber(exponent)}`;

/** For reading, not for the calculator: 1.23457 × 10¹². */
export function formatLabNumber(x: number, digits = 6): string {
  if (Number.isNaN(x)) return "—";
  if (!Number.isFinite(x)) return x > 0 ? "∞" : "−∞";
  if (x === 0) return "0";
  const size = Math.abs(x);
  if (size >= 1e-4 && size < 1e12) return withMinusSign(String(Number(x.toPrecision(digits))));
  const [mantissa, exponent] = x.toExponential(digits - 1).split("e");
  return timesPowerOfTen(String(Number(mantissa)), exponent!);
}

/** An amount of money, which may have its currency: ₹2,50,000. */
export const parseLabAmount = (text: string): number => numberOf(readTypedNumber(text, "money"));

/** A number without a unit: 8.5% is 0.085. */
export const parsePureNumber = (text: string): number => numberOf(readTypedNumber(text, "pure"));

/** 12%, ١٢٪ and the Turkish %12 as 12 where the unit stands beside the field, as they are copied from spreadsheets. */
export function withoutUnit(text: string, unit = ""): string {
  if (unit === "") return text;
  const plain = withPlainSigns(text).trim();
  if (plain.endsWith(unit)) return plain.slice(0, -unit.length);
  return plain.startsWith(unit) ? plain.slice(unit.length) : text;
}

/** With all its decimals, as amounts of money are written. */
export function formatLabFixed(x: number, decimals = 2): string {
  if (!Number.isFinite(x)) return "—";
  // A loan without interest must not cost "-0.00".
  const value = Number(x.toFixed(decimals)) === 0 ? 0 : x;
  const digits = {
    minimumFractionDigits: decimals,
    maximumFractionDigits: decimals,
    // Those of all other numbers here, and of the calculators.
    numberingSystem: "latn",
  };
  try {
    // The browser's language, whose decimal sign typed numbers have too.
    return new Intl.NumberFormat(navigator.language || "en", digits).format(value);
  } catch {
    return value.toFixed(decimals);
  }
}
