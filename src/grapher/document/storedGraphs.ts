import { isNumber, isRecord, isText, storedList, storedRecord } from "../../base/checks.ts";
import { Listeners } from "../../base/listeners.ts";
import { readJson, readRaw, watchStored, writeJson, writeLater } from "../../ui/services/storage.ts";
import type { GraphDocument } from "./graphDocument.ts";
import { newGraphDoc } from "./items.ts";
import { normalizeGraphDoc } from "./normalizeGraphDoc.ts";

const CURRENT_KEY = "graph:current";
/** Where an older version's current graph stands in My graphs, if it does. */
const PLACE_KEY = "graph:savedKey";
const PLACE_TIME = "graph:savedAt";
const SAVED_KEY = "graph:saved";
const MOST_SAVED = 50;

/** An entry of "My graphs". */
export interface SavedGraph {
  readonly key: string;
  readonly title: string;
  /** Milliseconds since the epoch. */
  readonly at: number;
  readonly doc: GraphDocument;
  /** Whose work it holds, if that may still go on in a window. */
  readonly owner?: string;
}

function read(value: unknown): GraphDocument | undefined {
  try {
    return normalizeGraphDoc(value);
  } catch {
    return undefined;
  }
}

/** An entry of "My graphs" as someone has last seen it. */
export type SavedPlace = Pick<SavedGraph, "key" | "at">;

/** The list as it is stored. A newer version's graphs stand in it too, and stay until they can be read again. */
function storedEntries(): readonly unknown[] {
  return storedList(readJson(SAVED_KEY, []));
}

function savedGraphOf(value: unknown): SavedGraph | undefined {
  const { key, title, at, doc: stored, owner } = storedRecord(value);
  if (typeof key !== "string" || typeof at !== "number") return undefined;
  const doc = read(stored);
  return doc && { key, title: isText(title) ? title : "", at, doc, ...(isText(owner) && { owner }) };
}

const readableEntry = (value: unknown): SavedGraph | [] => savedGraphOf(value) ?? [];

/** The newest first. */
export function listSavedGraphs(): SavedGraph[] {
  return storedEntries().flatMap(readableEntry);
}

