import type { DocAnalysis, ItemAnalysis } from "../analysis/index.ts";
import type { FolderItem, GraphItem } from "../document/graphDocument.ts";
import type { ItemPatch } from "../page/edits.ts";
import type { Cells } from "../page/pastedCells.ts";

/** The text field that the page's keypad types into. */
export interface KeypadTarget {
  readonly el: HTMLInputElement;
  /** Writes a text and puts the caret back. */
  readonly apply: (text: string, caret: number) => void;
  /** What the Enter key does in the field. */
  readonly enter: () => void;
}

/** What the list does to the document and to the page. The same functions for as long as the page exists. */
export interface ListActions {
  /** With `isTyping`, the change belongs to the step that is still being typed. */
  readonly update: (id: string, patch: ItemPatch, isTyping?: boolean) => void;
  readonly remove: (id: string) => void;
  /** Goes back to the line above, as in a text; the only item stays. */
  readonly removeEmpty: (id: string) => void;
  /** A new line, or the given item, that takes the focus; at the end when the id is null. */
  readonly insertAfter: (id: string | null, item?: GraphItem) => void;
  readonly addSliders: (names: readonly string[], id: string) => void;
  /** Writes cells into a table, from one of its cells on. Below a line, they make a new table. */
  readonly pasteCells: (
    id: string,
    cells: Cells,
    place?: { readonly col: number; readonly row: number },
  ) => void;
  /** Writes a line and puts the others below it, or says that one is too long; false where there is no room for them. */
  readonly pasteLines: (id: string, lines: readonly string[]) => boolean;
  readonly focus: (id: string | null) => void;
  /** Goes to the nearest line above or below; false where there is none. */
  readonly focusNext: (id: string, direction: 1 | -1) => boolean;
  /** The focus has left the item. */
  readonly blur: (id: string) => void;
  readonly select: (id: string | null) => void;
  readonly togglePlay: (id: string) => void;
  /** Screen readers hear what is wrong in the line, or what would help, once nobody types. */
  readonly reportProblem: (id: string, problem: string, isTyped: boolean) => void;
  readonly registerInput: (target: KeypadTarget) => void;
  /** The field has lost the focus, and the keypad with it. */
  readonly releaseInput: (el: HTMLInputElement) => void;
}

export interface ListControl extends ListActions {
  readonly items: readonly GraphItem[];
  readonly an: DocAnalysis;
  /** The line whose points of interest the canvas shows. */
  readonly selected: string | null;
  /** The item whose field has the focus. */
  readonly focusId: string | null;
  readonly userFns: ReadonlySet<string>;
  readonly dark: boolean;
  readonly playing: ReadonlySet<string>;
  /** The page's keypad stands in for the system's keyboard. */
  readonly keypadMode: boolean;
  /** The lines that match a challenge's target. */
  readonly matched: ReadonlySet<string>;
}

/** What all rows share: the same record until it changes for all of them. */
export interface RowList extends ListActions, Pick<ListControl, "userFns" | "dark" | "keypadMode"> {
  readonly folders: readonly FolderItem[];
}

/** What every row gets, whatever its item is. */
export interface RowProps<Item extends GraphItem> {
  readonly item: Item;
  /** Its place in the document, from 1. */
  readonly n: number;
  readonly analysis: ItemAnalysis;
  readonly isSelected: boolean;
  readonly isFocused: boolean;
  readonly isPlaying: boolean;
  /** The line draws one of a challenge's targets. */
  readonly isMatched: boolean;
  readonly list: RowList;
}
