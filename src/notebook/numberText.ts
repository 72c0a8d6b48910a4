/** The symbolic engine marks a decimal number by a point, as in 2., which a reader of a notebook doesn't need. */
export const withoutBarePoints = (text: string): string => text.replace(/(?<=\d)\.(?!\d)/g, "");

const number = "[-−⁻]?(?:\\d+(?:\\.\\d*)?|\\.\\d+)(?:[Eᴇ][-−⁻+]?\\d+)?";
const listOfNumbers = new RegExp(`"[^"]*"|\\{\\s*(${number}(?:\\s+${number})+)\\s*\\}`, "g");

/** {.25 ⁻.5 .75}, as calculators write a list, with the commas of a typed one. Elsewhere, blanks multiply. */
export const withListCommas = (text: string): string =>
  text.replace(listOfNumbers, (found, items?: string) =>
    items === undefined ? found : `{${items.split(/\s+/).join(",")}}`,
  );

const raisedDigits = "⁰¹²³⁴⁵⁶⁷⁸⁹";
/** A text in quotes, or a raised minus with the operand before it and the exponent behind it. x⁻¹ is read as it is. */
const raisedMinus = /"[^"]*"|([\p{L}\d.)\]}!]\s*)?⁻(?!¹(?![⁰¹²³⁴-⁹]))([⁰¹²³⁴-⁹]*)/gu;

/** ⁻5 and 10⁻¹² as the parser reads them. On calculators the raised minus is a sign: 5⁻2 is −10. */
export const withPlainMinus = (text: string): string =>
  text.replace(raisedMinus, (found: string, operand = "", exponent?: string) => {
    if (exponent === undefined) return found;
    const digits = [...exponent].map((digit) => raisedDigits.indexOf(digit)).join("");
    if (digits !== "") return `${operand}^(-${digits})`;
    const isFactor = operand !== "" && !/[Eᴇ]$/.test(operand);
    return `${operand}${isFactor ? "*" : ""}-`;
  });
