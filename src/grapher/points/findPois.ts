import type { PlaneFunction, RealFunction } from "../analysis/index.ts";
import type { ViewRect } from "../document/graphDocument.ts";
import type { GraphPoint } from "../evaluate/index.ts";
import {
  domainEdge,
  flatCentre,
  goldenMinimum,
  illinoisRoot,
  jumpsAwayFromZero,
  runsToZero,
  snapInteger,
} from "./numericSearch.ts";

export type GraphPoiType = "zero" | "xint" | "yint" | "max" | "min" | "cross";

/** A point of interest of a curve. */
export interface GraphPoi extends GraphPoint {
  readonly type: GraphPoiType;
  /** The curve's item, or both items of an intersection, the selected one first. */
  readonly ids: readonly string[];
}

const SAMPLES = 600;
/** Samples to either side that show whether a function changes at all, or only its rounding does. */
const NEIGHBOURS = 10;
const NOISE = 1e-11;

/** A function at even steps through the view. */
class Scan {
  readonly f: RealFunction;
  readonly xs: Float64Array;
  readonly values: Float64Array;
  readonly #leastChange: number;

  constructor(f: RealFunction, { x0, x1, y0, y1 }: ViewRect, samples: number) {
    this.f = f;
    this.xs = Float64Array.from({ length: samples + 1 }, (_, k) => x0 + ((x1 - x0) * k) / samples);
    this.values = this.xs.map((x) => f(x));
    this.#leastChange = NOISE * (y1 - y0);
  }

  at(k: number): number {
    return this.values[k] ?? Number.NaN;
  }

  /** sec² x − tan² x is 1, and has a false high or low at every other sample. */
  isChanging(k: number): boolean {
    const near = this.values
      .subarray(Math.max(0, k - NEIGHBOURS), k + NEIGHBOURS + 1)
      .filter(Number.isFinite);
    return Math.max(...near) - Math.min(...near) > this.#leastChange;
  }

  /** Whether the value at k is lower (sign 1) or higher (sign −1) than beside it. */
  isExtreme(k: number, sign: 1 | -1): boolean {
    const [before, here, after] = [sign * this.at(k - 1), sign * this.at(k), sign * this.at(k + 1)];
    return here < before && here <= after && Number.isFinite(before + after);
  }
}

/** Snaps the coordinates, and drops a point that lies on an earlier one of its type. */
function tidy(points: readonly GraphPoi[], { x0, x1, y0, y1 }: ViewRect): GraphPoi[] {
  const [width, height] = [x1 - x0, y1 - y0];
  const kept: GraphPoi[] = [];
  for (const point of points) {
    const snapped = { ...point, x: snapInteger(point.x, width), y: snapInteger(point.y, height) };
    const isKnown = kept.some(
      ({ type, x, y }) =>
        type === point.type &&
        Math.abs(x - snapped.x) <= 1e-7 * width &&
        Math.abs(y - snapped.y) <= 1e-7 * height,
    );
    if (!isKnown) kept.push(snapped);
  }
  return kept;
}

function findZeros(scan: Scan, width: number, height: number): number[] {
  const { f, xs } = scan;
  const zeros: number[] = [];
  for (let k = 0; k < xs.length - 1; k++) {
    const [here, next] = [scan.at(k), scan.at(k + 1)];
    const [isHere, isNext] = [Number.isFinite(here), Number.isFinite(next)];
    if (here === 0) {
      if (scan.at(k - 1) !== 0 && next !== 0 && scan.isChanging(k)) zeros.push(xs[k]!);
    } else if (isHere !== isNext) {
      const edge = domainEdge(f, xs[k]!, xs[k + 1]!, isHere);
      const inside = xs[isHere ? k : k + 1]!;
      if (Math.abs(f(edge)) < 1e-6 * height && runsToZero(f, edge, inside)) zeros.push(edge);
    } else if (here * next < 0 && scan.isChanging(k)) {
      const root = illinoisRoot(f, xs[k]!, xs[k + 1]!, here, next);
      const rest = Math.abs(f(root));
      const size = Math.max(1, Math.abs(here), Math.abs(next));
      // A root with an upright tangent is never met closely, and a jump never comes near 0.
      const farther = 2 * root > xs[k]! + xs[k + 1]! ? xs[k]! : xs[k + 1]!;
      const isSteep = () => rest <= 0.001 * height && runsToZero(f, root, farther);
      if ((rest <= 1e-6 * size || isSteep()) && !jumpsAwayFromZero(f, root, size, width)) zeros.push(root);
    }
  }
  return zeros;
}

const isRounding = (y: number, height: number): boolean => Math.abs(y) < 1e-10 * Math.max(1, height);

/** The lows (sign 1) or highs (sign −1). */
function findExtrema(scan: Scan, sign: 1 | -1, width: number, height: number): GraphPoint[] {
  const { xs } = scan;
  const f: RealFunction = (x) => sign * scan.f(x);
  const points: GraphPoint[] = [];
  for (let k = 1; k < xs.length - 1; k++) {
    if (!scan.isExtreme(k, sign) || !scan.isChanging(k)) continue;
    const [a, b] = [xs[k - 1]!, xs[k + 1]!];
    const low = goldenMinimum(f, a, b);
    if (Math.min(low - a, b - low) < 1e-12 * width) continue;
    const x = flatCentre(f, low, a, b);
    const y = scan.f(x);
    // Beside a pole the function rises out of the view between two samples.
    if (!(Math.abs(y - scan.at(k)) <= height / 2)) continue;
    points.push({ x, y: isRounding(y, height) ? 0 : y });
  }
  return points;
}

