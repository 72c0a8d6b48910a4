import { countDelimiter } from "../../base/delimitedRows.ts";

/** The first one wins a tie. */
const delimiters = ["\t", ",", ";", "|"] as const;
export type Delimiter = (typeof delimiters)[number];

const sampledLines = 8;

/** The delimiter that the first line holds most of, above all one that every line holds equally often. */
export function guessCsvDelimiter(text: string): Delimiter {
  const lines = text
    .split(/\r?\n/)
    .filter((line) => line.trim() !== "")
    .slice(0, sampledLines);
  let best: Delimiter = ",";
  let bestScore = 0;
  for (const delimiter of delimiters) {
    const [first = 0, ...later] = lines.map((line) => countDelimiter(line, delimiter));
    const score = later.every((count) => count === first) ? 10 * first : first;
    if (score > bestScore) [best, bestScore] = [delimiter, score];
  }
  return best;
}
