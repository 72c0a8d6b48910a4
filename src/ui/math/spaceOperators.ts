/**
 * One blank on each side of every sign that stands between two operands: "x=-3" becomes "x = -3". The sign of
 * an exponent, as in 1.5E-7, stays with it, and so does that of the second number in "3 -1", a row of a matrix.
 */
export function spaceOperators(text: string): string {
  return text.replace(/([\p{L}\p{N}\p{M}.)\]}!%°∞])(?<!ᴇ|[\d.]E)(?!\s+-\S)\s*([-+−=<>≤≥≠])\s*/gu, "$1 $2 ");
}
