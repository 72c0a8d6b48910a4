import { searchableText } from "../../ui/services/questions.ts";
import { isOneLetterOff } from "../../ui/services/ranking.ts";

/** Everything but letters, digits and a few signs that people search for. */
const separators = /[^\p{L}\p{N}√∫%°]+/gu;

/** Lower case without accents, single blanks between the words. */
export const normalizeSearchText = (text: string): string =>
  searchableText(text).replace(separators, " ").trim();

export function splitWords(text: string): string[] {
  return text.split(" ").filter((word) => word !== "");
}

export const searchWords = (text: string): string[] => splitWords(normalizeSearchText(text));

function matchValue(query: string, word: string): number {
  if (word === query) return 4;
  if (word.startsWith(query)) return 3;
  if (query.length >= 3 && word.includes(query)) return 2;
  if (query.length < 4) return 0;
  return isOneLetterOff(query, word) || isOneLetterOff(query, word.slice(0, query.length)) ? 1 : 0;
}

/** How well the words of a search fit: 0 as soon as one of them is nowhere to be found. */
export function scoreTokens(
  query: readonly string[],
  title: readonly string[],
  summary: readonly string[],
  extra: readonly string[],
): number {
  const best = (wanted: string, words: readonly string[], weight: number) =>
    words.reduce((found, word) => Math.max(found, weight * matchValue(wanted, word)), 0);
  let sum = 0;
  for (const wanted of query) {
    const score = Math.max(best(wanted, title, 3), best(wanted, extra, 2), best(wanted, summary, 1));
    if (score === 0) return 0;
    sum += score;
  }
  return sum;
}

/** The best first; equally good ones stay in their order. */
export function bestMatches<T>(items: readonly T[], score: (item: T) => number, limit: number): T[] {
  return items
    .map((item) => ({ item, score: score(item) }))
    .filter((match) => match.score > 0)
    .sort((a, b) => b.score - a.score)
    .slice(0, limit)
    .map(({ item }) => item);
}
