import type { RefObject } from "react";
import type { DocAnalysis } from "../analysis/index.ts";
import type { CanvasHandle } from "../canvas/GraphCanvas.tsx";
import type { GraphDocument } from "../document/graphDocument.ts";
import type { SavedPlace } from "../document/storedGraphs.ts";
import type { GraphWork } from "./graphWork.ts";

export type SheetName = "examples" | "share" | "make" | "handheld" | "menu";

/** What the page's sheets can do with it. */
export interface PageControl {
  readonly work: GraphWork;
  readonly document: GraphDocument;
  readonly analysis: DocAnalysis;
  /** The names of the document's own functions. */
  readonly userFns: ReadonlySet<string>;
  readonly canvas: RefObject<CanvasHandle | null>;
  /** The entry of My graphs that the document belongs to. */
  readonly savedKey: string | null;
  /** The entry is gone. */
  readonly leavePlace: () => void;
  /** Keeps the present document before the other one takes its place. */
  readonly open: (document: GraphDocument, toast?: string, place?: SavedPlace) => void;
  /** Keeps the present document before a challenge that was made of it takes its place; undo brings it back. */
  readonly startChallenge: (challenge: GraphDocument) => void;
  /** Into My graphs. */
  readonly save: () => void;
  readonly openSheet: (name: SheetName | null) => void;
  readonly showToast: (text: string) => void;
}

export function leaveForCalculator(): void {
  location.hash = "";
}
