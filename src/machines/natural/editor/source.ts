import { type EditItems, isToken, opensGroup } from "./items.ts";
import { templateFacts } from "./templates.ts";

/** What the evaluator reads. It closes what is still open at the end of a line, but not within one. */
export function sourceOf(items: EditItems): string {
  return items
    .map((item) =>
      item.k === "tok" ? item.s : templateFacts(item.kind).source(...item.slots.map(closedSource)),
    )
    .join("");
}

function closedSource(slot: EditItems): string {
  return sourceOf(slot) + ")".repeat(openGroups(slot));
}

/** How many parentheses wait for their end. */
export function openGroups(items: EditItems): number {
  return items.reduce((open, item) => {
    if (opensGroup(item)) return open + 1;
    return isToken(item, ")") ? Math.max(0, open - 1) : open;
  }, 0);
}
