import { chooseItem, type MenuView, shownItems } from "../../natural/views/menu.ts";
import { visibleRows } from "../../natural/views/scrolling.ts";
import type { ViewHost } from "../../natural/views/viewHost.ts";
import type { ScreenLine } from "../../screen.ts";

/** The keys of the items, from the first. Letters go on where the digits end. */
const itemKeys = "123456789abcdefghijklmnopqrstuvwxyz";

/** Letters choose the later items of a numbered menu; in the catalog they jump. False for any other action. */
export function letterChoice(host: ViewHost, view: MenuView, action: string): boolean {
  if (!/^[a-z]$/.test(action)) return false;
  if (view.numbered) {
    chooseItem(host, view, itemKeys.indexOf(action));
    return true;
  }
  const place = shownItems(view).findIndex(({ label }) => label.toLowerCase().startsWith(action));
  if (place >= 0) view.sel = place;
  return true;
}

export function menuLines(view: MenuView, rows: number): ScreenLine[] {
  const { first, shown } = visibleRows(shownItems(view), view.sel, rows - 1);
  const items = shown.map(({ label }, offset): ScreenLine => {
    const index = first + offset;
    const text = view.numbered ? `${itemKeys.charAt(index).toUpperCase()}: ${label}` : label;
    return index === view.sel ? { text, inverse: true } : { text };
  });
  return [{ text: view.title ?? "", inverse: true }, ...items];
}
