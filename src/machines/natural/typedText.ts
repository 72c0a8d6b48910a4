import { withCommas } from "../displayedList.ts";
import {
  type EditItem,
  type EditItems,
  isDigitItem,
  isToken,
  templateItem,
  tokenItem,
} from "./editor/items.ts";
import { factorStart, groupStart, isPostfix } from "./editor/operands.ts";

/** Characters whose token has another source than display. */
const signs: Readonly<Record<string, EditItem>> = {
  "*": tokenItem("×", "*"),
  "×": tokenItem("×", "*"),
  "/": tokenItem("÷", "/"),
  "÷": tokenItem("÷", "/"),
  "-": tokenItem("−", "-"),
  "−": tokenItem("−", "-"),
  // As the template of a power has it: 10^(2)^3 is no square of a thousand.
  "^": tokenItem("^", " ^"),
  "³√(": tokenItem("³√(", "cbrt("),
};

const withoutParentheses = (items: EditItems): EditItems =>
  isToken(items[0], "(") && groupStart(items, items.length) === 0 ? items.slice(1, -1) : items;

/** What a root takes that stands before `start`: a number, a group or a single item. */
function radicandEnd(items: EditItems, start: number): number {
  let end = start + 1;
  if (isDigitItem(items[start])) while (isDigitItem(items[end])) end++;
  else if (isToken(items[start], "(")) while (end < items.length && groupStart(items, end) !== start) end++;
  while (isPostfix(items[end])) end++;
  return end;
}

/** 3ˣ√8 as the root that a key types. */
export function withRoots(items: EditItems): EditItems {
  const sign = items.findIndex((item) => isToken(item, "ˣ√"));
  if (sign < 0) return items;
  const [start, end] = [factorStart(items, sign), radicandEnd(items, sign + 1)];
  const parts = [items.slice(start, sign), items.slice(sign + 1, end)];
  const root = templateItem(
    "root",
    parts.map((part) => withRoots(withoutParentheses(part))),
  );
  return withRoots([...items.slice(0, start), root, ...items.slice(end)]);
}

export const digitItems = (text: string): EditItem[] => Array.from(text, (digit) => tokenItem(digit));

/** A mixed number as results show it (1 3/4), an exponent (the e-5 of 1e-5), a word with its "(", or a character. */
const piece =
  /(?<![\d.])(?<whole>\d+)[ ⌟](?<n>\d+)\/(?<d>\d+)(?![\d.])|(?<=[\d.])[eEᴇ](?<sign>[-−⁻+]?)(?<power>\d+)|(?<word>[A-Za-z]+)(?<paren>\(?)|³√\(|ˣ√|⁻¹|\S/gu;

/** A plain expression, as other pages and pasted texts write it. `variable` gives the token of a one-letter name. */
export function typedItems(text: string, variable: (letter: string) => EditItem | undefined): EditItems {
  const items = [...withCommas(text.trim()).matchAll(piece)].flatMap((match): EditItem[] => {
    const [found] = match;
    const { whole, n, d, sign, power, word, paren } = match.groups ?? {};
    if (whole && n && d) return [templateItem("mixed", [whole, n, d].map(digitItems))];
    if (power) {
      const minus = sign && sign !== "+" ? [tokenItem("-", "‾")] : [];
      return [templateItem("e10", [[...minus, ...digitItems(power)]])];
    }
    if (!word) return [signs[found] ?? tokenItem(found)];
    const named = word === "pi" ? tokenItem("π") : word.length === 1 ? variable(word) : undefined;
    return named ? [named, ...(paren ? [tokenItem(paren)] : [])] : [tokenItem(found)];
  });
  return withRoots(items);
}