/** Whether something else has been saved in the place since then. */
function isTaken({ key, at }: SavedPlace): boolean {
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
export function saveGraph(key: string, doc: GraphDocument, now = Date.now(), owner?: string): SavedGraph[] {
  const before = storedEntries();
  const entry: SavedGraph = { key, title: doc.title ?? "", at: now, doc, ...(owner && { owner }) };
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

export function isEmptyGraph({ items }: GraphDocument): boolean {
  return items.every((item) => (item.type === "expr" || item.type === "note") && item.text.trim() === "");
}

/** What counts as work; a view alone doesn't. */
function workIn(document: unknown): string {
  const {
    items,
    title = "",
    settings,
    challenge = null,
  } = normalizeGraphDoc(JSON.parse(JSON.stringify(document)));
  return JSON.stringify({ items, title, settings, challenge });
}

function isSameWork(one: unknown, other: unknown): boolean {
  try {
    return workIn(one) === workIn(other);
  } catch {
    return false;
  }
}

/** A piece of work on the graph page, from its opening until another graph takes its place there. */
export interface Work {
  /** Where it stands in My graphs, as its window has last seen it. */
  readonly place: () => SavedPlace | null;
  /** Its name, by which windows know what they have put aside for each other, however it has changed since. */
  readonly owner: () => string;
}

/** The page that a graph is open on. */
export interface GraphHolder extends Work {
  /** Whether nothing would be lost with a graph. */
  readonly isSpare: (document: GraphDocument, place: SavedPlace | null) => boolean;
}

/** Where to save the work: what another window has put into its place since then would be lost. */
export function keyFor(work: Work): string {
  const own = listSavedGraphs().find(({ owner }) => owner === work.owner());
  const place = work.place();
  return own?.key ?? (place && !isTaken(place) ? place.key : newSavedGraphKey());
}

/** The entry of My graphs that holds the document, or else the key to save it under. */
export function findPlace(document: GraphDocument, work: Work): SavedGraph | string {
  const key = keyFor(work);
  const entries = listSavedGraphs();
  const own = entries.filter((entry) => entry.key === key);
  return (own.length > 0 ? own : entries).find(({ doc }) => isSameWork(doc, document)) ?? key;
}

/** Null when storage is full or forbidden. */
export function saveToList(key: string, document: GraphDocument, owner: string): SavedPlace | null {
  const entry = saveGraph(key, document, Date.now(), owner).find((saved) => saved.key === key);
  return entry && isSameWork(entry.doc, document) ? entry : null;
}

const plainHolder: GraphHolder = { place: () => null, owner: () => "", isSpare: isEmptyGraph };

/** Puts a graph into My graphs because another window's takes its place in storage. Answers where it stands there. */
function putAside(document: GraphDocument, work: Work, isSpare: GraphHolder["isSpare"]): SavedPlace | null {
  const place = work.place();
  if (isSpare(document, place)) return place;
  const found = findPlace(document, work);
  if (typeof found === "string") return saveToList(found, document, work.owner()) ?? place;
  // Another graph may have begun alike, from the same link: what follows here mustn't replace it.
  return found.owner === work.owner() || found.key === place?.key ? found : place;
}

/** The current graph as this window has last read or stored it. Another text is another window's work. */
let ownText: string | null = null;

function readText(text: string | null): GraphDocument | undefined {
  try {
    return normalizeGraphDoc(JSON.parse(text ?? "null"));
  } catch {
    return undefined;
  }
}

/** The document that was open last, or a new one. */
export function loadCurrentGraph(): GraphDocument {
  ownText = readRaw(CURRENT_KEY);
  return readText(ownText) ?? newGraphDoc();
}

/**
 * Whose work the current graph is, and its place. They stand in the graph itself: a full storage may have room for one
 * text and not for the other, and an older version's window stores no owner.
 */
function loadFacts(): Readonly<Record<string, unknown>> {
  const facts = storedRecord(readJson<unknown>(CURRENT_KEY, null));
  return "owner" in facts
    ? facts
    : { savedKey: readJson<unknown>(PLACE_KEY, null), savedAt: readJson<unknown>(PLACE_TIME, null) };
}

/** Where the document that was open last stands in My graphs. */
export function loadSavedPlace(): SavedPlace | null {
  const { savedKey: key, savedAt: at } = loadFacts();
  // A graph that can't be read has given way to a new one, which mustn't replace what was saved of it.
  if (!isText(key) || !readText(readRaw(CURRENT_KEY))) return null;
  return isNumber(at) ? { key, at } : (listSavedGraphs().find((entry) => entry.key === key) ?? null);
}

function loadOwner(): string {
  const { owner } = loadFacts();
  return isText(owner) ? owner : newSavedGraphKey();
}

/** Another graph is about to take the place of the stored one. */
function keepStoredGraph(holder: GraphHolder): void {
  const text = readRaw(CURRENT_KEY);
  if (text === null) return;
  const graph = readText(text);
  if (!graph) {
    const doc = readJson<unknown>(CURRENT_KEY, text);
    writeJson(SAVED_KEY, [{ key: newSavedGraphKey(), title: "", at: Date.now(), doc }, ...storedEntries()]);
  } else if (text !== ownText && !isSameWork(graph, readText(ownText)))
    putAside(graph, { place: loadSavedPlace, owner: loadOwner }, holder.isSpare);
}

/** Stores the document together with its owner and place, by which another window keeps it in My graphs. */
export function saveCurrentGraph(doc: GraphDocument, holder = plainHolder): void {
  writeLater(
    CURRENT_KEY,
    () => {
      keepStoredGraph(holder);
      // An older version would take the place of its own last graph for this one's.
      writeJson(PLACE_KEY, null);
      const { key, at } = holder.place() ?? {};
      ownText = JSON.stringify({ ...doc, owner: holder.owner(), savedKey: key, savedAt: at });
      return ownText;
    },
    500,
  );
}

/**
 * Calls back with the place of this window's graph in My graphs once another window's graph is the stored one. That
 * window has mostly put it there: knowing the entry, both go on in one entry each. Answers the function that ends this.
 */
export function onGraphReplaced(holder: GraphHolder, tell: (place: SavedPlace | null) => void): () => void {
  return watchStored(CURRENT_KEY, () => {
    const own = readText(ownText);
    const text = readRaw(CURRENT_KEY);
    if (own && text !== null && !isSameWork(own, readText(text))) tell(putAside(own, holder, holder.isSpare));
  });
}
