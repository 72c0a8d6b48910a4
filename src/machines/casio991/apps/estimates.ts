import { raiseCalcError } from "../../../numeric/index.ts";
import { type EditItem, type EditItems, type TokenItem, tokenItem } from "../../natural/editor/items.ts";
import { factorStart } from "../../natural/editor/operands.ts";

/**
 * The regression estimates, which stand behind the number that they are taken at: 5ŷ. Saved lines hold their
 * places in this list, so its order stays.
 */
export const estimateNames = ["ŷ", "x̂", "x̂₁", "x̂₂"] as const;
export type EstimateName = (typeof estimateNames)[number];

const MARK = "\u0001est";

export const estimateItem = (name: EstimateName): TokenItem =>
  tokenItem(name, MARK + estimateNames.indexOf(name));

/** The line with every estimate written as a function of its operand, as the evaluator reads it. */
export function withEstimateCalls(items: EditItems): EditItems {
  const written: EditItem[] = [];
  for (const item of items) {
    if (item.k === "tpl") {
      written.push({ ...item, slots: item.slots.map(withEstimateCalls) });
    } else if (item.s.startsWith(MARK)) {
      const start = factorStart(written, written.length);
      if (start === written.length) raiseCalcError("SYNTAX");
      const operand = written.splice(start);
      written.push(tokenItem("(", `nsEst(${item.s.slice(MARK.length)},`), ...operand, tokenItem(")"));
    } else {
      written.push(item);
    }
  }
  return written;
}
