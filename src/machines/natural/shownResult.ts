import type { InputOptions } from "../contract.ts";
import { withCommas } from "../displayedList.ts";
import type { AngleUnit } from "../screen.ts";
import { type EditItems, isToken } from "./editor/items.ts";
import type { MathEditor } from "./editor/mathEditor.ts";
import { factorStart } from "./editor/operands.ts";

/** Plain numbers, also of Base-N, lists and matrices need no parentheses. The blank of a mixed number would be lost. */
export const enclosed = (text: string): string =>
  /^(?:[dhbo]?[\dA-F.]+$|[{[])/.test(text) ? text : `(${text.replace(/(?<=\d) (?=\d)/, "⌟")})`;

/** What stands before an i. The minus of an exponent belongs to it. */
const imaginaryPart = /(?:ᴇ-|[^-+∠,{}[\]])+(?=i)/gu;
const polarParts = /([^,{]+)∠([^,}]+)/gu;

const halfTurn: Readonly<Record<AngleUnit, string>> = { DEG: "180", RAD: "π", GRAD: "200" };

/** What turns an angle of one unit into the other one's. */
export const unitFactor = (from: AngleUnit, to: AngleUnit): string =>
  from === to ? "" : `×${halfTurn[to]}÷${halfTurn[from]}`;

/**
 * A result as it was shown, written so that nothing beside it can take a part of it: (1/3), (1/5-(2/5)i). A polar one's
 * angle is multiplied by the factor.
 */
export function closedResult(shown: string, angleFactor = ""): string {
  const parts = withCommas(shown)
    .replace(/×10\^(?=-?\d)|(?<=[\d.])E(?=-?\d)/gu, "ᴇ")
    .replace(
      polarParts,
      (_, size: string, angle: string) => `${enclosed(size)}∠${enclosed(angle + angleFactor)}`,
    )
    .replace(imaginaryPart, enclosed);
  return enclosed(parts);
}

function endsFactor(items: EditItems, end: number): boolean {
  const last = items[end - 1];
  // 5C and 5P look like products with a variable.
  return factorStart(items, end) < end && !(last?.k === "tok" && /^n[CP]r$/.test(last.s));
}

type Read = (text: string) => EditItems;

/** A result is multiplied with the factor before it and with digits behind it, never read as a part of them. */
function typeResult(editor: MathEditor, shown: string, read: Read, close: typeof enclosed): void {
  const { pos } = editor.cursor();
  const line = editor.slot();
  const times = read("*");
  const isPowerOfTen = editor.parentTpl()?.kind === "e10";
  const opensExponent = isPowerOfTen ? line.length === 0 : isToken(line[pos - 1], "ᴇ");
  const isExponent = opensExponent && /^-?\d+$/.test(shown);
  // A power of ten takes whole numbers only: of 0.3 it would keep the 0.
  if (!isExponent && (isPowerOfTen || endsFactor(line, pos))) editor.insertAll(times);
  editor.insertAll(read(isExponent ? shown : close(shown)));
  const next = line[pos];
  if (next?.k === "tok" && /^[\dA-F.]$/.test(next.d)) editor.insertAll(times);
}

/** Types a text at the cursor. `read` gives the model's items for it; `close` writes its results as one value. */
export function typeText(
  editor: MathEditor,
  text: string,
  read: Read,
  options: InputOptions | undefined,
  close: typeof enclosed,
): void {
  if (options?.source === "history") typeResult(editor, text, read, close);
  else editor.insertAll(read(text));
}
