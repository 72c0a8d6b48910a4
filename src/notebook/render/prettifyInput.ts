/** A typed line in the signs of a textbook. */
export function prettifyInput(text: string): string {
  return (
    text
      .replaceAll("*", "·")
      .replaceAll("<=", "≤")
      .replaceAll(">=", "≥")
      .replace(/!=|<>/g, "≠")
      .replaceAll("->", "→")
      // The root is that of the number alone.
      .replace(/(√\d+(?:\.\d+)?)(?=\p{L})/gu, "$1 ")
      .replace(/(?<![:=])=(?!=)/g, " = ")
      .replaceAll(":=", " ≔ ")
      // The signs of 2E-3 and 2E+3 belong to the number.
      .replace(/(?<=[\p{L}\p{N}_)}\]'!%°])(?<![\d.][Eᴇ])\s*\+\s*/gu, " + ")
      .replace(/(?<=[\p{L}\p{N}_)}\]'!%°])(?<![\d.][eEᴇ])\s*-\s*/gu, " - ")
      .replace(/\s{2,}/g, " ")
      .trim()
  );
}
