/*
 * Checks the text forms and the shape of screens: a short summary, the full reading line by line,
 * the stack as labelled lines and the aspect limits of each kind of display.
 */
import { expect, test } from "vitest";
import type { Screen } from "../../machines/screen.ts";
import { rpnLines, screenAspect, screenReaderLines } from "./screenText.ts";
import { screenSummary } from "./spoken/screenSummary.ts";

const line = (text: string) => ({ text });
/**
 * Level 0 comes first and is X, so the texts 1 to 4 belong to X, Y, Z and T. The fifth has no
 * letter and is read by its number, as "5 5".
 */
const stack = ["1", "2", "3", "4", "5"].map(line);
const full = { kind: "rpn", ind: {}, stack, entry: line("42"), message: "Overflow" } as const;

test("a screen is announced shortly and read in full", () => {
  const graph = {
    kind: "graph",
    ind: {},
    window: { xmin: -1, xmax: 1, ymin: -1, ymax: 1, xscl: 1, yscl: 1 },
    axes: true,
    grid: false,
    curves: ["Y1", "Y2"].map((id) => ({ id, color: "blue", segments: [] })),
  } as const;
  const table = {
    kind: "table",
    ind: {},
    header: ["X", "Y1"],
    rows: [
      ["1", "3"],
      ["2", "4"],
    ],
  } as const;
  // Each case holds a screen, its summary and its full reading. The last one selects row 5 of a
  // table with two rows, and its cells are read as empty.
  const cases: [Screen, string, string[]][] = [
    [{ kind: "text", ind: {}, lines: [" 6×7", "42 ", " "].map(line) }, "42", ["6×7", "42"]],
    [{ kind: "text", ind: {}, lines: [] }, "", []],
    [full, "Overflow", ["5 5", "T 4", "Z 3", "Y 2", "X 1", "42", "Overflow"]],
    [{ kind: "rpn", ind: {}, stack: [line("7")] }, "7", ["7"]],
    [{ kind: "rpn", ind: {}, stack: [] }, "", []],
    [{ ...graph, top: [line("Y1=X")], bottom: [line("X=1")] }, "Y1=X, X=1", ["Y1=X", "Y1, Y2", "X=1"]],
    [table, "X, Y1", ["X, Y1", "1, 3", "2, 4"]],
    [{ ...table, selected: { row: 1, col: 0 } }, "X 2, Y1 4", ["X, Y1", "1, 3", "2, 4"]],
    [{ ...table, selected: { row: 5, col: 0 } }, "X , Y1 ", ["X, Y1", "1, 3", "2, 4"]],
  ];
  for (const [screen, summary, lines] of cases) {
    expect(screenSummary(screen)).toBe(summary);
    expect(screenReaderLines(screen)).toEqual(lines);
  }
});

test("line displays show the stack with X at the bottom and a message below it", () => {
  // Only four levels are shown. The entry takes the place of X, and its cursor stands at 5, just
  // behind the five characters of "X: 42".
  expect(rpnLines(full)).toEqual([
    { text: "T: 4" },
    { text: "Z: 3" },
    { text: "Y: 2" },
    { text: "X: 42", cursorCol: 5 },
    { text: "Overflow", inverse: true },
  ]);
});

test("each kind of display has a shape of its own", () => {
  const shape = (spec: Parameters<typeof screenAspect>[0], stackView: boolean) => {
    const { aspect, min, max } = screenAspect(spec, { stackView });
    return [aspect, min, max].map((value) => Number(value.toFixed(3)));
  };
  expect(shape({ kind: "pixel", cols: 26, rows: 8, pixelW: 265, pixelH: 165 }, true)).toEqual([
    1.606, 1.542, 1.67,
  ]);
  expect(shape({ kind: "segment", cols: 11, rows: 1 }, true)).toEqual([2.395, 1.916, 2.755]);
  expect(shape({ kind: "segment", cols: 11, rows: 1 }, false)).toEqual([5.15, 4.12, 5.923]);
  // Without pixel sizes the aspect starts at 3; it is capped at 2.6, while the upper limit stays
  // at 3.
  expect(shape({ kind: "natural", cols: 16, rows: 4 }, false)).toEqual([2.6, 1.45, 3]);
});
