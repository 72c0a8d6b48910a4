import { clamp } from "../../base/clamp.ts";
import type { ItemAnalysis, RealFunction } from "../analysis/index.ts";
import type { ViewRect } from "../document/graphDocument.ts";
import { buildGeometry, type ItemGeometry, type Polyline, withDeadline } from "../geometry/index.ts";
import { clipSegment } from "./clipSegment.ts";
import { PointGrid, type RasterPoint } from "./pointGrid.ts";

const SIZE = { W: 600, H: 420 };
/** How far beyond the raster a drawing still counts, in pixels. */
const MARGIN = 2;
const REGION_CELL = 6;
/** How much of one drawing the other has to cover. */
const COVERED = 0.985;
const COLUMNS = 601;
const MOST_DIFFERENT_COLUMNS = 2;
/** The graph must also agree outside the view, this many times as far. */
const WIDER = 3;
/** The milliseconds for one drawing, or for the heights of one function. */
const LONGEST_WORK = 300;
/** The same once the time for all of them is over: quick lines are done by then, and slow ones don't add up. */
const SHORTEST_WORK = 10;
const LONGEST_MATCHING = 2000;

export interface ChallengeResult {
  /** For each target, the id of the line that draws the same graph. */
  readonly matched: readonly (string | null)[];
  readonly done: boolean;
}

const isInside = ([x, y]: RasterPoint) =>
  x >= -MARGIN && x <= SIZE.W + MARGIN && y >= -MARGIN && y <= SIZE.H + MARGIN;

const toRaster =
  ({ x0, x1, y0, y1 }: ViewRect) =>
  (x: number, y: number): RasterPoint => [((x - x0) * SIZE.W) / (x1 - x0), ((y1 - y) * SIZE.H) / (y1 - y0)];

/** The points that a polyline covers, two pixels apart. */
function pixelsOf(line: Polyline, place: ReturnType<typeof toRaster>): RasterPoint[] {
  const corners = line.map(([x, y]) => place(x, y));
  const between = corners.slice(1).flatMap(([x2, y2], index) => {
    const [x1, y1] = corners[index]!;
    const edges = [-MARGIN, -MARGIN, SIZE.W + MARGIN, SIZE.H + MARGIN] as const;
    const inside = clipSegment(x1, y1, x2, y2, ...edges);
    if (!inside) return [];
    const [ax, ay, bx, by] = inside;
    const count = Math.min(400, Math.floor(Math.hypot(bx - ax, by - ay) / 2));
    return Array.from({ length: Math.max(0, count - 1) }, (_, step): RasterPoint => {
      const share = (step + 1) / count;
      return [ax + share * (bx - ax), ay + share * (by - ay)];
    });
  });
  return [...corners.filter(isInside), ...between];
}

function onlyFunction({ kind, fns, region }: ItemAnalysis): RealFunction | undefined {
  if ((kind === "fx" || kind === "fndef") && fns?.length === 1) return fns[0];
  return region?.explicit?.axis === "y" ? region.explicit.f : undefined;
}

/** What one item is in a view, worked out until the given time. */
type Work<Result> = (item: ItemAnalysis, view: ViewRect, until: number) => Result;

/** The function's value in each column; none for other graphs. */
const heightsOf: Work<readonly number[] | undefined> = (item, { x0, x1 }, until) => {
  const only = onlyFunction(item);
  const f = only && withDeadline(only, until);
  // Between the round numbers, where jumps are.
  const xAt = (column: number) => x0 + ((x1 - x0) * (column + 0.37)) / COLUMNS;
  return f && Array.from({ length: COLUMNS }, (_, column) => f(xAt(column)));
};

/** Whether two graphs of functions agree column by column; true when one of them is something else. */
function functionsAgree(
  a: readonly number[] | undefined,
  b: readonly number[] | undefined,
  { y0, y1 }: ViewRect,
): boolean {
  if (!a || !b) return true;
  const isSeen = (y: number) => y >= y0 && y <= y1;
  const isDifferent = (atA: number, column: number) => {
    const atB = b[column]!;
    const isNear = Math.abs(((atA - atB) * SIZE.H) / (y1 - y0)) <= 0.25;
    return (isSeen(atA) || isSeen(atB)) && !isNear;
  };
  return a.filter(isDifferent).length <= MOST_DIFFERENT_COLUMNS;
}

