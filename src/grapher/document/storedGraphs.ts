import { isRecord, storedList, storedRecord } from "../../base/checks.ts";
import { Listeners } from "../../base/listeners.ts";
import { readJson, readRaw, writeJson, writeLater } from "../../ui/services/storage.ts";
import type { GraphDocument } from "./graphDocument.ts";
import { newGraphDoc } from "./items.ts";
import { normalizeGraphDoc } from "./normalizeGraphDoc.ts";

const CURRENT_KEY = "graph:current";
const SAVED_KEY = "graph:saved";
const MOST_SAVED = 50;

/** An entry of "My graphs". */
export interface SavedGraph {
  readonly key: string;
  readonly title: string;
  /** Milliseconds since the epoch. */
  readonly at: number;
  readonly doc: GraphDocument;
}

function read(value: unknown): GraphDocument | undefined {
  try {
    return normalizeGraphDoc(value);
  } catch {
    return undefined;
  }
}

const storedGraph = () => read(readJson<unknown>(CURRENT_KEY, null));

/** Whether a graph is open that this version can read. */
export const hasCurrentGraph = (): boolean => storedGraph() !== undefined;

/** An entry of "My graphs" as someone has last seen it. */
export type SavedPlace = Pick<SavedGraph, "key" | "at">;

/** The document that was open last, or a new one. */
export function loadCurrentGraph(): GraphDocument {
  return storedGraph() ?? newGraphDoc();
}

export function saveCurrentGraph(doc: GraphDocument): void {
  writeLater(
    CURRENT_KEY,
    () => {
      keepUnreadable();
      return JSON.stringify(doc);
    },
    500,
  );
}

/** The list as it is stored. A newer version's graphs stand in it too, and stay until they can be read again. */
function storedEntries(): readonly unknown[] {
  return storedList(readJson(SAVED_KEY, []));
}

function savedGraphOf(value: unknown): SavedGraph | undefined {
  const { key, title, at, doc: stored } = storedRecord(value);
  if (typeof key !== "string" || typeof at !== "number") return undefined;
  const doc = read(stored);
  return doc && { key, title: typeof title === "string" ? title : "", at, doc };
}

const readableEntry = (value: unknown): SavedGraph | [] => savedGraphOf(value) ?? [];

/** Another graph is about to take the place of one that can't be read. */
function keepUnreadable(): void {
  const doc = readJson<unknown>(CURRENT_KEY, readRaw(CURRENT_KEY));
  if (doc === null || read(doc)) return;
  writeJson(SAVED_KEY, [{ key: newSavedGraphKey(), title: "", at: Date.now(), doc }, ...storedEntries()]);
}

/** The newest first. */
export function listSavedGraphs(): SavedGraph[] {
  return storedEntries().flatMap(readableEntry);
}

/** Whether something else has been saved in the place since then. */
export function isTaken({ key, at }: SavedPlace): boolean {
  return storedEntries().some((entry) => isRecord(entry) && entry.key === key && entry.at !== at);
}

/** The list without the graph of this key, and with no more graphs than the given number. */
function otherEntries(entries: readonly unknown[], key: string, most: number): readonly unknown[] {
  let count = 0;
  return entries.filter((stored) => {
    const entry = savedGraphOf(stored);
    return !entry || (entry.key !== key && ++count <= most);
  });
}

const removals = new Listeners<[title: string]>();

/** Calls back when the list has no more room for a graph. Answers the function that ends this. */
export const onSavedGraphRemoved = removals.add;

/** Answers what storage holds afterwards: without the entry when there was no room for it. */
export function saveGraph(key: string, doc: GraphDocument, now = Date.now()): SavedGraph[] {
  const before = storedEntries();
  const entry: SavedGraph = { key, title: doc.title ?? "", at: now, doc };
  const others = otherEntries(before, key, MOST_SAVED - 1);
  const isStored = writeJson(SAVED_KEY, [entry, ...others]);
  // An entry that goes with the page must not look saved.
  if (!isStored) writeJson(SAVED_KEY, before);
  const removed = isStored ? before.filter((other) => !others.includes(other)).flatMap(readableEntry) : [];
  for (const graph of removed) if (graph.key !== key) removals.call(graph.title);
  return listSavedGraphs();
}

export function deleteSavedGraph(key: string): SavedGraph[] {
  writeJson(SAVED_KEY, otherEntries(storedEntries(), key, MOST_SAVED));
  return listSavedGraphs();
}

export function newSavedGraphKey(): string {
  return `g-${Date.now().toString(36)}-${Math.floor(Math.random() * 1e6).toString(36)}`;
}
