import { readJson, writeJson, writeLater } from "../../ui/services/storage.ts";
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

/** The document that was open last, or a new one. */
export function loadCurrentGraph(): GraphDocument {
  try {
    return normalizeGraphDoc(readJson<unknown>(CURRENT_KEY, null));
  } catch {
    return newGraphDoc();
  }
}

export function saveCurrentGraph(doc: GraphDocument): void {
  writeLater(CURRENT_KEY, () => JSON.stringify(doc), 500);
}

function savedGraphOf(value: unknown): SavedGraph | undefined {
  const { key, title, at, doc } = (value ?? {}) as Partial<Record<keyof SavedGraph, unknown>>;
  if (typeof key !== "string" || typeof at !== "number") return undefined;
  try {
    return { key, title: typeof title === "string" ? title : "", at, doc: normalizeGraphDoc(doc) };
  } catch {
    return undefined;
  }
}

/** The newest first. */
export function listSavedGraphs(): SavedGraph[] {
  const stored = readJson<unknown>(SAVED_KEY, []);
  return Array.isArray(stored) ? stored.flatMap((entry) => savedGraphOf(entry) ?? []) : [];
}

/** Answers what storage holds afterwards: without the entry when there was no room for it. */
export function saveGraph(key: string, doc: GraphDocument, now = Date.now()): SavedGraph[] {
  const before = listSavedGraphs();
  const others = before.filter((entry) => entry.key !== key);
  const entry: SavedGraph = { key, title: doc.title ?? "", at: now, doc };
  const isStored = writeJson(SAVED_KEY, [entry, ...others].slice(0, MOST_SAVED));
  // An entry that goes with the page must not look saved.
  if (!isStored) writeJson(SAVED_KEY, before);
  return listSavedGraphs();
}

export function deleteSavedGraph(key: string): SavedGraph[] {
  writeJson(
    SAVED_KEY,
    listSavedGraphs().filter((entry) => entry.key !== key),
  );
  return listSavedGraphs();
}

export function newSavedGraphKey(): string {
  return `g-${Date.now().toString(36)}-${Math.floor(Math.random() * 1e6).toString(36)}`;
}
