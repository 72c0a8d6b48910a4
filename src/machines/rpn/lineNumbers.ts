/** Marked as in "4:", "4▸" or "4-", or bare. In 004-36 the display shows a key code behind it. */
const LINE_NUMBER = /^(\d{1,4})(?:(\s*[:▸]|-(?=\s))|(?=\s)|-(?=\d))\s*(?=\S)/;
const PADDED = /^0\d/;
/** The frame of a listing has no number. */
const FRAME = /^(\{.*\}|\.?END\.?)?$/;

interface NumberedLines {
  readonly lines: readonly string[];
  readonly areNumbered: boolean;
}

/**
 * The lines of a listing without the numbers before them. A bare number counts lines when one of them is written as 01,
 * or when every line has one, as 1, 2 and so on; the 12 of "12 ×" belongs to the program.
 */
export function withoutLineNumbers(lines: readonly string[]): NumberedLines {
  const counted = lines.filter((line) => !FRAME.test(line)).map((line) => LINE_NUMBER.exec(line));
  const [first, second] = counted.map((found) => Number(found?.[1]));
  const countUp = first !== undefined && second === first + 1 && counted.every((found) => found !== null);
  const areNumbered = countUp || counted.some((found) => PADDED.test(found?.[1] ?? ""));
  return {
    lines: lines.map((line) =>
      line.replace(LINE_NUMBER, (found, _, mark) => (areNumbered || mark ? "" : found)),
    ),
    areNumbered,
  };
}
