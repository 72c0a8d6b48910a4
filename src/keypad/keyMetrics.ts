import { clamp } from "../base/clamp.ts";
import type { KeyDef } from "../packs/pack.ts";
import { type CellRect, type CellSize, cellSize, type KeypadGeometry } from "./geometry.ts";

/** Pixel sizes that all keys of one drawing share. */
export interface KeypadMetrics extends CellSize {
  readonly gap: number;
  /** Room for the legends above and below a key's cap. */
  readonly topBand: number;
  readonly bottomBand: number;
  readonly legendFont: number;
}

export interface PixelRect {
  readonly left: number;
  readonly top: number;
  readonly width: number;
  readonly height: number;
}

export function keypadMetrics(
  geometry: KeypadGeometry,
  width: number,
  height: number,
  largestCellHeight?: number,
): KeypadMetrics {
  const cell = cellSize(geometry, width, height, largestCellHeight);
  const topBand = geometry.topBand ? Math.max(9, 0.27 * cell.cellH) : 0;
  const bottomBand = geometry.bottomBand ? Math.max(8, 0.22 * cell.cellH) : 0;
  return {
    ...cell,
    gap: clamp(0.1 * Math.min(cell.cellW, cell.cellH), 3, 10),
    topBand,
    bottomBand,
    legendFont: clamp(Math.min(0.74 * (topBand || bottomBand), 0.2 * cell.cellW), 7, 15),
  };
}

export function keyBox(rect: CellRect, metrics: KeypadMetrics): PixelRect {
  return {
    left: metrics.ox + rect.x * metrics.cellW,
    top: metrics.oy + rect.y * metrics.cellH,
    width: rect.w * metrics.cellW,
    height: rect.h * metrics.cellH,
  };
}

/** The d-pad's disc in the room of the four arrow keys. */
export function discBox(rect: CellRect, metrics: KeypadMetrics): PixelRect {
  const room = keyBox(rect, metrics);
  const size = Math.max(0, Math.min(room.width, room.height) - metrics.gap);
  return {
    left: room.left + (room.width - size) / 2,
    top: room.top + (room.height - size) / 2,
    width: size,
    height: size,
  };
}

/** Roughly how wide a label is, in capital letters. */
export function labelWidth(label: string): number {
  let width = 0;
  for (const character of label.replace(/[\u0300-\u036f]/g, "")) {
    if ("⁻¹²³ˣ▫□ⁿ".includes(character)) width += 0.55;
    else width += character >= "a" && character <= "z" ? 0.8 : 1;
  }
  return width;
}

const sizeSteps = [
  { upTo: 2.2, factor: 1 },
  { upTo: 3.2, factor: 0.86 },
  { upTo: 4.4, factor: 0.72 },
  { upTo: 5.6, factor: 0.62 },
];

export function sizeFactor(width: number): number {
  return sizeSteps.find((step) => width <= step.upTo)?.factor ?? 0.54;
}

export interface CapMetrics {
  readonly radius: number;
  readonly labelFont: number;
  readonly shiftFont: number;
  readonly alphaFont: number;
}

/** Roughly how wide a legend is, in ems. */
function legendEms(legend: string): number {
  return labelWidth(legend) * 0.62;
}

/** Clear room between two legends that stand side by side, in ems. */
const legendDistance = 0.5;

/** Sizes of one key's cap and texts; `alphaAbove` says that the alpha legend shares the band above the key. */
export function capMetrics(
  key: KeyDef,
  box: PixelRect,
  metrics: KeypadMetrics,
  alphaAbove: boolean,
): CapMetrics {
  const { gap, topBand, bottomBand, legendFont } = metrics;
  const width = Math.max(0, box.width - gap);
  const height = Math.max(0, box.height - topBand - bottomBand - gap);
  const baseFont = clamp(Math.min(0.46 * height, 0.36 * width), 9, 28);
  const fitted = (ems: number) => Math.min(legendFont, (legendFont * width) / Math.max(1, ems * legendFont));
  const shift = legendEms(key.shift ?? "");
  const alpha = legendEms(key.alpha ?? "");
  // Side by side both have the same size, and a short legend leaves its room to a long one.
  const together = alphaAbove && shift > 0 && alpha > 0 ? fitted(shift + legendDistance + alpha) : undefined;
  return {
    radius: 0.24 * Math.min(width, height),
    labelFont: baseFont * (key.style === "menu" ? 0.68 : sizeFactor(labelWidth(key.label))),
    shiftFont: together ?? fitted(shift),
    alphaFont: together ?? fitted(alpha),
  };
}
