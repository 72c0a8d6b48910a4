import { finishEntry } from "../entry.ts";
import type { Hp42s } from "../machine.ts";

/** Opens a menu in place of all that are open. */
export function openMenu(m: Hp42s, id: string): void {
  finishEntry(m, true);
  m.menus = [{ id, row: 0 }];
}

/** Opens a menu above the others; EXIT returns to them. */
export function pushMenu(m: Hp42s, id: string): void {
  m.menus = [...m.menus, { id, row: 0 }];
}

export function popMenu(m: Hp42s): void {
  m.menus = m.menus.slice(0, -1);
}

export const isMenuOpen = (m: Hp42s, ...ids: readonly string[]): boolean =>
  m.menus.some(({ id }) => ids.includes(id));

export const topMenu = (m: Hp42s): string | undefined => m.menus.at(-1)?.id;
