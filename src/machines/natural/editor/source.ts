import { type EditItem, type EditItems, isToken, opensGroup } from "./items.ts";
import { factorStart, isPostfix, marksPower, opensExponent } from "./operands.ts";
import { templateFacts } from "./templates.ts";
import { enclose } from "./textForms.ts";

/** What can be raised further though it has an exponent already: 10^(2)^(3) is no cube of 10^(2). */
const powerSources: ReadonlyMap<string, string> = new Map([
  ["10^(", " 10 ^("],
  ["e^(", " e ^("],
]);

/** What the evaluator reads. It closes what is still open at the end of a line, but not within one. */
export function sourceOf(items: EditItems): string {
  const pieces: string[] = [];
  items.forEach((item, i) => {
    const start = isPostfix(item) || opensExponent(item) ? factorStart(items, i) : i;
    const base = items[start];
    if (base?.k === "tok" && pieces[start] === base.s) pieces[start] = powerSources.get(base.d) ?? base.s;
    // In 3^2! the evaluator would give the ! to the 2.
    if (marksPower(items, i)) enclose(pieces, start);
    const source =
      item.k === "tok" ? tokenSource(item) : templateFacts(item.kind).source(...item.slots.map(closedSource));
    // Where names have several letters, x√5 would call a function xsqrt.
    const isNameAhead = item.k === "tpl" && /^[^\P{L}ᴇ]/u.test(source) && /\p{L}\d*$/u.test(pieces.join(""));
    pieces.push(isNameAhead ? ` ${source}` : source);
  });
  return pieces.join("");
}

/** Saved lines hold the bar of a typed fraction with the source of ÷, which binds less tightly. */
const tokenSource = ({ d, s }: EditItem & { k: "tok" }): string => (d === "⌟" ? d : s);

function closedSource(slot: EditItems): string {
  if (goesOnBehindEnd(slot)) return "]";
  return sourceOf(slot) + ")".repeat(openGroups(slot));
}

/**
 * Whether a slot goes on behind a ")" that was opened outside. Read as it stands, it would end the root in
 * ln(√(2)+3) before the 3. At the end of a slot it does no harm: many type ln(√2) without leaving the root first.
 */
function goesOnBehindEnd(slot: EditItems): boolean {
  let open = 0;
  return slot.some((item) => {
    if (open < 0 && !isToken(item, ")")) return true;
    open += opensGroup(item) ? 1 : isToken(item, ")") ? -1 : 0;
    return false;
  });
}

/** How many parentheses wait for their end. */
export function openGroups(items: EditItems): number {
  return items.reduce((open, item) => {
    if (opensGroup(item)) return open + 1;
    return isToken(item, ")") ? Math.max(0, open - 1) : open;
  }, 0);
}
