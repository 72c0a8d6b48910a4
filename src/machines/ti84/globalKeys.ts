import type { GlobalKey, ScreenId } from "./extension.ts";

const menuKeys =
  "math test angle list stat distr matrix vars zoom calc statplot mem catalog apps prgm draw".split(" ");

const screenKeys = [
  "mode",
  "yeq",
  "window",
  "tblset",
  "format",
  "graph",
  "table",
] as const satisfies ScreenId[];

/** What a command does on every screen that has no use of its own for it. */
export const standardGlobalKeys: Readonly<Record<string, GlobalKey>> = {
  ...Object.fromEntries(
    menuKeys.map((name): [string, GlobalKey] => [name, (machine) => machine.openMenu(name)]),
  ),
  ...Object.fromEntries(screenKeys.map((id): [string, GlobalKey] => [id, (machine) => machine.show(id)])),
  trace: (machine) => machine.show("graph", "trace"),
  quit: (machine) => machine.goHome(),
  clear: (machine) => machine.popMenus(),
};
