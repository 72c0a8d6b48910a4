import { Ti84Error } from "../errors.ts";
import type { Ti84Machine } from "../machine.ts";

/** The graph area has 265 × 165 pixels, so these many steps from edge to edge. */
export const COLUMN_STEPS = 264;
export const ROW_STEPS = 164;

/** The WINDOW settings. A changed window is a new record, so a kept one is a copy by itself. */
export interface GraphWindow {
  readonly xmin: number;
  readonly xmax: number;
  /** Distance between tick marks, and the bin width of histograms. */
  readonly xscl: number;
  readonly ymin: number;
  readonly ymax: number;
  readonly yscl: number;
  /** Checked and kept; sampling doesn't depend on it. */
  readonly xres: number;
  readonly tmin: number;
  readonly tmax: number;
  readonly tstep: number;
  /** In the current angle unit, like `thmax` and `thstep`. */
  readonly thmin: number;
  readonly thmax: number;
  readonly thstep: number;
}

export const standardRange = { xmin: -10, xmax: 10, xscl: 1, ymin: -10, ymax: 10, yscl: 1 } as const;

export const defaultWindow: GraphWindow = {
  ...standardRange,
  xres: 1,
  tmin: 0,
  tmax: 2 * Math.PI,
  tstep: Math.PI / 24,
  thmin: 0,
  thmax: 2 * Math.PI,
  thstep: Math.PI / 24,
};

/** The window's variables as the user types them. */
export const windowVariables: Readonly<Record<string, keyof GraphWindow>> = {
  Xmin: "xmin",
  Xmax: "xmax",
  Xscl: "xscl",
  Ymin: "ymin",
  Ymax: "ymax",
  Yscl: "yscl",
  Xres: "xres",
  Tmin: "tmin",
  Tmax: "tmax",
  Tstep: "tstep",
  θmin: "thmin",
  θmax: "thmax",
  θstep: "thstep",
};

export const columnWidth = (window: GraphWindow): number => (window.xmax - window.xmin) / COLUMN_STEPS;
export const rowHeight = (window: GraphWindow): number => (window.ymax - window.ymin) / ROW_STEPS;

/** Throws unless a graph can be drawn in the window. */
export function checkWindow(window: GraphWindow): void {
  if (!(window.xmin < window.xmax && window.ymin < window.ymax)) throw new Ti84Error("WINDOW RANGE");
  if (!Number.isInteger(window.xres) || window.xres < 1 || window.xres > 8) throw new Ti84Error("DOMAIN");
}

/** Changes the window and remembers the one before for ZPrevious. */
export function setWindow(machine: Ti84Machine, fields: Partial<GraphWindow>): void {
  machine.zoomPrev = machine.win;
  machine.win = { ...machine.win, ...fields };
  machine.gver++;
}
