import { type EditItems, isToken, opensGroup } from "./items.ts";
import { factorStart, marksPower } from "./operands.ts";
import { templateFacts } from "./templates.ts";
import { enclose } from "./textForms.ts";

/** What the evaluator reads. It closes what is still open at the end of a line, but not within one. */
export function sourceOf(items: EditItems): string {
  const pieces: string[] = [];
  items.forEach((item, i) => {
    // In 3^2! the evaluator would give the ! to the 2.
    if (marksPower(items, i)) enclose(pieces, factorStart(items, i));
    pieces.push(item.k === "tok" ? item.s : templateFacts(item.kind).source(...item.slots.map(closedSource)));
  });
  return pieces.join("");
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
