import { isBoolean, isListOf, isNumber, isRecordOf, isText } from "../../../base/checks.ts";
import type { PreviewState } from "../previewMachine.ts";
import { isHistory, isIndexBelow, isNumberTable, type SavedFields } from "../savedFields.ts";
import { shownFunctions, type ZoomWindow, zoomWindows } from "./content.ts";

export type GraphingView =
  "home" | "error" | "graph" | "trace" | "calc" | "stat" | "table" | "yeq" | "window" | "mode";

/** A finished line of the home screen. */
export interface HomeEntry {
  /** The input. */
  readonly i: string;
  /** The result. */
  readonly o: string;
}

export interface GraphingState extends PreviewState {
  readonly hist: readonly HomeEntry[];
  /** The tokens of the entry line. */
  readonly entry: readonly string[];
  /** The cursor's place among them. */
  readonly cur: number;
  readonly shift: boolean;
  readonly alpha: boolean;
  readonly view: GraphingView;
  readonly deg: boolean;
  readonly vars: Readonly<Record<string, number>>;
  readonly traceCurve: number;
  readonly traceX: number;
  /** The index of the zoom window. */
  readonly zoom: number;
  /** The x of the table's first row. */
  readonly tableStart: number;
  readonly tableSel: number;
  /** The selected line of the MODE screen: 0 for radians, 1 for degrees. */
  readonly modeSel: number;
  readonly err: string;
}

export const TABLE_ROWS = 7;

export const freshGraphing: GraphingState = {
  hist: [],
  entry: [],
  cur: 0,
  shift: false,
  alpha: false,
  view: "home",
  deg: false,
  vars: {},
  traceCurve: 0,
  traceX: 1.2,
  zoom: 0,
  tableStart: -3,
  tableSel: 0,
  modeSel: 0,
  err: "",
  history: [],
};

export const savedGraphing: SavedFields<GraphingState> = {
  hist: isListOf(isRecordOf<HomeEntry>({ i: isText, o: isText })),
  entry: isListOf(isText),
  cur: isIndexBelow(Number.POSITIVE_INFINITY),
  deg: isBoolean,
  vars: isNumberTable,
  traceCurve: isIndexBelow(shownFunctions.length),
  traceX: isNumber,
  zoom: isIndexBelow(zoomWindows.length),
  tableStart: isNumber,
  tableSel: isIndexBelow(TABLE_ROWS),
  modeSel: isIndexBelow(2),
  history: isHistory,
};

export function windowOf({ zoom }: GraphingState): ZoomWindow {
  return zoomWindows[zoom]!;
}
