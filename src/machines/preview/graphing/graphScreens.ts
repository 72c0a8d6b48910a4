/*
 * Builds the picture and table screens from the state and the fixed content, without changing
 * either. The screens are layered: the integral screen extends the trace screen, which extends the
 * plain graph, each replacing or adding a few fields. Statistics and table stand apart from these.
 */
import type { GraphScreenData, Polyline, ScreenIndicators, ScreenWindow, TableScreen } from "../../screen.ts";
import {
  decimalWindow,
  measurements,
  type ShownFunction,
  shownFunctions,
  tableFunctions,
} from "./content.ts";
import { numberText, roundedText } from "./numberText.ts";
import { sampleCurve } from "./sampleCurve.ts";
import { type GraphingState, TABLE_ROWS, windowOf } from "./state.ts";

const integralFrom = -2;
const integralTo = 2;

/**
 * Copies the six borders and scales only, which leaves out the name that a `ZoomWindow` carries.
 */
function plain({ xmin, xmax, ymin, ymax, xscl, yscl }: ScreenWindow): ScreenWindow {
  return { xmin, xmax, ymin, ymax, xscl, yscl };
}

function curveOf(shown: ShownFunction, window: ScreenWindow, intervals?: number) {
  const { id, color, style, f } = shown;
  const segments: Polyline[] = sampleCurve(f, window, intervals);
  return { id, color, style, segments };
}

export function graphScreen(state: GraphingState, ind: ScreenIndicators): GraphScreenData {
  const window = plain(windowOf(state));
  const curves = shownFunctions.map((shown) => curveOf(shown, window));
  return { kind: "graph", ind, window, axes: true, grid: false, curves };
}

function tracedFunction({ traceCurve }: GraphingState): ShownFunction {
  // The index stays in range because the trace keys count round the length of this list.
  return shownFunctions[traceCurve]!;
}

export function traceScreen(state: GraphingState, ind: ScreenIndicators): GraphScreenData {
  const { id, text, f } = tracedFunction(state);
  const x = state.traceX;
  const y = f(x);
  // At a pole such as X = 1 of 1/(X-1) nothing follows "Y=".
  const yText = Number.isFinite(y) ? numberText(y) : "";
  return {
    ...graphScreen(state, ind),
    cursor: { x, y, label: id },
    top: [{ text: `${id}=${text}` }],
    bottom: [{ text: `${`X=${numberText(x)}`.padEnd(13)}Y=${yText}` }],
  };
}

/** A midpoint sum, fine enough for four digits. */
function integralOf(f: (x: number) => number): number {
  // Pieces of 0.02 from −2 to 2, the first sampled at −1.99. For .25X²-2 the sum comes to about
  // −6.6667. No border of a piece is sampled.
  const pieces = 200;
  const width = (integralTo - integralFrom) / pieces;
  let sum = 0;
  for (let piece = 0; piece < pieces; piece++) sum += f(integralFrom + (piece + 0.5) * width);
  return sum * width;
}

export function integralScreen(state: GraphingState, ind: ScreenIndicators): GraphScreenData {
  const { id, f } = tracedFunction(state);
  // Cursor and top line stay those of the trace; `bottom` comes after the spread and so replaces
  // the coordinates.
  return {
    ...traceScreen(state, ind),
    bottom: [{ text: `∫f(x)dx=${roundedText(integralOf(f), 6)}` }],
    shade: [{ curveId: id, from: integralFrom, to: integralTo }],
  };
}

/** The least-squares line through the measurements. */
function regression(): { readonly a: number; readonly b: number } {
  const mean = (values: readonly number[]) => values.reduce((sum, value) => sum + value, 0) / values.length;
  const meanX = mean(measurements.map(([x]) => x));
  const meanY = mean(measurements.map(([, y]) => y));
  // Covariance over variance. Means serve as well as sums, since the number of points cancels out:
  // here 6.29 / 10 gives a slope of about 0.629.
  const a =
    mean(measurements.map(([x, y]) => (x - meanX) * (y - meanY))) /
    mean(measurements.map(([x]) => (x - meanX) ** 2));
  return { a, b: meanY - a * meanX };
}

export function statisticsScreen(ind: ScreenIndicators): GraphScreenData {
  const { a, b } = regression();
  const window = plain(decimalWindow);
  // Goes through `curveOf` like the functions, but with two intervals, which are enough for a
  // straight line.
  const line: ShownFunction = { id: "RegEQ", text: "ax+b", f: (x) => a * x + b, color: "magenta" };
  return {
    kind: "graph",
    ind,
    window,
    axes: true,
    grid: true,
    curves: [curveOf(line, window, 2)],
    points: measurements.map(([x, y]) => ({ x, y, mark: "box" })),
    top: [{ text: `y=ax+b  a=${roundedText(a, 4)}` }],
  };
}

export function tableScreen(state: GraphingState, ind: ScreenIndicators): TableScreen {
  const { tableStart, tableSel } = state;
  // A value that is infinite or NaN would have no digits to round.
  const cell = (y: number) => (Number.isFinite(y) ? roundedText(y, 5) : "ERROR");
  const rows = Array.from({ length: TABLE_ROWS }, (_, row) => {
    // X grows by 1 from row to row, so moving `tableStart` by 1 scrolls the table by one row.
    const x = tableStart + row;
    return [numberText(x), ...tableFunctions.map(({ f }) => cell(f(x)))];
  });
  return {
    kind: "table",
    ind,
    header: ["X", ...tableFunctions.map(({ id }) => id)],
    rows,
    selected: { row: tableSel, col: 0 },
    bottom: [{ text: `X=${numberText(tableStart + tableSel)}` }],
  };
}
