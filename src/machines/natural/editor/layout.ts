import type { MathNode } from "../../../base/mathNode.ts";
import { type Cursor, cursorInSlot, placeInList } from "./cursor.ts";
import { type EditItem, type EditItems, isDigitItem, isToken, opensGroup } from "./items.ts";
import { templateFacts } from "./templates.ts";

const EMPTY_SLOT = "□";
const CURSOR: MathNode = { t: "cursor" };

const joined = (nodes: readonly MathNode[]): MathNode =>
  nodes.length === 1 ? nodes[0]! : { t: "row", c: nodes };

/** Takes the base of a power out of the row: the node before it, with the cursor that stands between them. */
function takeBase(nodes: MathNode[]): MathNode {
  const taken = nodes.splice(nodes.at(-1) === CURSOR ? -2 : -1);
  return taken.length === 0 ? "" : joined(taken);
}

/** The items as they stand in a textbook, with the cursor among them. */
export function layoutOf(items: EditItems, cursor?: Cursor): MathNode {
  const place = placeInList(cursor);
  const nodes: MathNode[] = [];
  /** Where the groups begin that still wait for their closing parenthesis. */
  const open: number[] = [];
  let previous: EditItem | undefined;

  items.forEach((item, i) => {
    if (i === place) nodes.push(CURSOR);
    if (item.k === "tpl") {
      const slots = item.slots.map((slot, s) => layoutOf(slot, cursorInSlot(cursor, i, s)));
      const node = templateFacts(item.kind).math(...slots);
      nodes.push(item.kind === "pow" ? { t: "sup", b: takeBase(nodes), e: slots[0]! } : node);
    } else if (isDigitItem(item) && isDigitItem(previous) && i !== place) {
      nodes.push(`${nodes.pop()}${item.d}`);
    } else {
      if (opensGroup(item)) open.push(nodes.length);
      nodes.push(item.d);
      // A group is one node, so that a power behind it rises from all of it.
      const start = isToken(item, ")") ? open.pop() : undefined;
      if (start !== undefined) nodes.push({ t: "row", c: nodes.splice(start) });
    }
    previous = item;
  });

  if (place === items.length) nodes.push(CURSOR);
  return nodes.length === 0 ? EMPTY_SLOT : joined(nodes);
}
