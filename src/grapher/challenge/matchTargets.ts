import { clamp } from "../../base/clamp.ts";
import type { ItemAnalysis, RealFunction } from "../analysis/index.ts";
import { DEFAULT_GRAPH_VIEW, type ViewRect } from "../document/graphDocument.ts";
import { buildGeometry, type Polyline, withDeadline } from "../geometry/index.ts";
import { clipSegment } from "./clipSegment.ts";
import { PointGrid, type RasterPoint } from "./pointGrid.ts";
import { regionsAgree, sampleRegion } from "./regionSamples.ts";

const SIZE = { W: 600, H: 420 };
/** How far beyond the raster a drawing still counts, in pixels. */
const MARGIN = 2;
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

/** What can be seen of an item on the comparison raster. */
interface Drawing {
  readonly points: readonly RasterPoint[];
  readonly curves: readonly RasterPoint[];
  readonly region: readonly boolean[];
}

const drawOnRaster: Work<Drawing> = (item, view, until) => {
  if (item.region) return { points: [], curves: [], region: sampleRegion(item.region.conds, view, until) };
  const place = toRaster(view);
  const { points, curves } = buildGeometry(item, view, SIZE, { marks: false, until });
  return {
    points: points.map(({ x, y }) => place(x, y)).filter(isInside),
    curves: curves.flatMap(({ segs }) => segs.flatMap((line) => pixelsOf(line, place))),
    region: [],
  };
};

/** Not at the edge, where equal graphs may be drawn and left out. */
const isWithin = ([x, y]: RasterPoint) =>
  x >= MARGIN && x <= SIZE.W - MARGIN && y >= MARGIN && y <= SIZE.H - MARGIN;

const isSeen = ({ points, curves, region }: Drawing): boolean =>
  points.some(isWithin) || curves.some(isWithin) || new Set(region).size > 1;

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
  readonly draw: (item: ItemAnalysis, view: ViewRect) => Drawing;
}

/** Whether a line draws the same graph in the view as a target does. */
function sameGraph(
  target: ItemAnalysis,
  item: ItemAnalysis,
  view: ViewRect,
  { heights, draw }: Comparison,
): boolean {
  if (item.kind === "error" || (target.kind === "region") !== (item.kind === "region")) return false;
  if (!functionsAgree(heights(target, view), heights(item, view), view)) return false;
  const [a, b] = [draw(target, view), draw(item, view)];
  if (target.kind === "region") return regionsAgree(a.region, b.region, COVERED);
  const cover = (one: readonly RasterPoint[], other: readonly RasterPoint[], least: number) =>
    new PointGrid(one).shareNear(other.filter(isWithin)) >= least &&
    new PointGrid(other).shareNear(one.filter(isWithin)) >= least;
  if (a.points.length > 0 || b.points.length > 0)
    return a.points.length === b.points.length && cover(a.points, b.points, 1);
  return a.curves.length > 0 && b.curves.length > 0 && cover(a.curves, b.curves, COVERED);
}

function widen({ x0, x1, y0, y1 }: ViewRect): ViewRect {
  const [x, y] = [(x0 + x1) / 2, (y0 + y1) / 2];
  const [width, height] = [(WIDER * (x1 - x0)) / 2, (WIDER * (y1 - y0)) / 2];
  return { x0: x - width, x1: x + width, y0: y - height, y1: y + height };
}

/** A view and the wider one around it. */
type Views = readonly [view: ViewRect, wider: ViewRect];

const withWider = (view: ViewRect): Views => [view, widen(view)];

/** From the default view outwards, to some ten million. */
const homeViews: Views[] = [withWider(DEFAULT_GRAPH_VIEW)];
while (homeViews.length < 14) homeViews.push(withWider(homeViews.at(-1)![1]));

/** A function may fail at some place of the plane alone. */
function holds(test: () => boolean): boolean {
  try {
    return test();
  } catch {
    return false;
  }
}

const isCloser = (a: ViewRect, b: ViewRect): boolean =>
  a.x1 - a.x0 < b.x1 - b.x0 || a.y1 - a.y0 < b.y1 - b.y0;

/**
 * Which of the lines draw the target graphs of a challenge. Graphs are compared where the target is surely seen, since
 * from afar x=3.2 looks like x=3; `view`, the one on the screen, counts where it is a closer look.
 */
export function matchTargets(
  targets: readonly ItemAnalysis[],
  items: readonly ItemAnalysis[],
  view: ViewRect,
): ChallengeResult {
  const end = performance.now() + LONGEST_MATCHING;
  const comparison = { heights: once(heightsOf, end), draw: once(drawOnRaster, end) };
  const shown = withWider(view);
  const viewsOf = (target: ItemAnalysis): readonly ViewRect[] => {
    const shows = ([seen]: Views) => holds(() => isSeen(comparison.draw(target, seen)));
    const home = homeViews.find(shows) ?? homeViews[0]!;
    return isCloser(view, home[0]) && shows(shown) ? [...home, ...shown] : home;
  };
  const matchOf = (target: ItemAnalysis): string | null => {
    const views = viewsOf(target);
    const draws = (item: ItemAnalysis) =>
      holds(() => views.every((compared) => sameGraph(target, item, compared, comparison)));
    return items.find(draws)?.id ?? null;
  };
  const matched = targets.map(matchOf);
  return { matched, done: matched.length > 0 && !matched.includes(null) };
}
