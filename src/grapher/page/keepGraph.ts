import { preferredLocale, translate } from "../../ui/services/texts.ts";
import type { GraphDocument } from "../document/graphDocument.ts";
import { normalizeGraphDoc } from "../document/normalizeGraphDoc.ts";
import {
  isTaken,
  listSavedGraphs,
  newSavedGraphKey,
  type SavedPlace,
  saveGraph,
} from "../document/storedGraphs.ts";
import { isUnchangedBuiltIn } from "../sheets/builtInGraphs.ts";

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

export function isSameWork(one: unknown, other: unknown): boolean {
  try {
    return workIn(one) === workIn(other);
  } catch {
    return false;
  }
}

/** Where to save the document: what another window has put into its place since then would be lost. */
export const keyFor = (place: SavedPlace | null): string =>
  place === null || isTaken(place) ? newSavedGraphKey() : place.key;

/** The entry of My graphs that holds the document's work, or else the key to save it under. */
export function findPlace(document: GraphDocument, place: SavedPlace | null): SavedPlace | string {
  const key = keyFor(place);
  const mayHold = (entry: SavedPlace) => key !== place?.key || entry.key === key;
  return listSavedGraphs().find((entry) => mayHold(entry) && isSameWork(entry.doc, document)) ?? key;
}

/**
 * Puts the document into My graphs before another one takes its place. False when there was something to keep and
 * no room for it, or when the saved state of the same graph takes its place: that must stay what it is.
 */
export function keepGraph(document: GraphDocument, place: SavedPlace | null, nextKey?: string): boolean {
  if (isEmptyGraph(document) || (place === null && isUnchangedBuiltIn(document))) return true;
  const found = findPlace(document, place);
  if (typeof found !== "string") return true;
  if (found === nextKey) return false;
  const date = new Date().toLocaleString(preferredLocale(), { dateStyle: "medium", timeStyle: "short" });
  const isNamed = document.title || place !== null;
  const named = isNamed ? document : { ...document, title: translate("grapher.autosaved", { date }) };
  return saveToList(found, named) !== null;
}

/** Null when storage is full or forbidden. */
export function saveToList(key: string, document: GraphDocument): SavedPlace | null {
  const entry = saveGraph(key, document).find((saved) => saved.key === key);
  return entry && isSameWork(entry.doc, document) ? entry : null;
}
