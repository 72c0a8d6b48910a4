import { CARDS } from "./cards.ts";
import type { LibraryItem } from "./item.ts";
import { SHAPES } from "./shapes.ts";

/** Everything with formulas, as the library lists it. */
export const libraryItems: readonly LibraryItem[] = [...SHAPES, ...CARDS];

export function findItem(id: string): LibraryItem | undefined {
  return libraryItems.find((item) => item.id === id);
}
