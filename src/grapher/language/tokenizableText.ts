import { closingBracket } from "../../base/closingBracket.ts";
import { lowerDigits } from "../../numeric/index.ts";
import { withTypedFractions } from "../../numeric/typed/fractions.ts";
import { withPlainOperators, withPlainSigns } from "../../numeric/typed/plainSigns.ts";
import { latexToText, unwrapped } from "./latexToText.ts";

const replacements: readonly (readonly [written: RegExp, typed: string])[] = [
  [/<=/g, "≤"],
  [/>=/g, "≥"],
  // On calculators a raised minus is a sign: 5⁻2 is −10.
  [/(?<=[\d²³.)\]}!]|(?<!\p{L})\p{L})(?<!\d\.?[Eᴇ])\s*⁻/gu, "*-"],
  [/⁻/g, "-"],
];

/**
 * Without the braces that copied LaTeX puts around what has an index or a power. With those of {(x)}^{2}, cos(x)^2
 * would be the cosine of a square.
 */
function withoutLooseBraces(text: string): string {
  let result = text.replace(/\{([A-Za-z]+)\}(?=_)/g, "$1");
  for (let open = result.indexOf("{("); open >= 0; open = result.indexOf("{(", open + 1)) {
    const close = closingBracket(result, open + 1, result.length);
    if (result.startsWith("}^", close + 1))
      result = result.slice(0, open) + result.slice(open + 1, close + 1) + result.slice(close + 2);
  }
  return result;
}

/** x⁻¹ and 10¹² with typed exponents, and ³√8, which has nothing to raise. A single ² or ³ is a sign of its own. */
const withTypedPowers = (text: string): string =>
  text
    .replace(/(?<![\p{L}\d)\]}!]\s*)³√/gu, "∛")
    .replace(/⁻[⁰¹²³⁴-⁹]+|[⁰¹²³⁴-⁹]{2,}|[⁰¹⁴-⁹]/g, (raised) => `^{${lowerDigits(raised)}}`);

/** x₀ as x_{0}, and log₂ as log_{2}. */
const withTypedSubscripts = (text: string): string =>
  text.replace(/(?<=\p{L})[₀-₉ₐₑₒₓₕ-ₜᵢ-ᵥⱼ]+/gu, (lowered) => `_{${lowered.normalize("NFKC")}}`);

/** A line as people type it here, whatever keyboard, book or page it comes from. */
export const typedLine = (line: string): string =>
  latexToText(withTypedSubscripts(withPlainSigns(unwrapped(line))));

/** A typed or pasted line in the signs that the tokenizer knows. */
export function tokenizableText(line: string): string {
  const text = withTypedPowers(withTypedFractions(withoutLooseBraces(typedLine(line))));
  return replacements.reduce(
    (result, [written, typed]) => result.replace(written, typed),
    withPlainOperators(text),
  );
}
