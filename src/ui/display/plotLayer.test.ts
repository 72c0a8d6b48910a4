/*
 * Checks which changes between two graph screens still let a kept plot be reused. Each case lays
 * its change over the same graph and asks isSamePlot about the pair.
 */
import { expect, test } from "vitest";
import type { GraphScreenData } from "../../machines/screen.ts";
import { isSamePlot } from "./plotLayer.ts";

const parabola = { id: "Y1", color: "blue", segments: [[[0, 0] as const, [1, 1] as const]] };
const graph: GraphScreenData = {
  kind: "graph",
  ind: {},
  window: { xmin: -4, xmax: 4, ymin: -4, ymax: 4, xscl: 2, yscl: 0 },
  axes: true,
  grid: false,
  curves: [parabola],
  shade: [{ curveId: "Y1", from: 0, to: 1 }],
};

// Window and areas are compared field by field, so clones count as equal. Curves are compared by
// identity: a copy with the same segments already means another plot.
test.each<[string, Partial<GraphScreenData>, boolean]>([
  ["a moved cursor", { cursor: { x: 1, y: 1 }, bottom: [{ text: "X=1" }] }, true],
  [
    "the same window, curves and area in new records",
    structuredClone({ window: graph.window, shade: graph.shade }),
    true,
  ],
  ["a zoomed window", { window: { ...graph.window, xmax: 8 } }, false],
  ["another curve in the same place", { curves: [{ ...parabola }] }, false],
  ["a wider area", { shade: [{ curveId: "Y1", from: 0, to: 2 }] }, false],
  ["a new point", { points: [{ x: 0, y: 0 }] }, false],
])("%s keeps the plot: %3$s", (_, change, isKept) => {
  expect(isSamePlot(graph, { ...graph, ...change })).toBe(isKept);
});
