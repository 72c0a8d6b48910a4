import { askedPart, searchableText } from "../../ui/services/questions.ts";
import { rankedSearch } from "../../ui/services/ranking.ts";
import { type MessageKey, translate } from "../../ui/services/texts.ts";
import { type GraphExample, type GraphExampleCategory, graphExamples } from "./graphExamples.ts";

type WordIn<Key> = Key extends `graphEx.word.${infer Word}` ? Word : never;

/** Of the English search words, those that every language has a text for. */
const translatedWords: readonly WordIn<MessageKey>[] = [
  "parabola",
  "zeros",
  "sine",
  "domain",
  "hyperbola",
  "asymptote",
  "period",
  "inverse-function",
  "derivative",
  "integral",
  "bell-curve",
  "radius",
  "slope",
  "system-of-equations",
  "minimum",
  "discriminant",
];

function wordsOf(tags: readonly string[]): string[] {
  const isTagged = (word: string) => tags.some((tag) => tag.includes(word.replaceAll("-", " ")));
  return translatedWords.filter(isTagged).map((word) => translate(`graphEx.word.${word}`));
}

const describe = (item: GraphExample) => ({
  item,
  title: translate(item.titleKey),
  words: [...item.tags, ...wordsOf(item.tags)].join(", "),
  summary: translate(item.descKey),
  subject: translate(`graphEx.cat.${item.category}`),
});

const searchTexts = rankedSearch(0.7, () => graphExamples.map(describe));

function searchText(example: GraphExample): string {
  const { title, summary, subject, words } = describe(example);
  const texts = [title, summary, subject, words.replaceAll(",", "")];
  return searchableText([...texts, ...example.spec.fns.map(({ expr }) => expr)].join(" "));
}

/**
 * The examples of a category, or of all. A search looks through all of them: for the text as it is typed, also in their
 * expressions, or else for what it is about.
 */
export function findExamples(
  category: GraphExampleCategory | "all",
  search: string,
): readonly GraphExample[] {
  const query = searchableText(askedPart(search.trim()));
  if (query !== "") {
    const found = graphExamples.filter((example) => searchText(example).includes(query));
    if (found.length > 0) return found;
    const about = new Set(searchTexts(query));
    return graphExamples.filter((example) => about.has(example));
  }
  return category === "all"
    ? graphExamples
    : graphExamples.filter((example) => example.category === category);
}
