import {
  type EditItem,
  type EditItems,
  isToken,
  opensGroup,
  type TokenItem,
  tokenItem,
} from "../../natural/editor/items.ts";

/** A command without parentheses, such as "Abs " with the source "abs(", as a function that opens one. */
export function openedCommand(item: EditItem | undefined): TokenItem | undefined {
  const isBare = item?.k === "tok" && item.d.endsWith(" ") && item.s.endsWith("(");
  return isBare ? tokenItem(`${item.d.trimEnd()}(`, item.s) : undefined;
}

/** What ends the argument of a bare command: Abs -5+3 is |-5|+3. */
const argumentEnds = new Set(["+", "-", "*", "/", "=", "≠", "<", ">", "≤", "≥", ",", "→"]);

/** The slash of a fraction that is typed in one line holds the argument together. */
const endsArgument = (item: EditItem): boolean =>
  item.k === "tok" && argumentEnds.has(item.s) && item.d !== "⌟";

const closings = new Set([")", "]", "}"]);

const opensLevel = (item: EditItem): boolean => opensGroup(item) || isToken(item, "[") || isToken(item, "{");

/** Sets the parentheses that belong to bare commands. */
function withArguments(items: EditItems): EditItems {
  const written: EditItem[] = [];
  /** What is open: groups that a person closes, and arguments that end by themselves. */
  const open: ("group" | "argument")[] = [];
  const endArguments = (): void => {
    while (open.at(-1) === "argument") {
      open.pop();
      written.push(tokenItem(")"));
    }
  };
  let isStart = true;
  for (const item of items) {
    // A sign at the start of a number belongs to the argument itself.
    const closes = item.k === "tok" && closings.has(item.d);
    if (closes || (endsArgument(item) && !isStart)) endArguments();
    const command = openedCommand(item);
    if (command) {
      written.push(command);
      open.push("argument");
      isStart = true;
      continue;
    }
    if (opensLevel(item)) open.push("group");
    else if (closes) open.pop();
    written.push(item);
    // In one line, the exponent of 5ᴇ−3 may begin with either minus.
    isStart = isToken(item, "ᴇ");
  }
  endArguments();
  return written;
}

/** List 1[2] is an element, which the evaluator reads as L1(2). */
function withSubscripts(items: EditItems): EditItems {
  const written = [...items];
  const subscripts: boolean[] = [];
  items.forEach((item, i) => {
    if (isToken(item, "[")) {
      let before = i - 1;
      while (/^\d$/.test(sourceAt(items, before))) before--;
      const isSubscript = before < i - 1 && sourceAt(items, before) === "L";
      subscripts.push(isSubscript);
      if (isSubscript) written[i] = tokenItem("(");
    } else if (isToken(item, "]") && subscripts.pop()) {
      written[i] = tokenItem(")");
    }
  });
  return written;
}

function sourceAt(items: EditItems, place: number): string {
  const item = items[place];
  return item?.k === "tok" ? item.s : "";
}

/** A typed line as the evaluator reads it. */
export function evaluable(items: EditItems): EditItems {
  const inSlots = items.map((item) =>
    item.k === "tok" ? item : { ...item, slots: item.slots.map((slot) => evaluable(slot)) },
  );
  return withArguments(withSubscripts(inSlots));
}
