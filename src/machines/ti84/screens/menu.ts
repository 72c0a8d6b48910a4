/*
 * Draws one menu and turns keys into moves and choices on it. Tabs and items are asked for again
 * on each key and each drawing, so what a menu offers can follow the machine's state; the open
 * tab, the selected index and the scroll offset are what the screen itself remembers. Enter, or
 * the key printed beside an item, ends in `choose`. The catalog goes the same way with a single
 * tab, except that a typed token jumps to an item and does not choose it.
 */
import type { Screen, ScreenLine } from "../../screen.ts";
import { catalogItems, catalogLetters } from "../catalog.ts";
import type { MenuDef, MenuId, MenuItem, MenuTab, Ti84Screen } from "../extension.ts";
import type { KeyAction } from "../keys.ts";
import type { Ti84Machine } from "../machine.ts";
import { menuDefs } from "../menus.ts";
import { scrolledTo } from "../scrolledTo.ts";
import { cutCells } from "../tokenLine.ts";
import type { Token } from "../tokens.ts";

const ITEM_ROWS = 7;
const NUMBER_KEYS = "1234567890ABCDEFGHIJKLMNOPQRSTUVWXYZ";

/**
 * An item without a key of its own is numbered by its place in the whole list, not on the screen:
 * index 9 gives "0" and index 10 gives "A".
 */
const numberKey = (item: MenuItem, index: number): string => item.key ?? NUMBER_KEYS.charAt(index);

/** A menu's tabs and numbered items, or the CATALOG's one long list. */
export class MenuScreen implements Ti84Screen {
  readonly id: string;
  readonly menu = true;
  private readonly machine: Ti84Machine;
  private readonly def: MenuDef;
  private tab = 0;
  private idx = 0;
  private scroll = 0;

  constructor(machine: Ti84Machine, id: MenuId) {
    this.machine = machine;
    this.id = `menu:${id}`;
    this.def = menuDefs[id];
  }

  private tabs(): readonly MenuTab[] {
    return this.def.catalog ? [{ name: "CATALOG", items: catalogItems() }] : this.def.tabs(this.machine);
  }

  private items(): readonly MenuItem[] {
    return this.tabs()[this.tab]?.items ?? [];
  }

  private label(item: MenuItem): string {
    return typeof item.label === "string" ? item.label : item.label(this.machine);
  }

  key(action: KeyAction): boolean {
    if (action.t === "tok") {
      if (this.def.catalog) this.jumpTo(action.v);
      else this.chooseByNumber(action.v);
      return true;
    }
    switch (action.v) {
      case "left":
        this.changeTab(-1);
        return true;
      case "right":
        this.changeTab(1);
        return true;
      case "up":
        this.select(this.idx - 1);
        return true;
      case "down":
        this.select(this.idx + 1);
        return true;
      case "enter":
        this.choose(this.items()[this.idx]);
        return true;
      case "clear":
        this.machine.popMenus();
        return true;
      default:
        return false;
    }
  }

  private changeTab(delta: number): void {
    const count = this.tabs().length;
    if (count < 2) return;
    // Adding `count` keeps the remainder from going negative: left from tab 0 of 3 gives (0 - 1 +
    // 3) % 3 = 2, the last tab.
    this.tab = (this.tab + delta + count) % count;
    this.idx = 0;
    this.scroll = 0;
  }

  private select(index: number): void {
    const count = this.items().length;
    if (count === 0) return;
    // Callers may pass -1 or `count`, which wrap around. With 10 items, up from index 0 selects 9,
    // and the scroll becomes 9 - 7 + 1 = 3.
    this.idx = (index + count) % count;
    this.scroll = scrolledTo(this.idx, this.scroll, ITEM_ROWS);
  }

  private chooseByNumber(token: Token): void {
    const items = this.items();
    const index = items.findIndex((item, place) => numberKey(item, place) === token);
    if (index < 0) return;
    this.select(index);
    this.choose(items[index]);
  }

  private jumpTo(token: Token): void {
    const wanted = token.toLowerCase();
    const index = this.items().findIndex((item) => catalogLetters(this.label(item)).startsWith(wanted));
    if (index < 0) return;
    this.idx = index;
    // The match becomes the top row, even near the end of the list, where fewer rows are then
    // shown.
    this.scroll = index;
  }

  choose(item: MenuItem | undefined): void {
    // An item's `run` wins over its `paste`. Enter on an empty menu arrives here with undefined
    // and does nothing.
    if (item?.run) item.run(this.machine);
    else if (item?.paste !== undefined) this.machine.paste([item.paste].flat());
  }

  private itemLine(item: MenuItem, index: number, count: number): ScreenLine {
    const isSelected = index === this.idx;
    if (this.def.catalog) return { text: cutCells((isSelected ? "►" : " ") + this.label(item)) };
    const isLastRow = index === this.scroll + ITEM_ROWS - 1;
    const hasMoreBelow = isLastRow && index < count - 1;
    const hasMoreAbove = index === this.scroll && index > 0;
    // The arrow takes the place of the colon. With 10 items scrolled to 2, the top row reads "3↑"
    // and the bottom row "9↓".
    const mark = hasMoreBelow ? "↓" : hasMoreAbove ? "↑" : ":";
    return { text: cutCells(numberKey(item, index) + mark + this.label(item)), inverse: isSelected };
  }

  screen(): Screen {
    const tabs = this.tabs();
    const items = this.items();
    const names = tabs.map(({ name }, index) => (tabs.length > 1 && index === this.tab ? `[${name}]` : name));
    return {
      kind: "text",
      ind: this.machine.ind(),
      lines: [
        { text: cutCells(names.join(" ")) },
        ...items
          .slice(this.scroll, this.scroll + ITEM_ROWS)
          .map((item, row) => this.itemLine(item, this.scroll + row, items.length)),
      ],
    };
  }
}
