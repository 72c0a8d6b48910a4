import { type MessageKey, translate } from "../../ui/services/texts.ts";
import type { ItemAnalysis, RealFunction } from "../analysis/index.ts";
import type { ViewRect } from "../document/graphDocument.ts";
import {
  findImplicitIntercepts,
  findPois,
  findPoisOfY,
  type GraphPoi,
  type GraphPoiType,
} from "../points/index.ts";
import { formatCoord, formatGraphNumber } from "./numberFormat.ts";

export interface GraphDescription {
  readonly id: string;
  readonly shape:
    | "line"
    | "horizontal"
    | "vertical"
    | "curve"
    | "family"
    | "polar"
    | "param"
    | "points"
    | "implicit"
    | "region"
    | "regression"
    | "table";
  readonly count?: number;
  readonly line?: StraightLine;
  readonly pois: readonly GraphPoi[];
}

/** y = mx + b. */
export interface StraightLine {
  readonly m: number;
  readonly b: number;
}

function cleanCoefficient(value: number): number {
  const whole = Math.round(value);
  return Math.abs(value - whole) < 1e-9 ? whole + 0 : Number(value.toPrecision(10));
}

/** The line that f is in the view, if it is one. */
export function isStraightLine(f: RealFunction, { x0, x1 }: ViewRect): StraightLine | null {
  const xs = [0, 0.21, 0.5, 0.77, 1].map((share) => x0 + share * (x1 - x0));
  const ys = xs.map((x) => f(x));
  if (!ys.every(Number.isFinite)) return null;
  const m = (ys.at(-1)! - ys[0]!) / (x1 - x0);
  const b = ys[0]! - m * x0;
  const tolerance = 1e-9 * Math.max(1, ...ys.map(Math.abs));
  const isLine = xs.every((x, index) => Math.abs(m * x + b - ys[index]!) <= tolerance);
  return isLine ? { m: cleanCoefficient(m), b: cleanCoefficient(b) } : null;
}

function isVertical(g: RealFunction, { y0, y1 }: ViewRect): boolean {
  const x = g(0);
  return [y0, y1, (y0 + y1) / 2].every((y) => Math.abs(g(y) - x) <= 1e-12 * Math.max(1, Math.abs(x)));
}

/** What is drawn for an item, and where it meets the axes and turns; null for what draws nothing. */
export function describeItem(item: ItemAnalysis, view: ViewRect): GraphDescription | null {
  const { id, kind, fns = [] } = item;
  const [f] = fns;
  switch (kind) {
    case "fx":
    case "fndef": {
      if (!f) return null;
      if (fns.length > 1) return { id, shape: "family", count: fns.length, pois: [] };
      const line = isStraightLine(f, view);
      const pois = findPois(f, view, id);
      if (!line) return { id, shape: "curve", pois };
      const crossings = pois.filter(({ type }) => type !== "max" && type !== "min");
      return { id, shape: line.m === 0 ? "horizontal" : "line", line, pois: crossings };
    }
    case "fy":
      if (!f) return null;
      return { id, shape: isVertical(f, view) ? "vertical" : "curve", pois: findPoisOfY(f, view, id) };
    case "polar":
    case "param":
    case "region":
    case "regression":
      return { id, shape: kind, pois: [] };
    case "points":
      return { id, shape: kind, count: item.points?.length ?? 0, pois: [] };
    case "implicit":
      return {
        id,
        shape: kind,
        pois: item.implicit ? findImplicitIntercepts(item.implicit.F, view, id) : [],
      };
    case "table": {
      const count = item.table?.reduce((sum, { points }) => sum + points.length, 0) ?? 0;
      return { id, shape: kind, count, pois: [] };
    }
    default:
      return null;
  }
}

const poiSentences: readonly (readonly [type: GraphPoiType, key: MessageKey])[] = [
  ["zero", "grapher.desc.zeros"],
  ["xint", "grapher.desc.xint"],
  ["yint", "grapher.desc.yint"],
  ["max", "grapher.desc.max"],
  ["min", "grapher.desc.min"],
];

/** The description in words, for the line with the number n. */
export function describeSentences(n: number, { shape, count = 0, line, pois }: GraphDescription): string {
  const coefficients = line && { m: formatGraphNumber(line.m), b: formatGraphNumber(line.b) };
  const sentences = poiSentences.flatMap(([type, key]) => {
    const points = pois.filter((poi) => poi.type === type);
    const list = points.map(({ x, y }) => `(${formatCoord(x)}, ${formatCoord(y)})`).join(", ");
    return points.length > 0 ? [translate(key, { list })] : [];
  });
  return [translate(`grapher.desc.${shape}`, { n, count, ...coefficients }), ...sentences].join(" ");
}
