import { useEffect, useRef, useState } from "react";
import { isNumber, isText } from "../../base/checks.ts";
import { isCoarsePointer } from "../../ui/services/coarsePointer.ts";
import { readJson, watchStored, writeLater } from "../../ui/services/storage.ts";
import { translate } from "../../ui/services/texts.ts";
import { useStableCallback } from "../../ui/stable.ts";
import type { DocAnalysis } from "../analysis/index.ts";
import type { CanvasHandle } from "../canvas/GraphCanvas.tsx";
import type { GraphDocument } from "../document/graphDocument.ts";
import { hasCurrentGraph, listSavedGraphs, type SavedPlace } from "../document/storedGraphs.ts";
import { isUnchangedBuiltIn } from "../sheets/builtInGraphs.ts";
import type { GraphWork } from "./graphWork.ts";
import { findPlace, isEmptyGraph, isSameWork, keepGraph, keyFor, saveToList } from "./keepGraph.ts";
import type { PageControl, SheetName } from "./pageControl.ts";

interface PageParts {
  readonly work: GraphWork;
  readonly document: GraphDocument;
  readonly analysis: DocAnalysis;
  readonly userFns: ReadonlySet<string>;
  readonly showToast: (text: string) => void;
  /** The list begins anew, with this item in the focus. */
  readonly startAt: (focusId: string | null) => void;
}

const SAVED_KEY = "graph:savedKey";
const SAVED_AT = "graph:savedAt";
const CURRENT_KEY = "graph:current";

function storedPlace(): SavedPlace | null {
  const key = readJson<unknown>(SAVED_KEY, null);
  // A graph that can't be read has given way to a new one, which mustn't replace what was saved of it.
  if (!isText(key) || !hasCurrentGraph()) return null;
  const at = readJson<unknown>(SAVED_AT, null);
  return isNumber(at) ? { key, at } : (listSavedGraphs().find((entry) => entry.key === key) ?? null);
}

/** The line to type in at once: a phone's keyboard would cover what was opened. */
function firstFocus({ items, challenge }: GraphDocument, isEmpty: boolean): string | null {
  if (isCoarsePointer() || !(challenge || isEmpty)) return null;
  return items.find((item) => item.type === "expr" && item.text.trim() === "")?.id ?? null;
}

/** Opening and saving whole documents, and the sheets that ask for it. */
export function usePageControl(parts: PageParts): PageControl & { readonly sheet: SheetName | null } {
  const { work, showToast, startAt } = parts;
  const canvas = useRef<CanvasHandle>(null);
  const [place, setPlace] = useState(storedPlace);
  const [sheet, openSheet] = useState<SheetName | null>(null);
  const placeNow = useStableCallback(() => place);
  // Only together with the document: of two windows, one must not leave its place to the other's graph.
  useEffect(() => {
    if (!parts.document) return;
    writeLater(SAVED_KEY, () => JSON.stringify(placeNow()?.key ?? null), 500);
    writeLater(SAVED_AT, () => JSON.stringify(placeNow()?.at ?? null), 500);
  }, [parts.document, placeNow]);
  const giveWay = useStableCallback(() => {
    const { document } = work;
    if (isEmptyGraph(document) || isSameWork(readJson<unknown>(CURRENT_KEY, null), document)) return;
    if (place === null && isUnchangedBuiltIn(document)) return;
    const found = findPlace(document, place);
    const kept = typeof found === "string" ? saveToList(found, document) : found;
    if (kept) setPlace(kept);
  });
  // Another window's graph is the stored one now: without a place of its own this one would be lost.
  useEffect(() => watchStored(CURRENT_KEY, giveWay), [giveWay]);

  const open = useStableCallback((document: GraphDocument, toast?: string, next?: SavedPlace) => {
    const isKept = keepGraph(work.document, place, next?.key);
    work.open(document, isKept);
    setPlace(next ?? null);
    openSheet(null);
    startAt(firstFocus(document, isEmptyGraph(document)));
    canvas.current?.fit(document.view);
    if (toast !== undefined) showToast(toast);
  });
  const startChallenge = useStableCallback((challenge: GraphDocument) => {
    keepGraph(work.document, place);
    setPlace(null);
    work.change(challenge);
  });
  const settle = useStableCallback((next: SavedPlace | null) => {
    setPlace(next);
    work.changeQuietly({});
  });
  const save = useStableCallback(() => {
    const saved = saveToList(keyFor(place), work.document);
    // A full storage has said so itself.
    if (!saved) return;
    settle(saved);
    showToast(translate("grapher.menu.savedToast"));
  });
  return {
    ...parts,
    canvas,
    savedKey: place?.key ?? null,
    leavePlace: () => settle(null),
    open,
    startChallenge,
    save,
    openSheet,
    sheet,
  };
}
