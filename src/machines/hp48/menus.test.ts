/*
 * Follows the links from two starting menus and checks that the command items met on the way are
 * in the command table.
 */
import { expect, test } from "vitest";
import { lookupCommand } from "./commands/table.ts";
import { type MenuName, menuItems } from "./menus.ts";

test("every menu item is a command, a word of programs or a menu", () => {
  const menus = new Set<MenuName>(["TOOL", "APPS"]);
  const unknown: string[] = [];
  // A Set also yields entries added during its loop, so linked menus get their turn, once each.
  for (const menu of menus) {
    for (const { kind, name } of menuItems(menu, [])) {
      if (kind === "menu") menus.add(name);
      else if (kind === "command" && !lookupCommand(name)) unknown.push(`${menu}: ${name}`);
    }
  }
  expect(menus.size).toBeGreaterThan(10);
  expect(unknown).toEqual([]);
});
