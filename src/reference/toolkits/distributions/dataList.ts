import { clamp } from "../../../base/clamp.ts";
import { parseLocaleNumber, usesDecimalComma } from "../../../numeric/index.ts";

/** Beyond this no calculator holds a number, and sums of squares would be infinite. */
const beyondCalculators = 1e100;

const commaNumber = /^([+-]?\d+),(\d+(?:e[+-]?\d+)?),*$/i;

/** The numbers between commas, semicolons and white space; what is none is passed over. */
export function parseDataList(text: string): number[] {
  const typed = text.replaceAll("−", "-").trim();
  // Where something else parts the values, 1,5 is one of them.
  const hasDecimalCommas = usesDecimalComma() && /[\s;]/.test(typed);
  return typed
    .split(/[\s;]+/)
    .flatMap((piece) => (hasDecimalCommas ? piece.replace(commaNumber, "$1.$2") : piece).split(","))
    .map((piece) => parseLocaleNumber(piece))
    .filter((value) => Math.abs(value) < beyondCalculators);
}

export interface HistogramBin {
  readonly lo: number;
  /** Where the next bin begins. */
  readonly hi: number;
  readonly count: number;
}

const widthSteps = [1, 2, 2.5, 5, 10];

/** Quotients of decimal fractions end a little beside the whole number that they are: 0.3 / 0.1. */
const slack = 1e-9;

/** As many bins as Sturges' rule advises, with round bounds. */
export function histogramBins(values: readonly number[]): HistogramBin[] {
  if (values.length === 0) return [];
  const min = values.reduce((a, b) => Math.min(a, b));
  const max = values.reduce((a, b) => Math.max(a, b));
  if (min === max) return [{ lo: min - 0.5, hi: min + 0.5, count: values.length }];
  const rawWidth = (max - min) / Math.ceil(Math.log2(values.length) + 1);
  const magnitude = 10 ** Math.floor(Math.log10(rawWidth));
  const width = magnitude * (widthSteps.find((step) => step * magnitude >= rawWidth * (1 - slack)) ?? 10);
  const start = Math.floor(min / width + slack) * width;
  // Multiples, not running sums: those drift off the round bounds.
  const edge = (place: number) => start + place * width;
  const counts: number[] = [];
  while (edge(counts.length) <= max + slack * width) counts.push(0);
  for (const value of values) {
    const place = Math.floor((value - start) / width + slack);
    counts[clamp(place, 0, counts.length - 1)]! += 1;
  }
  return counts.map((count, place) => ({ lo: edge(place), hi: edge(place + 1), count }));
}
