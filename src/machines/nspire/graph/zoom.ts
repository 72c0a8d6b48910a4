/*
 * Computes a new window for the graph from the present one, from a fixed view or from points of
 * the curves, and stores it in `graph.win`. `zooms` pairs each menu label with a function that
 * takes the machine. There are two routes to the window: setView replaces the four edges only,
 * while zoomTo lets a view set the scales too. Both assign a new object in which the fields they
 * don't name carry over.
 */
import type { NspireMachine } from "../machine.ts";
import { fullTurn } from "../settings.ts";
import { DISPLAY } from "./curves.ts";
import { functionsToDraw, pointAt } from "./plot.ts";
import type { GraphState } from "./state.ts";
import { type GraphWindow, standardView } from "./window.ts";

type Range = readonly [low: number, high: number];

const middle = ([low, high]: Range): number => (low + high) / 2;
const around = (centre: number, half: number): Range => [centre - half, centre + half];

function setView(graph: GraphState, [xmin, xmax]: Range, [ymin, ymax]: Range): void {
  graph.win = { ...graph.win, xmin, xmax, ymin, ymax };
}

const xRange = ({ win }: GraphState): Range => [win.xmin, win.xmax];
const yRange = ({ win }: GraphState): Range => [win.ymin, win.ymax];
const halfOf = ([low, high]: Range): number => (high - low) / 2;

function zoomBy(factor: number) {
  return ({ graph }: NspireMachine): void => {
    const [x, y] = [xRange(graph), yRange(graph)];
    // In function mode a running trace becomes the centre across. With x from -10 to 10, the trace
    // at 4 and factor 0.5, the new range is -1 to 9. The y range keeps its own middle.
    const centre = graph.mode === "func" && graph.trace ? graph.trace.x : middle(x);
    setView(graph, around(centre, factor * halfOf(x)), around(middle(y), factor * halfOf(y)));
  };
}

/** One unit has the same length on both axes. */
function zoomSquare({ graph }: NspireMachine): void {
  const x = xRange(graph);
  // x stays and y is resized around its middle. On a display twice as wide as high, x from -10 to
  // 10 would give y 5 units either side of that middle.
  setView(graph, x, around(middle(yRange(graph)), (halfOf(x) * DISPLAY.height) / DISPLAY.width));
}

function rangeWithMargin(values: readonly number[]): Range {
  const [low, high] = [Math.min(...values), Math.max(...values)];
  // Equal values would give a range without width, so a constant curve at 3 gets 2 to 4. Otherwise
  // 5% is added at each end: 0 to 10 becomes -0.5 to 10.5.
  const margin = low === high ? 1 : 0.05 * (high - low);
  return [low - margin, high + margin];
}

/** The curves as a whole; y = f(x) within the x range that is shown. */
function zoomFit(machine: NspireMachine): void {
  const { graph } = machine;
  const { mode, win } = graph;
  const [from, to, steps] =
    mode === "func"
      ? [win.xmin, win.xmax, 200]
      : mode === "par"
        ? [win.tmin, win.tmax, 400]
        : [win.thmin, win.thmax, 400];
  // One point more than `steps`, so that both ends of the range are sampled: 201 points in
  // function mode.
  const points = functionsToDraw(machine).flatMap((fn) =>
    Array.from({ length: steps + 1 }, (_, i) => pointAt(machine, fn, from + ((to - from) * i) / steps)),
  );
  // x and y are filtered apart, so a point whose y isn't finite still counts with its x.
  const [xs, ys] = (["x", "y"] as const).map((name) =>
    points.map((point) => point[name]).filter(Number.isFinite),
  ) as [number[], number[]];
  // Math.min of no values is Infinity, so without a finite x or y the window stays as it was.
  if (ys.length === 0 || xs.length === 0) return;
  setView(graph, mode === "func" ? xRange(graph) : rangeWithMargin(xs), rangeWithMargin(ys));
}

type View = Partial<GraphWindow>;

const zoomTo =
  (view: (machine: NspireMachine) => View) =>
  (machine: NspireMachine): void => {
    machine.graph.win = { ...machine.graph.win, ...view(machine) };
  };

function trigView({ set }: NspireMachine): View {
  const turn = fullTurn[set.angle];
  // A turn of 360 gives x from -360 to 360 and an xscl of 90.
  return { xmin: -turn, xmax: turn, ymin: -4, ymax: 4, xscl: turn / 4, yscl: 1 };
}

const decimalView: View = { xmin: -15.9, xmax: 15.9, ymin: -10.6, ymax: 10.6, xscl: 1, yscl: 1 };

/** In the order of the menu. */
export const zooms: readonly (readonly [name: string, zoom: (machine: NspireMachine) => void])[] = [
  ["Standard", zoomTo(() => standardView)],
  ["Trig", zoomTo(trigView)],
  ["Fit", zoomFit],
  ["In", zoomBy(0.5)],
  ["Out", zoomBy(2)],
  ["Square", zoomSquare],
  ["Decimal", zoomTo(() => decimalView)],
];
