import type { GraphPoint } from "../evaluate/index.ts";

/** In graph coordinates. */
export type Polyline = readonly (readonly [x: number, y: number])[];

/** The canvas in CSS pixels. */
export interface CanvasSize {
  readonly W: number;
  readonly H: number;
}

export interface GeomCurve {
  readonly segs: readonly Polyline[];
  /** The border of a region that doesn't belong to it. */
  readonly dashed?: boolean;
}

/** The end of a jump, or a point that is missing in a curve. */
export interface HoleMark extends GraphPoint {
  /** The function doesn't take this value. */
  readonly open: boolean;
}

/** A region cell by cell, from the top row of the view down: 1 inside, 0 outside. */
export interface RegionMask {
  readonly data: Uint8Array;
  readonly cols: number;
  readonly rows: number;
}

/** A region between a curve and an edge of the view. */
export interface RegionShade {
  readonly axis: "x" | "y";
  /** 1: up to the top or right edge; −1: down to the bottom or left edge. */
  readonly side: 1 | -1;
  readonly segs: readonly Polyline[];
}

/** What the canvas draws for one item. */
export interface ItemGeometry {
  readonly curves: readonly GeomCurve[];
  readonly points: readonly GraphPoint[];
  readonly marks?: readonly HoleMark[];
  readonly mask?: RegionMask;
  readonly shade?: RegionShade;
  /** The deadline came first: this is what was ready by then. */
  readonly truncated?: true;
}

export interface GeometryOptions {
  /** Open and filled dots at holes and jumps; on when absent. */
  readonly marks?: boolean;
  /** The side of a region's cell in pixels. */
  readonly regionCell?: number;
  /** Evaluations before a wild implicit curve is left coarse. */
  readonly budget?: number;
  /** The width in pixels of the columns in which the graph of a function is sampled. */
  readonly columnWidth?: number;
  /** Evaluations for one column of a wild function. */
  readonly columnBudget?: number;
  /** When to stop, on the page's high-resolution clock. */
  readonly until?: number;
}

/** While a hand moves the graph: coarse where it can't be seen in motion. */
export const GESTURE_QUALITY: GeometryOptions = {
  regionCell: 6,
  budget: 20_000,
  columnWidth: 3,
  columnBudget: 24,
};
