/** One blank on each side of every sign that stands between two operands: "x=-3" becomes "x = -3". */
export function spaceOperators(text: string): string {
  return text.replace(/([A-Za-z0-9πθ.)\]}²³!%°ʳ])\s*([-+−=<>≤≥≠])\s*/g, "$1 $2 ");
}
