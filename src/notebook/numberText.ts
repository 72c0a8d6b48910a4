import { lowerDigits } from "../numeric/index.ts";
import { withTypedFractions } from "../numeric/typed/fractions.ts";
import { withPlainSigns } from "../numeric/typed/plainSigns.ts";

/** Texts in quotes, and the constants that the symbolic engine writes: xℯ is no name, as xe would be. */
const keptSigns = /("[^"\n]*"|[ℯ𝑒𝑖])/u;

/** The signs of other keyboards, word processors and typeset texts as they are typed here. */
export const withTypedSigns = (text: string): string =>
  text
    .split(keptSigns)
    .map((part, place) => (place % 2 === 1 ? part : withPlainSigns(part).replace(/[^\S\r\n\t]/g, " ")))
    .join("");

/** The symbolic engine marks a decimal number by a point, as in 2., which a reader of a notebook doesn't need. */
export const withoutBarePoints = (text: string): string => text.replace(/(?<=\d)\.(?!\d)/g, "");

const number = "[-−⁻]?(?:\\d+(?:\\.\\d*)?|\\.\\d+)(?:[Eᴇ][-−⁻+]?\\d+)?";
/** Also the row of a matrix, but not the place in L[2 3]. */
const listOfNumbers = new RegExp(
  `"[^"]*"|(\\{|(?<![\\p{L}\\p{N}_])\\[)\\s*(${number}(?:\\s+${number})+)(?=\\s*[}\\]])`,
  "gu",
);

/** {.25 ⁻.5 .75}, as calculators write a list, with the commas of a typed one. Elsewhere, blanks multiply. */
const withListCommas = (text: string): string =>
  text.replace(listOfNumbers, (found, open?: string, items = "") =>
    open === undefined ? found : open + items.split(/\s+/).join(","),
  );

/** [[1 2] and [3 4]] below it, as calculators copy a matrix, in one line. */
export const withWholeMatrices = (source: string): string =>
  source.replace(/\[(?:\s*\[[^[\]\n]*\])+\s*\]/g, (matrix) => matrix.replace(/\s*\n\s*/g, ""));

/**
 * A raised minus with the operand before it and the exponent behind it. Texts in quotes and the words between conditions
 * are passed over; x⁻¹ is read as it is.
 */
const raisedMinus =
  /"[^"]*"|\b(?:and|or|xor|not)\b|([\p{L}\d²³.)\]}!]\s*)?⁻(?!¹(?![⁰¹²³⁴-⁹]))([⁰¹²³⁴-⁹]*)/giu;

/** ⁻5 and 10⁻¹² as the parser reads them. On calculators the raised minus is a sign: 5⁻2 is −10. */
const withPlainMinus = (text: string): string =>
  text.replace(raisedMinus, (found: string, operand = "", exponent?: string) => {
    if (exponent === undefined) return found;
    if (exponent !== "") return `${operand}^(-${lowerDigits(exponent)})`;
    const isFactor = operand !== "" && !/[Eᴇ]$/.test(operand);
    return isFactor ? `${operand.trimEnd()}*-` : `${operand}-`;
  });

/** 2¾, and numbers and lists of them as calculators write both, as the parser reads them. */
export const withTypedNumbers = (text: string): string =>
  withPlainMinus(withListCommas(withTypedFractions(text)));
