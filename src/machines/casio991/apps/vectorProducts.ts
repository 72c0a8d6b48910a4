import { type EditItem, type EditItems, isToken, opensGroup, tokenItem } from "../../natural/editor/items.ts";

/** An item, or a function or parenthesis with everything up to its end. */
type Group = readonly EditItem[];

const isSign = (group: Group, ...sources: string[]): boolean => {
  const [item] = group;
  return group.length === 1 && item?.k === "tok" && sources.includes(item.s);
};

/** Splits at the items that a test picks, which are left out. */
function splitAt<Item>(items: readonly Item[], isBorder: (item: Item) => boolean): Item[][] {
  const parts: Item[][] = [[]];
  for (const item of items) {
    if (isBorder(item)) parts.push([]);
    else parts.at(-1)!.push(item);
  }
  return parts;
}

/** Where the group that opens at `start` ends: behind its ")", or at the end of the line. */
function groupEnd(items: EditItems, start: number): number {
  let depth = 0;
  for (let at = start; at < items.length; at++) {
    const item = items[at]!;
    if (opensGroup(item)) depth++;
    else if (isToken(item, ")")) depth--;
    if (depth === 0) return at + 1;
  }
  return items.length;
}

function groupsOf(items: EditItems): Group[] {
  const groups: Group[] = [];
  for (let at = 0; at < items.length; ) {
    const item = items[at]!;
    if (!opensGroup(item)) {
      groups.push([item]);
      at++;
      continue;
    }
    const end = groupEnd(items, at);
    const closer = isToken(items[end - 1], ")") && end - 1 > at ? [items[end - 1]!] : [];
    groups.push([item, ...withProducts(items.slice(at + 1, end - closer.length)), ...closer]);
    at = end;
  }
  return groups;
}

const [opener, comma, closer] = [tokenItem("(", "nsVMul("), tokenItem(","), tokenItem(")")];

/** f1×f2×f3 as nsVMul(nsVMul(f1,f2),f3). */
function productOf(run: readonly Group[]): EditItems {
  const [first, ...others] = splitAt(run, (group) => isSign(group, "*")).map((factor) => factor.flat());
  return [...others.map(() => opener), ...first!, ...others.flatMap((factor) => [comma, ...factor, closer])];
}

function withProducts(items: EditItems): EditItems {
  const written: EditItem[] = [];
  let run: Group[] = [];
  for (const group of groupsOf(items)) {
    if (isSign(group, "+", "-", ",", "=")) {
      written.push(...productOf(run), ...group);
      run = [];
    } else run.push(group);
  }
  return [...written, ...productOf(run)];
}

/** The line with every × written as a function that takes the cross product of two vectors. */
export function withVectorProducts(items: EditItems): EditItems {
  const inner = items.map((item) =>
    item.k === "tpl" ? { ...item, slots: item.slots.map(withVectorProducts) } : item,
  );
  return withProducts(inner);
}
