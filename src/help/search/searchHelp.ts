import { packModelIds } from "../../packs/allPacks.ts";
import { getModelInfo } from "../../packs/registry.ts";
import { modelRefs } from "../modelRefs.ts";
import type { CourseId, Guide, ModelRef } from "../records.ts";
import { courses } from "./courses.ts";
import { allGuides } from "./guides.ts";
import { bestMatches, scoreTokens, searchWords } from "./searchText.ts";

/** What a search can find. All texts are English, whatever the interface's language. */
export interface HelpSearchEntry {
  /** "g:" and a guide's id, or "m:" and a model's. */
  readonly key: string;
  readonly title: string;
  readonly summary: string;
  readonly course?: CourseId;
  readonly words: string;
}

function guideEntry({ id, title, summary, course, tags, methods = [] }: Guide): HelpSearchEntry {
  const courseTitle = courses.find((entry) => entry.id === course)?.title ?? course;
  const models = methods.map(({ model }) => getModelInfo(model)?.name ?? "");
  return { key: `g:${id}`, title, summary, course, words: [...tags, courseTitle, ...models].join(" ") };
}

function referenceEntry({ model, overview, menus }: ModelRef): HelpSearchEntry {
  const words = ["keys", "reference", "menu", "modes", ...menus.map(({ name }) => name)];
  const title = `${getModelInfo(model)?.name ?? model} quick reference`;
  return { key: `m:${model}`, title, summary: overview, words: words.join(" ") };
}

let entries: readonly HelpSearchEntry[] | undefined;

/** All guides, then the key references of all models. */
export function helpSearchEntries(): readonly HelpSearchEntry[] {
  entries ??= [
    ...allGuides.map(guideEntry),
    ...packModelIds.flatMap((model) => {
      const reference = modelRefs.get(model);
      return reference ? [referenceEntry(reference)] : [];
    }),
  ];
  return entries;
}

interface EntryWords {
  readonly title: readonly string[];
  readonly summary: readonly string[];
  readonly extra: readonly string[];
}

/** Every letter that is typed searches everything, so its words are made out only once. */
const wordsOfEntries = new WeakMap<HelpSearchEntry, EntryWords>();

function wordsOf(entry: HelpSearchEntry): EntryWords {
  const known = wordsOfEntries.get(entry);
  if (known) return known;
  const words = {
    title: searchWords(entry.title),
    summary: searchWords(entry.summary),
    extra: searchWords(entry.words),
  };
  wordsOfEntries.set(entry, words);
  return words;
}

/** How well a guide or key reference fits the words of a question, on one scale with the sections of a manual. */
export function entryScore(entry: HelpSearchEntry, wanted: readonly string[]): number {
  const { title, summary, extra } = wordsOf(entry);
  return scoreTokens(wanted, title, summary, extra);
}

export function searchHelp(query: string, among = helpSearchEntries(), limit = 40): HelpSearchEntry[] {
  const wanted = searchWords(query);
  if (wanted.length === 0) return [];
  return bestMatches(among, (entry) => entryScore(entry, wanted), limit);
}
