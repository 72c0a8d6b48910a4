const fractionSign = "[¼-¾⅐-⅞]";
const wholeNumber = "(?:[1-9]\\d{0,2}(?:\\p{Zs}\\d{3}){1,9}|\\d+)";

/**
 * The 2 of x_2 and that of 0.2 are no whole numbers before a fraction, and neither is that of x^2 ½. The looks back come
 * last: at each digit of a long text they would take minutes.
 */
const startsWhole = `(?<![\\d.])(?=${wholeNumber}\\p{Zs}*${fractionSign})(?<!_\\w*)(?:(?<!\\^\\s*[-+]?)|(?=\\d+${fractionSign}))`;
const fractionSigns = new RegExp(
  `"[^"]*"|(?:${startsWhole}(${wholeNumber})\\p{Zs}*)?(${fractionSign})`,
  "gu",
);

/** ½ as (1/2), and 2¾ as (2+3/4). Texts in quotes stay as they are. */
export function withTypedFractions(text: string): string {
  return text.replace(fractionSigns, (found: string, whole?: string, sign?: string) => {
    if (sign === undefined) return found;
    const fraction = sign.normalize("NFKC").replace("⁄", "/");
    return whole ? `(${whole.replace(/\s/g, "")}+${fraction})` : `(${fraction})`;
  });
}

/** 2 3/4 as (2+3/4), for a language that reads a product there; not 2 10/3. */
export const withMixedNumbers = (text: string): string =>
  text.replace(
    /(?=\d)(?<=(?:^|[-−+*·×(,;{=≠<>≤≥|])\s*)(?<!\^\s*[-−]\s*)(\d+)\s+(\d+)\/(\d+)(?![.^]|\s*[\d/])/g,
    (typed, whole: string, top: string, bottom: string, place: number) => {
      if (Number(top) === 0 || Number(top) >= Number(bottom)) return typed;
      const number = `${whole}+${top}/${bottom}`;
      const hasBrackets = text[place - 1] === "(" && text[place + typed.length] === ")";
      return hasBrackets ? number : `(${number})`;
    },
  );
