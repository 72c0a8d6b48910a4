const decimalCommas = new Map<string, boolean>();

/** The engines know no browser; where there is one, its language is the default. */
export function browserLanguage(): string | undefined {
  const { navigator } = globalThis as { navigator?: { language?: string } };
  return navigator?.language;
}

/** True when the locale writes one and a half as 1,5. */
export function usesDecimalComma(locale = browserLanguage()): boolean {
  const tag = locale ?? "";
  const known = decimalCommas.get(tag);
  if (known !== undefined) return known;
  const answer = writesDecimalComma(locale);
  decimalCommas.set(tag, answer);
  return answer;
}

function writesDecimalComma(locale: string | undefined): boolean {
  try {
    const parts = new Intl.NumberFormat(locale || undefined).formatToParts(1.5);
    return parts.find((part) => part.type === "decimal")?.value === ",";
  } catch {
    return false;
  }
}

/** A text whose numbers have points, where they were written like 2,5. */
export const withDecimalPoints = (text: string, decimalComma = usesDecimalComma()): string =>
  decimalComma ? text.replace(/(?<=\d),(?=\d)/g, ".") : text;
