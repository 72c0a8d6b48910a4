/**
 * Recognizes raised digits and the raised minus and turns them into plain characters; a digit's
 * place in this string is its value.
 */
const raised = "⁰¹²³⁴⁵⁶⁷⁸⁹";

export const isSuperscript = (character: string): boolean => character === "⁻" || raised.includes(character);

export const fromSuperscript = (text: string): string =>
  [...text].map((digit) => (digit === "⁻" ? "-" : raised.indexOf(digit))).join("");
