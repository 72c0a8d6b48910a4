import { type EditItem, type EditItems, isDigitItem, isToken, opensGroup } from "./items.ts";

const superscripts: ReadonlySet<unknown> = new Set(["²", "³", "⁻¹"]);
const marks: ReadonlySet<unknown> = new Set([...superscripts, "!", "%", "°", "'", '"', "ʳ", "ᵀ"]);

export const isSuperscript = (text: unknown): boolean => superscripts.has(text);
export const isMarkSign = (text: unknown): boolean => marks.has(text);

const isPower = (item: EditItem | undefined): boolean => item?.k === "tpl" && item.kind === "pow";
const isRaised = (item: EditItem | undefined): boolean => item?.k === "tok" && isSuperscript(item.d);
const isMark = (item: EditItem | undefined): boolean => item?.k === "tok" && isMarkSign(item.d);

/** What stands behind a factor and works on all of it: an exponent, or a mark such as ² and !. */
export const isPostfix = (item: EditItem | undefined): boolean => isPower(item) || isMark(item);

/** The exponent of a power that is typed in one line. */
export const opensExponent = (item: EditItem | undefined): boolean =>
  isToken(item, "^(") || isToken(item, "^");

/** Drawn as an exponent of what stands before it. */
export const raises = (item: EditItem | undefined): boolean => isPower(item) || isRaised(item);

/**
 * Whether the item is a mark such as !, drawn behind the finished power before it. A ² there is drawn within the
 * exponent and stays a part of it.
 */
export function marksPower(items: EditItems, at: number): boolean {
  if (!isMark(items[at]) || isRaised(items[at])) return false;
  let end = at;
  while (isRaised(items[end - 1])) end--;
  return isPower(items[end - 1]);
}

const closesGroup = (item: EditItem | undefined): boolean =>
  isToken(item, ")") || isToken(item, "]") || isToken(item, "}");

const opensBracket = (item: EditItem): boolean =>
  opensGroup(item) || isToken(item, "[") || isToken(item, "{");

/** Whether a bracket of any kind waits for its end. */
export function hasOpenBracket(items: EditItems): boolean {
  const open = items.reduce(
    (count, item) => (opensBracket(item) ? count + 1 : Math.max(0, count - Number(closesGroup(item)))),
    0,
  );
  return open > 0;
}

/** Where the group begins whose closing bracket stands before `end`, or nothing when nothing opens it. */
export function groupStart(items: EditItems, end: number): number | undefined {
  let depth = 0;
  for (let at = end - 1; at >= 0; at--) {
    const item = items[at]!;
    if (closesGroup(item)) depth++;
    else if (opensBracket(item)) depth--;
    if (depth === 0) return at;
  }
  return undefined;
}

export function digitsStart(items: EditItems, end: number): number {
  let start = end;
  while (isDigitItem(items[start - 1])) start--;
  return start;
}

/** A name that was typed letter by letter, or a number. The constants e, i and π begin no name. */
const wordAtEnd = /(?:(?![eiπᴇ])\p{L}[\p{L}\d_]*|[\d.]+(?:ᴇ[-‾]?\d+)?)$/iu;

/** Where the name or number begins that ends before `end`; `end` when there is none. */
function wordStart(items: EditItems, end: number): number {
  const characters = items
    .slice(0, end)
    .map((item) => (item.k === "tok" && /^.$/u.test(item.s) && item.s !== "π" ? item.s : " "));
  return end - [...(wordAtEnd.exec(characters.join(""))?.[0] ?? "")].length;
}

const isDegrees = (item: EditItem | undefined): boolean => isToken(item, "°") || isToken(item, "'");

/** Where the factor begins that ends before `end`, with its exponents and marks; `end` when there is none. */
export function factorStart(items: EditItems, end: number): number {
  let behind = end;
  while (isPostfix(items[behind - 1])) behind--;
  const last = items[behind - 1];
  if (!last) return end;
  if (last.k === "tpl") return last.kind === "e10" ? digitsStart(items, behind - 1) : behind - 1;
  if (closesGroup(last)) {
    const start = groupStart(items, behind) ?? end;
    const name = isToken(items[start], "(") ? wordStart(items, start) : start;
    return isDigitItem(items[name]) ? start : name;
  }
  const start = wordStart(items, behind);
  // Minutes and seconds stand behind their degrees: 35°24'36"
  if (start < behind) return isDegrees(items[start - 1]) ? factorStart(items, start) : start;
  return /[\p{L}\p{N}#]$/u.test(last.d) ? behind - 1 : end;
}

/**
 * Whether the item is a ², ³ or ⁻¹ right behind another one: without parentheses, (2²)² would look like 2 to the 22.
 * Behind a typed exponent both are parts of that.
 */
export function raisesAgain(items: EditItems, at: number): boolean {
  if (!isRaised(items[at]) || !isRaised(items[at - 1])) return false;
  const start = factorStart(items, at);
  const opener = items[start];
  const isExponent =
    items.slice(start, at).some(isPower) ||
    opensExponent(items[start - 1]) ||
    (opener?.k === "tok" && opener.d.endsWith("^("));
  return start < at && !isExponent;
}
