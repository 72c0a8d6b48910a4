import { searchableText } from "../../ui/services/languageTables.ts";
import { type LabKey, labText } from "../strings/labText.ts";
import type { LabDef, ToolkitDef } from "./entries.tsx";
import type { LibraryItem } from "./item.ts";

/** "Volume of a cylinder" asks for two things: the articles and prepositions of several languages say nothing. */
const littleWords: ReadonlySet<string> = new Set(
  [
    "a an of the",
    "der die das des ein eine eines einer von",
    "de du des la le les un une d'un d'une d’un d’une",
    "del el una",
    "di della un una uno",
    "do da um uma",
    "का की के",
    "của",
  ].flatMap((words) => words.split(" ")),
);

/** East Asian languages join theirs to the word before: 圆的面积, 円の面積, 원의 넓이. */
const betweenWords = /\s+|[的の]|의(?=\s)/;

/** Whether every word of the query occurs in what is said about an entry, in the language on show. */
function matches(query: string, id: string, texts: readonly LabKey[]): boolean {
  const words = searchableText(query)
    .split(betweenWords)
    .filter((word) => word !== "" && !littleWords.has(word));
  const said = searchableText([id, ...texts.map((key) => labText(key))].join(" "));
  return words.every((word) => said.includes(word));
}

export function matchesItem({ id, name, note, formulas }: LibraryItem, query: string): boolean {
  return matches(query, id, [name, note, ...formulas.map(({ label }) => label)]);
}

export function matchesEntry({ id, name, note, tags }: ToolkitDef | LabDef, query: string): boolean {
  return matches(query, id, [name, note, tags]);
}
