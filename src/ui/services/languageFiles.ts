import { languages } from "../../locales/languages.ts";
import type { LanguageTable } from "./languageTables.ts";

/** The other languages' texts. Their list comes only when a language is chosen: English starts without it. */
const files = import.meta.glob<LanguageTable>("../../locales/*.json", { import: "default" });

const fileOf = (code: string) => files[`../../locales/${code}.json`];

export async function fetchLanguageFile(code: string): Promise<LanguageTable> {
  const fetchFile = fileOf(code);
  if (!fetchFile) throw new Error(`There are no texts in the language ${code}`);
  return fetchFile();
}

/** The languages that have texts. A table added to the folder is offered without another change. */
export const offeredLanguages = languages.filter(({ code }) => code === "en" || fileOf(code) !== undefined);
