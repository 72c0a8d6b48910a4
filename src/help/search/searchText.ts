/** Everything but letters, digits and a few signs that people search for. */
const separators = /[^\p{L}\p{N}√π∫σμ%°²³⁻¹]+/gu;

/** Lower case without accents, single blanks between the words. */
export function normalizeSearchText(text: string): string {
  return text
    .toLowerCase()
    .normalize("NFKD")
    .replace(/[\u0300-\u036f]/g, "")
    .replace(separators, " ")
    .trim();
}

export function splitWords(text: string): string[] {
  return text.split(" ").filter((word) => word !== "");
}

export const searchWords = (text: string): string[] => splitWords(normalizeSearchText(text));

/** One character added, left out or replaced. Two swapped neighbours are two edits. */
function withinOneEdit(a: string, b: string): boolean {
  if (Math.abs(a.length - b.length) > 1) return false;
  let [i, j, edits] = [0, 0, 0];
  while (i < a.length && j < b.length) {
    if (a[i] === b[j]) {
      i++;
      j++;
      continue;
    }
    edits++;
    if (edits > 1) return false;
    if (a.length >= b.length) i++;
    if (b.length >= a.length) j++;
  }
  return edits + (a.length - i) + (b.length - j) <= 1;
}

function matchValue(query: string, word: string): number {
  if (word === query) return 4;
  if (word.startsWith(query)) return 3;
  if (query.length >= 3 && word.includes(query)) return 2;
  if (query.length < 4) return 0;
  return withinOneEdit(query, word) || withinOneEdit(query, word.slice(0, query.length)) ? 1 : 0;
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
  const scores = query.map((wanted) =>
    Math.max(best(wanted, title, 3), best(wanted, extra, 2), best(wanted, summary, 1)),
  );
  return scores.includes(0) ? 0 : scores.reduce((sum, score) => sum + score, 0);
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
