import { type EditItem, type EditItems, tokenItem } from "../natural/editor/items.ts";
import type { MenuItem } from "../natural/views/menu.ts";
import type { Casio991Machine } from "./machine.ts";

/** Changes to the home entry that menus and applications make. */

/** Makes room for a new entry where a result is on show. */
export function dropResult(machine: Casio991Machine): void {
  if (!machine.res) return;
  machine.res = null;
  machine.ed.clear();
}

function insertItems(machine: Casio991Machine, items: EditItems): void {
  dropResult(machine);
  machine.ed.insertAll(items);
}

const answer = tokenItem("Ans");

/** Signs and conversions need something before them: after a result, that is the result. */
function continueWith(machine: Casio991Machine, item: EditItem): void {
  insertItems(machine, machine.res ? [answer, item] : [item]);
}

/** A menu item that types something. */
export const typing = (
  machine: Casio991Machine,
  label: string,
  item: EditItem = tokenItem(label),
): MenuItem => ({
  label,
  types: item,
  run: () => insertItems(machine, [item]),
});

/** A menu item that goes on from a shown result. */
export const continuing = (
  machine: Casio991Machine,
  label: string,
  item: EditItem = tokenItem(label),
): MenuItem => ({
  label,
  types: item,
  run: () => continueWith(machine, item),
});

/** A menu item that opens another menu. */
export const submenu = (machine: Casio991Machine, label: string, sub: readonly MenuItem[]): MenuItem => ({
  label,
  sub,
  run: () => void machine.menu(undefined, sub),
});
