import { differentiate, withSettings } from "../../../cas/index.ts";
import {
  brentRoot,
  extremaInWindow,
  isOnAxis,
  lastWhere,
  type RealFunction,
  rootsInWindow,
  snapDecimal,
} from "../../../numeric/index.ts";
import type { AngleUnit } from "../../screen.ts";
import { type CompiledFunction, realFunctionOf } from "./compile.ts";
import type { PlotPoint } from "./plot.ts";

export type Analysis = "zero" | "minimum" | "maximum" | "intersection" | "inflection";

/** The part of the x axis that is searched. */
export interface Stretch {
  readonly xmin: number;
  readonly xmax: number;
}

interface AnalysisTask {
  /** Where the cursor stands. */
  readonly from: number;
  readonly stretch: Stretch;
  readonly angle: AngleUnit;
}

const CELLS = 600;

/**
 * Where the curvature changes its sign without being 0: the cube root of x is vertical at 0, and the second
 * derivative of x·|x| jumps there.
 */
function curvatureBreaks(curvature: RealFunction, { xmin, xmax }: Stretch): number[] {
  const xs = Array.from({ length: CELLS + 1 }, (_, i) => xmin + ((xmax - xmin) * i) / CELLS);
  const samples = xs.map((x) => ({ x, y: curvature(x) }));
  return samples.flatMap(({ x, y }, i) => {
    const next = samples[i + 1];
    if (!Number.isFinite(y)) return [x];
    return next && Number.isFinite(next.y) && y * next.y < 0
      ? [brentRoot(curvature, x, next.x, y, next.y)]
      : [];
  });
}

/** Where the curve turns from one side to the other. */
function inflections(f: RealFunction, curvature: RealFunction, stretch: Stretch): number[] {
  const { xmin, xmax } = stretch;
  const beside = (xmax - xmin) / CELLS / 8;
  const zeros = rootsInWindow(curvature, xmin, xmax);
  const breaks = curvatureBreaks(curvature, stretch)
    .filter((x) => zeros.every((zero) => Math.abs(x - zero) > beside))
    .map((x) => snapDecimal(x));
  return [...zeros, ...breaks]
    .filter((x) => {
      const [left, right] = [x - beside, x + beside];
      // At a pole the curvature changes its sign as well.
      const isLow = Math.abs(f(x)) <= 1000 * (Math.abs(f(left)) + Math.abs(f(right)));
      return isLow && curvature(left) * curvature(right) < 0;
    })
    .sort((a, b) => a - b);
}

/** On a stretch along the axis, such as max(x,0) has, the zero nearest the cursor counts. */
function zerosFrom(f: RealFunction, from: number, { xmin, xmax }: Stretch): number[] {
  if (f(from) === 0) return [from];
  return rootsInWindow(f, xmin, xmax).map((zero) => {
    const toCursor = Math.sign(from - zero);
    const beside = zero + (toCursor * (xmax - xmin)) / CELLS;
    return f(beside) === 0 ? snapDecimal(lastWhere((x) => f(x) === 0, beside, from)) : zero;
  });
}

function places(
  kind: Analysis,
  traced: CompiledFunction,
  fns: readonly CompiledFunction[],
  { from, stretch, angle }: AnalysisTask,
): number[] {
  const { f, expr } = traced;
  const { xmin, xmax } = stretch;
  switch (kind) {
    case "zero":
      return zerosFrom(f, from, stretch);
    case "minimum":
      return extremaInWindow(f, xmin, xmax, "min");
    case "maximum":
      return extremaInWindow(f, xmin, xmax, "max");
    case "intersection": {
      const other = fns.find(({ i }) => i > traced.i) ?? fns.find(({ i }) => i !== traced.i);
      return other ? zerosFrom((x) => f(x) - other.f(x), from, stretch) : [];
    }
    case "inflection": {
      const second = withSettings({ angle }, () => differentiate(differentiate(expr, "x"), "x"));
      return inflections(f, realFunctionOf(second, "x", angle), stretch);
    }
  }
}

/** The nearest point of a kind on the traced curve; the left one of two that are equally near. */
export function analyze(
  kind: Analysis,
  traced: CompiledFunction,
  fns: readonly CompiledFunction[],
  task: AnalysisTask,
): PlotPoint | null {
  const { from } = task;
  const found = places(kind, traced, fns, task);
  const [first, ...others] = found;
  if (first === undefined) return null;
  const x = others.reduce((near, at) => (Math.abs(at - from) < Math.abs(near - from) ? at : near), first);
  // Beside the rounded x a steep curve is far from 0 already, or even undefined.
  return { x, y: kind === "zero" || isOnAxis(traced.f, x) ? 0 : traced.f(x) };
}
