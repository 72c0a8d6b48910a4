/*
 * Checks partialGraph and graphSignature as plain functions, and the hook useGraphDrawing through
 * a small component that reports what it gets. The tests share one graph of three curves, so the
 * expected points follow from its segments. The hook's test sees only the first picture, because a
 * static render runs no effects and no animation frame is ever requested.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import type { GraphScreenData, Screen } from "../../machines/screen.ts";
import { graphSignature, partialGraph, useGraphDrawing } from "./graphDrawing.ts";

/**
 * Two line pieces, then one: a share of this curve is a share of three pieces, however long each
 * is.
 */
const curve = {
  id: "Y1",
  color: "blue",
  segments: [
    [
      [0, 0],
      [1, 2],
      [2, 0],
    ],
    [
      [5, 5],
      [6, 6],
    ],
  ],
} as const;
const graph: GraphScreenData = {
  kind: "graph",
  ind: {},
  window: { xmin: 0, xmax: 9, ymin: 0, ymax: 9, xscl: 1, yscl: 1 },
  axes: true,
  grid: false,
  curves: [curve, { ...curve, id: "Y2" }, { id: "Y3", color: "red", segments: [] }],
  cursor: { x: 1, y: 2 },
  bottom: [{ text: "X=1" }],
};

test("curves appear one after another along their length", () => {
  const segmentsAt = (drawn: number) => partialGraph(graph, drawn).curves.map(({ segments }) => segments);
  expect(segmentsAt(0)).toEqual([]);
  // Half of three pieces is 1.5: one whole piece, then half the way from [1, 2] to [2, 0], which
  // ends at [1.5, 1].
  expect(segmentsAt(0.5)).toEqual([
    [
      [
        [0, 0],
        [1, 2],
        [1.5, 1],
      ],
    ],
  ]);
  // Exactly two pieces finish the first segment. The second would be a single point, which makes
  // no line, so it is left out.
  expect(segmentsAt(2 / 3)).toEqual([[curve.segments[0]]]);
  expect(segmentsAt(1)).toEqual([curve.segments]);
  expect(segmentsAt(1.5)).toHaveLength(2);
  expect(segmentsAt(2.5)).toEqual([curve.segments, curve.segments, []]);
  expect(partialGraph(graph, 2.9)).toMatchObject({
    cursor: undefined,
    bottom: undefined,
    ind: { busy: true },
  });
  expect(partialGraph(graph, 3)).toBe(graph);
});

test("a moved cursor leaves the graph the same, a changed curve or window doesn't", () => {
  const same = { ...graph, cursor: { x: 2, y: 0 }, bottom: [] };
  expect(graphSignature(same)).toBe(graphSignature(graph));
  const changed: GraphScreenData[] = [
    { ...graph, curves: [curve] },
    { ...graph, curves: [] },
    { ...graph, window: { ...graph.window, xmax: 10 } },
  ];
  for (const screen of changed) expect(graphSignature(screen)).not.toBe(graphSignature(graph));
});

type Drawn = { screen: Screen | null; drawing: boolean };

function Probe({
  screen,
  ms,
  report,
}: {
  screen: Screen | null;
  ms: number;
  report: (drawn: Drawn) => void;
}) {
  report(useGraphDrawing(screen, ms));
  return null;
}

function firstPicture(screen: Screen | null, ms: number): Drawn | undefined {
  let last: Drawn | undefined;
  const report = (drawn: Drawn) => {
    // The hook may set state while rendering, which makes React call Probe again, so the last
    // report counts.
    last = drawn;
  };
  renderToStaticMarkup(<Probe screen={screen} ms={ms} report={report} />);
  return last;
}

test("the first picture of a new graph has no curve yet, unless nothing is to be drawn", () => {
  expect(firstPicture(graph, 1400)).toMatchObject({ screen: { curves: [] }, drawing: true });
  const busy = { ...graph, ind: { busy: true } };
  const text: Screen = { kind: "text", ind: {}, lines: [] };
  const atOnce: [Screen | null, number][] = [
    [graph, 0],
    [busy, 1400],
    [text, 1400],
    [null, 1400],
  ];
  for (const [screen, ms] of atOnce) expect(firstPicture(screen, ms)).toEqual({ screen, drawing: false });
});
