/**
 * A number whose digits may be parted by single blanks, its whole part captured: one to three digits, then groups of
 * three. Behind the point the shorter group is the last one.
 */
export const spacedNumber =
  /(?:([1-9]\d{0,2}(?:\p{Zs}\d{3})+(?!\d))|\d*)(?:\.(?:\d{3}\p{Zs})+\d{1,3}(?!\d))?/uy;

function match(text: string, start: number): readonly (string | undefined)[] {
  spacedNumber.lastIndex = start;
  return spacedNumber.exec(text) ?? [];
}

/**
 * The whole part of a number whose thousands are parted by blanks, as it stands in the text: "12 000" in "12 000.5x".
 * `start` is where a number begins, never inside one. `1 000 2 000` is two numbers, `2 100 5` too.
 */
export const groupedDigitsAt = (text: string, start: number): string | undefined => match(text, start)[1];

/** The same with the decimals, as far as blanks part the digits: "6.022 140 76", "12 000" in "12 000.5"; or "". */
export function spacedNumberAt(text: string, start: number): string {
  const [number = ""] = match(text, start);
  return /\s/.test(number) ? number : "";
}
