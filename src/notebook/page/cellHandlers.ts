import type { NotebookCell } from "../document/notebook.ts";

/** What a cell can ask of its page. */
export interface CellHandlers {
  /** Opens the cell for editing, or none. */
  readonly activate: (id: string | null) => void;
  readonly edit: (id: string, src: string) => void;
  readonly change: (id: string, change: Pick<NotebookCell, "name" | "data">) => void;
  readonly run: (id: string) => void;
  readonly move: (id: string, direction: -1 | 1) => void;
  readonly remove: (id: string) => void;
  /** Hands the cell to the advanced engine, or back. */
  readonly switchEngine: (id: string, isAdvanced: boolean) => void;
}
