import type { EditItems } from "./items.ts";
import { templateFacts } from "./templates.ts";

/** The variables of a line in the order met. The x of an integral, a derivative or a sum is none of them. */
export function variablesOf(items: EditItems): string[] {
  const names = items.flatMap((item) => {
    if (item.k === "tok") return item.v ?? [];
    const bound = templateFacts(item.kind).functionOfX;
    return item.slots.flatMap((slot, s) => variablesOf(slot).filter((name) => s !== bound || name !== "X"));
  });
  return [...new Set(names)];
}
