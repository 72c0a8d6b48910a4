/*
 * Shows each memory as a number item; clearing fills the same array the items were given.
 */
import type { Ba2State } from "../state.ts";
import { type FinancialWorksheet, numberItem } from "./items.ts";

export function memoriesSheet({ mem }: Ba2State): FinancialWorksheet {
  return {
    items: mem.map((_, index) => numberItem(`M${index}`, `M${index}`, mem, index)),
    clear() {
      mem.fill("0");
    },
  };
}
