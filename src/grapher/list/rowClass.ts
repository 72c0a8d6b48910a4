/*
 * Builds the class attribute of a list row from the item's type and its state; a part whose
 * condition fails is falsy and gets filtered out before the join.
 */
import { folderOf } from "../document/folders.ts";
import type { GraphItem } from "../document/graphDocument.ts";

interface RowState {
  readonly item: GraphItem;
  readonly isFocused?: boolean;
  readonly isSelected?: boolean;
  readonly isWrong?: boolean;
}

export function rowClass({ item, isFocused, isSelected, isWrong }: RowState): string {
  return [
    "gc-row",
    `gc-row-${item.type}`,
    folderOf(item) && "is-nested",
    isFocused && "is-focused",
    isSelected && "is-selected",
    isWrong && "is-wrong",
  ]
    .filter(Boolean)
    .join(" ");
}
