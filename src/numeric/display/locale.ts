const COMMA_TEXT = /^([+-]?\d*),(\d*)(e[+-]?\d+)?$/i;
const THOUSANDS = /^[+-]?[1-9]\d{0,2}$/;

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

/** Arabic-Indic and Persian digits, the Arabic decimal separator and a leading minus sign, as ASCII. */
export function normalizeDigits(text: string): string {
  return text
    .replace(/[\u0660-\u0669]/g, (digit) => String(digit.charCodeAt(0) - 0x0660))
    .replace(/[\u06f0-\u06f9]/g, (digit) => String(digit.charCodeAt(0) - 0x06f0))
    .replace(/\u066b/g, ".")
    .replace(/^\u2212/, "-");
}

/** A typed number with its decimal comma turned into a point; other texts keep their commas. */
export function normalizeNumberInput(text: string, decimalComma = usesDecimalComma()): string {
  const typed = normalizeDigits(text.trim());
  const match = COMMA_TEXT.exec(typed);
  if (!match) return typed;
  const [, whole = "", fraction = "", exponent = ""] = match;
  if (!/\d/.test(whole + fraction)) return typed;
  const thousandsGroup = THOUSANDS.test(whole) && fraction.length === 3 && exponent === "";
  if (!decimalComma && thousandsGroup) return typed;
  return `${whole}.${fraction}${exponent}`;
}

/** A text whose numbers have points, where they were written like 2,5. */
export const withDecimalPoints = (text: string, decimalComma = usesDecimalComma()): string =>
  decimalComma ? text.replace(/(?<=\d),(?=\d)/g, ".") : text;

const raisedDigits = "⁰¹²³⁴⁵⁶⁷⁸⁹";

/** ⁻¹² as -12. */
export const lowerDigits = (raised: string): string =>
  raised.replace(/[⁻⁰¹²³⁴-⁹]/g, (sign) => (sign === "⁻" ? "-" : `${raisedDigits.indexOf(sign)}`));

/** The exponent -12 as ⁻¹². */
export const superscriptNumber = (exponent: string): string =>
  exponent
    .replace("+", "")
    .replace("-", "⁻")
    .replace(/\d/g, (digit) => raisedDigits.charAt(Number(digit)));
