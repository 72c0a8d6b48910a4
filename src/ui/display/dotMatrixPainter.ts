import type { LcdPalette } from "../skins/lcdPalettes.ts";
import type { Band, TextRaster } from "./textRaster.ts";

/** Where each dot of a raster begins and ends on the canvas, in whole device pixels. */
interface DotGrid {
  readonly left: readonly number[];
  readonly top: readonly number[];
  readonly gap: number;
}

function dotGrid(raster: TextRaster, width: number, height: number): DotGrid {
  const scale = Math.min(width / raster.w, height / raster.h);
  // Every edge is rounded from the exact grid, so that rounding errors never add up across the display.
  const edges = (count: number, size: number) =>
    Array.from({ length: count + 1 }, (_, index) => Math.round((size - count * scale) / 2 + index * scale));
  return {
    left: edges(raster.w, width),
    top: edges(raster.h, height),
    // A gap is at least a pixel wide, which in a smaller dot takes half the ink and makes letters pale.
    gap: scale >= 6 ? Math.round(0.1 * scale) : 0,
  };
}

function fillDots(
  context: CanvasRenderingContext2D,
  raster: TextRaster,
  grid: DotGrid,
  bands: readonly Band[],
  color: string,
  value: number,
): void {
  const { left, top, gap } = grid;
  context.beginPath();
  for (const { from, to } of bands) {
    for (let y = from; y < to; y += 1) {
      for (let x = 0; x < raster.w; x += 1) {
        if (raster.px[y * raster.w + x] !== value) continue;
        context.rect(left[x]!, top[y]!, left[x + 1]! - left[x]! - gap, top[y + 1]! - top[y]! - gap);
      }
    }
  }
  context.fillStyle = color;
  context.fill();
}

/** Every dot at once: one area, and the gaps cut out of it. A path of so many dots takes a tenth of a second. */
function fillAllDots(context: CanvasRenderingContext2D, { left, top, gap }: DotGrid, color: string): void {
  const width = left.at(-1)! - left[0]!;
  const height = top.at(-1)! - top[0]!;
  context.fillStyle = color;
  context.fillRect(left[0]!, top[0]!, width, height);
  for (const edge of left.slice(1)) context.clearRect(edge - gap, top[0]!, gap, height);
  for (const edge of top.slice(1)) context.clearRect(left[0]!, edge - gap, width, gap);
}

/** Unlit dots are the same on every screen of one size and colour. */
const ghostCache = new Map<string, HTMLCanvasElement>();
const ghostCacheLimit = 12;

function ghostLayer(
  raster: TextRaster,
  grid: DotGrid,
  width: number,
  height: number,
  color: string,
): HTMLCanvasElement {
  const key = [raster.w, raster.h, width, height, color].join(" ");
  const cached = ghostCache.get(key);
  if (cached) return cached;
  const layer = document.createElement("canvas");
  layer.width = width;
  layer.height = height;
  const context = layer.getContext("2d");
  if (context) fillAllDots(context, grid, color);
  if (ghostCache.size > ghostCacheLimit) ghostCache.clear();
  ghostCache.set(key, layer);
  return layer;
}

/**
 * `width` and `height` are the canvas's own pixels. With `changed` only those rows are painted: the canvas must show
 * the others already, painted in the same size and colours.
 */
export function paintDotMatrix(
  canvas: HTMLCanvasElement,
  raster: TextRaster,
  width: number,
  height: number,
  lcd: LcdPalette,
  ghost = true,
  changed?: readonly Band[],
): void {
  const context = canvas.getContext("2d");
  if (!context) return;
  const grid = dotGrid(raster, width, height);
  const bands = changed ?? [{ from: 0, to: raster.h }];
  if (!changed) context.clearRect(0, 0, width, height);
  // Without gaps the unlit dots would be no more than a darker area with an edge.
  const unlit =
    ghost && grid.gap > 0 && lcd.ghost !== "rgba(0,0,0,0)"
      ? ghostLayer(raster, grid, width, height, lcd.ghost)
      : null;
  for (const { from, to } of bands) {
    const top = grid.top[from]!;
    const rows = grid.top[to]! - top;
    if (changed) context.clearRect(0, top, width, rows);
    if (unlit && rows > 0) context.drawImage(unlit, 0, top, width, rows, 0, top, width, rows);
  }
  fillDots(context, raster, grid, bands, lcd.ink, 1);
  fillDots(context, raster, grid, bands, lcd.dim, 2);
}
