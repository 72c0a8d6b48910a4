import type { ScreenIndicators, ScreenLine } from "../../machines/screen.ts";
import type { ScreenSpec } from "../../packs/pack.ts";
import { drawGlyph, GLYPH_ADVANCE, type GlyphCell, glyphCells, type Plot } from "./glyphs.ts";

/** The dots of a display row by row: 0 off, 1 ink, 2 dim ink. */
export interface TextRaster {
  readonly w: number;
  readonly h: number;
  readonly px: Uint8Array;
}

/** The dot rows above the first line: status text, badges and the separator. */
export const STATUS_ROWS = 12;

const OFF = 0;
const INK = 1;
const DIM = 2;

const leftMargin = 2;
const lineHeight = 9;
const separatorRow = 10;

const angleWords = { DEG: "DEGREE", RAD: "RADIAN", GRAD: "GRAD" } as const;

export function statusText(ind: ScreenIndicators): string {
  return [...(ind.extra ?? []), ...(ind.angle ? [angleWords[ind.angle]] : [])].join(" ");
}

interface Plane {
  readonly raster: TextRaster;
  readonly cols: number;
  pen(value: number): Plot;
  fill(x: number, y: number, w: number, h: number, value: number): void;
}

function blankPlane(spec: ScreenSpec, aspect: number): Plane {
  const w = spec.cols * GLYPH_ADVANCE + 3;
  const h = Math.max(STATUS_ROWS + spec.rows * lineHeight + 1, Math.round(w / aspect));
  const px = new Uint8Array(w * h);
  const pen =
    (value: number): Plot =>
    (x, y) => {
      if (x >= 0 && x < w && y >= 0 && y < h) px[y * w + x] = value;
    };
  return {
    raster: { w, h, px },
    cols: spec.cols,
    pen,
    fill(left, top, width, height, value) {
      const plot = pen(value);
      for (let y = top; y < top + height; y += 1) {
        for (let x = left; x < left + width; x += 1) plot(x, y);
      }
    },
  };
}

function columnX(column: number): number {
  return leftMargin + column * GLYPH_ADVANCE;
}

function drawStatus(plane: Plane, ind: ScreenIndicators): void {
  const { cols, raster } = plane;
  const badges = [...(ind.alpha ? ["A"] : []), ...(ind.shift ? ["↑"] : [])];
  const room = badges.length === 0 ? cols : cols - badges.length - 1;
  glyphCells(statusText(ind))
    .slice(0, room)
    .forEach((cell, column) => {
      drawGlyph(cell, columnX(column), 1, plane.pen(DIM));
    });
  badges.forEach((ch, index) => {
    const x = columnX(cols - badges.length + index);
    plane.fill(x - 1, 0, 7, 9, INK);
    drawGlyph({ ch }, x, 1, plane.pen(OFF));
  });
  if (ind.busy) plane.fill(raster.w - (badges.length > 0 ? 20 : 6), 4, 4, 1, INK);
  for (let x = 0; x < raster.w; x += 2) plane.pen(DIM)(x, separatorRow);
}

function drawLine(plane: Plane, line: ScreenLine, y: number, cursorOn: boolean): void {
  const { cols, raster } = plane;
  const all = glyphCells(line.text);
  const cells = line.align === "right" ? all.slice(-cols) : all.slice(0, cols);
  const free = cols - cells.length;
  const start = line.align === "right" ? free : line.align === "center" ? Math.floor(free / 2) : 0;
  if (line.inverse) plane.fill(0, y - 1, raster.w, lineHeight, INK);
  const pen = plane.pen(line.inverse ? OFF : line.dim ? DIM : INK);
  cells.forEach((cell, index) => {
    drawGlyph(cell, columnX(start + index), y, pen);
  });
  if (line.cursorCol === undefined || !cursorOn) return;
  const column = Math.min(line.cursorCol, cols - 1);
  drawCursor(plane, line, columnX(column), y, cells[column - start]);
}

function drawCursor(
  plane: Plane,
  line: ScreenLine,
  x: number,
  y: number,
  under: GlyphCell | undefined,
): void {
  if (line.cursorKind === "insert") {
    plane.fill(x, y + 7, 5, 1, INK);
    return;
  }
  plane.fill(x, y, 5, 7, INK);
  const shown = line.cursorKind === "2nd" ? { ch: "↑" } : line.cursorKind === "alpha" ? { ch: "A" } : under;
  if (!shown) return;
  const erase = plane.pen(OFF);
  drawGlyph(shown, x, y, (column, row) => {
    if (row < y + 7) erase(column, row);
  });
}

/** Turns lines and indicators into dots for a canvas of the given width over height. */
export function rasterizeText(
  lines: readonly ScreenLine[],
  ind: ScreenIndicators,
  spec: ScreenSpec,
  aspect: number,
  cursorOn: boolean,
): TextRaster {
  const plane = blankPlane(spec, aspect);
  const pitch = Math.max(lineHeight, Math.floor((plane.raster.h - STATUS_ROWS - 1) / spec.rows));
  drawStatus(plane, ind);
  lines.slice(0, spec.rows).forEach((line, index) => {
    drawLine(plane, line, STATUS_ROWS + index * pitch + Math.floor((pitch - lineHeight) / 2), cursorOn);
  });
  return plane.raster;
}
