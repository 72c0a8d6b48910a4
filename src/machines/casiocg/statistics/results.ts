/*
 * Lays out named results under a title as a page and pushes it on the machine, with soft keys if
 * given.
 */
import type { CasioCgMachine } from "../machine.ts";
import type { SoftKeyItem } from "../softKeys.ts";
import { PageView } from "../views/page.ts";

/** A line of results. Without a name it shows its text alone. */
export type ResultPair = readonly [name: string, value: number | string];

export function showResults(
  machine: CasioCgMachine,
  title: string,
  pairs: readonly ResultPair[],
  items?: readonly SoftKeyItem[],
): void {
  const lines = pairs.map(([name, value]) => {
    // Numbers take the machine's number format; strings, such as the text of a copied function,
    // are shown as given.
    const shown = typeof value === "number" ? machine.num(value) : value;
    return { text: name === "" ? shown : `${name}=${shown}` };
  });
  machine.push(new PageView(machine, [{ text: title }, ...lines], items));
}
