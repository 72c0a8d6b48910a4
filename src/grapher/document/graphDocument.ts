/** Everything that a person builds on the graph page. Never changed in place: every edit makes a new record. */
export interface GraphDocument {
  readonly v: 1;
  readonly items: readonly GraphItem[];
  readonly view: ViewRect;
  readonly settings: GraphSettings;
  readonly title?: string;
  readonly challenge?: Challenge;
}

/** The visible rectangle in graph units; x1 > x0 and y1 > y0. */
export interface ViewRect {
  readonly x0: number;
  readonly x1: number;
  readonly y0: number;
  readonly y1: number;
}

export interface GraphSettings {
  /** Angles are in degrees. */
  readonly deg: boolean;
  readonly grid: boolean;
  readonly axes: boolean;
  /** Carried along for documents that have it. */
  readonly square?: boolean;
}

/** Graphs that the user must match. */
export interface Challenge {
  readonly targets: readonly string[];
  readonly prompt?: string;
}

export type GraphItem = ExprItem | NoteItem | TableItem | FolderItem;

interface FolderMember {
  readonly id: string;
  /** The folder that holds the item. Folders don't nest. */
  readonly folder?: string;
}

export interface ExprItem extends FolderMember {
  readonly type: "expr";
  readonly text: string;
  /** "#" and six hexadecimal digits. */
  readonly color: string;
  readonly hidden?: boolean;
  /** Solid when absent. */
  readonly style?: "dashed" | "dotted";
  /** In CSS pixels; 2.5 when absent. */
  readonly width?: number;
  /** The coordinates of the line's points are shown. */
  readonly label?: boolean;
  readonly slider?: SliderRange;
  /** The smallest and largest parameter of a parametric or polar line, as typed. */
  readonly domain?: { readonly min: string; readonly max: string };
}

export interface SliderRange {
  readonly min: number;
  readonly max: number;
  /** 0 allows any value. */
  readonly step: number;
}

export interface NoteItem extends FolderMember {
  readonly type: "note";
  readonly text: string;
}

export interface TableItem extends FolderMember {
  readonly type: "table";
  /** The first column holds x; its colour isn't drawn. */
  readonly cols: readonly TableColumn[];
}

export interface TableColumn {
  /** A name such as "x_1", or an expression of the first column. */
  readonly head: string;
  readonly cells: readonly string[];
  readonly color: string;
  readonly hidden?: boolean;
  /** The column's points are joined. */
  readonly lines?: boolean;
}

export interface FolderItem {
  readonly id: string;
  readonly type: "folder";
  readonly title: string;
  readonly collapsed?: boolean;
  /** Hides every member. */
  readonly hidden?: boolean;
}

export const DEFAULT_GRAPH_VIEW: ViewRect = { x0: -10, x1: 10, y0: -7, y1: 7 };

export const DEFAULT_GRAPH_SETTINGS: GraphSettings = { deg: false, grid: true, axes: true };

/** The extension of graph files. */
export const GRAPH_FILE_EXT = ".varnoltgraph";
