import { searchableText } from "../../ui/services/questions.ts";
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

function searchText({ titleKey, descKey, category, tags, spec }: GraphExample): string {
  const own = [translate(titleKey), translate(descKey), translate(`graphEx.cat.${category}`)];
  const texts = [...own, ...tags, ...wordsOf(tags)];
  return searchableText([...texts, ...spec.fns.map(({ expr }) => expr)].join(" "));
}

/** The examples of a category, or of all; a search looks through all of them. */
export function findExamples(
  category: GraphExampleCategory | "all",
  search: string,
): readonly GraphExample[] {
  const query = searchableText(search.trim());
  if (query !== "") return graphExamples.filter((example) => searchText(example).includes(query));
  return category === "all"
    ? graphExamples
    : graphExamples.filter((example) => example.category === category);
}
