import { type CurvePoint, type SampleWindow, sampleFunction } from "../../numeric/index.ts";
import type { RealFunction } from "../analysis/index.ts";
import type { ViewRect } from "../document/graphDocument.ts";
import type { CanvasSize, GeometryOptions, Polyline } from "./itemGeometry.ts";
import { reachPoles } from "./reachPoles.ts";
import { roundBends } from "./roundBends.ts";
import { simplifyLine } from "./simplifyLine.ts";

const DEPTH = 9;
const EDGE_STEPS = 60;
const COLUMN_BUDGET = 128;
const SHORTEST_TO_THIN = 8;
/** For each pixel of the width: points that are drawn, and samples of a wave that can still be followed. */
const MOST_POINTS = 4;
const MOST_SAMPLES = 64;
/** A phone has so many dots along one pixel of the page. */
const SHARPNESS = 3;

type Point = readonly [x: number, y: number];

const countPoints = (lines: readonly Polyline[]) => lines.reduce((sum, line) => sum + line.length, 0);

/** A function that swings faster than the pixels falls to pieces; joined again, they fill its band. */
function joinNeighbours(pieces: readonly Polyline[], columnWidth: number): Polyline[] {
  const joined: Point[][] = [];
  for (const piece of pieces) {
    const last = joined.at(-1);
    if (last && piece[0]![0] - last.at(-1)![0] <= columnWidth) for (const point of piece) last.push(point);
    else joined.push([...piece]);
  }
  return joined;
}

/** Of the points in one column of pixels, the first, the lowest, the highest and the last say it all. */
function thin(piece: Polyline, x0: number, columnWidth: number): Polyline {
  if (piece.length <= SHORTEST_TO_THIN) return piece;
  const kept: Point[] = [];
  const columnOf = (index: number) => Math.floor((piece[index]![0] - x0) / columnWidth);
  for (let start = 0; start < piece.length; ) {
    const column = columnOf(start);
    let [end, low, high] = [start, start, start];
    for (; end < piece.length && columnOf(end) === column; end++) {
      if (piece[end]![1] < piece[low]![1]) low = end;
      if (piece[end]![1] > piece[high]![1]) high = end;
    }
    const [first, second] = low < high ? [low, high] : [high, low];
    kept.push(piece[start]!);
    if (first > start) kept.push(piece[first]!);
    if (second > first) kept.push(piece[second]!);
    if (end - 1 > second) kept.push(piece[end - 1]!);
    start = end;
  }
  return kept;
}

type SamplingOptions = Pick<GeometryOptions, "columnWidth" | "columnBudget">;

/** Wider columns are for curves in motion, which needn't be as fine. */
const isResting = ({ columnWidth = 1 }: SamplingOptions) => columnWidth <= 1;

/** The pieces of y = f(x) in a window of so many pixels. */
function samplePieces(
  f: RealFunction,
  window: SampleWindow,
  { W, H }: CanvasSize,
  options: SamplingOptions,
): CurvePoint[][] {
  const { columnWidth = 1, columnBudget = COLUMN_BUDGET } = options;
  const columns = Math.max(2, Math.round(W / columnWidth));
  const limits = { maxDepth: DEPTH, pixelH: H, columnBudget, edgeDepth: EDGE_STEPS };
  const pieces = sampleFunction(f, window, columns, limits);
  // More than that fills a band anyway.
  if (pieces.length > columns) return pieces;
  const pixel = [(window.xmax - window.xmin) / columns, (window.ymax - window.ymin) / H] as const;
  reachPoles(f, pieces, window, pixel);
  if (!isResting(options) || countPoints(pieces) > MOST_SAMPLES * columns) return pieces;
  return pieces.map((piece) => roundBends(f, piece, pixel));
}

/** The graph of y = f(x), from left to right. */
export function sampleGraph(
  f: RealFunction,
  view: ViewRect,
  size: CanvasSize,
  options: SamplingOptions,
): Polyline[] {
  const window = { xmin: view.x0, xmax: view.x1, ymin: view.y0, ymax: view.y1 };
  const pieces = samplePieces(f, window, size, options);
  const pixel = (view.x1 - view.x0) / size.W;
  const columnWidth = pixel * (options.columnWidth ?? 1);
  const isWild = pieces.length > (view.x1 - view.x0) / columnWidth;
  const whole = isWild ? joinNeighbours(pieces, columnWidth) : pieces;
  const linesFor = (column: number) =>
    whole.map((piece) => simplifyLine(thin(piece, view.x0, column), view, size));
  const lines = linesFor(isResting(options) ? pixel / SHARPNESS : pixel);
  // A wave that fills its band looks the same with fewer points.
  return countPoints(lines) > MOST_POINTS * size.W ? linesFor(pixel) : lines;
}

/** The graph of x = g(y), from the bottom up. */
export function sampleGraphOfY(
  g: RealFunction,
  view: ViewRect,
  size: CanvasSize,
  options: SamplingOptions,
): Polyline[] {
  const window = { xmin: view.y0, xmax: view.y1, ymin: view.x0, ymax: view.x1 };
  return samplePieces(g, window, { W: size.H, H: size.W }, options).map((piece) =>
    simplifyLine(
      piece.map(([y, x]) => [x, y] as const),
      view,
      size,
    ),
  );
}
