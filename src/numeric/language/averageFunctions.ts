/*
 * Computes the mean, median, variance and standard deviation of a list of reals, optionally
 * weighted by a second argument. Each entry of the exported table follows the same path: the
 * arguments are checked and paired into weighted items, a measure reduces the items to one number,
 * and that number is range-checked before it becomes a real value. The measures rely on this
 * preparation: they receive at least one item and no negative weight, but the weights may still
 * add up to zero.
 */
import type { DecNum } from "../decimal.ts";
import { raiseCalcError } from "../errors.ts";
import type { CalcValue } from "../values.ts";
import { checkRange, DEC_ONE, DEC_ZERO, realValue } from "../values.ts";
import { listReals } from "./expectations.ts";
import type { EagerFunctionSpec } from "./registry.ts";

interface WeightedItem {
  readonly x: DecNum;
  readonly weight: DecNum;
}

/**
 * Without frequencies every item counts once, and a single real gives all items that same weight.
 * A list must have exactly one weight per item.
 */
function weightsOf(frequencies: CalcValue | undefined, count: number): DecNum[] {
  if (!frequencies) return Array<DecNum>(count).fill(DEC_ONE);
  if (frequencies.k === "real") return Array<DecNum>(count).fill(frequencies.v);
  const weights = listReals(frequencies);
  return weights.length === count ? weights : raiseCalcError("DIM MISMATCH");
}

function weightedItems(data: CalcValue | undefined, frequencies: CalcValue | undefined): WeightedItem[] {
  const items = listReals(data);
  if (items.length === 0) return raiseCalcError("INVALID DIM");
  const weights = weightsOf(frequencies, items.length);
  // Zero weights pass, so the measures themselves must handle a total of zero.
  if (weights.some((weight) => weight.isNeg())) return raiseCalcError("DOMAIN");
  return items.map((x, index) => ({ x, weight: weights[index]! }));
}

function sumOf(items: readonly WeightedItem[], term: (item: WeightedItem) => DecNum): DecNum {
  return items.reduce((sum, item) => sum.plus(term(item)), DEC_ZERO);
}

const totalWeight = (items: readonly WeightedItem[]): DecNum => sumOf(items, ({ weight }) => weight);

function mean(items: readonly WeightedItem[]): DecNum {
  const total = totalWeight(items);
  if (total.isZero()) return raiseCalcError("DIVIDE BY 0");
  return sumOf(items, ({ x, weight }) => x.times(weight)).div(total);
}

function median(items: readonly WeightedItem[]): DecNum {
  // Items of weight zero must go before neighbours are averaged: {1,2,3} with weights {1,0,1}
  // gives (1+3)/2 = 2, while keeping the 2 would give 1.5. The filter also makes a new array, so
  // sorting leaves the caller's order alone.
  const sorted = items.filter(({ weight }) => !weight.isZero()).sort((a, b) => a.x.cmp(b.x));
  if (sorted.length === 0) return raiseCalcError("DIVIDE BY 0");
  const half = totalWeight(sorted).div(2);
  let passed = DEC_ZERO;
  for (const [index, { x, weight }] of sorted.entries()) {
    passed = passed.plus(weight);
    if (passed.gt(half)) return x;
    const next = sorted[index + 1];
    // Exactly half the weight lies at or below x, so the median is midway to the next item. For
    // {1,2,3,4} half is 2, reached at 2, which gives (2+3)/2 = 2.5.
    if (next && passed.eq(half)) return x.plus(next.x).div(2);
  }
  return sorted.at(-1)!.x;
}

function variance(items: readonly WeightedItem[]): DecNum {
  const total = totalWeight(items);
  // The divisor is the total weight minus 1, so it must be positive. {1,2,3,4} has squared
  // distances that add up to 5, and 5/3 is the result.
  if (total.lte(1)) return raiseCalcError("DOMAIN");
  const center = mean(items);
  return sumOf(items, ({ x, weight }) => x.minus(center).pow(2).times(weight)).div(total.minus(1));
}

function averageFunction(measure: (items: readonly WeightedItem[]) => DecNum): EagerFunctionSpec {
  return {
    min: 1,
    max: 2,
    impl: ([data, frequencies]) => realValue(checkRange(measure(weightedItems(data, frequencies)))),
  };
}

export const averageFunctions: Readonly<Record<string, EagerFunctionSpec>> = {
  mean: averageFunction(mean),
  median: averageFunction(median),
  variance: averageFunction(variance),
  stdDev: averageFunction((items) => variance(items).sqrt()),
};
