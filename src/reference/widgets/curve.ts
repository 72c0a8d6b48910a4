import type { Tone } from "./LabFigure.tsx";

export type LabFunction = (x: number) => number;

export interface PlotCurve {
  /** Not finite where it is undefined. */
  readonly f: LabFunction;
  readonly tone: Tone;
  readonly width?: number;
  readonly dashed?: boolean;
}

export interface PlotWindow {
  readonly x0: number;
  readonly x1: number;
  readonly y0: number;
  readonly y1: number;
}

export interface PlotSize {
  readonly W: number;
  readonly H: number;
  /** Left free along all edges. */
  readonly margin: number;
}

/** A drawing, and where a point of the window stands in it. */
export interface PlotFrame extends PlotWindow, PlotSize {
  readonly X: (x: number) => number;
  readonly Y: (y: number) => number;
}

export function plotFrame(
  { x0, x1, y0, y1 }: PlotWindow,
  { W, H, margin }: PlotSize = { W: 340, H: 240, margin: 6 },
): PlotFrame {
  const width = W - 2 * margin;
  const height = H - 2 * margin;
  return {
    W,
    H,
    margin,
    x0,
    x1,
    y0,
    y1,
    X: (x) => margin + ((x - x0) / (x1 - x0)) * width,
    Y: (y) => H - margin - ((y - y0) / (y1 - y0)) * height,
  };
}

const curveSamples = 240;

/** A line through the points of a drawing; where there is none, the pen is lifted. */
export function pathThrough(points: readonly (readonly [x: number, y: number] | null)[]): string {
  return points
    .map((point, place) => {
      if (!point) return "";
      const [x, y] = point;
      return `${points[place - 1] ? "L" : "M"}${x.toFixed(1)} ${y.toFixed(1)}`;
    })
    .join("");
}

const halvings = 30;

/** The last place where f has a value, on the way from one that has to one that hasn't. */
function domainEnd(f: LabFunction, inside: number, outside: number): number {
  let [end, gap] = [inside, outside];
  for (let turn = 0; turn < halvings; turn++) {
    const middle = (end + gap) / 2;
    if (Number.isFinite(f(middle))) end = middle;
    else gap = middle;
  }
  return end;
}

/** The path of a curve; it breaks at gaps and poles. */
export function curvePath(
  f: LabFunction,
  { x0, x1, y0, y1, X, Y }: PlotFrame,
  samples = curveSamples,
): string {
  const reach = 2 * (y1 - y0);
  const pointAt = (x: number, y = f(x)) => {
    // Far outside, a curve would end in strokes that look like asymptotes.
    const isShown = Number.isFinite(y) && y >= y0 - reach && y <= y1 + reach;
    return isShown ? ([X(x), Y(y)] as const) : null;
  };
  const places = Array.from({ length: samples + 1 }, (_, sample) => {
    const x = x0 + ((x1 - x0) * sample) / samples;
    return { x, y: f(x) };
  });
  const points = places.flatMap(({ x, y }, place) => {
    const before = places[place - 1];
    const point = pointAt(x, y);
    if (!before || Number.isFinite(before.y) === Number.isFinite(y)) return [point];
    // Between two samples a half circle would end well above its diameter.
    const end = Number.isFinite(y) ? domainEnd(f, x, before.x) : domainEnd(f, before.x, x);
    return [pointAt(end), point];
  });
  return pathThrough(points);
}

const regionSteps = 120;

/** The corners of the region between two curves: along f from a to b, and back along g. */
export function regionPoints(
  f: LabFunction,
  g: LabFunction,
  a: number,
  b: number,
  { X, Y }: PlotFrame,
): string {
  const xs = Array.from({ length: regionSteps + 1 }, (_, step) => a + ((b - a) * step) / regionSteps).filter(
    (x) => Number.isFinite(f(x)) && Number.isFinite(g(x)),
  );
  const along = (curve: LabFunction) => xs.map((x) => `${X(x).toFixed(1)},${Y(curve(x)).toFixed(1)}`);
  return [...along(f), ...along(g).reverse()].join(" ");
}

const rangeSamples = 160;

/** A window that shows the functions and the x-axis, whatever they do near their poles. */
export function autoYRange(
  functions: readonly LabFunction[],
  x0: number,
  x1: number,
  extra: readonly number[] = [],
): [y0: number, y1: number] {
  const xs = Array.from(
    { length: rangeSamples + 1 },
    (_, sample) => x0 + ((x1 - x0) * sample) / rangeSamples,
  );
  const values = [...extra, ...functions.flatMap((f) => xs.map(f))]
    .filter(Number.isFinite)
    .sort((a, b) => a - b);
  if (values.length === 0) return [-1, 1];
  const low = Math.min(values[Math.floor(0.02 * values.length)]!, 0);
  const high = Math.max(values[Math.ceil(0.98 * values.length) - 1]!, 0);
  const isFlat = high - low < 1e-9 * Math.min(1, x1 - x0);
  const [bottom, top] = isFlat ? [low - 1, high + 1] : [low, high];
  const padding = 0.08 * (top - bottom);
  return [bottom - padding, top + padding];
}
