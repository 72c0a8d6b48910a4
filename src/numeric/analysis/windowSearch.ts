import { brentMinimize } from "./extrema.ts";
import { fadesOut } from "./fadesOut.ts";
import { centreNear, flatRoot, REACH, roundingNear, sizeOf, tidyCentre } from "./flatPlaces.ts";
import { type Point, RootFinder, signsDiffer } from "./rootFinder.ts";
import { type RealFunction, safeEval } from "./safeEval.ts";
import { snapDecimal } from "./shortDecimal.ts";
import { rootInValley, valleysOf } from "./touchingRoot.ts";

/** Two for each dot of a graph, so that what a person sees on the display is found. */
const CELLS = 756;

function sampleWindow(f: RealFunction, from: number, to: number): Point[] {
  return Array.from({ length: CELLS + 1 }, (_, i) => {
    const x = i === CELLS ? to : from + ((to - from) * i) / CELLS;
    return { x, y: f(x) };
  });
}

/** The places in ascending order, each once. */
function distinct(places: readonly number[], from: number, to: number): number[] {
  const apart = 1e-9 * Math.max(to - from, Number.MIN_VALUE);
  return [...places].sort((a, b) => a - b).filter((x, i, all) => i === 0 || x - all[i - 1]! > apart);
}

/**
 * Where a curve meets the axis in a window, from left to right: crossings, touching points such as that of x²,
 * and the ends of a domain, such as √(9−x²) has at 3. Poles and jumps don't count.
 */
export function rootsInWindow(f: RealFunction, from: number, to: number): number[] {
  const safe = (x: number) => safeEval(f, x);
  const grid = sampleWindow(safe, from, to);
  const cell = (to - from) / CELLS;
  const finder = new RootFinder(safe);
  const roots: number[] = [];
  grid.forEach((point, i) => {
    const next = grid[i + 1];
    const before = grid[i - 1];
    if (point.y === 0 && before?.y !== 0 && !fadesOut(safe, point.x)) {
      // A curve that lies on the axis meets it first where it arrives there.
      const isLevel = before && next?.y === 0;
      const arrival = isLevel
        ? tidyEnd(
            lastWhere((x) => safe(x) === 0, point.x, before.x),
            cell,
          )
        : point.x;
      roots.push(safe(arrival) === 0 ? arrival : point.x);
    }
    if (!next || point.y === 0 || next.y === 0) return;
    const crossing = finder.between(point, next);
    if (crossing) roots.push(settledRoot(safe, crossing.x, cell));
    else if (Number.isNaN(point.y) !== Number.isNaN(next.y)) {
      const end = Number.isNaN(point.y) ? endOfDomain(safe, next, point.x) : endOfDomain(safe, point, next.x);
      if (endsOnAxis(safe, end, Number.isNaN(point.y) ? next : point)) roots.push(tidyEnd(end.x, cell));
    }
  });
  for (const i of valleysOf(grid)) {
    const beside = [grid[i - 1], grid[i + 1]].filter((point) => point !== undefined);
    const { y } = grid[i]!;
    if (y === 0 || beside.some((point) => Number.isNaN(point.y) || signsDiffer(point.y, y))) continue;
    const above = (x: number) => Math.sign(y) * safe(x);
    const lowest = brentMinimize((x) => asHigh(above(x)), beside[0]!.x, beside.at(-1)!.x);
    const rounding = roundingNear(above, lowest.x, cell);
    if (beside.length === 2 && lowest.y < -rounding) {
      // Two crossings between the same samples.
      const bottom = { x: lowest.x, y: safe(lowest.x) };
      const crossings = beside.flatMap((point) => finder.between(point, bottom)?.x ?? []);
      roots.push(...crossings.map((x) => tidyEnd(x, cell)));
      continue;
    }
    const touching = rootInValley(safe, grid, i);
    if (touching === undefined) continue;
    roots.push(beside.length === 2 ? settledExtremum(above, touching, cell) : touching);
  }
  return distinct(roots, from, to);
}

/** The last place, on the way from `inside` to `outside`, up to which something holds. */
export function lastWhere(holds: (x: number) => boolean, inside: number, outside: number): number {
  let [last, beyond] = [inside, outside];
  for (;;) {
    const x = (last + beyond) / 2;
    if (x === last || x === beyond) return last;
    if (holds(x)) last = x;
    else beyond = x;
  }
}

/** The last place where f is defined on the way from a defined point to an undefined one. */
function endOfDomain(f: RealFunction, defined: Point, undefinedX: number): Point {
  const x = lastWhere((at) => !Number.isNaN(f(at)), defined.x, undefinedX);
  return { x, y: f(x) };
}

/**
 * Whether a curve comes down to the axis where its domain ends. Its last value isn't 0 when the end lies between
 * two doubles, as in √(2−x²); but there it falls by the same factor with each step of the same ratio.
 */
