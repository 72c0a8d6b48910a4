import type { ScreenLine } from "../../screen.ts";
import type { EditItem } from "../editor/items.ts";
import { visibleRows } from "./scrolling.ts";
import type { ViewHost } from "./viewHost.ts";

export interface MenuItem {
  /** The action that chooses the item, where it isn't the number of its place. */
  readonly key?: string;
  readonly label: string;
  /** What the item types, which people may also do by its name. */
  readonly types?: EditItem;
  /** The items of the menu that it opens, where some of them type something. */
  readonly sub?: readonly MenuItem[];
  run(): void;
}

export interface MenuTab {
  readonly title: string;
  readonly items: readonly MenuItem[];
}

export interface MenuView {
  readonly kind: "menu";
  readonly title?: string | undefined;
  readonly tabs: readonly MenuTab[];
  tab: number;
  sel: number;
  /** Items are chosen by number keys. */
  readonly numbered: boolean;
  /** The menu stays below whatever its items open. */
  readonly keep?: boolean;
}

/** The keys of the first twelve items. */
const itemNumbers = "123456789ABC";

export const shownItems = (view: MenuView): readonly MenuItem[] => view.tabs[view.tab]?.items ?? [];

export function chooseItem(host: ViewHost, view: MenuView, index: number): void {
  const item = shownItems(view)[index];
  if (!item) return;
  // An item may open a view of its own, which then stands where the menu was.
  if (!view.keep) host.pop();
  item.run();
}

const wrapped = (index: number, count: number): number => (index + count) % count;

export function menuAction(host: ViewHost, view: MenuView, action: string): void {
  const items = shownItems(view);
  const step = action === "up" || action === "left" ? -1 : 1;
  switch (action) {
    case "up":
    case "down":
      if (items.length > 0) view.sel = wrapped(view.sel + step, items.length);
      return;
    case "left":
    case "right":
      if (view.tabs.length < 2) return;
      view.tab = wrapped(view.tab + step, view.tabs.length);
      view.sel = 0;
      return;
    case "enter":
      chooseItem(host, view, view.sel);
      return;
  }
  const place = numberedPlace(view, action);
  if (place >= 0) chooseItem(host, view, place);
  else if (host.isBack(action)) host.pop();
}

/** The place of the item that an action chooses by its key or number; -1 when it chooses none. */
function numberedPlace(view: MenuView, action: string): number {
  if (!view.numbered) return -1;
  const items = shownItems(view);
  if (items.some(({ key }) => key !== undefined)) return items.findIndex(({ key }) => key === action);
  return action.length === 1 ? itemNumbers.indexOf(action) : -1;
}

function menuHeader({ title, tabs, tab }: MenuView): ScreenLine[] {
  if (tabs.length > 1) {
    const titles = tabs.map((entry, index) => (index === tab ? `[${entry.title}]` : entry.title));
    return [{ text: titles.join(" ") }];
  }
  return title === undefined ? [] : [{ text: title, inverse: true }];
}

export function menuLines(view: MenuView, rows: number): ScreenLine[] {
  const header = menuHeader(view);
  const { first, shown } = visibleRows(shownItems(view), view.sel, rows - header.length);
  const lines = shown.map(({ key, label }, offset): ScreenLine => {
    const index = first + offset;
    const text = view.numbered ? `${key ?? itemNumbers[index] ?? ""}:${label}` : label;
    return index === view.sel ? { text, inverse: true } : { text };
  });
  return [...header, ...lines];
}
