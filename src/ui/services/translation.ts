import { useSyncExternalStore } from "react";
import { Listeners } from "../../base/listeners.ts";
import { languages } from "../../locales/languages.ts";
import { startTexts } from "../../locales/startTexts.ts";
import { fillText, type LanguageTable, LanguageTables, type MessageParams } from "./languageTables.ts";

export type { MessageParams };
export { languages };

/** A text that comes with the calculator page. `texts.ts` takes all others. */
export type StartMessageKey = keyof typeof startTexts;

const tableLoader = (code: string) => async (): Promise<LanguageTable> =>
  code === "en"
    ? (await import("../../locales/en.ts")).english
    : (await import("./languageFiles.ts")).fetchLanguageFile(code);

/** Until the whole table has come, English is what the calculator page starts with. */
let english: LanguageTable = startTexts;
const tables = new LanguageTables(tableLoader, (code, table) => {
  if (code === "en") completeEnglish(table);
  if (code !== current) return;
  markDocument();
  notify();
});
const listeners = new Listeners();
let current = "en";
/** A table may arrive without a change of language, so components watch this and not the code. */
let version = 0;

function notify(): void {
  version += 1;
  listeners.call();
}

/** Takes the whole English table, which also fills the gaps of every other language. */
export function completeEnglish(table: LanguageTable): void {
  if (english === table) return;
  english = table;
  notify();
}

/** The document's language is that of its text: a German voice would read English beyond recognition. */
function markDocument(): void {
  if (typeof document === "undefined") return;
  const shown = tables.get(current) && languages.find((entry) => entry.code === current);
  document.documentElement.lang = shown?.code ?? "en";
  document.documentElement.dir = shown?.rtl ? "rtl" : "ltr";
}

export function translate(key: StartMessageKey, params?: MessageParams): string {
  const table = tables.get(current) ?? english;
  const text = (Object.hasOwn(table, key) ? table[key] : undefined) ?? english[key] ?? key;
  return params ? fillText(text, params, current) : text;
}

/** Whether a text is there by now: names of keys follow after the first page. */
export function hasMessage(key: string): key is StartMessageKey {
  return Object.hasOwn(english, key);
}

export function getLanguage(): string {
  return current;
}

/** Never rejects; a failed fetch is tried again the next time. */
export function loadLanguageTable(code: string): Promise<void> {
  return tables.load(code);
}

export function setLanguage(code: string): void {
  current = languages.find((entry) => entry.code === code)?.code ?? "en";
  markDocument();
  // The rest of English waits until the first page is there.
  if (current !== "en") void loadLanguageTable(current);
  notify();
}

/** The current language; the component is drawn again when it changes or its table arrives. */
export function useLanguage(): string {
  const readVersion = () => version;
  useSyncExternalStore(listeners.add, readVersion, readVersion);
  return current;
}

export function browserLanguages(): readonly string[] {
  if (typeof navigator === "undefined") return [];
  return navigator.languages?.length ? navigator.languages : navigator.language ? [navigator.language] : [];
}

export function languageOfTag(tag: string): string | undefined {
  const lower = tag.toLowerCase();
  if (/^zh-(tw|hk|mo|hant)/.test(lower)) return "zh-Hant";
  const base = lower.split("-")[0];
  return languages.find((entry) => entry.code === base)?.code;
}

export function detectLanguage(): string {
  for (const tag of browserLanguages()) {
    const code = languageOfTag(tag);
    if (code) return code;
  }
  return "en";
}
