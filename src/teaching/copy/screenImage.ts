/*
 * Turns a calculator display into a PNG picture over its LCD gradient. A display with a canvas of
 * its own is copied pixel by pixel; one with a segment SVG has that drawn as an image; for the
 * rest the screen data is drawn as text. That text path splits in two: tables get a grid of equal
 * cells, while other screens become a list of lines, which is first measured at shrinking sizes
 * and then drawn as one centred block. The drawing functions share one context and leave font,
 * colours and alignment set on it, so each step sets what it needs before it draws.
 */
import { clamp } from "../../base/clamp.ts";
import type { Screen, ScreenLine, TableScreen } from "../../machines/screen.ts";
import { rpnLines, type Size } from "../../ui/display/index.ts";
import type { LcdPalette } from "../../ui/skins/index.ts";
import {
  type CanvasBox,
  columnFontOf,
  type DrawingContext,
  fontOf,
  layoutMathCanvas,
  textBox,
} from "./mathCanvas.ts";

type Inks = Pick<LcdPalette, "bg" | "bg2" | "ink">;

/** Screens that aren't drawn as a canvas become pictures of twice their size on the page. */
const magnification = 2;

/**
 * The callback gets null when no picture can be made, for instance from a canvas without area;
 * that becomes a rejection, so that callers have one way to fail.
 */
export function canvasToPng(canvas: HTMLCanvasElement): Promise<Blob> {
  return new Promise((resolve, reject) => {
    canvas.toBlob((blob) => (blob ? resolve(blob) : reject(new Error("toBlob failed"))), "image/png");
  });
}

export function loadImage(url: string): Promise<HTMLImageElement> {
  return new Promise((resolve, reject) => {
    const image = new Image();
    image.onload = () => resolve(image);
    image.onerror = () => reject(new Error("image load failed"));
    image.src = url;
  });
}

export function fillLcdBackground(context: DrawingContext, { w, h }: Size, { bg, bg2 }: Inks): void {
  const gradient = context.createLinearGradient(0, 0, 0, h);
  gradient.addColorStop(0, bg);
  gradient.addColorStop(1, bg2);
  context.fillStyle = gradient;
  context.fillRect(0, 0, w, h);
}

/** The lines of every screen but a table. */
export function screenImageLines(screen: Screen): readonly ScreenLine[] {
  switch (screen.kind) {
    case "text":
      return screen.lines;
    case "rpn":
      return rpnLines(screen);
    case "graph":
      // Only the text around the plot is listed; the curve itself isn't part of these lines.
      return [...(screen.top ?? []), ...(screen.bottom ?? [])];
    case "table":
      return [];
  }
}

/** The edge of the display that stays free. */
const marginOf = ({ w }: Size): number => Math.max(6, 0.025 * w);

function drawTable(context: DrawingContext, screen: TableScreen, area: Size, { ink, bg }: Inks): void {
  const { header, rows, selected, bottom = [] } = screen;
  const margin = marginOf(area);
  const inner = area.w - 2 * margin;
  // Header, rows and bottom lines share the height, but at least four places are counted so that a
  // short table doesn't get huge rows. On an area of 200 by 100 the margin is 6, so a header with
  // one row gets rows of (100 - 12) / 4 = 22.
  const rowHeight = (area.h - 2 * margin) / Math.max(4, 1 + rows.length + bottom.length);
  const size = clamp(0.62 * rowHeight, 9, 28);
  // The longest row sets the number of columns, even if it is longer than the header; the 1
  // prevents a division by zero when all are empty.
  const columnWidth = inner / Math.max(1, header.length, ...rows.map((cells) => cells.length));

  const drawRow = (cells: readonly string[], row: number) => {
    const top = margin + row * rowHeight;
    context.font = fontOf(size, row === 0 ? "bold" : "");
    context.textAlign = "center";
    cells.forEach((text, column) => {
      const left = margin + column * columnWidth;
      // Row 0 is the header here, while the selection counts from the first row below it:
      // selected.row 0 is the row drawn as 1.
      const isSelected = selected?.row === row - 1 && selected.col === column;
      context.fillStyle = ink;
      if (isSelected) {
        context.fillRect(left, top, columnWidth, rowHeight);
        context.fillStyle = bg;
      }
      // The last argument makes the canvas squeeze a text that is too wide, so it stays in its
      // cell.
      context.fillText(text, left + columnWidth / 2, top + 0.72 * rowHeight, columnWidth - 4);
    });
  };
  [header, ...rows].forEach(drawRow);

  context.fillStyle = ink;
  context.fillRect(margin, margin + rowHeight, inner, 1);
  context.textAlign = "left";
  context.font = fontOf(size);
  bottom.forEach(({ text, keys }, place) => {
    const top = margin + (1 + rows.length + place) * rowHeight;
    if (keys) drawMenuKeys(context, keys, top, rowHeight, area, { ink, bg });
    else context.fillText(text, margin, top + 0.72 * rowHeight, inner);
  });
}

interface LaidOutLine {
  readonly line: ScreenLine;
  readonly box: CanvasBox;
  readonly height: number;
}

