import { raiseCalcError } from "../../../numeric/index.ts";
import {
  type EditItem,
  type EditItems,
  isDigitItem,
  isToken,
  type TokenItem,
  tokenItem,
} from "../../natural/editor/items.ts";
import { groupStart } from "../../natural/editor/mathEditor.ts";

/**
 * The regression estimates, which stand behind the number that they are taken at: 5ŷ. Saved lines hold their
 * places in this list, so its order stays.
 */
export const estimateNames = ["ŷ", "x̂", "x̂₁", "x̂₂"] as const;
export type EstimateName = (typeof estimateNames)[number];

const MARK = "\u0001est";

export const estimateItem = (name: EstimateName): TokenItem =>
  tokenItem(name, MARK + estimateNames.indexOf(name));

const isNumberPart = (item: EditItem | undefined): boolean =>
  isDigitItem(item) || (item?.k === "tpl" && item.kind === "e10");

/** Where the operand begins that ends the items. */
function operandStart(items: EditItems): number {
  const end = items.length;
  if (end === 0) return raiseCalcError("SYNTAX");
  if (isToken(items[end - 1], ")")) return groupStart(items, end) ?? raiseCalcError("SYNTAX");
  let start = end - 1;
  while (isNumberPart(items[end - 1]) && isNumberPart(items[start - 1])) start--;
  return start;
}

/** The line with every estimate written as a function of its operand, as the evaluator reads it. */
export function withEstimateCalls(items: EditItems): EditItems {
  const written: EditItem[] = [];
  for (const item of items) {
    if (item.k === "tpl") {
      written.push({ ...item, slots: item.slots.map(withEstimateCalls) });
    } else if (item.s.startsWith(MARK)) {
      const operand = written.splice(operandStart(written));
      written.push(tokenItem("(", `nsEst(${item.s.slice(MARK.length)},`), ...operand, tokenItem(")"));
    } else {
      written.push(item);
    }
  }
  return written;
}