/** Where y = f(x) meets the axes, and its highs and lows. */
export function findPois(f: RealFunction, view: ViewRect, id: string, samples = SAMPLES): GraphPoi[] {
  const { x0, x1, y0, y1 } = view;
  const [width, height] = [x1 - x0, y1 - y0];
  const scan = new Scan(f, view, samples);
  const zeros = findZeros(scan, width, height);
  const extrema = ([-1, 1] as const).flatMap((sign) =>
    findExtrema(scan, sign, width, height).map((point) => ({
      ...point,
      type: sign > 0 ? ("min" as const) : ("max" as const),
    })),
  );
  /** Between a zero and a low that is only found beside it, rounding alone parts the curve from the axis. */
  const isSame = (zero: number, x: number) =>
    Math.abs(zero - x) <= 1e-3 * width && isRounding(f((zero + x) / 2), height);
  for (const { x, y } of extrema) {
    // A curve that touches the axis doesn't cross it.
    if (y === 0 && !zeros.some((zero) => isSame(zero, x))) zeros.push(x);
  }
  const start = x0 <= 0 && x1 >= 0 ? f(0) : Number.NaN;
  const points = [
    ...zeros.map((x) => ({ x, y: 0, type: "zero" as const })),
    ...extrema,
    ...(Number.isFinite(start) ? [{ x: 0, y: start, type: "yint" as const }] : []),
  ];
  return tidy(
    points.map((point) => ({ ...point, ids: [id] })),
    view,
  );
}

const turn = ({ x0, x1, y0, y1 }: ViewRect): ViewRect => ({ x0: y0, x1: y1, y0: x0, y1: x1 });

/** The same for x = g(y): there, a high is the rightmost point of a bend. */
export function findPoisOfY(g: RealFunction, view: ViewRect, id: string): GraphPoi[] {
  const turned = { zero: "yint", yint: "xint" } as const;
  return findPois(g, turn(view), id).map(({ x, y, type, ids }) => ({
    x: y,
    y: x,
    type: type === "zero" || type === "yint" ? turned[type] : type,
    ids,
  }));
}

/** Where y = f(x) and y = g(x) meet. */
export function findIntersections(
  f: RealFunction,
  g: RealFunction,
  view: ViewRect,
  ids: readonly string[],
  samples = SAMPLES,
): GraphPoi[] {
  const [width, height] = [view.x1 - view.x0, view.y1 - view.y0];
  const difference: RealFunction = (x) => f(x) - g(x);
  const scan = new Scan(difference, view, samples);
  const { xs } = scan;
  const found: number[] = [];
  const add = (x: number, tolerance: (size: number) => number) => {
    const y = Math.abs(f(x));
    const isMeeting = Number.isFinite(y) && Math.abs(difference(x)) <= tolerance(y);
    if (isMeeting && !jumpsAwayFromZero(difference, x, y, width)) found.push(x);
  };
  const isCrossing = (y: number) => 1e-6 * Math.max(1, y) + 1e-9 * height;
  const isTouching = (y: number) => 1e-10 * Math.max(1, y, height);
  for (let k = 1; k < xs.length; k++) {
    const [before, here] = [scan.at(k - 1), scan.at(k)];
    const [a, b] = [xs[k - 1]!, xs[k]!];
    const [isBefore, isHere] = [Number.isFinite(before), Number.isFinite(here)];
    if (isBefore !== isHere) {
      // Curves may end on each other, as √(25 − x²) ends on the axis.
      const edge = domainEdge(difference, a, b, isBefore);
      const isMeeting = scan.isChanging(k) && runsToZero(difference, edge, isBefore ? a : b);
      if (isMeeting) add(edge, () => 1e-6 * height);
    } else if (before === 0 && here !== 0 && scan.at(k - 2) !== 0) add(a, isCrossing);
    else if (before * here < 0 && scan.isChanging(k)) {
      add(illinoisRoot(difference, a, b, before, here), isCrossing);
    }
  }
  if (scan.at(xs.length - 1) === 0 && scan.at(xs.length - 2) !== 0) add(xs.at(-1)!, isCrossing);
  for (let k = 1; k < xs.length - 1; k++) {
    const sign = scan.at(k) > 0 ? 1 : -1;
    const isOneSided = scan.at(k - 1) * scan.at(k) > 0 && scan.at(k) * scan.at(k + 1) > 0;
    if (!isOneSided || !scan.isExtreme(k, sign) || !scan.isChanging(k)) continue;
    const [a, b] = [xs[k - 1]!, xs[k + 1]!];
    const distance: RealFunction = (x) => sign * difference(x);
    add(flatCentre(distance, goldenMinimum(distance, a, b), a, b), isTouching);
  }
  const points = found.map((x): GraphPoi => ({ x, y: f(x), type: "cross", ids }));
  return tidy(points, view).filter(({ y }) => y >= view.y0 - height && y <= view.y1 + height);
}

/** Where the curve F(x, y) = 0 meets the axes. */
export function findImplicitIntercepts(F: PlaneFunction, view: ViewRect, id: string): GraphPoi[] {
  const zerosOf = (f: RealFunction, { x0, x1, y0, y1 }: ViewRect) =>
    y0 <= 0 && y1 >= 0
      ? findPois(f, { x0, x1, y0: -1, y1: 1 }, id)
          .filter(({ type }) => type === "zero")
          .map(({ x }) => x)
      : [];
  return [
    ...zerosOf((x) => F(x, 0), view).map((x): GraphPoi => ({ x, y: 0, type: "xint", ids: [id] })),
    ...zerosOf((y) => F(0, y), turn(view)).map((y): GraphPoi => ({ x: 0, y, type: "yint", ids: [id] })),
  ];
}
