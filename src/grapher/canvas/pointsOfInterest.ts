import { translate } from "../../ui/services/texts.ts";
import type { ItemAnalysis, RealFunction } from "../analysis/index.ts";
import { formatCoord } from "../describe/index.ts";
import type { ViewRect } from "../document/graphDocument.ts";
import type { GraphPoint } from "../evaluate/index.ts";
import { type CanvasSize, type DeadlineFlag, withDeadline } from "../geometry/index.ts";
import {
  findImplicitIntercepts,
  findIntersections,
  findPois,
  findPoisOfY,
  type GraphPoi,
} from "../points/index.ts";
import { functionsOfX } from "./visibleItems.ts";

const LONGEST_SEARCH = 2000;

export const pointText = ({ x, y }: GraphPoint): string => `(${formatCoord(x)}, ${formatCoord(y)})`;

export const poiLabel = (poi: GraphPoi, write = pointText): string =>
  `${translate(`grapher.poi.${poi.type}`)} ${write(poi)}`;

function onlyFunctionOf(analysis: ItemAnalysis): RealFunction | undefined {
  const functions = functionsOfX(analysis);
  return functions.length === 1 ? functions[0] : undefined;
}

function search(line: ItemAnalysis, others: readonly ItemAnalysis[], view: ViewRect): GraphPoi[] {
  const until = performance.now() + LONGEST_SEARCH;
  const flag: DeadlineFlag = { hit: false };
  const limit = <F extends (a: number, b: number) => number>(f: F): F => withDeadline(f, until, flag);
  const f = onlyFunctionOf(line);
  if (f) {
    const crossings = others.flatMap((other) => {
      const g = other.id === line.id ? undefined : onlyFunctionOf(other);
      return g ? findIntersections(limit(f), limit(g), view, [line.id, other.id]) : [];
    });
    return [...findPois(limit(f), view, line.id), ...crossings];
  }
  const [g, another] = line.kind === "fy" ? (line.fns ?? []) : [];
  if (g && !another) return findPoisOfY(limit(g), view, line.id);
  return line.implicit ? findImplicitIntercepts(limit(line.implicit.F), view, line.id) : [];
}

/** Where a line meets the axes and the other lines, and its highs and lows, as far as the view shows them. */
export function pointsOfInterest(
  line: ItemAnalysis,
  others: readonly ItemAnalysis[],
  view: ViewRect,
): readonly GraphPoi[] {
  try {
    return search(line, others, view).filter(
      ({ x, y }) => x >= view.x0 && x <= view.x1 && y >= view.y0 && y <= view.y1,
    );
  } catch {
    return [];
  }
}

/** What a drawn point takes up, in pixels. */
const POI_WIDTH = 12;

/** No points when they don't fit side by side: they would hide the curve. */
export function unlessCrowded(pois: readonly GraphPoi[], { W }: CanvasSize): readonly GraphPoi[] {
  return pois.length * POI_WIDTH > W ? [] : pois;
}

/** From left to right, then upwards. */
export function inReadingOrder(pois: readonly GraphPoi[]): GraphPoi[] {
  return [...pois].sort((a, b) => a.x - b.x || a.y - b.y);
}

const NEAR = 1e-12;

/** The next point of interest after a place, or before it, and round at the ends. */
export function nextPoi(
  pois: readonly GraphPoi[],
  from: GraphPoint,
  direction: 1 | -1,
): GraphPoi | undefined {
  const ordered = inReadingOrder(pois);
  if (direction < 0) ordered.reverse();
  const isBeyond = ({ x, y }: GraphPoint) =>
    Math.abs(x - from.x) <= NEAR ? (y - from.y) * direction > NEAR : (x - from.x) * direction > 0;
  return ordered.find(isBeyond) ?? ordered[0];
}
