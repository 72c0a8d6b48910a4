/** A typed line in the signs of a textbook. */
export function prettifyInput(text: string): string {
  return (
    text
      .replaceAll("*", "·")
      .replaceAll("<=", "≤")
      .replaceAll(">=", "≥")
      .replace(/!=|<>/g, "≠")
      .replaceAll("->", "→")
      .replace(/(?<![:=])=(?!=)/g, " = ")
      .replaceAll(":=", " ≔ ")
      .replace(/(?<=[\p{L}\p{N}_)\]'!])\s*\+\s*/gu, " + ")
      // The minus of 2e-3 belongs to the number.
      .replace(/(?<=[\p{L}\p{N}_)\]'!])(?<![\d.]e)\s*-\s*/gu, " - ")
      .replace(/\s{2,}/g, " ")
      .trim()
  );
}
