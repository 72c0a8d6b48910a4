import { sampleFunction } from "../../numeric/index.ts";
import type { RealFunction } from "../analysis/index.ts";
import type { ViewRect } from "../document/graphDocument.ts";
import type { CanvasSize, GeometryOptions, Polyline } from "./itemGeometry.ts";
import { simplifyLine } from "./simplifyLine.ts";

const DEPTH = 9;
const EDGE_STEPS = 60;
const COLUMN_BUDGET = 128;
const SHORTEST_TO_THIN = 8;

type Point = readonly [x: number, y: number];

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

/** The graph of y = f(x), from left to right. */
export function sampleGraph(
  f: RealFunction,
  view: ViewRect,
  { W, H }: CanvasSize,
  { columnWidth: pixels = 1, columnBudget = COLUMN_BUDGET }: SamplingOptions,
): Polyline[] {
  const columns = Math.max(2, Math.round(W / pixels));
  const window = { xmin: view.x0, xmax: view.x1, ymin: view.y0, ymax: view.y1 };
  const options = { maxDepth: DEPTH, pixelH: H, columnBudget, edgeDepth: EDGE_STEPS };
  const pieces = sampleFunction(f, window, columns, options);
  const width = (view.x1 - view.x0) / columns;
  const whole = pieces.length > columns ? joinNeighbours(pieces, width) : pieces;
  return whole.map((piece) => simplifyLine(thin(piece, view.x0, width / pixels), view, { W, H }));
}

/** The graph of x = g(y), from the bottom up. */
export function sampleGraphOfY(
  g: RealFunction,
  view: ViewRect,
  { W, H }: CanvasSize,
  { columnWidth = 1, columnBudget = COLUMN_BUDGET }: SamplingOptions,
): Polyline[] {
  const window = { xmin: view.y0, xmax: view.y1, ymin: view.x0, ymax: view.x1 };
  const options = { maxDepth: DEPTH, pixelH: W, columnBudget, edgeDepth: EDGE_STEPS };
  return sampleFunction(g, window, Math.max(2, Math.round(H / columnWidth)), options).map((piece) =>
    simplifyLine(
      piece.map(([y, x]) => [x, y] as const),
      view,
      { W, H },
    ),
  );
}
