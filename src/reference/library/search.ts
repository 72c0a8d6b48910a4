/*
 * Finds library entries by what is said about them in the current language. A strict match wants
 * all telling words of the query; only if it finds nothing does a ranked search step in. Queries
 * about units are recognised separately and put a fitting entry in front.
 */
import { askedPart, searchableText, tellingWords } from "../../ui/services/questions.ts";
import { type Described, rankedSearch } from "../../ui/services/ranking.ts";
import { askedUnits } from "../../ui/services/unitPieces.ts";
import { type LabKey, labText } from "../strings/labText.ts";
import type { LabDef, ToolkitDef } from "./entries.tsx";
import { libraryItems } from "./findItem.ts";
import type { LibraryItem } from "./item.ts";
import { LABS } from "./labs.ts";
import { TOOLKITS } from "./toolkits.ts";

/** Whether every word of the query occurs in what is said about an entry, in the language on show. */
function matches(query: string, id: string, texts: readonly LabKey[]): boolean {
  const said = searchableText([id, ...texts.map((key) => labText(key))].join(" "));
  const words = tellingWords(askedPart(query));
  // Words match inside longer ones too. With no telling words, every() is true, so the second
  // condition lets only a blank query match everything.
  return words.every((word) => said.includes(word)) && (words.length > 0 || query.trim() === "");
}

export function matchesItem({ id, name, note, formulas }: LibraryItem, query: string): boolean {
  return matches(query, id, [name, note, ...formulas.map(({ label }) => label)]);
}

export function matchesEntry({ id, name, note, tags }: ToolkitDef | LabDef, query: string): boolean {
  return matches(query, id, [name, note, tags]);
}

/**
 * Hyphens of the id become blanks, so that its parts count as separate words.
 */
const describeItem = ({ id, name, note, formulas }: LibraryItem): Described<string> => ({
  item: id,
  title: labText(name),
  words: [id.replaceAll("-", " "), ...formulas.map(({ label }) => labText(label))].join(", "),
  summary: labText(note),
});

const describeEntry = ({ id, name, note, tags }: ToolkitDef | LabDef): Described<string> => ({
  item: id,
  title: labText(name),
  words: labText(tags),
  summary: labText(note),
});

const searchTexts = rankedSearch(0.7, () => [
  ...[...LABS, ...TOOLKITS].map(describeEntry),
  ...libraryItems.map(describeItem),
]);

/** The ids that a search finds: entries with all its words, or else those that are most about it. */
export function searchLibrary(query: string): ReadonlySet<string> {
  const entries = [...LABS, ...TOOLKITS].filter((entry) => matchesEntry(entry, query));
  const items = libraryItems.filter((item) => matchesItem(item, query));
  const found = [...entries, ...items].map(({ id }) => id);
  const asked = askedUnits(askedPart(query));
  // A conversion without strict matches skips the ranking, so "change pounds to kg" leads to the
  // units lab alone.
  const others = found.length > 0 || asked?.isConversion ? found : searchTexts(query);
  // Moles lead to the molar mass.
  const ofUnits = asked && (asked.quantities.includes("amount") ? "chemistry" : "lab-units");
  // The unit entry goes in first and thus leads the results; the set drops its second mention if
  // the search found it too.
  return new Set([...(ofUnits ? [ofUnits] : []), ...others]);
}
