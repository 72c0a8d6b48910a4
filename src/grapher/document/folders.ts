import type { GraphItem } from "./graphDocument.ts";

export function folderOf(item: GraphItem): string | undefined {
  return item.type === "folder" ? undefined : item.folder;
}

/** The ids of the items that count as hidden because their folder is. */
export function hiddenByFolder(items: readonly GraphItem[]): Set<string> {
  const folders = new Set(items.filter((item) => item.type === "folder" && item.hidden).map(({ id }) => id));
  return new Set(items.filter((item) => folders.has(folderOf(item) ?? "")).map(({ id }) => id));
}

/** Puts the item at the end of the folder; without a folder id, just below the folder that it leaves. */
export function moveToFolder(
  items: readonly GraphItem[],
  id: string,
  folderId?: string,
): readonly GraphItem[] {
  const item = items.find((other) => other.id === id);
  if (!item || item.type === "folder") return items;
  const { folder: left, ...free } = item;
  const moved: GraphItem = folderId ? { ...free, folder: folderId } : free;
  const anchor = folderId || left;
  const others = items.filter((other) => other !== item);
  const start = others.findIndex((other) => other.type === "folder" && other.id === anchor);
  if (start < 0) return items.map((other) => (other === item ? moved : other));
  let place = start + 1;
  for (let index = place; index < others.length; index++) {
    if (folderOf(others[index]!) === anchor) place = index + 1;
  }
  return [...others.slice(0, place), moved, ...others.slice(place)];
}
