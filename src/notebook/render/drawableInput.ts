import { functionAliases, knownFunctions } from "../../cas/index.ts";
import { drawableText, type Notation } from "../../ui/math/index.ts";
import { prettifyInput } from "./prettifyInput.ts";

const letter = "(?![πᴇΣΠᵀℯⅈ])[\\p{L}\\p{M}\\p{Nd}_]";
const functions = [...knownFunctions, ...functionAliases.keys()].filter((name) => /^\w+$/.test(name));

/** In e^-x^2 the second power is part of the first one's exponent. */
const tower = /\^(-?(?:[\d.]+|\p{L}[\p{L}\d]*)\^(?:[\d.]+|\p{L}[\p{L}\d]*(?!\()))/gu;

const notebookNotation: Notation = {
  functionName: new RegExp(`(?:${functions.join("|")})(?:⁻¹)?(?=\\()`, "iuy"),
  // f(2) is a product as long as nobody has defined f.
  unclearCall: new RegExp(`(?:${letter})+(?:⁻¹)?\\(`, "uy"),
  variable: new RegExp(`[∞πℯⅈ]|(?:${letter})+(?:\\.(?:${letter})+)?`, "uy"),
  exponentOfTen: /[eEᴇ][-−+]?\d+/y,
  undrawable: /[":∠]|[²³¹]\^|\s\^/,
  // Without the blanks, a root or a numerator would go on beyond the semicolon.
  space: (text) => text.replace(tower, "^($1)").replace(/\s*;\s*/g, " ; "),
};

/** Of height_in_m, the drawing would leave one line out. */
const severalSubscripts = /_[\p{L}\p{N}]+_/u;

/** A typed line for `MathInline`, or null where the drawing might say something else than the line. */
export const drawableInput = (text: string): string | null =>
  severalSubscripts.test(text) ? null : drawableText(prettifyInput(text), notebookNotation);
