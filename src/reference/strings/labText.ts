import { fillText, type LanguageTable, LanguageTables } from "../../ui/services/languageTables.ts";
import { getLanguage, type MessageParams, setLanguage } from "../../ui/services/texts.ts";
import { english } from "./english/index.ts";

export type LabKey = keyof typeof english;

/** What stands between `Start` and `End` in the keys that have both: the ids that have a text. */
export type LabKeyPart<
  Start extends string,
  End extends string = "",
  Key = LabKey,
> = Key extends `${Start}${infer Id}${End}` ? Id : never;

const tableModules = import.meta.glob<LanguageTable>("./strings.*.json", { import: "default" });

const translations = new LanguageTables(
  (code) => tableModules[`./strings.${code}.json`],
  // Applying the language once more draws every page that shows these texts again.
  (code) => code === getLanguage() && setLanguage(code),
);

/** Fetches the texts in the page's language. Never rejects. */
export const loadLabTexts = (): Promise<void> => translations.load(getLanguage());

const englishTable: LanguageTable = english;

function textOf(key: string): string {
  const code = getLanguage();
  const table = code === "en" ? undefined : translations.get(code);
  if (code !== "en" && !table) void translations.load(code);
  if (table && Object.hasOwn(table, key)) return table[key]!;
  return Object.hasOwn(englishTable, key) ? englishTable[key]! : key;
}

/** A text of the library, its labs and its toolkits; English until the language's own table is there. */
export function labText(key: LabKey, params: MessageParams = {}): string {
  return fillText(textOf(key), params, getLanguage());
}
