import { checkWeights, kahanSum, momentsOf } from "../../../numeric/index.ts";

type Numbers = readonly number[];

function commonDivisor(a: number, b: number): number {
  let [larger, smaller] = [Math.abs(a), Math.abs(b)];
  while (smaller !== 0) [larger, smaller] = [smaller, larger % smaller];
  return larger;
}

const commonMultiple = (a: number, b: number) =>
  a === 0 || b === 0 ? 0 : Math.abs(a / commonDivisor(a, b)) * Math.abs(b);

const ofWholeNumbers = (combine: (a: number, b: number) => number) => (values: Numbers) =>
  values.length > 0 && values.every(Number.isInteger) ? values.reduce(combine) : Number.NaN;

/** Math.min and Math.max are NaN for a NaN; of no numbers there is no least. */
const extreme = (pick: (a: number, b: number) => number) => (values: Numbers) =>
  values.length > 0 ? values.reduce((a, b) => pick(a, b)) : Number.NaN;

const mean = (values: Numbers) => (values.length > 0 ? kahanSum(values) / values.length : Number.NaN);

/** Data whose deviation is a smaller share of their mean would show the rounding of doubles. */
const CLOSE = 1e-3;

/** The squared distances from the mean, shared out among `count − fewer`. */
function variance(values: Numbers, fewer: number): number {
  const { length } = values;
  if (length <= fewer) return Number.NaN;
  const centre = mean(values);
  const spread = kahanSum(values.map((value) => (value - centre) ** 2));
  // Exact sums take ten times as long, and a curve may need thousands of them.
  const areClose = spread < length * (CLOSE * centre) ** 2;
  return (areClose ? momentsOf(values, checkWeights(length)).spread : spread) / (length - fewer);
}

function median(values: Numbers): number {
  const sorted = Float64Array.from(values).sort();
  const middle = sorted.length / 2;
  if (sorted.length === 0) return Number.NaN;
  return Number.isInteger(middle) ? (sorted[middle - 1]! + sorted[middle]!) / 2 : sorted[Math.floor(middle)]!;
}

/** Statistics describe the data that there are: empty and unreadable cells take no part. */
const ofFinite = (compute: (values: Numbers) => number) => (values: Numbers) =>
  compute(values.filter(Number.isFinite));

/** Functions of all the numbers that they are given, in lists or one by one. */
export const gatheringFunctions: Readonly<Record<string, (values: Numbers) => number>> = {
  gcd: ofWholeNumbers(commonDivisor),
  lcm: ofWholeNumbers(commonMultiple),
  min: extreme(Math.min),
  max: extreme(Math.max),
  mean: ofFinite(mean),
  median: ofFinite(median),
  var: ofFinite((values) => variance(values, 1)),
  stdev: ofFinite((values) => Math.sqrt(variance(values, 1))),
  stdevp: ofFinite((values) => Math.sqrt(variance(values, 0))),
  total: kahanSum,
  product: (values) => values.reduce((a, b) => a * b, 1),
};
