import { fetchFilesAnew } from "../ui/services/filesAnew.ts";
import { sectionText } from "./manualText.ts";
import type { Manual, ManualChapter, ManualSection } from "./records.ts";
import {
  bestMatches,
  normalizeSearchText,
  scoreTokens,
  searchWords,
  splitWords,
} from "./search/searchText.ts";

const modules: Readonly<Record<string, () => Promise<Manual>>> = import.meta.glob<Manual>(
  "./manual/*/index.ts",
  { import: "default" },
);

const loaderOf = (model: string) => modules[`./manual/${model}/index.ts`];

export function hasManual(model: string): boolean {
  return loaderOf(model) !== undefined;
}

const manuals = new Map<string, Promise<Manual | undefined>>();
const failedModels = new Set<string>();

/** Nothing when the model has no manual or it can't be fetched; then the next call tries again. */
export function loadManual(model: string): Promise<Manual | undefined> {
  const known = manuals.get(model);
  if (known) return known;
  const load = loaderOf(model);
  const prepared = failedModels.has(model) ? fetchFilesAnew() : Promise.resolve();
  const manual = prepared
    .then(() => load?.())
    .catch(() => {
      failedModels.add(model);
      manuals.delete(model);
      return undefined;
    });
  manuals.set(model, manual);
  return manual;
}

/** A section with everything that a search looks at. */
export interface IndexedSection {
  readonly chapter: ManualChapter;
  readonly section: ManualSection;
  /** "3.2": the second section of the third chapter. */
  readonly number: string;
  /** Title, chapter and texts, normalised. */
  readonly text: string;
  readonly title: string;
  readonly words: {
    readonly title: readonly string[];
    readonly chapter: readonly string[];
    readonly text: readonly string[];
  };
}

const indexes = new WeakMap<Manual, readonly IndexedSection[]>();

/** Making the texts of a whole manual out takes a while, so it happens once. */
export function manualIndex(model: string, manual: Manual): readonly IndexedSection[] {
  const known = indexes.get(manual);
  if (known) return known;
  const index = manual.chapters.flatMap((chapter, chapterPlace) =>
    chapter.sections.map((section, place): IndexedSection => {
      const title = normalizeSearchText(section.title);
      const chapterTitle = normalizeSearchText(chapter.title);
      const text = normalizeSearchText(sectionText(model, section));
      return {
        chapter,
        section,
        number: `${chapterPlace + 1}.${place + 1}`,
        text: `${title} ${chapterTitle} ${text}`,
        title,
        words: {
          title: splitWords(title),
          chapter: splitWords(chapterTitle),
          text: [...new Set(splitWords(text))],
        },
      };
    }),
  );
  indexes.set(manual, index);
  return index;
}

export function sectionScore({ words }: IndexedSection, wanted: readonly string[]): number {
  return scoreTokens(wanted, words.title, words.chapter, words.text);
}

/** The sections that fit a question best. */
export function searchManual(model: string, manual: Manual, query: string): IndexedSection[] {
  const wanted = searchWords(query);
  if (wanted.length === 0) return [];
  return bestMatches(manualIndex(model, manual), (section) => sectionScore(section, wanted), 6);
}

/** The sections that hold every word, those with all of them in the title first. */
export function findSections(model: string, manual: Manual, words: readonly string[]): IndexedSection[] {
  const holds = (text: string) => words.every((word) => text.includes(word));
  const found = manualIndex(model, manual).filter(({ text }) => holds(text));
  return [...found.filter(({ title }) => holds(title)), ...found.filter(({ title }) => !holds(title))].slice(
    0,
    30,
  );
}
