/*
 * Ties the work in progress to its place among the stored graphs and to the canvas, the list and
 * the sheets. Opening puts the present graph away before another takes its place, while saving
 * stores it and then moves the work to the place it was given. The place itself lives in `work`,
 * and this hook reads it anew at each render.
 */
import { useEffect, useRef, useState } from "react";
import { translate } from "../../ui/services/texts.ts";
import { useStableCallback } from "../../ui/stable.ts";
import type { DocAnalysis } from "../analysis/index.ts";
import type { CanvasHandle } from "../canvas/GraphCanvas.tsx";
import type { GraphDocument } from "../document/graphDocument.ts";
import { keyFor, onGraphReplaced, type SavedPlace, saveToList } from "../document/storedGraphs.ts";
import type { GraphWork } from "./graphWork.ts";
import { keepGraph } from "./keepGraph.ts";
import type { PageControl, SheetName } from "./pageControl.ts";

interface PageParts {
  readonly work: GraphWork;
  readonly document: GraphDocument;
  readonly analysis: DocAnalysis;
  readonly userFns: ReadonlySet<string>;
  readonly showToast: (text: string) => void;
  /** The list begins anew. */
  readonly startList: (document: GraphDocument) => void;
}

/** Opening and saving whole documents, and the sheets that ask for it. */
export function usePageControl(parts: PageParts): PageControl & { readonly sheet: SheetName | null } {
  const { work, showToast, startList } = parts;
  const canvas = useRef<CanvasHandle>(null);
  const { place } = work.state();
  const [sheet, openSheet] = useState<SheetName | null>(null);
  useEffect(() => onGraphReplaced(work, (next) => work.moveTo(next)), [work]);

  // `keepGraph` must come first, as it reads `work.document`, which `work.open` replaces. Its
  // answer goes along as `isKept`. The canvas may not be mounted yet, and then the fitting is left
  // out.
  const open = useStableCallback((document: GraphDocument, toast?: string, next?: SavedPlace) => {
    const isKept = keepGraph(work.document, work, next?.key);
    work.open(document, isKept, next);
    openSheet(null);
    startList(document);
    canvas.current?.fit(document.view);
    if (toast !== undefined) showToast(toast);
  });
  // Unlike `open`, this leaves the sheet, the list and the canvas as they are.
  const startChallenge = useStableCallback((challenge: GraphDocument) => {
    keepGraph(work.document, work);
    // Kept or not, undo leads back to it.
    work.open(challenge, false);
  });
  const settle = useStableCallback((next: SavedPlace | null) => {
    work.moveTo(next);
    work.changeQuietly({});
  });
  const save = useStableCallback(() => {
    // Without a saved place the work stays where it was, and no toast claims a success.
    const saved = saveToList(keyFor(work), work.document, work.owner());
    // A full storage has said so itself.
    if (!saved) return;
    settle(saved);
    showToast(translate("grapher.menu.savedToast"));
  });
  return {
    ...parts,
    canvas,
    savedKey: place?.key ?? null,
    // With no place, `savedKey` is null as well.
    leavePlace: () => settle(null),
    open,
    startChallenge,
    save,
    openSheet,
    sheet,
  };
}
