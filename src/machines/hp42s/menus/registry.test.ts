/*
 * Looks through the fixed menus for command names and submenu ids that lead nowhere.
 */
import { expect, test } from "vitest";
import { findCommand } from "../commands/registry.ts";
import { fixedMenus, isMenu } from "./registry.ts";

test("every menu item is a command or a menu", () => {
  const unknown = Object.values(fixedMenus)
    .flat(2)
    .filter(({ label, action }) => {
      // Without an action, only an empty label passes.
      if (!action) return label !== "";
      return action.k === "sub" ? !isMenu(action.id) : action.k === "ins" && !findCommand(action.op);
    });
  expect(unknown).toEqual([]);
});
