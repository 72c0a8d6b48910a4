/*
 * Turns the stat plots that are on into what the graph draws and what TRACE steps through. A table
 * picks a function by plot type, and that function reads the lists and works out lines, marks and
 * trace stops together, so that drawing and tracing agree. The two exported readers at the end
 * take different parts of that figure. They also treat failure differently: drawing lets an error
 * through, while tracing skips the plot.
 */
import { checkWeights, fiveNumberSummary } from "../../../numeric/index.ts";
import type { GraphCurve, GraphPoint, Polyline } from "../../screen.ts";
import { guardNumeric, Ti84Error } from "../errors.ts";
import { coordLine } from "../graph/coordLine.ts";
import type { Ti84Machine } from "../machine.ts";
import type { PlotType, StatPlot } from "../state.ts";
import { tokenizeEntry } from "../tokens.ts";
import { optionalFrequencies, textNumbers } from "./data.ts";

/** One stop of TRACE on a plot. */
export interface TracePoint {
  readonly x: number;
  readonly y: number;
  /** What the bottom of the screen shows there. */
  readonly lines: readonly string[];
}

export interface TraceList {
  /** `P1:L1,L2` */
  readonly label: string;
  readonly pts: readonly TracePoint[];
}

/**
 * Segments and points are for drawing, stops for TRACE, in the order in which it visits them.
 */
interface PlotFigure {
  readonly segments: readonly Polyline[];
  readonly points: readonly GraphPoint[];
  readonly stops: readonly TracePoint[];
}

/** Writing numbers is slow, and of a long list only the traced point is ever read. */
const tracePoint = (x: number, y: number, describe: () => string[]): TracePoint => ({
  x,
  y,
  // As a getter this runs `describe` at each read and keeps no result; copying the point with a
  // spread would trigger it at once.
  get lines() {
    return describe();
  },
});

export const hasYList = (type: PlotType): boolean => type === "scatter" || type === "xyline";

/**
 * `count` has to be the length of the x list, because callers look up a frequency by the position
 * of its value.
 */
function plotFrequencies(machine: Ti84Machine, text: string, count: number): readonly number[] {
  const frequencies = optionalFrequencies(machine, tokenizeEntry(text), count);
  return guardNumeric(() => checkWeights(count, frequencies));
}

function pairFigure(machine: Ti84Machine, plot: StatPlot): PlotFigure {
  const xs = textNumbers(machine, plot.xl);
  const ys = textNumbers(machine, plot.yl);
  // Past this check each x has its y, so the `?? 0` below doesn't invent data.
  if (xs.length !== ys.length) throw new Ti84Error("DIM MISMATCH");
  const pairs = xs.map((x, index) => [x, ys[index] ?? 0] as const);
  // Rounds for the text alone: 0.1+0.2 is held as 0.30000000000000004 and reads 0.3, while the
  // point keeps its full value.
  const shown = (value: number): number => Number(value.toPrecision(14));
  return {
    segments: plot.type === "xyline" ? [pairs] : [],
    points: pairs.map(([x, y]) => ({ x, y, mark: plot.mark })),
    stops: pairs.map(([x, y]) => tracePoint(x, y, () => [coordLine(machine, "X", shown(x), "Y", shown(y))])),
  };
}

/** The bin of a value; a value that rounding put just below an edge belongs above it. */
export const binOf = (x: number, start: number, width: number): number =>
  Math.floor((x - start) / width + 1e-12);

function histogramFigure(machine: Ti84Machine, plot: StatPlot): PlotFigure {
  const { xmin, xscl } = machine.win;
  // A scale of zero or less can't be a bar width, so bars are then 1 wide.
  const width = xscl > 0 ? xscl : 1;
  const xs = textNumbers(machine, plot.xl);
  const frequencies = plotFrequencies(machine, plot.freq, xs.length);
  const totals = new Map<number, number>();
  xs.forEach((x, index) => {
    // With start 0 and width 0.1, 0.3/0.1 comes out as 2.9999999999999996; the small addition in
    // `binOf` lifts it into bin 3. Values left of xmin get negative bins.
    const bin = binOf(x, xmin, width);
    totals.set(bin, (totals.get(bin) ?? 0) + (frequencies[index] ?? 0));
  });
  // The map holds bins in the order in which the data met them, so they are sorted to make TRACE
  // go from left to right. Bins whose frequencies add up to zero get no bar.
  const bars = [...totals]
    .filter(([, total]) => total > 0)
    .sort(([a], [b]) => a - b)
    .map(([bin, total]) => ({ left: xmin + bin * width, total }));
  return {
    segments: bars.map(({ left, total }) => [
      [left, 0],
      [left, total],
      [left + width, total],
      [left + width, 0],
      [left, 0],
    ]),
    points: [],
    stops: bars.map(({ left, total }) =>
      tracePoint(left + width / 2, total, () => [
        `min=${machine.num(left)}`,
        `max<${machine.num(left + width)}`,
        `n=${machine.num(total)}`,
      ]),
    ),
  };
}

