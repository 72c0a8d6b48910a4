import { browserLanguage } from "./decimalComma.ts";

/** Money alone has them in Austria, other numbers alone for those who read English in Germany. */
const groupedStyles: readonly Intl.NumberFormatOptions[] = [{}, { style: "currency", currency: "EUR" }];

/** True when the locale writes a million as 1.000.000. */
export function partsThousandsWithPoints(locale = browserLanguage()): boolean {
  try {
    return groupedStyles.some((style) => {
      const parts = new Intl.NumberFormat(locale || undefined, style).formatToParts(1e6);
      return parts.some(({ type, value }) => type === "group" && value === ".");
    });
  } catch {
    return false;
  }
}
