import { type CalcEnv, createEnv } from "../../numeric/index.ts";
import type { GraphCurve, GraphPoint } from "../screen.ts";
import { modelFunctions } from "./functions.ts";
import { defaultSlots, type GraphMode, type YSlot } from "./graph/slots.ts";
import { defaultWindow, type GraphWindow } from "./graph/window.ts";
import type { Token } from "./tokens.ts";

/** Every record here is replaced when it changes, never edited, so whoever keeps one has a copy. */
export interface ModeSettings {
  readonly disp: "normal" | "sci" | "eng";
  /** `float`, or the number of decimals. */
  readonly fix: "float" | number;
  readonly angle: "RAD" | "DEG";
  readonly graph: GraphMode;
  readonly connected: boolean;
  readonly complex: "real" | "a+bi" | "re^θi";
  readonly fracType: "n/d" | "Un/d";
  readonly answers: "auto" | "dec" | "frac";
  /** Regressions also report r and r² or R². */
  readonly diag: boolean;
}

export interface GraphFormat {
  readonly polarGC: boolean;
  /** Show the free cursor's coordinates. */
  readonly coord: boolean;
  readonly grid: boolean;
  readonly axes: boolean;
  readonly labels: boolean;
  /** Show the traced function's equation. */
  readonly expr: boolean;
}

export interface TableSettings {
  readonly start: number;
  readonly step: number;
  /** False: the user types the values of the independent variable. */
  readonly indAuto: boolean;
  /** False: each value appears only when asked for. */
  readonly depAuto: boolean;
}

export type PlotType = "scatter" | "xyline" | "hist" | "modbox" | "box";

export interface StatPlot {
  readonly on: boolean;
  readonly type: PlotType;
  /** Lists as the user gave them. */
  readonly xl: string;
  readonly yl: string;
  /** A frequency list, or "1". */
  readonly freq: string;
  readonly mark: "box" | "plus" | "dot";
  readonly color: string;
}

export interface DrawnText {
  /** Pixels from the graph's top left corner. */
  readonly row: number;
  readonly col: number;
  readonly text: string;
}

/** What DRAW commands put over the graph. */
export interface DrawingLayer {
  readonly curves: readonly GraphCurve[];
  readonly points: readonly GraphPoint[];
  readonly texts: readonly DrawnText[];
}

export interface HomeEntry {
  /** The typed line; empty for lines that only show output. */
  readonly input: string;
  readonly out: readonly string[];
  readonly align: "left" | "right";
  /** Milliseconds since the epoch. */
  readonly at: number;
  /** What the line was calculated with: a polar result's angle is in this unit. */
  readonly angle?: ModeSettings["angle"];
  /** Program output: drawn on the home screen, left out of `history()`. */
  readonly quiet?: boolean;
  /** Kept for `history()`, not drawn. */
  readonly hidden?: boolean;
}

export interface ListFormula {
  readonly toks: readonly Token[];
  /** The list as the formula last wrote it; any other content means that it was changed by hand. */
  readonly last: string;
}

export const defaultMode: ModeSettings = {
  disp: "normal",
  fix: "float",
  angle: "RAD",
  graph: "func",
  connected: true,
  complex: "real",
  fracType: "n/d",
  answers: "auto",
  diag: true,
};

export const defaultFormat: GraphFormat = {
  polarGC: false,
  coord: true,
  grid: false,
  axes: true,
  labels: false,
  expr: true,
};

export const defaultTable: TableSettings = { start: 0, step: 1, indAuto: true, depAuto: true };

export const defaultPlot: StatPlot = {
  on: false,
  type: "scatter",
  xl: "L1",
  yl: "L2",
  freq: "1",
  mark: "box",
  color: "blue",
};

export const emptyDrawing: DrawingLayer = { curves: [], points: [], texts: [] };

export const defaultEditorLists: readonly string[] = ["L1", "L2", "L3", "L4", "L5", "L6"];

/** What the model decides about evaluation whatever a saved state says: tan(π/2) is an error, not 2ᴇ31. */
export const evaluationRules: Partial<CalcEnv> = {
  tanPoleError: true,
  functions: modelFunctions,
  parse: { powAssoc: "left", implicitHigher: false, spacedNumbers: true },
};

const freshEnvironment = (): CalcEnv => createEnv(evaluationRules);

/** Everything that the model remembers; a new one is a calculator fresh from the box. */
export class Ti84State {
  env: CalcEnv = freshEnvironment();
  mode: ModeSettings = defaultMode;
  win: GraphWindow = defaultWindow;
  fmt: GraphFormat = defaultFormat;
  tbl: TableSettings = defaultTable;
  yeq: Readonly<Record<string, YSlot>> = defaultSlots();
  plots: readonly StatPlot[] = [defaultPlot, defaultPlot, defaultPlot];
  /** Statistics results by the name that the VARS menu pastes. */
  statv: Readonly<Record<string, number>> = {};
  /** The last regression's equation, `RegEQ`. */
  regEq = "";
  hist: readonly HomeEntry[] = [];
  /** Index of the first history entry that the home screen still shows. */
  homeFrom = 0;
  /** Lines that 2nd ENTRY brings back, newest last. */
  entries: readonly (readonly Token[])[] = [];
  zoomPrev: GraphWindow | null = null;
  zoomMem: GraphWindow | null = null;
  /** What was last typed into the wizards: wizard, then row, then text. */
  wizMem: Record<string, Record<string, string>> = {};
  solverEq: readonly Token[] = [];
  solverBound: readonly [lower: number, upper: number] = [-1e99, 1e99];
  /** Typed x values of the table's ASK mode; a gap is a row without a value. */
  tblAsk: readonly (number | undefined)[] = [];
  programs: Readonly<Record<string, string>> = {};
  drawing: DrawingLayer = emptyDrawing;
  editorLists: readonly string[] = defaultEditorLists;
  listFrm: Readonly<Record<string, ListFormula>> = {};
}
