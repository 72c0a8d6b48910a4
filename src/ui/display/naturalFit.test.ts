/*
 * Checks how lines share a small display, with plain numbers in place of measured elements, so no
 * page is needed. Most tests go through one helper, which derives the base font size from the room
 * and the number of lines, and hands the measured lines to naturalScales. The others check which
 * line is the result and which old calculations make room for the one being typed.
 */
import { expect, test } from "vitest";
import {
  calculationStarts,
  firstShownLine,
  type MeasuredLine,
  naturalBase,
  naturalScales,
  resultLine,
} from "./naturalFit.ts";

const room = { width: 300, height: 120 };

/** Scales of lines given by their height in units of a plain line and their width in pixels at scale 1. */
function scaled(
  lines: readonly (Partial<MeasuredLine> & { lines?: number; width: number })[],
  result: number,
  rows = 4,
) {
  // One or two lines give a base of about 32.7, four give 16.3. A line counts as tall above 1.08
  // plain lines, so 1.3 is already a stacked one.
  const base = naturalBase(room, lines.length);
  const measured = lines.map(({ lines: tall = 1, plain = true, edited = false, menu = false, width }) => ({
    height: tall * 1.7 * base,
    width,
    plain,
    edited,
    menu,
  }));
  const scales = naturalScales(measured, result, rows, base, room);
  const height = measured.reduce((sum, line, index) => sum + line.height * scales[index]!, 0);
  return { scales, height };
}

test("a short result grows, a long one keeps its last digits by shrinking to the width", () => {
  expect(scaled([{ width: 60 }], 0).scales[0]).toBe(1.5);
  // The upper limit is 1.5 for up to two lines and 1.25 for more; a width of 60 would allow 4.9.
  expect(scaled([{ width: 60 }, { width: 60 }, { width: 60 }], 2).scales[2]).toBe(1.25);
  expect(scaled([{ width: 40 }, { width: 400 }], 1).scales[1]).toBeCloseTo((0.98 * 300) / 400);
  expect(scaled([{ width: 40 }, { width: 4000 }], 1).scales[1]).toBe(0.5);
});

test("plain lines shrink to the width, math as far as it can be read, edited lines scroll instead", () => {
  expect(scaled([{ width: 900 }], -1).scales[0]).toBeCloseTo((0.98 * 300) / 900);
  expect(scaled([{ width: 9000 }], -1).scales[0]).toBe(0.25);
  expect(scaled([{ width: 350, plain: false }], -1).scales[0]).toBeCloseTo((0.98 * 300) / 350);
  expect(scaled([{ width: 9000, plain: false }], -1).scales[0]).toBe(0.5);
  expect(scaled([{ width: 9000, plain: false, edited: true }], -1).scales[0]).toBe(1);
});

test("whatever the lines hold, they end up inside the display", () => {
  const fraction = { lines: 2.2, width: 80, plain: false };
  const cases = [
    [fraction, { width: 50 }],
    [fraction, fraction, { width: 50 }],
    [fraction, fraction, fraction, fraction],
    [{ width: 50 }, { width: 50 }, { width: 50 }, { width: 50 }, fraction, fraction],
  ];
  for (const lines of cases)
    expect(scaled(lines, lines.length - 1).height).toBeLessThanOrEqual(room.height + 1e-9);
  // The stacked fraction gives way before the result loses any of its size.
  const { scales } = scaled([{ ...fraction, lines: 1.3 }, { width: 150 }], 1);
  // At first the fraction is 72 pixels high and the result 83, too much for 120. The fraction
  // stops at 0.8, and the result gives up the rest, from 1.5 down to 1.12.
  expect(scales[0]).toBeLessThan(1);
  expect(scales[1]).toBeGreaterThanOrEqual(1);
});

test("a fraction being typed gives way no sooner than plain text, and the result with them", () => {
  const fraction = { lines: 1.45, width: 60, plain: false, edited: true };
  const { scales } = scaled([{ width: 60 }, { width: 60 }, { width: 60 }, fraction], 2);
  expect(scales[3]).toBeLessThan(1);
  // The result first falls from 1.25 to 1. The lines then need 123.6 pixels, so all four shrink by
  // the same factor, about 0.97.
  expect(scales).toEqual(Array(4).fill(scales[3]));
  // The labels of the keys below the display stay as they are.
  const menu = { width: 0, menu: true };
  const above = scaled([{ width: 60 }, { width: 60 }, { ...fraction, lines: 2 }, menu], 1).scales;
  expect(above).toEqual([above[2], above[2], above[2], 1]);
  expect(above[2]).toBeLessThan(1);
  // Old fractions still make room for it.
  const beside = scaled([{ ...fraction, edited: false }, { width: 60 }, { width: 60 }, fraction], 2).scales;
  // The old fraction goes down to 0.8 before the typed one shares the remaining squeeze, at about
  // 0.92.
  expect(beside[0]).toBeLessThan(beside[3]!);
});

test("the result is the lowest right-aligned line that holds something", () => {
  const lines = [
    { text: "1", align: "right" },
    { text: "2", align: "right" },
    { text: " ", align: "right" },
  ] as const;
  expect(resultLine(lines)).toBe(1);
  expect(resultLine([{ text: "1" }])).toBe(-1);
  // The rows of a matrix keep one size.
  expect(resultLine([{ text: " [3 4]]", align: "right", columns: true }])).toBe(-1);
});

test("old calculations make room for the line being typed, as a whole and only where lines get too small", () => {
  const right = { text: "5", align: "right" } as const;
  const rows = [{ text: " [1 2]", align: "right", columns: true } as const, { ...right, columns: true }];
  const typed = { text: "1", cursorCol: 1 };
  // A calculation begins at a line that is no result but follows one. The second matrix row is a
  // result itself, so it begins nothing.
  expect(calculationStarts([right, { text: "[A]" }, ...rows, { text: "2+3" }, right, typed])).toEqual([
    0, 1, 4,
  ]);
  // A form, and a history in which a line is selected.
  expect(calculationStarts([{ text: "a=1" }, typed])).toEqual([0]);
  expect(calculationStarts([{ text: "2+3", inverse: true }, right, { text: "1" }, right, typed])).toEqual([
    0,
  ]);

  // Three calculations above the typed line, 1.7 ems a line; with fractions, only the newest can stay.
  const first = (height: number, room: number) =>
    firstShownLine([...Array(6).fill(height), 1.7], [0, 2, 4], room);
  // Each line counts as at least 1.836 ems of 12.5 pixels, so seven need about 161.
  expect(first(1.7, 200)).toBe(0);
  // Without the oldest calculation, five lines need about 115.
  expect(first(1.7, 140)).toBe(2);
  expect(first(3.7, 140)).toBe(4);
  // Even the newest calculation is too tall here, but the last start is the furthest that lines
  // are dropped.
  expect(first(3.7, 50)).toBe(4);
});
