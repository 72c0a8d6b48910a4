import {
  type AspectLimits,
  fitAspect,
  type LayoutKind,
  type LayoutRect,
  type Size,
} from "../../../display/index.ts";

/** The fixed measures of a stage with tiles, in pixels. */
export interface SpreadMetrics {
  /** The stage's margin. */
  readonly P: number;
  /** The gap between tiles. */
  readonly G: number;
  /** The bezel around the LCD. */
  readonly bezelPad: number;
  /** The bezel's label strip above the LCD. */
  readonly labelH: number;
  /** From a tile's edge to its keys. */
  readonly TP: number;
}

const phoneMetrics: SpreadMetrics = { P: 8, G: 8, bezelPad: 9, labelH: 22, TP: 6 };
const largeMetrics: SpreadMetrics = { P: 20, G: 16, bezelPad: 14, labelH: 26, TP: 10 };

export function spreadMetrics(kind: LayoutKind): SpreadMetrics {
  return kind === "narrow" || kind === "phone-portrait" || kind === "phone-landscape"
    ? phoneMetrics
    : largeMetrics;
}

/** Displays of free shape, such as textbook math, also make use of height that is left over. */
export function isFreeShape(shape: AspectLimits): boolean {
  return shape.min < 0.75 * shape.aspect;
}

export function fitLcd(width: number, height: number, shape: AspectLimits): Size {
  if (width <= 0 || height <= 0) return { w: 0, h: 0 };
  if (width / shape.aspect > height || !isFreeShape(shape)) return fitAspect(width, height, shape);
  return { w: Math.floor(width), h: Math.floor(Math.min(height, width / shape.min)) };
}

/** The LCD's place in a display tile, relative to the tile. */
export function placeLcd(tile: Size, shape: AspectLimits, bezelPad: number, labelH: number): LayoutRect {
  const room = { w: tile.w - 2 * bezelPad, h: tile.h - 2 * bezelPad - labelH };
  const lcd = fitLcd(room.w, room.h, shape);
  return {
    x: Math.round((tile.w - lcd.w) / 2),
    y: bezelPad + labelH + Math.round((room.h - lcd.h) / 2),
    ...lcd,
  };
}
