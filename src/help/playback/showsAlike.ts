const decimal = String.raw`(?<![\d.])\.?\d+(?:,\d{3})*(?:\.\d*)?(?:(?:[Eᴇ]|×10\^)[-−⁻]?\d+)?`;
const fraction = String.raw`(?<![\d./])\d+/\d+(?![\d./])`;
const number = `${fraction}|${decimal}`;

/** A segment display shows an exponent as two digits, behind a blank or its sign. */
const withExponents = (text: string): string =>
  text.replace(/(\d\.\d*)(?: |(?=-))(-?\d\d)(?![\d.,])/g, "$1E$2");

/** Numbers of another width give a matrix other blanks. */
const withTightBrackets = (text: string): string => text.replace(/(?<=\[) | (?=\])/g, "");

const escaped = (text: string): string => text.replace(/[$()*+.?[\\\]^{|}]/g, "\\$&");

/** A number, and how far the one that it was rounded from may be. A whole number and a fraction count as exact. */
function readNumber(text: string): { readonly value: number; readonly rounding: number } {
  const [above = "", below] = text.split("/");
  if (below) return { value: Number(above) / Number(below), rounding: 0 };
  const [mantissa = "", exponent = "0"] = text
    .replace(/[−⁻]/, "-")
    .replaceAll(",", "")
    .split(/[Eᴇ]|×10\^/);
  const decimals = mantissa.split(".")[1]?.length ?? 0;
  const scale = 10 ** Number(exponent);
  return { value: Number(mantissa) * scale, rounding: decimals && (scale / 10 ** decimals) * 0.5 };
}

function isSameNumber(shown: string, expected: string): boolean {
  const [a, b] = [readNumber(shown), readNumber(expected)];
  // A fraction isn't what a lesson about two decimals expects.
  const rounding = shown.includes("/") ? 0 : a.rounding + b.rounding;
  return Math.abs(a.value - b.value) <= rounding * (1 + 1e-9);
}

function isPartOf(shown: string, text: string): boolean {
  // The numbers of the text are the parts in between.
  const parts = withTightBrackets(text).split(new RegExp(`(${number})`));
  const numbers = parts.filter((_, place) => place % 2 === 1);
  const pattern = parts.map((part, place) => (place % 2 === 1 ? `(${number})` : escaped(part))).join("");
  return [...withTightBrackets(shown).matchAll(new RegExp(`(?=${pattern})`, "g"))].some(([, ...found]) =>
    found.every((one, place) => isSameNumber(one, numbers[place] ?? "")),
  );
}

/** Whether a display shows a text, be it with its numbers in another format: 24.00 or 2.40×10^1 for 24.0000. */
export function showsAlike(shown: string, text: string): boolean {
  const withDecimalPoint = shown.replace(/[.,]/g, (mark) => (mark === "." ? "," : "."));
  return [shown, withDecimalPoint].some(
    (display) => isPartOf(display, text) || isPartOf(withExponents(display), withExponents(text)),
  );
}
