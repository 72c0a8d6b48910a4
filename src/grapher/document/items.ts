/*
 * Builds new items and new documents. Each maker takes the items that already exist, because the
 * colour of a line and the heads of a table depend on what is in use.
 */
import { nextColor } from "./colors.ts";
import {
  DEFAULT_GRAPH_SETTINGS,
  DEFAULT_GRAPH_VIEW,
  type ExprItem,
  type GraphDocument,
  type GraphItem,
  type TableColumn,
  type TableItem,
} from "./graphDocument.ts";

let madeIds = 0;

export function newItemId(): string {
  const random = Math.floor(Math.random() * 36 ** 2);
  // The counter differs for ids made within the same millisecond.
  return `i${[Date.now(), madeIds++, random].map((part) => part.toString(36)).join("")}`;
}

/** A new expression line in the next free colour of the items. */
export function newExprItem(
  text: string,
  items: readonly GraphItem[] = [],
  extra: Partial<Omit<ExprItem, "type">> = {},
): ExprItem {
  // The extra fields come last, so they can replace even the id and the colour.
  return { id: newItemId(), type: "expr", text, color: nextColor(items), ...extra };
}

const emptyColumn = (head: string, color: string): TableColumn => ({ head, cells: Array(5).fill(""), color });

export function newTableItem(items: readonly GraphItem[]): TableItem {
  const heads = new Set(
    items.flatMap((item) => (item.type === "table" ? item.cols : [])).map((col) => col.head),
  );
  let number = 1;
  // Both names must be free for a number to be used: with x_1 and y_2 taken, the new table gets
  // x_3 and y_3.
  while (heads.has(`x_${number}`) || heads.has(`y_${number}`)) number++;
  const cols = [emptyColumn(`x_${number}`, "#000000"), emptyColumn(`y_${number}`, nextColor(items))];
  return { id: newItemId(), type: "table", cols };
}

/** A document without items gets an empty line to type in. */
export function newGraphDoc(items: readonly GraphItem[] = []): GraphDocument {
  return {
    v: 1,
    items: items.length > 0 ? items : [newExprItem("")],
    view: { ...DEFAULT_GRAPH_VIEW },
    settings: { ...DEFAULT_GRAPH_SETTINGS },
  };
}
