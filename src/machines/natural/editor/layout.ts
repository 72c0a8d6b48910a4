import type { MathNode } from "../../../base/mathNode.ts";
import { type Cursor, cursorInSlot, placeInList } from "./cursor.ts";
import {
  type EditItem,
  type EditItems,
  isDigitItem,
  isToken,
  opensGroup,
  type TemplateItem,
} from "./items.ts";
import { isSuperscript, raises, raisesAgain } from "./operands.ts";
import { CURSOR, inParentheses, joined, PowerTower, takeBase, takeCursor } from "./powers.ts";
import { type TemplateKind, templateFacts } from "./templates.ts";
import { isInDivisor } from "./text.ts";

const EMPTY_SLOT = "□";

/** The number that ends the row, taken out of it. */
function takeNumber(nodes: MathNode[]): MathNode[] {
  let start = nodes.length;
  while (nodes[start - 1] === CURSOR || /^[\d.]+$/.test(String(nodes[start - 1]))) start--;
  return nodes.splice(start);
}

const hasExponent: ReadonlySet<TemplateKind> = new Set(["exp", "tenpow", "e10"]);

/** Behind 2³ a root sign would look like that of 2 times a cube root. */
const standsApart = (previous: EditItem | undefined, { kind }: TemplateItem): boolean =>
  (kind === "sqrt" || kind === "root") &&
  (raises(previous) || (previous?.k === "tpl" && hasExponent.has(previous.kind)));

const beginsWithNumber: ReadonlySet<TemplateKind> = new Set(["frac", "mixed", "tenpow"]);

/** Whether a factor would look like a part of the number before it: 2 and 1¾ like 21¾, 2 and ¾ like 2¾, 2 and 10³ like 210³. */
const goesOnWithNumber = (previous: EditItem | undefined, { kind }: TemplateItem): boolean =>
  beginsWithNumber.has(kind) && previous?.k === "tok" && /[\d.]$/.test(previous.d);

/** (e³)² and (3×10²)², which without parentheses would look like e³² and 3×10²². */
function raisedPower(nodes: MathNode[], { kind }: TemplateItem, drawn: MathNode): MathNode {
  if (kind === "e10") return inParentheses(joined([...takeNumber(nodes), drawn]));
  return hasExponent.has(kind) ? inParentheses(drawn) : drawn;
}

/** The items as they stand in a textbook, with the cursor among them. */
export function layoutOf(items: EditItems, cursor?: Cursor): MathNode {
  const place = placeInList(cursor);
  const nodes: MathNode[] = [];
  /** Where the groups begin that still wait for their closing parenthesis. */
  const open: number[] = [];
  let previous: EditItem | undefined;
  /** The power that ends before the item. */
  let power: PowerTower | undefined;

  items.forEach((item, i) => {
    if (i === place) nodes.push(CURSOR);
    const slots =
      item.k === "tpl" ? item.slots.map((slot, s) => layoutOf(slot, cursorInSlot(cursor, i, s))) : [];
    const isPower = item.k === "tpl" && item.kind === "pow";
    if (power && (isPower || (item.k === "tok" && isSuperscript(item.d)))) {
      const between = takeCursor(nodes);
      if (item.k === "tpl") power.raise(slots[0]!, between);
      else power.mark(item.d, between);
      nodes.splice(-1, 1, power.node());
      return;
    }
    power = isPower ? new PowerTower(nodes, slots[0]!) : undefined;
    if (power) nodes.push(power.node());
    else if (item.k === "tpl") {
      if (standsApart(items[i - 1], item)) nodes.push(" ");
      const isApart = goesOnWithNumber(items[i - 1], item);
      // 8÷2×1¾ would be another number than 8÷2(1¾).
      const isGroup = isApart && isInDivisor(items, i);
      if (isApart && !isGroup) nodes.push("×");
      const drawn = templateFacts(item.kind).math(...slots);
      if (isGroup) nodes.push(inParentheses(drawn));
      else nodes.push(raises(items[i + 1]) ? raisedPower(nodes, item, drawn) : drawn);
    } else if (isDigitItem(item) && isDigitItem(previous) && i !== place) {
      nodes.push(`${nodes.pop()}${item.d}`);
    } else {
      if (raisesAgain(items, i)) nodes.push(takeBase(nodes));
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
