/**
 * One blank on each side of every sign that stands between two operands: "x=-3" becomes "x = -3". The sign of
 * an exponent, as in 1.5E-7, stays with it.
 */
export function spaceOperators(text: string): string {
  return text.replace(/([A-Za-z0-9πθ.)\]}²³!%°ʳ])(?<![\d.]E)\s*([-+−=<>≤≥≠])\s*/g, "$1 $2 ");
}
