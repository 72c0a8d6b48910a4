/*
 * Checks the dot-by-dot graph drawing by running it on a fake canvas and reading the result back
 * as rows of characters. The helper lays the fields of one case over an empty graph and turns each
 * colour into a sign. With 9 by 9 dots and a window from -4 to 4, one unit is one dot, so pictures
 * can be worked out by hand. The later tests check ticks, colours and menu key cells directly.
 */
import { expect, test } from "vitest";
import type { GraphScreenData } from "../../machines/screen.ts";
import { getSkin } from "../skins/skins.ts";
import { curveColor, tickValues } from "./graphGeometry.ts";
import { menuKeyCells } from "./graphText.ts";
import { drawPixelGraph } from "./pixelGraph.ts";

const { lcd } = getSkin("graphite");

/** A drawing context that notes the colour of each pixel; it knows what the pixel graph uses. */
function raster(width: number, height: number) {
  // The factory gives each row an array of its own; one shared array would repeat every stroke in
  // all rows.
  const pixels = Array.from({ length: height }, () => Array<string>(width).fill(""));
  let path: [number, number, number, number][] = [];
  let rectangles = 0;
  const context = {
    canvas: { width, height },
    fillStyle: "",
    clearRect() {},
    beginPath() {
      path = [];
    },
    rect(...rectangle: [number, number, number, number]) {
      rectangles += 1;
      path.push(rectangle);
    },
    fill() {
      // The colour is read here, not in rect, so the caller may set fillStyle after building the
      // path.
      for (const rectangle of path) context.fillRect(...rectangle);
    },
    fillRect(x: number, y: number, w: number, h: number) {
      for (let row = Math.max(0, y); row < Math.min(height, y + h); row += 1) {
        pixels[row]!.fill(context.fillStyle, Math.max(0, x), Math.min(width, x + w));
      }
    },
  };
  return { context: context as unknown as CanvasRenderingContext2D, pixels, count: () => rectangles };
}

const empty: GraphScreenData = {
  kind: "graph",
  ind: {},
  window: { xmin: -4, xmax: 4, ymin: -4, ymax: 4, xscl: 2, yscl: 0 },
  axes: false,
  grid: false,
  curves: [],
};

function picture(screen: Partial<GraphScreenData>, width = 9, height = 9): string[] {
  const { context, pixels } = raster(width, height);
  drawPixelGraph(context, { ...empty, ...screen }, lcd);
  const signs = new Map([
    ["", "."],
    [lcd.ink, "#"],
    [lcd.curves.blue!, "b"],
    ["teal", "t"],
  ]);
  return pixels.map((row) => row.map((color) => signs.get(color) ?? "?").join(""));
}

test("curves are joined, shaded down to the axis and broken where they jump", () => {
  const line = {
    id: "Y1",
    color: "Blue",
    segments: [
      [
        [-4, -4],
        [4, 4],
      ],
    ],
  } as const;
  const dots = {
    id: "Y2",
    color: "teal",
    style: "dot",
    segments: [
      [
        [-4, 4],
        [-2, 4],
      ],
    ],
  } as const;
  // The second point lies about a billion rows above the first, far more than the 36 that are
  // still joined, so only the dot at column 4, row 8 is left.
  const jump = {
    id: "Y3",
    color: "teal",
    segments: [
      [
        [0, -4],
        [1, 1e9],
      ],
    ],
  } as const;
  const nothing = { id: "Y4", color: "teal", segments: [] };
  expect(picture({ axes: true, curves: [line, dots, jump, nothing] })).toEqual([
    "t.t.#...b",
    "....#..b.",
    "....#.b..",
    "#.#.#b#.#",
    "####b####",
    "#.#b#.#.#",
    "..b.#....",
    ".b..#....",
    "b...t....",
  ]);
  const flat = {
    id: "Y1",
    color: "blue",
    segments: [
      [
        [-2, 2],
        [-1, 2],
        [0, 2],
        [1, 2],
      ],
    ],
  } as const;
  // The area is given from right to left and still covers columns 2 to 5. Below the curve, only
  // dots whose column and row add up to an even number are set: column 3 gets row 3, column 4 gets
  // row 4.
  expect(picture({ curves: [flat], shade: [{ curveId: "Y1", from: 1, to: -2 }] }).slice(2, 5)).toEqual([
    "..bbbb...",
    "...b.b...",
    "..b.b....",
  ]);
});

test("shading a steep curve touches no more dots than the screen has", () => {
  const segments = [Array.from({ length: 265 }, (_, i) => [i / 13 - 10, (i / 13 - 10) ** 10] as const)];
  const { context, count } = raster(265, 165);
  const curves = [{ id: "Y1", color: "blue", segments }];
  drawPixelGraph(context, { ...empty, curves, shade: [{ curveId: "Y1", from: -10, to: 10 }] }, lcd);
  expect(count()).toBeLessThan(265 * 165);
});

test("ticks stand at multiples of the step, unless they would blacken the axis", () => {
  expect(tickValues(-2.5, 5, 2)).toEqual([-2, 0, 2, 4]);
  expect(tickValues(-10, 10, 0.1)).toEqual([]);
  for (const step of [0, -1, Number.NaN, Number.POSITIVE_INFINITY])
    expect(tickValues(0, 1, step)).toEqual([]);
});

test("a colour that the palette doesn't name is a CSS colour", () => {
  expect(curveColor(lcd, "BLUE")).toBe("#1f5fd1");
  expect(curveColor(lcd, "lightblue")).toBe("lightblue");
  // Plain objects inherit a constructor member, so a bare lookup would return a function instead
  // of the name.
  expect(curveColor(lcd, "constructor")).toBe("constructor");
});

test("labels of menu keys stand above their keys, cut where a key ends", () => {
  // Each of the three keys gets 40 dots, less one on either side: the third starts at 80 + 1. The
  // empty label gives no cell but keeps its place.
  const cells = menuKeyCells(["ZOOM", "", "G-SOLVER"], 120);
  expect(cells.map(({ text, left, width }) => [text, left, width])).toEqual([
    ["ZOOM", 1, 38],
    ["G-SOLV", 81, 38],
  ]);
});
