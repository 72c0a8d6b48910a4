/*
 * Draws the statistics graphs and regressions on a graph screen, and offers the lists that set
 * them up. A drawing first reads the lists of its graphs into plain numbers, then fits the window
 * to them, and only then pushes the screen. The screen gets functions for curves and points
 * instead of finished shapes, since box plots and bell curves depend on the window. The setup
 * lists replace st.graphs as a whole and read it again for each set of rows.
 */
import {
  fiveNumberSummary,
  normalPdf,
  oneVarStats,
  raiseCalcError,
  sampleFunction,
} from "../../../numeric/index.ts";
import type { GraphCurve, GraphPoint, Point, Polyline } from "../../screen.ts";
import { GraphScreen } from "../graph/graphScreen.ts";
import { type PlotFunction, plotExpression } from "../graph/plot.ts";
import { type CgWindow, X_DOTS, Y_DOTS } from "../graph/window.ts";
import type { CasioCgMachine } from "../machine.ts";
import type { SoftKeyItem } from "../softKeys.ts";
import { textToItems } from "../typedText.ts";
import { ParameterList, type ParameterRow } from "../views/parameterList.ts";
import { statGuard } from "./guard.ts";
import { expectFrequencyList, expectList, frequencies, listLabel, listNumbers } from "./lists.ts";
import type { Regression } from "./regressions.ts";
import { pointMarks, type StatGraph, statColors, statGraphTypes } from "./state.ts";

/** A graph with the data that it shows. */
interface PlottedData extends Pick<StatGraph, "type" | "mark" | "color"> {
  readonly xs: readonly number[];
  /** Of scatter plots and their lines. */
  readonly ys: readonly number[];
  /**
   * As long as xs: each weight belongs to the value at the same position.
   */
  readonly weights: readonly number[];
}

/**
 * These types need a second list. The others leave ys empty, which rangesFor and drawData take as
 * a sign that there are no points.
 */
const hasPoints = ({ type }: Pick<StatGraph, "type">): boolean => type === "Scatter" || type === "xyLine";

function plottedData(machine: CasioCgMachine, graph: StatGraph): PlottedData {
  const xs = listNumbers(machine, graph.xl);
  const ys = hasPoints(graph) ? listNumbers(machine, graph.yl) : [];
  // Points are paired by position, so a missing partner can't be made up for.
  if (hasPoints(graph) && ys.length !== xs.length) raiseCalcError("DIM MISMATCH");
  if (xs.length === 0) raiseCalcError("STAT");
  const { type, mark, color } = graph;
  // Without frequencies each value counts once.
  return { type, mark, color, xs, ys, weights: frequencies(machine, graph.fl, xs.length) ?? xs.map(() => 1) };
}

type Range = readonly [from: number, to: number];

/**
 * Leaves a tenth of the span free on both sides: values from 0 to 10 give -1 to 11. Equal values
 * have no span, so 5 alone gives 4 to 6. The list mustn't be empty, or the bounds would be
 * infinite.
 */
function rangeAround(values: readonly number[]): Range {
  const [lowest, highest] = [Math.min(...values), Math.max(...values)];
  const margin = lowest === highest ? 1 : (highest - lowest) / 10;
  return [lowest - margin, highest + margin];
}

/** A distance between ticks that gives about ten of them. */
function niceStep(span: number): number {
  // Splits a tenth of the span into a power of ten and a ratio from 1 to 10, then rounds the ratio
  // to 1, 2, 5 or 10. A span of 240 wants 24, which is 10 times 2.4, and gives 20. The span must
  // be above 0.
  const wanted = span / 10;
  const power = 10 ** Math.floor(Math.log10(wanted));
  const ratio = wanted / power;
  return power * (ratio < 1.5 ? 1 : ratio < 3.5 ? 2 : ratio < 7.5 ? 5 : 10);
}

interface Histogram {
  readonly start: number;
  readonly width: number;
  /** How many values each bin holds. */
  readonly bins: readonly number[];
}

