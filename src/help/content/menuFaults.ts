import type { Machine } from "../../machines/contract.ts";
import { pressKeys } from "../../machines/playing.ts";
import { norm, screenLines } from "../playback/run.ts";
import type { ManualSection, ManualTable } from "../records.ts";
import { type CreateMachine, playAnew } from "./playing.ts";

/* Manuals list menus whose items the picture doesn't all show: the check goes through the menu and looks for them. */

/** An item's number or letter, and its name. */
type MenuItem = readonly [number: string, name: string];

/** What an item is called without the signs that some show beside their name: "Fraction □/□", "summation Σ(". */
const withoutSigns = (name: string): string =>
  name.replace(/( \S*|\P{L}*)□.*$/u, "").replace(/^\p{Ll}+ (?=\p{Lu}\()/u, "");

/** "2:zero", "2: Number", or "7↓ZTrig" where more items follow. */
function itemsOn(machine: Machine): readonly MenuItem[] {
  return screenLines(machine.screen()).flatMap((line): readonly MenuItem[] => {
    const [, number, name] = /^(\w+)[:↓] ?(\S.*?)…?$/.exec(norm(line)) ?? [];
    return number && name ? [[number, withoutSigns(name)]] : [];
  });
}

/** The displays from here on, until one comes again. */
function* displaysAlong(machine: Machine, key: string): Generator<void> {
  const seen = new Set<string>();
  for (;;) {
    const display = JSON.stringify(machine.screen());
    if (seen.has(display)) return;
    seen.add(display);
    yield;
    pressKeys(machine, [key]);
  }
}

/** Everything in the menu that the keys open, in all its tabs; nothing where they open no menu. */
function itemsBehind(model: string, create: CreateMachine, keys: readonly string[]): readonly MenuItem[] {
  const { machine } = playAnew(model, create, keys, true);
  const items = [...itemsOn(machine)];
  if (items.length === 0) return [];
  for (const _tab of displaysAlong(machine, "right")) {
    for (const _rows of displaysAlong(machine, "down")) items.push(...itemsOn(machine));
  }
  return items;
}

/** The items that a table describes: "2:zero", "3:MatA to 6:MatD", or "2" with the name in the next cell. */
function itemsIn({ head, rows }: ManualTable): readonly MenuItem[] {
  return rows.flatMap(([first = "", second = ""]): readonly MenuItem[] => {
    if (head[0] === "Item" && /^\w+$/.test(first)) return [[first, second]];
    const listed = head[0] === "Tab" ? second : first.replace(/^(\w): /, "$1:");
    const found = listed.matchAll(/(?<!\S)(\w):(\S.*?)(?=(?:,| to)?\s+\w:\S|$)/g);
    return [...found].map(([, number = "", name = ""]) => [number, name]);
  });
}

const beginsWith = (text: string, start: string): boolean =>
  text.startsWith(start) && (/\W$/.test(start) || !/^[\p{L}\d]/u.test(text.slice(start.length)));

/** A table may say more than the menu, "Line(x1, y1, x2, y2)", or less: "d" for "d (decimal)". */
const isNamed = (text: string, name: string): boolean => beginsWith(text, name) || beginsWith(name, text);

export function menuFaults(model: string, create: CreateMachine, { blocks }: ManualSection): string[] {
  const described = blocks.flatMap((block) => ("table" in block ? itemsIn(block.table) : []));
  if (described.length === 0) return [];
  const items = blocks.flatMap((block) =>
    "screen" in block ? itemsBehind(model, create, block.screen.keys) : [],
  );
  if (items.length === 0) return [];
  return described
    .filter(([number, text]) => !items.some((item) => item[0] === number && isNamed(text, item[1])))
    .map(([number, text]) => `the menu has no item ${number}:${text}`);
}
