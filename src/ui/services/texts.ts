import { english, type MessageKey } from "../../locales/en.ts";
import type { Language } from "../../locales/languages.ts";
import type { MessageParams } from "./languageTables.ts";
import {
  browserLanguages,
  completeEnglish,
  getLanguage,
  languageOfTag,
  languages,
  translate as translateAnyKey,
} from "./translation.ts";

/*
 * What `translation.ts` offers, for every text. A part that imports this can't load without its texts. The calculator
 * page starts before they are there: it imports `translation.ts`, which takes only the keys of `startTexts`.
 */

completeEnglish(english);

export * from "./translation.ts";
export type { MessageKey };

export const translate = translateAnyKey as (key: MessageKey, params?: MessageParams) => string;

/** The marks that the page itself puts between translated texts. */
export function punctuation(): Required<Pick<Language, "colon" | "fullStop" | "arrow">> {
  const own = languages.find(({ code }) => code === getLanguage());
  return { colon: own?.colon ?? ": ", fullStop: own?.fullStop ?? ".", arrow: own?.arrow ?? " → " };
}

/** The browser's own locale tag for the interface language, so that numbers and dates follow the region. */
export function preferredLocale(tags: readonly unknown[] = browserLanguages()): string {
  const match = tags.find(
    (tag) => typeof tag === "string" && tag !== "" && languageOfTag(tag) === getLanguage(),
  );
  const tag = (match as string | undefined) ?? getLanguage();
  // Egypt has digits of its own, but all other texts of an Arabic page have 0–9.
  return tag.startsWith("ar") ? tag.replace(/-u-.*|$/, "-u-nu-latn") : tag;
}
