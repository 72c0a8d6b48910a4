import { GRAPH_PALETTE, nextColor } from "../document/colors.ts";
import { folderOf, moveToFolder } from "../document/folders.ts";
import type {
  ExprItem,
  FolderItem,
  GraphItem,
  NoteItem,
  TableColumn,
  TableItem,
} from "../document/graphDocument.ts";
import { newExprItem } from "../document/items.ts";
import { documentLimits } from "../document/normalizeGraphDoc.ts";

type Items = readonly GraphItem[];

/** New values for some of an item's fields; undefined takes a field away. */
export type ItemPatch = Partial<
  Omit<ExprItem, "type" | "id"> &
    Omit<FolderItem, "type" | "id"> &
    Pick<TableItem, "cols"> &
    Pick<NoteItem, "text">
>;

function withoutEmptyFields<T extends object>(record: T): T {
  return Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined)) as T;
}

export function updateItem(items: Items, id: string, patch: ItemPatch): Items {
  const { folder, ...fields } = patch;
  const before = items.find((item) => item.id === id);
  const updated = items.map((item) =>
    item.id === id ? withoutEmptyFields({ ...item, ...fields } as GraphItem) : item,
  );
  const isMoved = before && "folder" in patch && folderOf(before) !== folder;
  return isMoved ? moveToFolder(updated, id, folder) : updated;
}

/** The members of a removed folder stay, and one line to type in always does. */
export function removeItem(items: Items, id: string): Items {
  const isFolder = items.some((item) => item.id === id && item.type === "folder");
  const left = items
    .filter((item) => item.id !== id)
    .map((item) =>
      isFolder && folderOf(item) === id ? withoutEmptyFields({ ...item, folder: undefined }) : item,
    );
  return left.some(({ type }) => type === "expr") ? left : [...left, newExprItem("", left)];
}

/**
 * Puts an item below another one, into the same folder, which opens; below a folder's row it becomes a member. A new
 * folder stands behind the whole folder. A full document stays as it is: the next reload would drop what is too much.
 */
export function insertAfter(items: Items, id: string | null, item: GraphItem): Items {
  if (items.length >= documentLimits.items) return items;
  const place = items.findIndex((other) => other.id === id);
  const anchor = items[place];
  if (!anchor) return [...items, item];
  const folder = anchor.type === "folder" ? anchor.id : anchor.folder;
  const isMember = item.type !== "folder" && folder;
  const behind = isMember
    ? place
    : items.reduce((last, other, index) => (folder && folderOf(other) === folder ? index : last), place);
  const others = isMember ? updateItem(items, folder, { collapsed: undefined }) : items;
  const placed = isMember ? { ...item, folder } : item;
  return [...others.slice(0, behind + 1), placed, ...others.slice(behind + 1)];
}

/** a_12 as it is typed: a_{12}. */
export const typedName = (name: string) => name.replace(/_(\w{2,})/, "_{$1}");

/** A line such as a = 1 for each name, below the line that needs them. */
export function addSliders(items: Items, names: readonly string[], id: string): Items {
  const color = nextColor(items);
  return [...names].reverse().reduce((all, name) => {
    const slider = { min: -10, max: 10, step: 0 };
    return insertAfter(all, id, newExprItem(`${typedName(name)} = 1`, items, { color, slider }));
  }, items);
}

/** What stands before the equals sign, which may be a full-width one. */
export const leftSide = (text: string): string => text.split(/[=＝]/)[0]!.trim();

/** The left side of a line, with another number behind the equals sign. */
export const withValue = (text: string, number: string): string => `${leftSide(text)} = ${number}`;

// ── Tables

const isBlank = (cell: string | undefined) => !cell?.trim();

export const rowCount = (cols: readonly TableColumn[]): number =>
  Math.max(0, ...cols.map(({ cells }) => cells.length));

function withRows(cols: readonly TableColumn[], count: number): readonly TableColumn[] {
  return cols.map((col) => {
    const missing = Math.min(count, documentLimits.cells) - col.cells.length;
    return missing > 0 ? { ...col, cells: [...col.cells, ...Array<string>(missing).fill("")] } : col;
  });
}

/** Every table ends with an empty row to type in. */
export function setCell(
  cols: readonly TableColumn[],
  col: number,
  row: number,
  text: string,
): readonly TableColumn[] {
  const changed = cols.map((column, index) => {
    if (index !== col) return column;
    const cells = [...withRows([column], row + 1)[0]!.cells];
    cells[row] = text;
    return { ...column, cells };
  });
  const last = rowCount(changed) - 1;
  const isLastUsed = changed.some(({ cells }) => !isBlank(cells[last]));
  return isLastUsed ? withRows(changed, last + 2) : changed;
}

export function addRow(cols: readonly TableColumn[]): readonly TableColumn[] {
  return withRows(cols, rowCount(cols) + 1);
}

/** What the columns after the first are called, before their number. */
const headingLetters = "ybcdfghijklmnopqsuvwz";

/** A column headed like the first one: x_3 and y_3 get b_3. */
export function addColumn(cols: readonly TableColumn[]): readonly TableColumn[] {
  const taken = new Set(cols.map(({ head }) => head.trim()));
  const first = /_(\d+)$/.exec(cols[0]?.head.trim() ?? "")?.[1] ?? "1";
  for (let suffix = Number(first); ; suffix++) {
    for (const letter of headingLetters) {
      const head = `${letter}_${suffix}`;
      if (taken.has(head)) continue;
      const color = GRAPH_PALETTE[cols.length % GRAPH_PALETTE.length]!;
      return [...cols, { head, color, cells: Array<string>(rowCount(cols)).fill("") }];
    }
  }
}

export interface FilledTable {
  readonly cols: readonly TableColumn[];
  /** Whether some of the cells had no room. */
  readonly isCut: boolean;
}

/** The table with several cells written from one place on, to the right and down, as far as it can grow. */
export function fillCells(
  cols: readonly TableColumn[],
  col: number,
  row: number,
  cells: readonly (readonly string[])[],
): FilledTable {
  const width = col + Math.max(...cells.map(({ length }) => length));
  const height = row + cells.length;
  let wide = cols;
  while (wide.length < Math.min(width, documentLimits.columns)) wide = addColumn(wide);
  const written = wide.map((column, index) => {
    if (index < col || index >= width) return column;
    const own = [...withRows([column], height)[0]!.cells];
    for (const [place, texts] of cells.entries())
      if (row + place < own.length)
        own[row + place] = (texts[index - col] ?? "").slice(0, documentLimits.cell);
    return { ...column, cells: own };
  });
  return {
    cols: withRows(written, Math.max(rowCount(written), height + 1)),
    isCut: width > documentLimits.columns || height > documentLimits.cells,
  };
}
