import { countDelimiter } from "../../base/delimitedRows.ts";

/** The first one wins a tie. */
const delimiters = ["\t", ",", ";", "|"] as const;
export type Delimiter = (typeof delimiters)[number];

const sampledLines = 8;

const writtenLines = (text: string): string[] => text.split(/\r?\n/).filter((line) => line.trim() !== "");

/** Whether the text is one column, with some of its numbers written as 7,5. Commas between columns stand in all lines. */
export function isDecimalColumn(text: string): boolean {
  const lines = writtenLines(text);
  const withComma = lines.filter((line) => line.includes(","));
  const isWhole = withComma.every((line) => /^\s*[-+−⁻]?\d+,\d+\s*%?\s*$/.test(line));
  return withComma.length > 0 && withComma.length < lines.length && isWhole;
}

/** The delimiter that the first line holds most of, above all one that every line holds equally often. */
export function guessCsvDelimiter(text: string): Delimiter {
  if (isDecimalColumn(text)) return "\t";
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