function endsOnAxis(f: RealFunction, end: Point, defined: Point): boolean {
  if (end.y === 0) return true;
  const reach = Math.max(1, Math.abs(end.x));
  const toInside = Math.sign(defined.x - end.x);
  const [far, near] = [1e-4, 1e-8].map((distance) => Math.abs(f(end.x + toInside * distance * reach)));
  const fall = near! / far!;
  return fall < 0.5 && Math.abs(end.y) <= 100 * near! * fall ** 2;
}

const tidyEnd = (x: number, cell: number): number => snapDecimal(x, 4e-15 * sizeOf(x, cell));

/** A crossing that was found between two samples. */
const settledRoot = (f: RealFunction, x: number, cell: number): number =>
  flatRoot(f, x, cell) ?? tidyEnd(x, cell);

/**
 * The minima or maxima of f in a window, from left to right. Ends of the window, poles, jumps and the steps of a
 * staircase are none; of a level stretch that is lower than both its sides, the middle counts.
 */
export function extremaInWindow(f: RealFunction, from: number, to: number, kind: "min" | "max"): number[] {
  const g = (x: number) => (kind === "min" ? 1 : -1) * safeEval(f, x);
  const cell = (to - from) / CELLS;
  const grid = withEnds(g, sampleWindow(g, from, to));
  const places: number[] = [];
  for (let first = 1; first < grid.length - 1; first++) {
    const { x, y } = grid[first]!;
    const before = grid[first - 1]!;
    if (!(before.y > y)) continue;
    let last = first;
    while (grid[last + 1]?.y === y) last++;
    const behind = grid[last + 1];
    if (!behind || !(behind.y > y) || !standsOut(grid, [first, last], roundingNear(g, x, cell))) continue;

    const middle = (x + grid[last]!.x) / 2;
    const lowest = brentMinimize((at) => asHigh(g(at)), before.x, behind.x, 2 * Number.EPSILON);
    const near = g(middle) <= lowest.y ? middle : lowest.x;
    // Toward a pole the curve goes on falling far below its samples.
    const rise = Math.max(before.y, behind.y) - y;
    const rounding = 1e-12 * Math.max(1, Math.abs(y));
    if (y - g(near) > 2 * rise + rounding) continue;
    const place = settledExtremum(g, near, cell + grid[last]!.x - x);
    // Below a jump the curve comes near a height that it never reaches.
    if (g(place) <= y + rounding) places.push(place);
  }
  return distinct(places, from, to);
}

/** Whether f rises above its rounding on both sides of a stretch before it sinks: sin²x+cos²x has no extrema. */
function standsOut(
  grid: readonly Point[],
  [first, last]: readonly [number, number],
  rounding: number,
): boolean {
  const { y } = grid[first]!;
  const rises = (start: number, step: 1 | -1): boolean => {
    let i = start;
    while (grid[i] && grid[i]!.y >= y && grid[i]!.y <= y + rounding) i += step;
    return (grid[i]?.y ?? y) > y;
  };
  return rises(first - 1, -1) && rises(last + 1, 1);
}

const asHigh = (y: number): number => (Number.isNaN(y) ? Number.POSITIVE_INFINITY : y);

/** Closer samples beside an end of the domain: √x−10x has its maximum between 0 and the first dot. */
function withEnds(f: RealFunction, grid: readonly Point[]): Point[] {
  const added = grid.flatMap((point, i) => {
    const next = grid[i + 1];
    if (!next || Number.isNaN(point.y) === Number.isNaN(next.y)) return [];
    const [defined, undefinedX, inner] = Number.isNaN(point.y)
      ? [next, point.x, grid[i + 2]]
      : [point, next.x, grid[i - 1]];
    const end = endOfDomain(f, defined, undefinedX);
    const between = (from: number, to: number) =>
      [0.2, 0.4, 0.6, 0.8].map((share) => from + share * (to - from));
    const places = [...between(end.x, defined.x), ...(inner ? between(defined.x, inner.x) : [])];
    return [end, ...places.map((x) => ({ x, y: f(x) }))].filter(({ x }) => x !== defined.x);
  });
  return added.length === 0 ? [...grid] : [...grid, ...added].sort((p, q) => p.x - q.x);
}

/** A minimum of f that a search found to half the digits, since f hardly changes around it. */
function settledExtremum(f: RealFunction, x: number, cell: number): number {
  const centre = centreNear(f, x, REACH * cell, "even");
  // At the tip of |x| the search was exact.
  const place =
    centre && f(centre.x) <= f(x) + roundingNear(f, x, cell)
      ? tidyCentre(centre, cell)
      : snapDecimal(x, 1e-12 * sizeOf(x, cell));
  // Everywhere else the display rounds what is left of the error.
  return Math.abs(place) <= 1e-11 * sizeOf(place, cell) ? 0 : place;
}
