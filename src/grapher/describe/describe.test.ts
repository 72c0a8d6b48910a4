/*
 * Pins down the exact wording of numbers, the sentences that describe a graph, and the tones that
 * it is played as. The sentences are tested through a full analysis of one typed line, while
 * number formats and tones are tested by direct calls.
 */
import { expect, test } from "vitest";
import { analyzeDocument } from "../analysis/index.ts";
import { newExprItem } from "../document/items.ts";
import {
  describeItem,
  describeSentences,
  formatCoord,
  formatGraphNumber,
  formatPiMultiple,
  formatSliderBound,
  formatSliderNumber,
  formatValue,
  sampleForAudio,
  snapToPixel,
} from "./index.ts";

const VIEW = { x0: -10, x1: 10, y0: -7, y1: 7 };

// Several rows sit at a switch of format. 12345678 is beyond 1e7, so a coordinate keeps four
// significant digits and becomes 12350000. A slider with step 1 that begins at 0.5 needs the
// decimal of its beginning, so 1.5 isn't rounded to 2.
test.each([
  [formatGraphNumber(1234567890), "1234567890"],
  [formatGraphNumber(12345678901), "1.23456789×10¹⁰"],
  [formatGraphNumber(0.0000012), "0.0000012"],
  [formatGraphNumber(-2e-7), "−2×10⁻⁷"],
  [formatGraphNumber(0.1 + 0.2), "0.3"],
  [formatGraphNumber(Number.NEGATIVE_INFINITY), "−∞"],
  [formatGraphNumber(Number.NaN), "undefined"],
  [formatCoord(1.23456), "1.2346"],
  [formatCoord(12345678), "12350000"],
  [formatCoord(-0.00001), "−0.00001"],
  [formatCoord(4e-7), "4×10⁻⁷"],
  [formatValue([1, { x: -1, y: 0.5 }, 3], 2), "[1, (−1, 0.5), …]"],
  [formatSliderNumber(1.2500001, 0.25), "1.25"],
  [formatSliderNumber(17.2, 5), "17"],
  [formatSliderNumber(1.5, 1, 0.5), "1.5"],
  [formatSliderNumber(-0.5, 1, -0.5), "-0.5"],
  [formatSliderNumber(2.5e21, 0), "2.5ᴇ21"],
  [formatSliderNumber(0.00000125, 0), "0.00000125"],
  [formatSliderBound(-10, 0.1), "−10"],
  [String(snapToPixel(1.2345678, 0.02)), "1.23"],
  [formatPiMultiple(2 * Math.PI), "2π"],
  [formatPiMultiple((-3 * Math.PI) / 4), "−3π/4"],
  [formatPiMultiple((5 * Math.PI) / 6), "5π/6"],
  [formatPiMultiple(1), "1"],
  [formatPiMultiple(360, false), "360"],
])("a number is written as %s", (text, expected) => {
  expect(text).toBe(expected);
});

test.each([
  [
    "y = 2x + 1",
    "Line 1: a straight line with slope 2 and y-intercept 1. Crosses the x-axis at (−0.5, 0). y-intercept: (0, 1).",
  ],
  ["y = 3", "Line 1: a horizontal line at y = 3. y-intercept: (0, 3)."],
  ["x = 3", "Line 1: a vertical line. x-intercepts: (3, 0)."],
  ["y = x^2", "Line 1: a curve. Crosses the x-axis at (0, 0). y-intercept: (0, 0). Minimum: (0, 0)."],
  ["y = [1, 2] x", "Line 1: 2 curves."],
  ["x^2 + y^2 = 4", "Line 1: a curve. x-intercepts: (−2, 0), (2, 0). y-intercept: (0, −2), (0, 2)."],
  ["[(1, 2), (3, 4)]", "Line 1: 2 points."],
  ["a = 3", null],
])("%s is described in words", (text, sentences) => {
  const item = newExprItem(text);
  const settings = { deg: false, grid: true, axes: true };
  const description = describeItem(analyzeDocument({ items: [item], settings }).byId.get(item.id)!, VIEW);
  // For a line that draws nothing, the description is null and passes through `&&` unchanged,
  // which is what the row a = 3 expects.
  expect(description && describeSentences(1, description)).toBe(sentences);
});

test("a graph sounds from left to right, with a click at each zero and none at a pole", () => {
  // In this view tan has zeros at 0 and π, which round to 0 and 3, and poles at about −1.57 and
  // 1.57. The sign changes at all four, so the poles test that a change of sign alone gives no
  // click.
  const samples = sampleForAudio(Math.tan, { x0: -2, x1: 4, y0: -1, y1: 1 }, 160);
  expect(samples.filter(({ tick }) => tick).map(({ x }) => Math.round(x))).toEqual([0, 3]);
  // Two steps give the heights 0, 1 and 2 in a view of height 1: the lowest tone, 220, two octaves
  // above it, 880, and silence beyond the edge.
  const line = sampleForAudio((x) => x, { x0: 0, x1: 2, y0: 0, y1: 1 }, 2);
  expect(line.map(({ hz, pan }) => [hz, pan])).toEqual([
    [220, -1],
    [880, 0],
    [null, 1],
  ]);
});
