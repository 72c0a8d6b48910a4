import { useEffect, useReducer } from "react";
import { getModelInfo } from "../packs/registry.ts";
import { type LanguageTable, LanguageTables } from "../ui/services/languageTables.ts";
import { getLanguage, hasMessage, translate, useLanguage } from "../ui/services/texts.ts";
import type { Course, Guide, GuideTranslationTable } from "./records.ts";

const files: Readonly<Record<string, () => Promise<GuideTranslationTable>>> =
  import.meta.glob<GuideTranslationTable>("./content/i18n/*.json", { import: "default" });

function tableLoader(code: string): (() => Promise<LanguageTable>) | undefined {
  const load = files[`./content/i18n/${code}.json`];
  if (!load) return undefined;
  return async () => {
    const guides = Object.entries(await load());
    return Object.fromEntries(
      guides.flatMap(([id, { t, s, w }]) => [
        [`${id}.title`, t],
        [`${id}.summary`, s],
        [`${id}.words`, w],
      ]),
    );
  };
}

/** Titles, summaries and search words of the guides; English ones stand in the guides themselves. */
const tables = new LanguageTables(tableLoader, () => {});

/** True when the language's texts have just arrived. */
export async function loadGuideTranslations(code = getLanguage()): Promise<boolean> {
  if (tables.get(code)) return false;
  await tables.load(code);
  return tables.get(code) !== undefined;
}

/** Draws the component again when the guides' titles have come in the interface's language. */
export function useGuideTranslations(): void {
  const language = useLanguage();
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    loadGuideTranslations(language).then((isNew) => isNew && redraw());
  }, [language]);
}

export function guideTitle(guide: Guide, code = getLanguage()): string {
  return tables.get(code)?.[`${guide.id}.title`] ?? guide.title;
}

export function guideSummary(guide: Guide, code = getLanguage()): string {
  return tables.get(code)?.[`${guide.id}.summary`] ?? guide.summary;
}

/** What else people call what the guide is about, parted by commas. Never shown. */
export function guideWords(guide: Guide, code = getLanguage()): string {
  return tables.get(code)?.[`${guide.id}.words`] ?? guide.tags.join(", ");
}

function textOr(key: string, fallback: string): string {
  return hasMessage(key) ? translate(key) : fallback;
}

export function courseTitle({ id, title }: Course): string {
  return textOr(`help.course.${id}`, title);
}

export function courseBlurb({ id, blurb }: Course): string {
  return textOr(`help.course.${id}.blurb`, blurb);
}

/** The way to show first: the model's own, else one of a related model, else the first. */
export function pickMethodIndex({ methods = [] }: Guide, model: string): number {
  const own = methods.findIndex((method) => method.model === model);
  if (own >= 0) return own;
  const family = getModelInfo(model)?.family;
  return Math.max(
    0,
    methods.findIndex((method) => getModelInfo(method.model)?.family === family),
  );
}