/** Plot1's box stands highest. */
function boxFigure(machine: Ti84Machine, plot: StatPlot, index: number): PlotFigure {
  const { ymin, ymax } = machine.win;
  // In a window from −10 to 10, Plot2 has index 1 and lies at 10 − 20 × 0.34 = 3.2. Rows are 22%
  // of the height apart and a box is 12% high, so boxes don't overlap.
  const row = ymax - (ymax - ymin) * (0.12 + 0.22 * index);
  const halfHeight = 0.06 * (ymax - ymin);

  const xs = textNumbers(machine, plot.xl);
  const frequencies = plotFrequencies(machine, plot.freq, xs.length);
  const { minX, Q1, med, Q3, maxX } = guardNumeric(() => fiveNumberSummary(xs, frequencies));
  // An infinite reach leaves no value outside, so the plain box plot gets whiskers to both
  // extremes and no marks.
  const reach = plot.type === "modbox" ? 1.5 * (Q3 - Q1) : Number.POSITIVE_INFINITY;
  // Values with frequency 0 don't count as data and must not stretch a whisker or appear as
  // outliers. `filter` makes a new array, so sorting leaves `xs` in step with its frequencies.
  const sorted = xs.filter((_, at) => (frequencies[at] ?? 0) > 0).sort((a, b) => a - b);
  // With Q1 = 2 and Q3 = 6 the reach is 6 and the limits are −4 and 12, so 100 becomes an outlier.
  const inside = sorted.filter((x) => x >= Q1 - reach && x <= Q3 + reach);
  const below = sorted.filter((x) => x < Q1 - reach);
  const above = sorted.filter((x) => x > Q3 + reach);
  const low = inside[0] ?? minX;
  const high = inside.at(-1) ?? maxX;

  const stop = (name: string, x: number): TracePoint =>
    tracePoint(x, row, () => [`${name}=${machine.num(x)}`]);
  // The stops run from left to right. A whisker's end is called minX or maxX only if it is that
  // extreme; otherwise an outlier lies beyond it and it reads X.
  return {
    segments: [
      [
        [low, row],
        [Q1, row],
      ],
      [
        [Q1, row - halfHeight],
        [Q1, row + halfHeight],
        [Q3, row + halfHeight],
        [Q3, row - halfHeight],
        [Q1, row - halfHeight],
      ],
      [
        [med, row - halfHeight],
        [med, row + halfHeight],
      ],
      [
        [Q3, row],
        [high, row],
      ],
    ],
    points: [...below, ...above].map((x) => ({ x, y: row, mark: plot.mark })),
    stops: [
      ...below.map((x) => stop("X", x)),
      stop(low === minX ? "minX" : "X", low),
      stop("Q1", Q1),
      stop("Med", med),
      stop("Q3", Q3),
      stop(high === maxX ? "maxX" : "X", high),
      ...above.map((x) => stop("X", x)),
    ],
  };
}

/**
 * Keyed by `PlotType`, so a new type doesn't compile until it has a function here.
 */
const figures: Readonly<
  Record<PlotType, (machine: Ti84Machine, plot: StatPlot, index: number) => PlotFigure>
> = {
  scatter: pairFigure,
  xyline: pairFigure,
  hist: histogramFigure,
  modbox: boxFigure,
  box: boxFigure,
};

/** What the plots that are on draw; throws when the data of one can't be drawn. */
export function statPlotCurves(machine: Ti84Machine): {
  readonly curves: readonly GraphCurve[];
  readonly points: readonly GraphPoint[];
} {
  const curves: GraphCurve[] = [];
  const points: GraphPoint[] = [];
  machine.plots.forEach((plot, index) => {
    if (!plot.on) return;
    const figure = figures[plot.type](machine, plot, index);
    // A scatter plot has marks but no lines, so it adds no curve. The id counts plots that are off
    // too: Plot2 alone is still `Plot2`.
    if (figure.segments.length > 0) {
      curves.push({ id: `Plot${index + 1}`, color: plot.color, segments: figure.segments });
    }
    points.push(...figure.points);
  });
  return { curves, points };
}

function traceLabel(plot: StatPlot, index: number): string {
  // A frequency of 1 is left out of the label: `∟AGE` on Plot2 gives `P2:AGE`.
  const second = hasYList(plot.type) ? plot.yl : plot.freq === "1" ? "" : plot.freq;
  const names = [plot.xl, second].filter((name) => name !== "").map((name) => name.replace(/^∟/, ""));
  return `P${index + 1}:${names.join(",")}`;
}

/** Where TRACE stops on the plots that are on; plots that can't be drawn are left out. */
export function statPlotTraces(machine: Ti84Machine): readonly TraceList[] {
  return machine.plots.flatMap((plot, index) => {
    if (!plot.on) return [];
    try {
      const { stops } = figures[plot.type](machine, plot, index);
      return stops.length > 0 ? [{ label: traceLabel(plot, index), pts: stops }] : [];
    } catch {
      return [];
    }
  });
}
