import { folderOf } from "../document/folders.ts";
import type { GraphItem } from "../document/graphDocument.ts";

/** The items in the order of their rows: each open folder is followed by its members. */
export function rowOrder(items: readonly GraphItem[]): GraphItem[] {
  const folders = new Set(items.flatMap(({ type, id }) => (type === "folder" ? [id] : [])));
  return items.flatMap((item) => {
    if (folders.has(folderOf(item) ?? "")) return [];
    if (item.type !== "folder" || item.collapsed) return [item];
    return [item, ...items.filter((other) => folderOf(other) === item.id)];
  });
}
