import {
  type EditItem,
  type EditItems,
  isDigitItem,
  isToken,
  opensGroup,
  tokensIn,
} from "../natural/editor/items.ts";
import { isPostfix } from "../natural/editor/operands.ts";

const isConversion = (item: EditItem | undefined): boolean =>
  item?.k === "tok" && (item.s === "nsPol(" || item.s === "nsRec(");

/** Pol( and Rec( give two numbers, so they must be the whole line: nothing before, around or behind them. */
export function placesConversionsWell(items: EditItems): boolean {
  const count = [...tokensIn(items)].filter(isConversion).length;
  if (count === 0) return true;
  if (count > 1 || !isConversion(items[0])) return false;
  let depth = 0;
  const end = items.findIndex((item) => {
    if (opensGroup(item)) depth++;
    else if (isToken(item, ")")) depth--;
    return depth === 0;
  });
  return end < 0 || end === items.length - 1;
}

const angleMarks: readonly string[] = ["°", "'", '"'];

/** "angle" for a number with degree marks or what is computed from one; nothing where the line is neither. */
type Kind = "angle" | "number" | undefined;

/**
 * Whether the line adds angles in degrees, minutes and seconds, or scales one: then its result is such an angle.
 *
 * sum: product (("+" | "−") product)*
 * product: factor (("×" | "÷") factor)*
 * factor: "-"? ("(" sum ")"? | digits and degree marks)
 */
export function isSexagesimal(items: EditItems): boolean {
  let at = 0;
  const take = (...displays: string[]): string | undefined => {
    const item = items[at];
    if (item?.k !== "tok" || !displays.includes(item.d)) return undefined;
    at++;
    return item.d;
  };

  const factor = (): Kind => {
    take("-");
    if (take("(")) {
      const inside = sum();
      take(")");
      return inside;
    }
    let [digits, marks] = [0, 0];
    for (let item = items[at]; item?.k === "tok"; item = items[++at]) {
      // The ° of the angle menu has another source: it makes an angle of a number, but no such expression.
      if (item.d === "°" && angleMarks.includes(item.s)) marks++;
      else if (/^[0-9.]$/.test(item.d)) digits++;
      else break;
    }
    if (digits === 0) return undefined;
    return marks > 0 ? "angle" : "number";
  };

  const product = (): Kind => {
    let kind = factor();
    for (let sign = take("×", "÷"); kind && sign; sign = take("×", "÷")) {
      const other = factor();
      if (!other) return undefined;
      const scaled = sign === "×" ? kind !== other : kind === "angle" && other === "number";
      kind = scaled ? "angle" : "number";
    }
    return kind;
  };

  function sum(): Kind {
    let kind = product();
    while (kind && take("+", "−")) {
      const other = product();
      if (!other) return undefined;
      kind = kind === "angle" && other === "angle" ? "angle" : "number";
    }
    return kind;
  }

  return sum() === "angle" && at === items.length;
}

/** What nobody writes behind an unknown without a sign: in 3x2 and 5x(2+1), the x was meant as times. */
const isFactorOfTimes = (item: EditItem | undefined): boolean =>
  item?.k === "tpl" ? !isPostfix(item) : item !== undefined && (isDigitItem(item) || opensGroup(item));

/** Whether the line has an x to solve for. */
export const hasUnknown = (items: EditItems): boolean =>
  items.some((item, i) =>
    item.k === "tpl" ? item.slots.some(hasUnknown) : item.v === "X" && !isFactorOfTimes(items[i + 1]),
  );
