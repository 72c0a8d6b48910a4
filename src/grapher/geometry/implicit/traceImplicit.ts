import { PROBE_FRACTION } from "../../../numeric/index.ts";
import type { PlaneFunction } from "../../analysis/index.ts";
import type { ViewRect } from "../../document/graphDocument.ts";
import type { CanvasSize, Polyline } from "../itemGeometry.ts";
import { simplifyLine } from "../simplifyLine.ts";
import type { Cell } from "./cell.ts";
import { type Corners, crossedEdges, type Edge } from "./marchingSquares.ts";
import { type Segment, stitchSegments } from "./stitchSegments.ts";
import { type PixelSize, touchingSegments } from "./touchingCurve.ts";

export interface TraceOptions {
  /** The side of the first, coarse cells in pixels. */
  readonly cell?: number;
  /** Evaluations before a wild curve is left coarse. */
  readonly budget?: number;
  /** Leaves out the parts of the curve where it is false. */
  readonly keep?: (x: number, y: number) => boolean;
}

const COARSE_CELL = 8;
/** With so small a budget, the first cells themselves must not use it up. */
const SMALL_BUDGET = 200_000;
const SAVING_CELL = 12;
const SMALLEST_CELL = 1.5;
const BUDGET = 10_000_000;
/** How much more than its equal share of what is left one cell may take: most take less. */
const LARGEST_SHARE = 3;
const MOST_STEPS = 18;
/** Part of the lower end of an edge: what falls below it between the ends falls to 0. */
const LOW = 0.1;
/** The centre of a cell is at most half as high as F falls in it where F touches 0 inside; and a little for its bend. */
const TOUCHING = 0.55;
/** How far a piece of the curve may lie beside its place, in pixels. */
const SMOOTH_ENOUGH = 0.05;
/** How far two ends that meet may lie apart, in pixels. */
const SAME_PLACE = 0.01;

const isReal = Number.isFinite;

/** Follows the least and the greatest of some values, and whether there could be a zero among or between them. */
class ValueRange {
  min = Number.POSITIVE_INFINITY;
  max = Number.NEGATIVE_INFINITY;
  isWhole = true;

  clear(): void {
    this.min = Number.POSITIVE_INFINITY;
    this.max = Number.NEGATIVE_INFINITY;
    this.isWhole = true;
  }

  add(value: number): void {
    if (!isReal(value)) this.isWhole = false;
    else {
      if (value < this.min) this.min = value;
      if (value > this.max) this.max = value;
    }
  }

  get mayHoldZero(): boolean {
    const { min, max } = this;
    if (min > max) return false;
    if ((min <= 0 && max >= 0) || !this.isWhole) return true;
    return Math.min(Math.abs(min), Math.abs(max)) < (max - min) / 2;
  }
}

/** The curve F(x, y) = 0 in the view. */
export function traceImplicit(
  F: PlaneFunction,
  view: ViewRect,
  size: CanvasSize,
  options: TraceOptions = {},
): Polyline[] {
  const lines = new ImplicitTracer(F, view, size, options).run();
  return lines.map((line) => simplifyLine(line, view, size));
}

class ImplicitTracer {
  readonly #F: PlaneFunction;
  readonly #view: ViewRect;
  readonly #columns: number;
  readonly #rows: number;
  readonly #depth: number;
  readonly #budget: number;
  readonly #isFine: boolean;
  readonly #keep: TraceOptions["keep"];
  readonly #pixel: PixelSize;
  readonly #range = new ValueRange();
  readonly #segments: Segment[] = [];
  readonly #touching: Segment[] = [];
  #evaluations = 0;
  /** Where the share of the cell that is being refined ends. */
  #cellLimit = 0;

  constructor(
    F: PlaneFunction,
    view: ViewRect,
    { W, H }: CanvasSize,
    { budget = BUDGET, cell = budget < SMALL_BUDGET ? SAVING_CELL : COARSE_CELL, keep }: TraceOptions,
  ) {
    this.#F = F;
    this.#view = view;
    this.#columns = Math.max(4, Math.ceil(W / cell));
    this.#rows = Math.max(4, Math.ceil(H / cell));
    this.#depth = Math.max(1, Math.ceil(Math.log2(cell / SMALLEST_CELL)));
    this.#budget = budget;
    this.#isFine = budget >= SMALL_BUDGET;
    this.#keep = keep;
    this.#pixel = { x: (view.x1 - view.x0) / W, y: (view.y1 - view.y0) / H };
  }