const MOST_BINS = 10;

function histogramOf({ xs, weights }: PlottedData): Histogram {
  const [lowest, highest] = [Math.min(...xs), Math.max(...xs)];
  // About the square root of the number of list entries, whatever their weights: 20 entries give 5
  // bins, and from 82 entries on there are 10.
  const count = Math.min(MOST_BINS, Math.ceil(Math.sqrt(xs.length)));
  const isLevel = lowest === highest;
  // Equal values would give bins without width. They get width 1 instead, and all go into the
  // first bin.
  const width = isLevel ? 1 : (highest - lowest) / count;
  const bins = Array.from({ length: count }, () => 0);
  // The highest value would come out one bin too far and is kept in the last. From 0 to 10 with 5
  // bins of width 2, the value 10 gives 5 and is counted in bin 4.
  xs.forEach((x, i) => {
    // A value on the border of two bins belongs to the upper one, also when it came out a little less.
    const bin = isLevel ? 0 : Math.min(count - 1, Math.floor((x - lowest) / width + 1e-12));
    bins[bin]! += weights[i]!;
  });
  return { start: lowest, width, bins };
}

function normalOf({ xs, weights }: PlottedData): { readonly mean: number; readonly deviation: number } {
  const { mean, sigmaX } = statGuard(() => oneVarStats(xs, weights));
  // Without any spread the deviation is 0, which neither the window nor the density could divide
  // by, so 1 takes its place.
  return { mean, deviation: sigmaX || 1 };
}

/** The window that shows all the data. */
function rangesFor(plots: readonly PlottedData[]): readonly [x: Range, y: Range] {
  const ys = plots.flatMap((plot) => plot.ys);
  const y: Range = ys.length > 0 ? rangeAround(ys) : [-1, 1];
  const bars = plots.find(({ type }) => type === "Hist");
  // A histogram decides the x range even when other graphs are drawn with it, with half a bin free
  // on each side: 5 bins of width 2 from 0 give -1 to 11. Its bar heights set the y range only
  // when no graph has points.
  if (bars) {
    const { start, width, bins } = histogramOf(bars);
    const highest = Math.max(...bins);
    return [
      [start - width / 2, start + width * (bins.length + 0.5)],
      ys.length > 0 ? y : [-0.1 * highest, 1.2 * highest],
    ];
  }
  // The density peaks at about 0.4 / deviation, so 0.5 / deviation leaves some room above the
  // curve.
  const bell = plots.find(({ type }) => type === "NDist");
  if (bell && ys.length === 0) {
    const { mean, deviation } = normalOf(bell);
    return [
      [mean - 3.5 * deviation, mean + 3.5 * deviation],
      [-0.1 / deviation, 0.5 / deviation],
    ];
  }
  // Box plots have no y values and get -1 to 1 when they stand alone, as their height is a share
  // of the window anyway.
  return [rangeAround(plots.flatMap(({ xs }) => xs)), y];
}

function setRanges({ g }: CasioCgMachine, [xmin, xmax]: Range, [ymin, ymax]: Range): void {
  g.moveWindow({ xmin, xmax, ymin, ymax, xscl: niceStep(xmax - xmin), yscl: niceStep(ymax - ymin) });
}

const barSegments = ({ start, width, bins }: Histogram): Polyline[] =>
  bins.flatMap((height, bin): Polyline[] => {
    const [left, right] = [start + bin * width, start + (bin + 1) * width];
    // An empty bin draws nothing, not even a line on the axis.
    if (height === 0) return [];
    return [
      [
        [left, 0],
        [left, height],
        [right, height],
        [right, 0],
        [left, 0],
      ],
    ];
  });

