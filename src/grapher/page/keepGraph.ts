import { preferredLocale, translate } from "../../ui/services/texts.ts";
import type { GraphDocument } from "../document/graphDocument.ts";
import { findPlace, isEmptyGraph, type SavedPlace, saveToList, type Work } from "../document/storedGraphs.ts";
import { isUnchangedBuiltIn } from "../sheets/builtInGraphs.ts";

/** Whether nothing would be lost with the document. */
export const isSpare = (document: GraphDocument, place: SavedPlace | null): boolean =>
  isEmptyGraph(document) || (place === null && isUnchangedBuiltIn(document));

/**
 * Puts the document into My graphs before another one takes its place. False when there was something to keep and
 * no room for it, or when the saved state of the same graph takes its place: that must stay what it is.
 */
export function keepGraph(document: GraphDocument, work: Work, nextKey?: string): boolean {
  const place = work.place();
  if (isSpare(document, place)) return true;
  const found = findPlace(document, work);
  if (typeof found !== "string") return true;
  if (found === nextKey) return false;
  const date = new Date().toLocaleString(preferredLocale(), { dateStyle: "medium", timeStyle: "short" });
  const isNamed = document.title || place !== null;
  const named = isNamed ? document : { ...document, title: translate("grapher.autosaved", { date }) };
  return saveToList(found, named, work.owner()) !== null;
}
