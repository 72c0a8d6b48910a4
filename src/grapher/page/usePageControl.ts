import { useEffect, useRef, useState } from "react";
import { isCoarsePointer } from "../../ui/services/coarsePointer.ts";
import { readJson, watchStored, writeLater } from "../../ui/services/storage.ts";
import { translate } from "../../ui/services/texts.ts";
import { useStableCallback } from "../../ui/stable.ts";
import type { DocAnalysis } from "../analysis/index.ts";
import type { CanvasHandle } from "../canvas/GraphCanvas.tsx";
import type { GraphDocument } from "../document/graphDocument.ts";
import { newSavedGraphKey } from "../document/storedGraphs.ts";
import { isUnchangedBuiltIn } from "../sheets/builtInGraphs.ts";
import type { GraphWork } from "./graphWork.ts";
import { isEmptyGraph, isSameWork, keepGraph, keyOfSame, saveToList } from "./keepGraph.ts";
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
const CURRENT_KEY = "graph:current";

function storedKey(): string | null {
  const key = readJson<unknown>(SAVED_KEY, null);
  return typeof key === "string" ? key : null;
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
  const [savedKey, setSavedKey] = useState(storedKey);
  const [sheet, openSheet] = useState<SheetName | null>(null);
  // Together with the document: of two windows, one must not leave its key to the other's graph.
  useEffect(() => {
    if (parts.document) writeLater(SAVED_KEY, () => JSON.stringify(savedKey), 500);
  }, [savedKey, parts.document]);
  const giveWay = useStableCallback(() => {
    const { document } = work;
    if (isEmptyGraph(document) || isSameWork(readJson<unknown>(CURRENT_KEY, null), document)) return;
    if (savedKey !== null) keepGraph(document, savedKey);
    else if (!isUnchangedBuiltIn(document)) {
      const key = keyOfSame(document) ?? newSavedGraphKey();
      if (saveToList(key, document)) setSavedKey(key);
    }
  });
  // Another window's graph is the stored one now: without a place of its own this one would be lost.
  useEffect(() => watchStored(CURRENT_KEY, giveWay), [giveWay]);

  const open = useStableCallback((document: GraphDocument, toast?: string, key?: string) => {
    const isKept = keepGraph(work.document, savedKey, key);
    work.open(document, isKept);
    setSavedKey(key ?? null);
    openSheet(null);
    startAt(firstFocus(document, isEmptyGraph(document)));
    canvas.current?.fit(document.view);
    if (toast !== undefined) showToast(toast);
  });
  const save = useStableCallback(() => {
    const key = savedKey ?? newSavedGraphKey();
    // A full storage has said so itself.
    if (!saveToList(key, work.document)) return;
    setSavedKey(key);
    showToast(translate("grapher.menu.savedToast"));
  });
  return { ...parts, canvas, savedKey, setSavedKey, open, save, openSheet, sheet };
}
