/** A notebook is replaced whole at every change; nothing in it is written to. */
export interface NotebookDoc {
  readonly version: 1;
  /** Empty for an untitled notebook. */
  readonly title: string;
  readonly cells: readonly NotebookCell[];
  readonly settings: NotebookSettings;
}

/** In the order of the buttons that add a cell. */
export const CELL_TYPES = ["text", "math", "plot", "data"] as const;
export type CellType = (typeof CELL_TYPES)[number];

export interface NotebookCell {
  readonly id: string;
  readonly type: CellType;
  readonly src: string;
  /** Data cells: the name that other cells use for the table. */
  readonly name?: string;
  /** Data cells: which rows are shown and used, and in which order. */
  readonly data?: DataSettings;
  /** Math cells: present when the advanced engine computes the cell. */
  readonly engine?: "advanced";
}

export interface DataSettings {
  /** The key or the label of a column. */
  readonly sortBy?: string;
  readonly sortDir?: SortDirection;
  readonly filter?: string;
}

export type SortDirection = "asc" | "desc";

export const ANGLES = ["RAD", "DEG"] as const;
export const RESULT_MODES = ["auto", "exact", "approx"] as const;

export interface NotebookSettings {
  readonly angle: (typeof ANGLES)[number];
  readonly mode: (typeof RESULT_MODES)[number];
  /** Whether a decimal companion stands beside exact results. */
  readonly showApprox: boolean;
}

export const NOTEBOOK_DEFAULTS: NotebookSettings = { angle: "RAD", mode: "auto", showApprox: true };

export const MAX_CELLS = 500;
/** Characters in the source of one cell. */
export const MAX_SOURCE = 200_000;

/** How long the texts beside the sources may be. */
export const TEXT_LIMITS = { title: 200, column: 64, filter: 200 } as const;

export const DEFAULT_TABLE_NAME = "t";
export const isTableName = (name: string): boolean => /^[A-Za-z]\w{0,15}$/.test(name);

const base36 = (value: number): string => value.toString(36);
const randomBelow = (limit: number): number => Math.floor(Math.random() * limit);

let idCounter = 0;

export function newCellId(): string {
  idCounter = (idCounter + 1) % 1_000_000;
  return `c${base36(Date.now())}${base36(idCounter)}${base36(randomBelow(1296))}`;
}

/** Under this key a notebook stands among the recent ones. */
export function newNotebookKey(): string {
  return `nb-${base36(Date.now())}-${base36(randomBelow(1_000_000))}`;
}

export function newCell(type: CellType, src = "", fields: Partial<NotebookCell> = {}): NotebookCell {
  const cell: NotebookCell = { id: newCellId(), type, src, ...fields };
  return type === "data" && !cell.name ? { ...cell, name: DEFAULT_TABLE_NAME } : cell;
}

export function newNotebook(title = ""): NotebookDoc {
  return { version: 1, title, cells: [newCell("math")], settings: { ...NOTEBOOK_DEFAULTS } };
}