function masksAgree({ mask: a }: ItemGeometry, { mask: b }: ItemGeometry): boolean {
  if (!a || !b || a.data.length !== b.data.length || a.cols !== b.cols) return false;
  const same = a.data.reduce((count, cell, index) => count + (cell === b.data[index] ? 1 : 0), 0);
  return same >= COVERED * a.data.length;
}

/** The item on the comparison raster; a region always as a mask. */
const drawOnRaster: Work<ItemGeometry> = (item, view, until) => {
  const masked = item.region ? { ...item, region: { conds: item.region.conds } } : item;
  return buildGeometry(masked, view, SIZE, { marks: false, regionCell: REGION_CELL, until });
};

/** Does the work once for each item and view, however many others an item is compared with. */
function once<Result>(work: Work<Result>, end: number) {
  const done = new Map<ViewRect, Map<ItemAnalysis, Result>>();
  return (item: ItemAnalysis, view: ViewRect): Result => {
    const inView = done.get(view) ?? new Map<ItemAnalysis, Result>();
    done.set(view, inView);
    const known = inView.get(item);
    if (known !== undefined) return known;
    const now = performance.now();
    const result = work(item, view, now + clamp(end - now, SHORTEST_WORK, LONGEST_WORK));
    inView.set(item, result);
    return result;
  };
}

interface Comparison {
  readonly heights: (item: ItemAnalysis, view: ViewRect) => readonly number[] | undefined;
  readonly draw: (item: ItemAnalysis, view: ViewRect) => ItemGeometry;
}

/** Whether a line draws the same graph in the view as a target does. */
function sameGraph(
  target: ItemAnalysis,
  item: ItemAnalysis,
  view: ViewRect,
  { heights, draw }: Comparison,
): boolean {
  if (target.kind === "error" || target.kind === "empty" || item.kind === "error") return false;
  if ((target.kind === "region") !== (item.kind === "region")) return false;
  if (!functionsAgree(heights(target, view), heights(item, view), view)) return false;
  const [a, b] = [draw(target, view), draw(item, view)];
  if (target.kind === "region") return masksAgree(a, b);
  const place = toRaster(view);
  const cover = (one: readonly RasterPoint[], other: readonly RasterPoint[], least: number) =>
    new PointGrid(one).shareNear(other) >= least && new PointGrid(other).shareNear(one) >= least;
  if (a.points.length > 0 || b.points.length > 0) {
    const [ones, others] = [a, b].map(({ points }) =>
      points.map(({ x, y }) => place(x, y)).filter(isInside),
    ) as [RasterPoint[], RasterPoint[]];
    return ones.length === others.length && cover(ones, others, 1);
  }
  const [ones, others] = [a, b].map(({ curves }) =>
    curves.flatMap(({ segs }) => segs.flatMap((line) => pixelsOf(line, place))),
  ) as [RasterPoint[], RasterPoint[]];
  return ones.length > 0 && others.length > 0 && cover(ones, others, COVERED);
}

function widen({ x0, x1, y0, y1 }: ViewRect): ViewRect {
  const [x, y] = [(x0 + x1) / 2, (y0 + y1) / 2];
  const [width, height] = [(WIDER * (x1 - x0)) / 2, (WIDER * (y1 - y0)) / 2];
  return { x0: x - width, x1: x + width, y0: y - height, y1: y + height };
}

/** Which of the lines draw the target graphs of a challenge. */
export function matchTargets(
  targets: readonly ItemAnalysis[],
  items: readonly ItemAnalysis[],
  view: ViewRect,
): ChallengeResult {
  const wider = widen(view);
  const end = performance.now() + LONGEST_MATCHING;
  const comparison = { heights: once(heightsOf, end), draw: once(drawOnRaster, end) };
  const draws = (target: ItemAnalysis) => (item: ItemAnalysis) => {
    try {
      return [view, wider].every((shown) => sameGraph(target, item, shown, comparison));
    } catch {
      return false;
    }
  };
  const matched = targets.map((target) => items.find(draws(target))?.id ?? null);
  return { matched, done: matched.length > 0 && !matched.includes(null) };
}