/** Box plots stand below each other. */
function boxSegments({ xs, weights }: PlottedData, place: number, { ymin, ymax }: CgWindow): Polyline[] {
  const { minX, Q1, med, Q3, maxX } = statGuard(() => fiveNumberSummary(xs, weights));
  const height = ymax - ymin;
  // The place among the graphs drawn sets the height: 0.7, 0.5 and 0.3 of the window for the
  // first, second and third. With y from -1 to 1 the middles are at 0.4, 0 and -0.4.
  const middle = ymin + height * (0.5 + 0.2 * (1 - place));
  const [bottom, top] = [middle - 0.06 * height, middle + 0.06 * height];
  const at = (x: number, y: number): Point => [x, y];
  // In order: the left whisker, the closed box from Q1 to Q3, the line at the median and the right
  // whisker.
  return [
    [at(minX, middle), at(Q1, middle)],
    [at(Q1, bottom), at(Q1, top), at(Q3, top), at(Q3, bottom), at(Q1, bottom)],
    [at(med, bottom), at(med, top)],
    [at(Q3, middle), at(maxX, middle)],
  ];
}

function segmentsOf(
  plot: PlottedData,
  place: number,
  bars: PlottedData | undefined,
  win: CgWindow,
): Polyline[] {
  switch (plot.type) {
    // Has no lines; drawData gives its points to the screen separately.
    case "Scatter":
      return [];
    case "xyLine":
      // Joins the points in the order of the list, without sorting them by x.
      return [plot.xs.map((x, i): Point => [x, plot.ys[i]!])];
    case "Hist":
      // All histograms share the bins of the first, for which the window was made.
      return barSegments(histogramOf(bars ?? plot));
    case "MedBox":
      return boxSegments(plot, place, win);
    case "NDist": {
      const { mean, deviation } = normalOf(plot);
      const density = (x: number) => normalPdf(x, mean, deviation);
      return sampleFunction(density, win, X_DOTS, { pixelH: Y_DOTS });
    }
  }
}

function drawData(
  machine: CasioCgMachine,
  plots: readonly PlottedData[],
  regression?: () => PlotFunction,
): void {
  // The first histogram, the same one that rangesFor finds, so that window and bars agree.
  const bars = plots.find(({ type }) => type === "Hist");
  // Reads machine.g.win at each call, so the shapes follow a window that was moved since.
  const curves = (): GraphCurve[] =>
    plots.map((plot, place) => ({
      id: `GPH${place + 1}`,
      color: plot.color,
      segments: segmentsOf(plot, place, bars, machine.g.win),
    }));
  const points = (): GraphPoint[] =>
    plots.flatMap(({ xs, ys, mark }) => ys.map((y, i) => ({ x: xs[i]!, y, mark })));
  // Kept so that a drawing that fails can give the user's window back.
  const { win } = machine.g;
  // The ranges are worked out before the window moves, so an error in the data leaves it alone.
  // The window has to be set before the screen is pushed, because the curves are computed from it.
  setRanges(machine, ...rangesFor(plots));
  try {
    machine.push(
      new GraphScreen(machine, { curves, points, ...(regression && { functions: () => [regression()] }) }),
    );
  } catch (failure) {
    // Puts the former window back and passes the error on.
    machine.g.moveWindow(win);
    throw failure;
  }
}

function drawGraphs(machine: CasioCgMachine, graphs: readonly StatGraph[]): void {
  // With no graph switched on, DRAW does nothing.
  if (graphs.length === 0) return;
  drawData(
    machine,
    graphs.map((graph) => plottedData(machine, graph)),
  );
}

/** A regression over its data, which can be traced and solved. */
export function drawRegression(machine: CasioCgMachine, { title, text, f }: Regression): void {
  // The data are the 2-variable lists of the calculation settings, not the lists chosen for a
  // graph.
  const { x2, y2, f2 } = machine.st.set;
  // Only the mark and the color of the points are left from the first graph's settings.
  const data = plottedData(machine, {
    ...machine.st.graphs[0]!,
    type: "Scatter",
    xl: x2,
    yl: y2,
    fl: f2,
  });
  const items = textToItems(text, machine.functions);
  // The later fields replace those of the plotted expression, so the curve is computed by the
  // regression's own f, while the rest still comes from its text.
  drawData(machine, [data], () => ({
    ...plotExpression(machine, items, "X"),
    id: "Reg",
    label: title,
    color: "red",
    type: "Y",
    f,
  }));
}

