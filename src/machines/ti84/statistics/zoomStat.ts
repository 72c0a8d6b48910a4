/*
 * Fits the graph window to the data of the plots that are on. The numbers of their lists are
 * pooled over all plots, so one window covers them together. Each axis gets a margin, and a
 * histogram then replaces both ranges with its own, which follow from bin width and bar height.
 */
import type { GraphWindow } from "../graph/window.ts";
import type { Ti84Machine } from "../machine.ts";
import { textNumbers } from "./data.ts";
import { binOf, hasYList } from "./statPlots.ts";

const MAX_BINS = 10;

/**
 * Without a start value reduce throws on an empty list, so callers check the length first.
 */
const lowest = (values: readonly number[]): number => values.reduce((a, b) => Math.min(a, b));
const highest = (values: readonly number[]): number => values.reduce((a, b) => Math.max(a, b));

function widenedRange(values: readonly number[]): readonly [low: number, high: number] {
  const [low, high] = [lowest(values), highest(values)];
  // Values from 0 to 10 give −1 to 11; a lone 5 has no spread and gives 4 to 6.
  const margin = low === high ? 1 : 0.1 * (high - low);
  return [low - margin, high + margin];
}

/** Room below the bars for the lines that TRACE shows. */
function histogramWindow(xs: readonly number[]): Partial<GraphWindow> {
  const [low, high] = [lowest(xs), highest(xs)];
  const binCount = Math.min(MAX_BINS, Math.ceil(Math.sqrt(xs.length)));
  const width = high > low ? (high - low) / binCount : 1;
  // The highest value lies exactly binCount widths above low, hence one bin more: 0 to 8 in 4 bins
  // of width 2 puts 8 in bin 4.
  const counts = new Array<number>(binCount + 1).fill(0);
  for (const x of xs) {
    const bin = binOf(x, low, width);
    counts[bin] = (counts[bin] ?? 0) + 1;
  }
  const tallest = highest(counts);
  return {
    xmin: low,
    xmax: high + width,
    xscl: width,
    ymin: -tallest / 4,
    ymax: 1.25 * tallest,
    yscl: Math.max(1, Math.round(tallest / 5)),
  };
}

/** A window that shows the data of all plots that are on; undefined when there are none. */
export function zoomStatWindow(machine: Ti84Machine): Partial<GraphWindow> | undefined {
  const plots = machine.plots.filter((plot) => plot.on);
  const xs = plots.flatMap((plot) => textNumbers(machine, plot.xl));
  const ys = plots.filter((plot) => hasYList(plot.type)).flatMap((plot) => textNumbers(machine, plot.yl));
  if (xs.length === 0) return undefined;
  const [xmin, xmax] = widenedRange(xs);
  const window: Partial<GraphWindow> = { xmin, xmax };
  if (ys.length > 0) {
    const [ymin, ymax] = widenedRange(ys);
    Object.assign(window, { ymin, ymax });
  }
  // Spread last, the histogram's ranges win over the padded ones.
  return plots.some((plot) => plot.type === "hist") ? { ...window, ...histogramWindow(xs) } : window;
}
