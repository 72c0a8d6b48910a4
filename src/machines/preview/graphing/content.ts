/*
 * Holds the fixed data of the preview: functions, windows and measured points. The screens draw
 * and tabulate them, and the keys only choose among them by index.
 */
import type { GraphCurve, Point, ScreenWindow } from "../../screen.ts";

/** The preview shows these and lets nobody edit them. */
export interface ShownFunction {
  readonly id: string;
  /**
   * Only shown, never evaluated: it has to agree with `f` by hand.
   */
  readonly text: string;
  readonly f: (x: number) => number;
  readonly color: string;
  readonly style?: GraphCurve["style"];
}

const firstFunction: ShownFunction = {
  id: "Y1",
  text: ".25X²-2",
  f: (x) => 0.25 * x * x - 2,
  color: "blue",
  style: "thick",
};
const secondFunction: ShownFunction = {
  id: "Y2",
  text: "3sin(X)",
  f: (x) => 3 * Math.sin(x),
  color: "red",
};
/**
 * Infinite at x = 1, where the trace shows no Y value.
 */
const thirdFunction: ShownFunction = { id: "Y3", text: "1/(X-1)", f: (x) => 1 / (x - 1), color: "green" };

/**
 * `traceCurve` is an index into this list, so its order is the order of tracing.
 */
export const shownFunctions: readonly ShownFunction[] = [firstFunction, secondFunction, thirdFunction];

/** The columns of the table. */
export const tableFunctions: readonly ShownFunction[] = [firstFunction, secondFunction];

export interface ZoomWindow extends ScreenWindow {
  readonly name: string;
}

/**
 * 13.2 wide, so that the 132 steps of the trace are 0.1 each.
 */
export const decimalWindow: ZoomWindow = {
  name: "ZDecimal",
  xmin: -6.6,
  xmax: 6.6,
  ymin: -4.1,
  ymax: 4.1,
  xscl: 1,
  yscl: 1,
};

/**
 * The zoom key goes through these in order and starts again after the last.
 */
export const zoomWindows: readonly ZoomWindow[] = [
  decimalWindow,
  { name: "ZStandard", xmin: -10, xmax: 10, ymin: -10, ymax: 10, xscl: 1, yscl: 1 },
  { name: "ZTrig", xmin: -2 * Math.PI, xmax: 2 * Math.PI, ymin: -4, ymax: 4, xscl: Math.PI / 2, yscl: 1 },
];

export const measurements: readonly Point[] = [
  [-5, -3.1],
  [-4, -2.2],
  [-3, -2.4],
  [-2, -1.1],
  [-1, -0.6],
  [0, 0.3],
  [1, 0.4],
  [2, 1.6],
  [3, 1.5],
  [4, 2.7],
  [5, 3.2],
];
