import { isNumber, isRecord, isText, storedList } from "../../base/checks.ts";
import { Listeners } from "../../base/listeners.ts";
import { readJson, writeJson } from "../../ui/services/storage.ts";
import type { NotebookDoc } from "./notebook.ts";
import { parseNotebook, serializeNotebook } from "./notebookFile.ts";
import { isUnchangedSample } from "./samples.ts";

const RECENT_KEY = "notebook:recent";
const MOST_RECENT = 50;
/**
 * Characters in all of them: a browser stores about five million. In a full storage, the notebook that gives way to
 * another one would be lost.
 */
const MOST_TEXT = 2_500_000;

/** A notebook that was open before. */
export interface RecentEntry {
  /** The notebook's key. */
  readonly key: string;
  readonly title: string;
  /** Milliseconds since the epoch. */
  readonly at: number;
  /** The notebook as its file holds it. */
  readonly text: string;
}

/** Earlier versions stored this English word for a missing title. */
const OLD_UNTITLED = "Untitled";

function recentEntryOf(stored: unknown): RecentEntry[] {
  if (!isRecord(stored) || !isText(stored.text)) return [];
  const { key, title, at, text } = stored;
  return [
    {
      key: isText(key) ? key : "",
      title: isText(title) && title !== OLD_UNTITLED ? title : "",
      at: isNumber(at) ? at : 0,
      text,
    },
  ];
}

/** The newest first. */
export function readRecentNotebooks(): readonly RecentEntry[] {
  return storedList(readJson(RECENT_KEY, [])).flatMap(recentEntryOf).slice(0, MOST_RECENT);
}

const removals = new Listeners<[title: string]>();

/** Calls back when the list has no more room for a notebook. Answers the function that ends this. */
export const onRecentRemoved = removals.add;

function store(entries: readonly RecentEntry[]): void {
  let length = 0;
  const kept = entries.slice(0, MOST_RECENT).filter(({ text }, place) => {
    length += text.length;
    return place === 0 || length <= MOST_TEXT;
  });
  writeJson(RECENT_KEY, kept);
  for (const entry of entries) if (!kept.includes(entry)) removals.call(entry.title);
}

/** What a notebook without a title is recognised by: its first words, without the sign of a heading or a comment. */
export function firstLineOf({ text }: RecentEntry): string {
  try {
    const first = parseNotebook(text).cells.find(({ src }) => /[^\s#/]/.test(src));
    return /[^\s#/].{0,80}/u.exec(first?.src ?? "")?.[0].trim() ?? "";
  } catch {
    return "";
  }
}

const withoutKey = (key: string): RecentEntry[] => readRecentNotebooks().filter((entry) => entry.key !== key);

/** Puts the notebook first, unless it is an example that can be opened again at any time. */
export function pushRecentNotebook(key: string, notebook: NotebookDoc): void {
  if (isUnchangedSample(notebook)) return;
  const entry = { key, title: notebook.title.trim(), at: Date.now(), text: serializeNotebook(notebook) };
  store([entry, ...withoutKey(key)]);
}

export function dropRecentNotebook(key: string): void {
  store(withoutKey(key));
}
