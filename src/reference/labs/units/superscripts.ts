const raised = "⁰¹²³⁴⁵⁶⁷⁸⁹";

export const isSuperscript = (character: string): boolean => character === "⁻" || raised.includes(character);

export const toSuperscript = (digits: string): string =>
  [...digits].map((digit) => (digit === "-" ? "⁻" : raised[Number(digit)])).join("");

export const fromSuperscript = (text: string): string =>
  [...text].map((digit) => (digit === "⁻" ? "-" : raised.indexOf(digit))).join("");
