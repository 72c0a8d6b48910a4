import type { EditItems } from "./items.ts";

/** The way into a template: its place in the enclosing list and the number of the slot. */
export interface SlotStep {
  readonly i: number;
  readonly s: number;
}

/** A place between two items: the way to their list, and the number of items before it there. */
export interface Cursor {
  readonly path: readonly SlotStep[];
  readonly pos: number;
}

/** The list that a path leads to. */
export function listAt(items: EditItems, path: readonly SlotStep[]): EditItems {
  const [step, ...rest] = path;
  if (!step) return items;
  const template = items[step.i];
  return template?.k === "tpl" ? listAt(template.slots[step.s] ?? [], rest) : [];
}

/** The items with another list at the end of a path. */
export function withListAt(items: EditItems, path: readonly SlotStep[], list: EditItems): EditItems {
  const [step, ...rest] = path;
  if (!step) return list;
  return items.map((item, i) => {
    if (i !== step.i || item.k !== "tpl") return item;
    return {
      ...item,
      slots: item.slots.map((slot, s) => (s === step.s ? withListAt(slot, rest, list) : slot)),
    };
  });
}

/** The cursor as a slot sees it, or nothing when it stands elsewhere. */
export function cursorInSlot(cursor: Cursor | undefined, i: number, s: number): Cursor | undefined {
  const [step, ...rest] = cursor?.path ?? [];
  return cursor && step?.i === i && step.s === s ? { path: rest, pos: cursor.pos } : undefined;
}

/** Where the cursor stands among a list's own items. */
export const placeInList = (cursor: Cursor | undefined): number | undefined =>
  cursor?.path.length === 0 ? cursor.pos : undefined;
