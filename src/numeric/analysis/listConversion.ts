import type { CalcValue, NumericValue } from "../values.ts";
import { realValue } from "../values.ts";

/** List items as doubles; an item that isn't real gives NaN. */
export function listToNumbers(items: readonly CalcValue[] = []): number[] {
  return items.map((item) => (item.k === "real" ? item.v.toNumber() : Number.NaN));
}

/** Doubles as list items with their 15 reliable digits; what isn't finite is dropped. */
export function numbersToList(numbers: readonly number[]): NumericValue[] {
  return numbers.filter(Number.isFinite).map((x) => realValue(x.toPrecision(15)));
}
