/**
 * Converts exponents to and from superscripts. A digit's place in this string is its value, so the
 * order must stay.
 */
const raisedDigits = "⁰¹²³⁴⁵⁶⁷⁸⁹";

/** ⁻¹² as -12. */
export const lowerDigits = (raised: string): string =>
  raised.replace(/[⁻⁰¹²³⁴-⁹]/g, (sign) => (sign === "⁻" ? "-" : `${raisedDigits.indexOf(sign)}`));

/** The exponent -12 as ⁻¹². */
export const superscriptNumber = (exponent: string): string =>
  exponent
    .replace("+", "")
    .replace("-", "⁻")
    .replace(/\d/g, (digit) => raisedDigits.charAt(Number(digit)));
