/*
 * Draws densities as graph curves and shades the part that stands for a probability.
 * `drawTestResult` picks the z or t density, fits a window around the statistic and shows the
 * picture at once. The shade refers to its curve by the shared `CURVE_ID`, so both must keep the
 * same id.
 */
import { clamp } from "../../../base/clamp.ts";
import { normalPdf, safeEval, type TestResult, tPdf } from "../../../numeric/index.ts";
import type { GraphCurve, Point, ShadeSpec } from "../../screen.ts";
import { COLUMN_STEPS } from "../graph/window.ts";
import type { Ti84Machine } from "../machine.ts";

const CURVE_ID = "dist";

export function distributionCurve(density: (x: number) => number, low: number, high: number): GraphCurve {
  const points = Array.from({ length: COLUMN_STEPS + 1 }, (_, step): Point => {
    const x = low + ((high - low) * step) / COLUMN_STEPS;
    return [x, safeEval(density, x)];
  });
  // Points without a finite density are left out, and their neighbours stay in the same segment.
  return { id: CURVE_ID, color: "black", segments: [points.filter(([, y]) => Number.isFinite(y))] };
}

/** The part under the curve between two values; nothing when no part of it can be seen. */
export const shadeUnderCurve = (from: number, to: number): ShadeSpec[] =>
  from < to ? [{ curveId: CURVE_ID, from, to }] : [];

/** A test's statistic on its distribution, with the area of the p value shaded. */
export function drawTestResult(machine: Ti84Machine, { z, t = 0, df = 1, p, alt }: TestResult): void {
  const [name, statistic] = z === undefined ? ["t", t] : ["z", z];
  const density = (x: number): number => (z === undefined ? tPdf(x, df) : normalPdf(x));
  // At least 3.5 and at most 10 to either side: z=1.2 gives 3.5, z=5 gives 6. For z=40 the width
  // is 10 and the edge is clamped to it, so `gt` has nothing left to shade.
  const width = clamp(Math.abs(statistic) + 1, 3.5, 10);
  const peak = density(0);
  const edge = clamp(statistic, -width, width);
  const distance = Math.abs(edge);
  // A two-sided test shades both tails from the same distance. With a statistic of 0 they meet in
  // the middle and fill the whole curve.
  const shade = {
    lt: shadeUnderCurve(-width, edge),
    gt: shadeUnderCurve(edge, width),
    ne: [...shadeUnderCurve(-width, -distance), ...shadeUnderCurve(distance, width)],
  };
  const pText = p === undefined ? "" : machine.numFit(p, 9);
  machine.show("graph", "static", {
    window: { xmin: -width, xmax: width, xscl: 1, ymin: -0.25 * peak, ymax: 1.25 * peak, yscl: 0 },
    curves: [distributionCurve(density, -width, width)],
    shade: shade[alt ?? "ne"],
    bottom: [`${name}=${machine.numFit(statistic, 9)}  p=${pText}`],
  });
}
