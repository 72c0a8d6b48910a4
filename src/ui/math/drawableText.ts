import { closingBracket } from "../../base/closingBracket.ts";
import { spaceOperators } from "./spaceOperators.ts";

/** How names and numbers are written. Each pattern is sticky. */
export interface Notation {
  /** Before a bracket that holds arguments. */
  readonly functionName: RegExp;
  /** Any other word with its bracket, which may be a call or a product. */
  readonly unclearCall: RegExp;
  readonly variable: RegExp;
  readonly exponentOfTen: RegExp;
  /** Texts with these signs are left alone. */
  readonly undrawable: RegExp;
  /** The drawing puts a gap behind a comma, as between the values of a list. */
  readonly decimalComma?: RegExp;
  readonly space: (text: string) => string;
}

export const calculatorNotation: Notation = {
  // Without the first letters that may be a factor of their own, as in xsin(x).
  functionName: /(?:[a-df-hj-wyz][A-Za-z\d]+|[LY]\d)(?:⁻¹)?(?=\()/y,
  // Ans(2) may be a product or an element, Xsin(2) is a product.
  unclearCall: /(?=[A-Z]*[a-z])[A-Za-z]{2,}(?:⁻¹)?\(/y,
  variable: /(?:[LYr]\d|[A-Z]?[a-z]{2,}\d?|\p{L}\p{M}*)/uy,
  exponentOfTen: /[ᴇE][-−⁻]?\d+/y,
  // Some models write 1,5, but never in a list, a matrix or the brackets of a function.
  decimalComma: /^(?:(?![{[∫∑]|\p{L}\d*[⁻¹²³]*\().)*\d,\d/u,
  // Quoted text, several commands, and operators that bind more tightly than a fraction's line.
  undrawable: /["'∠]|:(?!=)|n[CP]r|ˣ√|[²³¹]\^|\s\^/,
  space: (text) =>
    spaceOperators(
      text
        .replaceAll(":=", " ≔ ")
        // With ⌟, a mixed number's whole part would join the numerator.
        .replace(/⌟(?=(?:[\p{L}\p{N}.]+|\([^()]*\))\/)/gu, " ")
        // The name of a conversion: 7/4►n/d◄►Un/d.
        .replace(/(?<=[►U]n)\/(?=d)/g, "⁄"),
    ),
};

/**
 * The drawing takes everything up to the next blank as a denominator or an exponent, a calculator only the next
 * factor: 6/2(1+2) is 9. These functions find that factor's end; -1 where they aren't sure.
 */
type FactorEnd = (text: string, start: number, notation: Notation) => number;

function matchAt(pattern: RegExp, text: string, start: number): number {
  pattern.lastIndex = start;
  return pattern.test(text) ? pattern.lastIndex : -1;
}

/** Behind the bracket that closes the one at `start`; calculators close at the end what was left open. */
const groupEnd = (text: string, start: number): number =>
  /[([{]/.test(text.charAt(start)) ? closingBracket(text, start, text.length - 1) + 1 : -1;

const number = /(?:\d+(?:\.\d+)?|\.\d+)(?![\d.])/y;
const root = /³?√(?=\()/y;

const primaryEnd: FactorEnd = (text, start, notation) => {
  const call = Math.max(matchAt(notation.functionName, text, start), matchAt(root, text, start));
  if (call >= 0) return groupEnd(text, call);
  const digits = matchAt(number, text, start);
  if (digits >= 0) return Math.max(digits, matchAt(notation.exponentOfTen, text, digits));
  if (matchAt(notation.unclearCall, text, start) >= 0) return -1;
  return Math.max(matchAt(notation.variable, text, start), groupEnd(text, start));
};

const signs = /[-−⁻]*/y;
const postfixes = /(?:⁻¹|[²³!°%ʳᵀ])*/y;

/** The drawing raises a signed number or name, a bracketed part, or a function with a plain name. */
const raisable =
  /(?!⁻[A-Za-z]+\()[-−⁻]?(?:[\d.]+(?![\d.ᴇ]|E\d)|[A-Za-zπθ][A-Za-z]*(?![A-Za-z\d\p{M}⁻]))|(?=\()|√(?=\()/uy;

const exponentEnd: FactorEnd = (text, start, notation) => {
  if (matchAt(raisable, text, start) < 0) return -1;
  const end = primaryEnd(text, matchAt(signs, text, start), notation);
  // Models differ in what 2^3^2 is, and drawn it would read as 2 to the 32.
  return end >= 0 && matchAt(postfixes, text, end) === end && text[end] !== "^" ? end : -1;
};

const denominatorEnd: FactorEnd = (text, start, notation) => {
  const primary = primaryEnd(text, matchAt(signs, text, start), notation);
  if (primary < 0) return -1;
  const end = matchAt(postfixes, text, primary);
  return text[end] === "^" ? exponentEnd(text, end + 1, notation) : end;
};

/** The text for `MathInline`, or null where only the text as it stands is sure to say what was computed. */
export function drawableText(text: string, notation = calculatorNotation): string | null {
  if (notation.decimalComma?.test(text)) return null;
  if (!/[/^]/.test(text)) return notation.space(text);
  if (notation.undrawable.test(text)) return null;
  // A blank keeps the 300 in {1/2,300} from being read as thousands.
  const spaced = notation
    .space(text)
    .replace(/\s*\/\s*/g, "/")
    .replace(/,\s*/g, ", ")
    .replace(/(?<=[\p{L}\p{N})\]}!])\*/gu, "×");
  /** Where factors end, and whether they stand below a fraction's line. */
  const ends = new Map<number, boolean>();
  for (const { 0: sign, index } of spaced.matchAll(/[/^]/g)) {
    const isBelow = sign === "/";
    const end = (isBelow ? denominatorEnd : exponentEnd)(spaced, index + 1, notation);
    if (end < 0) return null;
    ends.set(end, isBelow || ends.get(end) === true);
  }
  return spaced.replace(/[\p{L}\p{N}([{√►·|]/gu, (character, index: number) => {
    const isBelow = ends.get(index);
    if (isBelow === undefined) return character;
    // These two end an exponent by themselves, but would begin the next numerator.
    if ("·|".includes(character)) return isBelow ? ` ${character} ` : character;
    // The drawing drops a blank before a root.
    return character === "√" ? `×${character}` : ` ${character}`;
  });
}