/** The lines at the largest size at which they fit; after twelve tries they run over the edge. */
function fitLines(context: DrawingContext, lines: readonly ScreenLine[], { w, h }: Size) {
  // A line of plain text takes about 1.35 times its size: 1.1 for the text and 0.25 between lines.
  // Two lines on a height of 108 start at 108 / 4 / 1.35 = 20, since fewer than four lines are
  // treated as four.
  let size = clamp(h / Math.max(4, lines.length) / 1.35, 9, 40);
  for (let attempt = 1; ; attempt++) {
    const laidOut = lines.map((line): LaidOutLine => {
      const font = line.columns ? columnFontOf(size) : fontOf(size);
      const box = line.math
        ? layoutMathCanvas(context, line.math, size)
        : textBox(context, line.text, size, font);
      return { line, box, height: Math.max(box.asc + box.desc, 1.1 * size) + 0.25 * size };
    });
    const height = laidOut.reduce((sum, line) => sum + line.height, 0);
    const fits = height <= h && laidOut.every(({ box }) => box.w <= w);
    // Size 8 or less also ends the search, even when the lines don't fit. From 9 that is the
    // second try, at 7.92; from 40 the twelfth try comes first, at about 9.8.
    if (fits || size <= 8 || attempt === 12) return { size, laidOut, height };
    size *= 0.88;
  }
}

/** The labels of the menu keys, each as wide as its key. */
function drawMenuKeys(
  context: DrawingContext,
  keys: readonly string[],
  top: number,
  height: number,
  area: Size,
  inks: Pick<Inks, "ink" | "bg">,
) {
  const cell = area.w / keys.length;
  context.textAlign = "center";
  context.font = fontOf(0.6 * height);
  keys.forEach((label, place) => {
    // An empty label draws nothing but keeps its place, so the other labels stay above their own
    // keys.
    if (label === "") return;
    context.fillStyle = inks.ink;
    context.fillRect(place * cell + 1, top, cell - 2, height);
    context.fillStyle = inks.bg;
    context.fillText(label, (place + 0.5) * cell, top + 0.72 * height, cell - 6);
  });
  // The callers go on to draw text from its left edge, so the centring must not outlast this
  // function.
  context.textAlign = "left";
}

function drawLines(context: DrawingContext, lines: readonly ScreenLine[], area: Size, inks: Inks): void {
  const { ink, bg } = inks;
  const margin = marginOf(area);
  const inner = { w: area.w - 2 * margin, h: area.h - 2 * margin };
  const { size, laidOut, height: blockHeight } = fitLines(context, lines, inner);
  // A block that is too high starts at the margin and runs over the bottom only, so its first
  // lines stay readable.
  let top = margin + Math.max(0, (inner.h - blockHeight) / 2);
  for (const { line, box, height } of laidOut) {
    // Menu keys span the whole area without margins, so the place and the width of the box don't
    // matter here.
    if (line.keys) {
      drawMenuKeys(context, line.keys, top, height, area, inks);
      top += height;
      continue;
    }
    const free = { left: margin, center: (area.w - box.w) / 2, right: area.w - margin - box.w };
    context.fillStyle = ink;
    if (line.inverse) {
      context.fillRect(margin / 2, top, area.w - margin, height);
      context.fillStyle = bg;
    }
    // Strokes take the colour of the fill, so those in a box also show on an inverse line.
    context.strokeStyle = context.fillStyle;
    context.globalAlpha = line.dim ? 0.72 : 1;
    const { asc, desc } = box;
    // Half the spacing goes above the text, and so does half of what the minimum height adds. With
    // size 20, asc 12 and desc 4 the height is 22 + 5 = 27 and the baseline lies 2.5 + 3 + 12 =
    // 17.5 below the top, which leaves 5.5 free on both sides.
    const baseline = top + 0.125 * size + Math.max(asc, (height - 0.25 * size - desc - asc) / 2 + asc);
    box.draw(context, free[line.align ?? "left"], baseline);
    context.globalAlpha = 1;
    top += height;
  }
}

/** Draws what a display shows as page text. */
export function drawScreenText(context: DrawingContext, screen: Screen, area: Size, inks: Inks): void {
  if (screen.kind === "table") {
    drawTable(context, screen, area, inks);
    return;
  }
  const lines = screenImageLines(screen);
  const last = lines.at(-1);
  // A blank last line would count in the height and move the rest up from the middle. A line with
  // math is kept, whatever its text.
  const isBlank = last !== undefined && last.text.trim() === "" && !last.math;
  drawLines(context, isBlank ? lines.slice(0, -1) : lines, area, inks);
}

function backgroundCanvas(size: Size, inks: Inks) {
  const canvas = document.createElement("canvas");
  canvas.width = size.w;
  canvas.height = size.h;
  const context = canvas.getContext("2d");
  if (!context) throw new Error("no drawing context");
  fillLcdBackground(context, size, inks);
  return { canvas, context };
}

/** The picture of a display, over its own background. `display` is the element that shows the screen. */
export async function renderScreenPng(display: Element, screen: Screen, inks: Inks): Promise<Blob> {
  const drawn = display.querySelector("canvas");
  // A canvas without width can't be drawn onto another one: drawImage would throw. Such a display
  // goes on to the other ways.
  if (drawn && drawn.width > 0) {
    const { canvas, context } = backgroundCanvas({ w: drawn.width, h: drawn.height }, inks);
    context.drawImage(drawn, 0, 0);
    return canvasToPng(canvas);
  }
  const { width, height } = display.getBoundingClientRect();
  const area = { w: Math.max(1, Math.round(width)), h: Math.max(1, Math.round(height)) };
  const size = { w: magnification * area.w, h: magnification * area.h };
  const { canvas, context } = backgroundCanvas(size, inks);
  const segments = display.querySelector(".seg-svg");
  if (segments) {
    const source = new XMLSerializer().serializeToString(segments);
    // The source must be encoded, since a bare # in it, as in a colour, would end the data URL.
    const image = await loadImage(`data:image/svg+xml;charset=utf-8,${encodeURIComponent(source)}`);
    context.drawImage(image, 0, 0, size.w, size.h);
  } else {
    // From here on the text is laid out in page pixels, hence area and not size below. The
    // background was filled before, at full size.
    context.scale(magnification, magnification);
    drawScreenText(context, screen, area, inks);
  }
  return canvasToPng(canvas);
}
