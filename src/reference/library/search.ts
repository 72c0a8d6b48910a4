import { searchableText, searchWithWordings, tellingWords } from "../../ui/services/questions.ts";
import { type LabKey, labText } from "../strings/labText.ts";
import type { LabDef, ToolkitDef } from "./entries.tsx";
import { libraryItems } from "./findItem.ts";
import type { LibraryItem } from "./item.ts";
import { LABS } from "./labs.ts";
import { TOOLKITS } from "./toolkits.ts";

/** Whether every word of the query occurs in what is said about an entry, in the language on show. */
function matches(query: string, id: string, texts: readonly LabKey[]): boolean {
  const words = tellingWords(searchableText(query));
  const said = searchableText([id, ...texts.map((key) => labText(key))].join(" "));
  return words.every((word) => said.includes(word));
}

export function matchesItem({ id, name, note, formulas }: LibraryItem, query: string): boolean {
  return matches(query, id, [name, note, ...formulas.map(({ label }) => label)]);
}

export function matchesEntry({ id, name, note, tags }: ToolkitDef | LabDef, query: string): boolean {
  return matches(query, id, [name, note, tags]);
}

function idsFor(query: string): string[] {
  const entries = [...LABS, ...TOOLKITS].filter((entry) => matchesEntry(entry, query));
  const items = libraryItems.filter((item) => matchesItem(item, query));
  return [...entries, ...items].map(({ id }) => id);
}

/** The ids that a search finds. Where the library knows no "exponent rules" or "Potenzgesetze", it has one of them. */
export function searchLibrary(query: string): ReadonlySet<string> {
  const found = searchWithWordings(query, idsFor);
  if (found.length > 0) return new Set(found);
  return new Set(searchWithWordings(query.replace(/(\p{L}{4})[es](?!\p{L})/giu, "$1"), idsFor));
}
