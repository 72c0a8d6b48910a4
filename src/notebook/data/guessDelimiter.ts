import { countDelimiter } from "../../base/delimitedRows.ts";
import { decimalLine, thousandsLine } from "./dataNumber.ts";

/** The first one wins a tie. */
const delimiters = ["\t", ",", ";", "|"] as const;
export type Delimiter = (typeof delimiters)[number];

const sampledLines = 8;

export const writtenLines = (text: string): string[] =>
  text.split(/\r?\n/).filter((line) => line.trim() !== "");

/** Whether the text is one column, with commas in some of its numbers. Commas between columns stand in all lines. */
function isCommaColumn(text: string): boolean {
  const lines = writtenLines(text);
  const withComma = lines.filter((line) => line.includes(","));
  const isIn = (number: RegExp) => withComma.every((line) => number.test(line));
  return (
    withComma.length > 0 && withComma.length < lines.length && (isIn(decimalLine) || isIn(thousandsLine))
  );
}

/** The delimiter that the first line holds most of, above all one that every line holds equally often. */
export function guessCsvDelimiter(text: string): Delimiter {
  if (isCommaColumn(text)) return "\t";
  const lines = writtenLines(text).slice(0, sampledLines);
  let best: Delimiter = ",";
  let bestScore = 0;
  for (const delimiter of delimiters) {
    const [first = 0, ...later] = lines.map((line) => countDelimiter(line, delimiter));
    const score = later.every((count) => count === first) ? 10 * first : first;
    if (score > bestScore) [best, bestScore] = [delimiter, score];
  }
  return best;
}