function changeGraph({ st }: CasioCgMachine, place: number, change: Partial<StatGraph>): void {
  // Makes a new list and a new record for the changed graph; the other graphs stay the same
  // objects.
  st.graphs = st.graphs.map((graph, i) => (i === place ? { ...graph, ...change } : graph));
}

function selectGraphs(machine: CasioCgMachine): void {
  const { st } = machine;
  const rows = (): ParameterRow[] => [
    ...st.graphs.map(({ on }, i) => ({
      label: `StatGraph${i + 1}`,
      choices: ["On", "Off"],
      choice: on ? 0 : 1,
      choose: (choice: number) => changeGraph(machine, i, { on: choice === 0 }),
    })),
    {
      label: "DRAW",
      // Filters when DRAW is pressed, so switches changed in this list count at once.
      run: () =>
        drawGraphs(
          machine,
          st.graphs.filter(({ on }) => on),
        ),
    },
  ];
  machine.push(new ParameterList(machine, { title: "StatGraph", rows }));
}

/**
 * Both lists of labels have to keep the order of pointMarks and statColors, since a choice is
 * stored by its position.
 */
const markLabels = ["□", "·", "+"];
const colorLabels = ["Blue", "Red", "Green", "Magnt", "Black"];

function graphSetting(machine: CasioCgMachine): void {
  // Which graph the rows below are about. It lasts as long as this list is open and starts again
  // at the first graph.
  let place = 0;
  const rows = (): ParameterRow[] => {
    // Looked up for each set of rows, so after another graph is chosen they show that one's
    // settings.
    const graph = machine.st.graphs[place]!;
    const change = (changed: Partial<StatGraph>): void => changeGraph(machine, place, changed);
    const choice = <Name extends "type" | "mark" | "color">(
      label: string,
      name: Name,
      values: readonly StatGraph[Name][],
      shown: readonly string[] = values,
    ): ParameterRow => ({
      label,
      choices: shown,
      choice: Math.max(0, values.indexOf(graph[name])),
      // The position chosen among the labels picks the value to store.
      choose: (chosen) => change({ [name]: values[chosen] }),
    });
    const list = (label: string, name: "xl" | "yl"): ParameterRow => ({
      label,
      value: listLabel(graph[name]),
      set: (value) => change({ [name]: expectList(value) }),
    });
    return [
      {
        label: "StatGraph",
        choices: ["1", "2", "3"],
        choice: place,
        // Changes no graph, only which one the other rows show and change.
        choose: (chosen) => {
          place = chosen;
        },
      },
      choice("Graph Type", "type", statGraphTypes),
      list("XList", "xl"),
      list("YList", "yl"),
      {
        label: "Frequency",
        value: listLabel(graph.fl),
        set: (value) => change({ fl: expectFrequencyList(value) }),
      },
      choice("Mark Type", "mark", pointMarks, markLabels),
      choice("Color", "color", statColors, colorLabels),
    ];
  };
  machine.push(new ParameterList(machine, { title: "StatGraph Setting", rows }));
}

/**
 * Exactly six items, so they fit on F1 to F6 without pages, and the empty one keeps SET on F6.
 */
export const graphItems = (machine: CasioCgMachine): SoftKeyItem[] => [
  ...[0, 1, 2].map((place) => ({
    label: `GPH${place + 1}`,
    // Draws this one graph, whether or not it is switched on in SELECT.
    run: () => drawGraphs(machine, [machine.st.graphs[place]!]),
  })),
  { label: "SELECT", run: () => selectGraphs(machine) },
  { label: "" },
  { label: "SET", run: () => graphSetting(machine) },
];
