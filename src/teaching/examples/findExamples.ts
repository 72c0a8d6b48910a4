import { searchableText } from "../../ui/services/languageTables.ts";
import { translate } from "../../ui/services/texts.ts";
import { type GraphExample, type GraphExampleCategory, graphExamples } from "./graphExamples.ts";

function searchText({ titleKey, descKey, category, tags, spec }: GraphExample): string {
  const texts = [translate(titleKey), translate(descKey), translate(`graphEx.cat.${category}`), ...tags];
  return searchableText([...texts, ...spec.fns.map(({ expr }) => expr)].join(" "));
}

/** The examples of a category, or of all; a search looks through all of them. */
export function findExamples(
  category: GraphExampleCategory | "all",
  search: string,
): readonly GraphExample[] {
  const query = search.trim().toLowerCase();
  if (query !== "") return graphExamples.filter((example) => searchText(example).includes(query));
  return category === "all"
    ? graphExamples
    : graphExamples.filter((example) => example.category === category);
}
