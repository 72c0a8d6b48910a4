import { withTypedFractions } from "../typed/fractions.ts";
import { withPlainSigns } from "../typed/plainSigns.ts";
import { lowerDigits } from "../typed/raisedDigits.ts";

const plainOperators: Readonly<Record<string, string>> = {
  "×": "*",
  "·": "*",
  ":": "÷",
  "−": "-",
  "⁻": "-",
  "[": "(",
  "{": "(",
  "]": ")",
  "}": ")",
  "**": "^",
  ᴇ: "E",
  // Spanish and Portuguese keyboards have it instead of the degree.
  º: "°",
  "''": '"',
};

const raised = /⁻?[⁰¹²³⁴-⁹]+(?!√)/gu;

/** The x of 3x5, 6.02x10^23, 2πx3, 2 x (3+4) and 5xln(2), and of x2 behind a result, but not of 0x1F. */
export const letterForTimes =
  /(?<=(?:^|[\d)!%°'"π²³⁰¹⁴-⁹]\|?|pi) ?)(?<!(?<![\d.])0(?=x\d*[a-f]))x(?= ?(?:[\d.(π√]|[a-z]{2}|e\^))/gi;

/** In 10c3, c may press the key of the cosine, for which nobody asks at 3°. */
const letterForChoice = /(?<=\d ?)c(?= ?\d(?![\d.]))/g;

/** A line with one sign for each thing: 3² × 2 as 3^(2)*2, log₂8 as log_2 8. */
export const plainLine = (line: string): string =>
  withPlainSigns(withTypedFractions(line))
    .replace(/[₀-₉]+/g, (digits) => `_${digits.normalize("NFKC")} `)
    .replace(raised, (digits) => `^(${lowerDigits(digits)})`)
    .replace(/\*\*|''|[×·:−⁻[\]{}ᴇº]/g, (sign) => plainOperators[sign] ?? sign)
    .replace(/(?<=\d) ?deg(?:rees)?(?= ?[\d.,]+')/gi, "°")
    .replace(letterForTimes, "*")
    .replace(letterForChoice, "C")
    .replace(/(?<=arc) (?=\p{L})/giu, "")
    .replace(/^\s*=|=\s*$/g, "")
    .trim();
