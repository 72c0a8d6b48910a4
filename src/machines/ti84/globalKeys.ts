import type { MenuId, ScreenId } from "./extension.ts";
import type { Ti84Machine } from "./machine.ts";

type GlobalKey = (machine: Ti84Machine) => void;

const menuKeys = [
  "math",
  "test",
  "angle",
  "list",
  "stat",
  "distr",
  "matrix",
  "vars",
  "zoom",
  "calc",
  "statplot",
  "mem",
  "catalog",
  "apps",
  "prgm",
  "draw",
] as const satisfies MenuId[];

const screenKeys = [
  "mode",
  "yeq",
  "window",
  "tblset",
  "format",
  "graph",
  "table",
] as const satisfies ScreenId[];

/**
 * These lead to another screen, some of them by a menu. What was typed without ENTER is stored first, and not for the
 * menus whose items go into the typed line.
 */
export const leavingCommands: ReadonlySet<string> = new Set([
  ...screenKeys,
  ..."trace quit statplot zoom calc stat apps".split(" "),
]);

/** What a command does on every screen that has no use of its own for it. */
export const globalKeys: ReadonlyMap<string, GlobalKey> = new Map<string, GlobalKey>([
  ...menuKeys.map((name): [string, GlobalKey] => [name, (machine) => machine.openMenu(name)]),
  ...screenKeys.map((id): [string, GlobalKey] => [id, (machine) => machine.show(id)]),
  ["trace", (machine) => machine.show("graph", "trace")],
  ["quit", (machine) => machine.goHome()],
  ["clear", (machine) => machine.popMenus()],
  // Stops a program also while a menu covers its prompt.
  ["on", (machine) => machine.belowMenus().rawKey?.("on")],
]);
