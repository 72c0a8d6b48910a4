import { preferredLocale, translate } from "../../ui/services/texts.ts";
import type { GraphDocument } from "../document/graphDocument.ts";
import { normalizeGraphDoc } from "../document/normalizeGraphDoc.ts";
import { listSavedGraphs, newSavedGraphKey, saveGraph } from "../document/storedGraphs.ts";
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

/** The entry of My graphs that holds the same work. */
export function keyOfSame(document: GraphDocument): string | undefined {
  return listSavedGraphs().find((entry) => isSameWork(entry.doc, document))?.key;
}

/**
 * Puts the document into My graphs before another one takes its place. False when there was something to keep and
 * no room for it, or when the saved state of the same graph takes its place: that must stay what it is.
 */
export function keepGraph(document: GraphDocument, savedKey: string | null, nextKey?: string): boolean {
  if (isEmptyGraph(document)) return true;
  if (savedKey === null) {
    if (isUnchangedBuiltIn(document) || keyOfSame(document)) return true;
    const date = new Date().toLocaleString(preferredLocale(), { dateStyle: "medium", timeStyle: "short" });
    const title = document.title || translate("grapher.autosaved", { date });
    return saveToList(newSavedGraphKey(), { ...document, title });
  }
  const saved = listSavedGraphs().find(({ key }) => key === savedKey);
  if (isSameWork(saved?.doc, document)) return true;
  return savedKey !== nextKey && saveToList(savedKey, document);
}

/** False when storage is full or forbidden. */
export function saveToList(key: string, document: GraphDocument): boolean {
  return saveGraph(key, document).some((entry) => entry.key === key && isSameWork(entry.doc, document));
}