  readonly #at = (x: number, y: number): number => {
    this.#evaluations++;
    return this.#F(x, y);
  };

  readonly #xAt = (column: number): number =>
    this.#view.x0 + ((this.#view.x1 - this.#view.x0) * column) / this.#columns;
  readonly #yAt = (row: number): number =>
    this.#view.y0 + ((this.#view.y1 - this.#view.y0) * row) / this.#rows;

  run(): Polyline[] {
    const [columns, rows, xAt, yAt] = [this.#columns, this.#rows, this.#xAt, this.#yAt];
    const width = columns + 1;
    const grid = new Float64Array(width * (rows + 1));
    for (let j = 0; j <= rows; j++) {
      const y = yAt(j);
      for (let i = 0; i <= columns; i++) grid[j * width + i] = this.#at(xAt(i), y);
    }
    const cells: number[] = [];
    for (let j = 0; j < rows; j++) {
      for (let i = 0; i < columns; i++) {
        if (this.#isWorthALook(grid, j * width + i, i, j)) cells.push(j * width + i);
      }
    }
    let cellsLeft = cells.length;
    for (const lowerLeft of cells) {
      const evaluationsLeft = Math.max(0, this.#budget - this.#evaluations);
      this.#cellLimit = this.#evaluations + (LARGEST_SHARE * evaluationsLeft) / cellsLeft--;
      const [i, j] = [lowerLeft % width, Math.floor(lowerLeft / width)];
      const [a, b] = [grid[lowerLeft]!, grid[lowerLeft + 1]!];
      const [d, c] = [grid[lowerLeft + width]!, grid[lowerLeft + width + 1]!];
      this.#refine(xAt(i), yAt(j), xAt(i + 1), yAt(j + 1), a, b, c, d, 0);
    }
    const tolerance = SAME_PLACE * Math.min(this.#pixel.x, this.#pixel.y);
    return [this.#segments, this.#touching].flatMap((segments) => stitchSegments(segments, tolerance));
  }

  /** Whether the values at the corners, or the way they change towards them, allow for a zero in the cell. */
  #isWorthALook(grid: Float64Array, lowerLeft: number, i: number, j: number): boolean {
    const width = this.#columns + 1;
    const a = grid[lowerLeft]!;
    const b = grid[lowerLeft + 1]!;
    const c = grid[lowerLeft + width]!;
    const d = grid[lowerLeft + width + 1]!;
    const min = Math.min(a, b, c, d);
    const max = Math.max(a, b, c, d);
    // NaN and infinities end up here too.
    if (!(min > 0 || max < 0) || max - min === Number.POSITIVE_INFINITY) {
      return isReal(a) || isReal(b) || isReal(c) || isReal(d);
    }
    const nearest = min > 0 ? min : -max;
    const spread = max - min;
    if (nearest < spread) return true;
    const middle = (min + max) / 2;
    // Values that fall steeply towards the cell may still reach 0 inside it.
    return (
      (i > 0 && Math.abs(grid[lowerLeft - 1]! - middle) > nearest) ||
      (i + 2 < width && Math.abs(grid[lowerLeft + 2]! - middle) > nearest) ||
      (j > 0 && Math.abs(grid[lowerLeft - width]! - middle) > nearest) ||
      (j + 2 <= this.#rows && Math.abs(grid[lowerLeft + 2 * width]! - middle) > nearest) ||
      this.#swings(this.#xAt(i), this.#yAt(j), this.#xAt(i + 1), this.#yAt(j + 1), min, max)
    );
  }

  /** Waves as long as a cell have the same value at all places where it was taken, and show between them. */
  #swings(x0: number, y0: number, x1: number, y1: number, min: number, max: number): boolean {
    if (!this.#isFine) return false;
    const value = this.#at(x0 + PROBE_FRACTION * (x1 - x0), y0 + (PROBE_FRACTION / 2) * (y1 - y0));
    return Math.abs(value - (min + max) / 2) > Math.min(Math.abs(min), Math.abs(max)) / 2;
  }

  /** The corner values go around from the lower left: a, b, c, d. */
  #refine(
    x0: number,
    y0: number,
    x1: number,
    y1: number,
    a: number,
    b: number,
    c: number,
    d: number,
    depth: number,
  ): void {
    if (depth === this.#depth || this.#evaluations >= this.#cellLimit) {
      this.#readLeaf({ x0, y0, x1, y1 }, a, b, c, d);
      return;
    }
    const [x, y] = [(x0 + x1) / 2, (y0 + y1) / 2];
    const bottom = this.#at(x, y0);
    const right = this.#at(x1, y);
    const top = this.#at(x, y1);
    const left = this.#at(x0, y);
    const centre = this.#at(x, y);
    const range = this.#range;
    range.clear();
    range.add(a);
    range.add(b);
    range.add(c);
    range.add(d);
    range.add(bottom);
    range.add(right);
    range.add(top);
    range.add(left);
    range.add(centre);
    if (!range.mayHoldZero && !this.#swings(x0, y0, x1, y1, range.min, range.max)) return;
    const bend = Math.max(
      Math.abs(a - 2 * bottom + b),
      Math.abs(left - 2 * centre + right),
      Math.abs(d - 2 * top + c),
      Math.abs(a - 2 * left + d),
      Math.abs(bottom - 2 * centre + top),
      Math.abs(b - 2 * right + c),
    );
    const slope = Math.max(Math.abs(right - left), Math.abs(top - bottom));
    // In a cell where F is almost a plane, the curve is almost a line: there is nothing finer to find.
    const isPlane = range.isWhole && bend * 2 ** (this.#depth - depth) <= 8 * SMOOTH_ENOUGH * slope;
    if (isPlane) {
      if (range.min > 0 || range.max < 0) return;
      const cell = { x0, y0, x1, y1 };
      this.#contourQuarters(cell, [a, b, c, d], [bottom, right, top, left], centre, this.#smoothCrossing);
      return;
    }
    this.#refine(x0, y0, x, y, a, bottom, centre, left, depth + 1);
    this.#refine(x, y0, x1, y, bottom, b, right, centre, depth + 1);
    this.#refine(x0, y, x, y1, left, centre, top, d, depth + 1);
    this.#refine(x, y, x1, y1, centre, right, c, top, depth + 1);
  }

  #readLeaf(cell: Cell, a: number, b: number, c: number, d: number): void {
    if (!isReal(a) || !isReal(b) || !isReal(c) || !isReal(d)) return;
    const [min, max] = [Math.min(a, b, c, d), Math.max(a, b, c, d)];
    if (min < 0 && max > 0) {
      this.#contour(cell, a, b, c, d, this.#checkedCrossing);
      return;
    }
    if (this.#evaluations >= this.#cellLimit) return;
    const { x0, y0, x1, y1 } = cell;
    const [x, y] = [(x0 + x1) / 2, (y0 + y1) / 2];
    const centre = this.#at(x, y);
    if (centre < 0 ? max > 0 : min < 0 && centre > 0) {
      // Two lines run through the cell, or one and a pole, as in tan(xy) = x.
      const sides = [this.#at(x, y0), this.#at(x1, y), this.#at(x, y1), this.#at(x0, y)] as const;
      this.#contourQuarters(cell, [a, b, c, d], sides, centre, this.#checkedCrossing);
      return;
    }
    // Falling on as steeply as here, F must be able to reach 0 inside the cell.
    const nearest = Math.min(Math.abs(min), Math.abs(max));
    if (Math.abs(centre) > Math.max(nearest, TOUCHING * (max - min))) return;
    for (const segment of touchingSegments(this.#at, cell, this.#pixel)) this.#add(this.#touching, segment);
  }

  /** The curve in a cell of which also the middles of the sides, from the bottom around, and the centre are known. */
  #contourQuarters(
    { x0, y0, x1, y1 }: Cell,
    [a, b, c, d]: Corners,
    [bottom, right, top, left]: Corners,
    centre: number,
    crossing: (edge: Edge) => Segment[0] | undefined,
  ): void {
    const [x, y] = [(x0 + x1) / 2, (y0 + y1) / 2];
    this.#contour({ x0, y0, x1: x, y1: y }, a, bottom, centre, left, crossing);
    this.#contour({ x0: x, y0, x1, y1: y }, bottom, b, right, centre, crossing);
    this.#contour({ x0, y0: y, x1: x, y1 }, left, centre, top, d, crossing);
    this.#contour({ x0: x, y0: y, x1, y1 }, centre, right, c, top, crossing);
  }

  #contour(
    cell: Cell,
    a: number,
    b: number,
    c: number,
    d: number,
    crossing: (edge: Edge) => Segment[0] | undefined,
  ): void {
    if ((a > 0 && b > 0 && c > 0 && d > 0) || (a <= 0 && b <= 0 && c <= 0 && d <= 0)) return;
    const centre = () => this.#at((cell.x0 + cell.x1) / 2, (cell.y0 + cell.y1) / 2);
    for (const [first, second] of crossedEdges(cell, [a, b, c, d], centre)) {
      const from = crossing(first);
      const to = from && crossing(second);
      if (to) this.#add(this.#segments, [from, to]);
    }
  }

  #add(segments: Segment[], segment: Segment): void {
    const [[ax, ay], [bx, by]] = segment;
    const shortest = SAME_PLACE / 2;
    const isPoint =
      Math.abs(ax - bx) < shortest * this.#pixel.x && Math.abs(ay - by) < shortest * this.#pixel.y;
    if (!isPoint && (this.#keep?.((ax + bx) / 2, (ay + by) / 2) ?? true)) segments.push(segment);
  }

  readonly #smoothCrossing = (edge: Edge): Segment[0] | undefined => {
    const share = edge.start / (edge.start - edge.end);
    const value = this.#along(edge, share);
    return isReal(value) ? this.#sharpen(edge, share, value) : undefined;
  };

  /** A second step of the secant method brings both cells beside the edge to the same point. */
  #sharpen(edge: Edge, first: number, value: number): Segment[0] {
    if (value === 0 || first === 0 || first === 1) return pointOn(edge, first);
    const second = first - value / (edge.end - edge.start);
    const rest = this.#along(edge, second);
    const share = rest === value ? second : second - (rest * (second - first)) / (rest - value);
    return pointOn(edge, share >= 0 && share <= 1 ? share : first);
  }

  #along({ from, to }: Edge, share: number): number {
    return this.#at(from[0] + share * (to[0] - from[0]), from[1] + share * (to[1] - from[1]));
  }

  /** The place where F is 0 on an edge; none where it changes its sign through a pole or a jump. */
  readonly #checkedCrossing = (edge: Edge): Segment[0] | undefined => {
    const { start, end } = edge;
    const share = start / (start - end);
    const value = this.#along(edge, share);
    if (!isReal(value)) return undefined;
    // Between its ends, a pole is nowhere lower than they are.
    if (Math.abs(value) <= LOW * Math.min(Math.abs(start), Math.abs(end)))
      return this.#sharpen(edge, share, value);
    const zero = this.#findZero(edge, share, value);
    return zero === undefined ? undefined : pointOn(edge, zero);
  };

  /** Narrows the edge down from the given place on: towards a zero the values shrink, towards a pole they grow. */
  #findZero(edge: Edge, place: number, valueThere: number): number | undefined {
    const lower = Math.min(Math.abs(edge.start), Math.abs(edge.end));
    const higher = Math.max(Math.abs(edge.start), Math.abs(edge.end));
    let [a, b] = [0, 1];
    let [atA, atB] = [edge.start, edge.end];
    let [middle, value] = [place, valueThere];
    let noted = 0;
    for (let step = 0; step < MOST_STEPS; step++) {
      if (value > 0 === atA > 0) [a, atA] = [middle, value];
      else [b, atB] = [middle, value];
      const straight = a + ((b - a) * atA) / (atA - atB);
      if (Math.abs(value) <= LOW * lower) return straight;
      const [sizeA, sizeB] = [Math.abs(atA), Math.abs(atB)];
      if (Math.min(sizeA, sizeB) > 2 * higher) return undefined;
      if (step === 12) noted = Math.max(sizeA, sizeB);
      // The straight line soon meets a zero, but stays on one side of a strongly bent F.
      middle = step % 2 === 0 && Math.abs(value) < lower ? straight : (a + b) / 2;
      value = this.#along(edge, middle);
      if (!isReal(value)) return undefined;
    }
    return Math.max(Math.abs(atA), Math.abs(atB)) < noted / 2 ? (a + b) / 2 : undefined;
  }
}

function pointOn({ from, to }: Edge, share: number): Segment[0] {
  return [from[0] + share * (to[0] - from[0]), from[1] + share * (to[1] - from[1])];
}
