import { clamp } from "../base/clamp.ts";
import type { KeyDef } from "../packs/pack.ts";
import { type CellRect, type CellSize, cellSize, type KeypadGeometry, type KeypadRow } from "./geometry.ts";

/** Pixel sizes that all keys of one drawing share. */
export interface KeypadMetrics extends CellSize {
  readonly gap: number;
  readonly rows: readonly PixelRow[];
  /** Room for the legends above and below a key's cap, in the rows that have such legends. */
  readonly topBand: number;
  readonly bottomBand: number;
  readonly legendFont: number;
}

interface PixelRow extends KeypadRow {
  readonly top: number;
  readonly height: number;
}

export interface PixelRect {
  readonly left: number;
  readonly top: number;
  readonly width: number;
  readonly height: number;
}

/** A key's room in pixels, the legends' share included. */
export interface KeyRoom extends PixelRect {
  readonly above: number;
  readonly below: number;
}

/** The height that a finger finds without care. Legends give way to it, as far as they stay readable. */
export const comfortableCap = 36;
const smallestTopBand = 12;
const smallestBottomBand = 11.5;

interface Bands {
  readonly top: number;
  readonly bottom: number;
}

const gapShare = 0.1;

/** The least height of a cell whose cap is comfortable to press, with or without legends above and below it. */
export function comfortableCellHeight(legends: { readonly top: boolean; readonly bottom: boolean }): number {
  const bands = (legends.top ? smallestTopBand : 0) + (legends.bottom ? smallestBottomBand : 0);
  return Math.ceil((comfortableCap + bands) / (1 - gapShare));
}

/** The height of every cap, when the rows share what gaps and legends leave; `heights` are the rows' parts of it. */
function capHeight(
  rows: readonly KeypadRow[],
  heights: readonly number[],
  total: number,
  gap: number,
  { top, bottom }: Bands,
): number {
  const legends = rows.reduce((sum, row) => sum + (row.hasAbove ? top : 0) + (row.hasBelow ? bottom : 0), 0);
  const parts = heights.reduce((sum, height) => sum + height, 0);
  return Math.max(1, (total - legends - rows.length * gap) / Math.max(1, parts));
}

export function keypadMetrics(
  geometry: KeypadGeometry,
  width: number,
  height: number,
  largestCellHeight?: number,
): KeypadMetrics {
  const cell = cellSize(geometry, width, height, largestCellHeight);
  const { cellW, cellH } = cell;
  const { rows } = geometry;
  const gap = clamp(gapShare * Math.min(cellW, cellH), 3, 10);
  const total = cellH * geometry.height;

  const wide = { top: Math.max(9, 0.27 * cellH), bottom: Math.max(8, 0.22 * cellH) };
  const slim = {
    top: Math.min(wide.top, smallestTopBand),
    bottom: Math.min(wide.bottom, smallestBottomBand),
  };
  // Rows of menu keys are lower, except where that would cost them their last readable pixels.
  const lowered = rows.map((row) => row.h);
  const isRoomy = capHeight(rows, lowered, total, gap, wide) * Math.min(1, ...lowered) >= comfortableCap;
  const heights = isRoomy ? lowered : rows.map(() => 1);
  const [most, least] = [wide, slim].map((bands) => capHeight(rows, heights, total, gap, bands)) as [
    number,
    number,
  ];
  const slimness = least > most ? clamp((comfortableCap - most) / (least - most), 0, 1) : 0;
  const bands = {
    top: wide.top + slimness * (slim.top - wide.top),
    bottom: wide.bottom + slimness * (slim.bottom - wide.bottom),
  };

  const cap = capHeight(rows, heights, total, gap, bands);
  let top = cell.oy;
  const pixelRows = rows.map((row, index): PixelRow => {
    const rowHeight =
      gap + cap * heights[index]! + (row.hasAbove ? bands.top : 0) + (row.hasBelow ? bands.bottom : 0);
    top += rowHeight;
    return { ...row, top: top - rowHeight, height: rowHeight };
  });
  const legendBand = geometry.topBand ? bands.top : bands.bottom;
  return {
    ...cell,
    gap,
    rows: pixelRows,
    topBand: bands.top,
    bottomBand: bands.bottom,
    legendFont: clamp(Math.min(0.76 * legendBand, 0.2 * cellW), 8, 15),
  };
}

export function keyBox(rect: CellRect, metrics: KeypadMetrics): KeyRoom {
  const { rows, ox, cellW, topBand, bottomBand } = metrics;
  const middleOf = (row: KeypadRow) => row.y + row.h / 2;
  const covered = rows.filter((row) => middleOf(row) > rect.y && middleOf(row) < rect.y + rect.h);
  const [first, last] = [covered[0], covered.at(-1)];
  const top = first?.top ?? metrics.oy;
  return {
    left: ox + rect.x * cellW,
    top,
    width: rect.w * cellW,
    height: last ? last.top + last.height - top : 0,
    above: first?.hasAbove ? topBand : 0,
    below: last?.hasBelow ? bottomBand : 0,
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

/** The size that a long label gets where its key has room for it, though the usual proportions would make it smaller. */
const readableLabel = 11;

/** Capitals of the keys' bold face are this wide, in ems. */
const labelEm = 0.68;

/** The letters m and w are wider than others: "window" would reach past a small key. */
const wideLetters = (label: string): number => 0.6 * (label.match(/[mw]/gi)?.length ?? 0);

/** Sizes of one key's cap and texts; `alphaAbove` says that the alpha legend shares the band above the key. */
export function capMetrics(
  key: KeyDef,
  box: KeyRoom,
  metrics: KeypadMetrics,
  alphaAbove: boolean,
): CapMetrics {
  const { gap, legendFont } = metrics;
  const width = Math.max(0, box.width - gap);
  const height = Math.max(0, box.height - box.above - box.below - gap);
  const baseFont = clamp(Math.min(0.46 * height, 0.36 * width), 9, 28);
  const label = labelWidth(key.label);
  const usualFont = baseFont * (key.style === "menu" ? 0.68 : sizeFactor(label));
  const ems = (label + wideLetters(key.label)) * labelEm;
  const roomyFont = Math.min(readableLabel, 0.7 * height, (0.94 * width) / Math.max(1, ems));
  const fitted = (ems: number) => Math.min(legendFont, (legendFont * width) / Math.max(1, ems * legendFont));
  const shift = legendEms(key.shift ?? "");
  const alpha = legendEms(key.alpha ?? "");
  // Side by side both have the same size, and a short legend leaves its room to a long one.
  const together = alphaAbove && shift > 0 && alpha > 0 ? fitted(shift + legendDistance + alpha) : undefined;
  return {
    radius: 0.24 * Math.min(width, height),
    labelFont: Math.max(usualFont, roomyFont),
    shiftFont: together ?? fitted(shift),
    alphaFont: together ?? fitted(alpha),
  };
}
