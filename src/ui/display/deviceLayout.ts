import { clamp } from "../../base/clamp.ts";
import type { PostureState } from "../services/posture.ts";

/** `duo-tabletop` is half-folded like a laptop, `duo-faceoff` lies flat between two people. */
export type LayoutKind =
  | "narrow"
  | "phone-portrait"
  | "phone-landscape"
  | "tablet-portrait"
  | "wide"
  | "duo-tabletop"
  | "duo-faceoff";

/** CSS pixels relative to the stage; an `lcd` rectangle is relative to its bezel. */
export interface LayoutRect {
  readonly x: number;
  readonly y: number;
  readonly w: number;
  readonly h: number;
}

/** The width over height that an LCD should have, and the range it may take to use the space. */
export interface AspectLimits {
  readonly aspect: number;
  readonly min: number;
  readonly max: number;
}

export interface DeviceLayout {
  readonly kind: LayoutKind;
  /** The keypad below the screen, or beside it. */
  readonly arrangement: "stack" | "side";
  /** The bezel: the framed display with its label strip. */
  readonly screen: LayoutRect;
  readonly lcd: LayoutRect;
  readonly keypad: LayoutRect;
  readonly body?: LayoutRect;
  readonly keypadBody?: LayoutRect;
  /** The docked history panel. */
  readonly history?: LayoutRect;
  readonly bezelPad: number;
  /** The height of the label strip above the LCD. */
  readonly labelH: number;
}

export function layoutKindBySize(w: number, h: number): LayoutKind {
  if (w < 340) return "narrow";
  if (h < 540 && w > h) return "phone-landscape";
  if (w >= 900 && w >= 1.08 * h) return "wide";
  return w >= 600 ? "tablet-portrait" : "phone-portrait";
}

export function pickLayoutKind(
  w: number,
  h: number,
  posture: Pick<PostureState, "posture" | "faceoff" | "foldY">,
): LayoutKind {
  if (posture.faceoff) return "duo-faceoff";
  if (posture.posture === "tabletop" && h >= w) return "duo-tabletop";
  return layoutKindBySize(w, h);
}

export function isDuoLayout(kind: LayoutKind): boolean {
  return kind === "duo-tabletop" || kind === "duo-faceoff";
}

export function isCompactLayout(kind: LayoutKind): boolean {
  return kind !== "wide" && kind !== "tablet-portrait";
}

/** The whole width at the preferred shape; when that is too tall, wider towards `max`, and only then smaller. */
export function fitAspect(width: number, height: number, limits: AspectLimits): { w: number; h: number } {
  let w = width;
  let h = width / limits.aspect;
  if (h > height) {
    h = height;
    w = Math.min(width, height * limits.max);
    if (w / h < limits.min) h = w / limits.min;
  }
  return { w: Math.max(0, Math.floor(w)), h: Math.max(0, Math.floor(h)) };
}

interface Measures {
  readonly kind: LayoutKind;
  readonly limits: AspectLimits;
  /** Bigger keys at the cost of the screen. */
  readonly big: boolean;
  readonly margin: number;
  readonly gap: number;
  readonly bezelPad: number;
  readonly labelH: number;
}

function measuresOf(kind: LayoutKind, limits: AspectLimits, bigKeys: boolean): Measures {
  const compact = isCompactLayout(kind);
  const narrow = kind === "narrow";
  const big = bigKeys && (narrow || kind === "phone-portrait");
  const bezelPad = big ? (narrow ? 5 : 6) : narrow ? 7 : compact ? 9 : 14;
  return {
    kind,
    limits,
    big,
    margin: narrow ? 6 : compact ? 10 : 20,
    gap: compact ? 10 : 18,
    bezelPad,
    labelH: big ? 18 : narrow || kind === "phone-landscape" ? 22 : 26,
  };
}

/** The LCD that fits a bezel of at most this size, and the size of the bezel around it. */
function framed(measures: Measures, width: number, height: number) {
  const { bezelPad, labelH, limits } = measures;
  return frameAround(measures, fitAspect(width - 2 * bezelPad, height - 2 * bezelPad - labelH, limits));
}

function frameAround({ bezelPad, labelH }: Measures, lcd: { w: number; h: number }) {
  return { lcd, w: lcd.w + 2 * bezelPad, h: lcd.h + 2 * bezelPad + labelH };
}

function finish(
  measures: Measures,
  lcd: { w: number; h: number },
  places: Omit<DeviceLayout, "kind" | "lcd" | "bezelPad" | "labelH">,
): DeviceLayout {
  const { kind, bezelPad, labelH } = measures;
  const x = Math.round((places.screen.w - lcd.w) / 2);
  return { kind, ...places, lcd: { x, y: bezelPad + labelH, ...lcd }, bezelPad, labelH };
}

function inset(rect: LayoutRect, by: number): LayoutRect {
  return { x: rect.x + by, y: rect.y + by, w: rect.w - 2 * by, h: rect.h - 2 * by };
}

/** Screen above keypad on one body, as wide as `widest` at most, the screen taking `share` of the height. */
function stacked(measures: Measures, area: LayoutRect, widest: number, share: number): DeviceLayout {
  const edge = measures.big ? 4 : isCompactLayout(measures.kind) ? 6 : 14;
  const column = Math.min(area.w - 2 * edge, widest);
  const x = area.x + (area.w - column) / 2;
  const frame = framed(measures, column, area.h * share);
  const screen = { x, y: area.y + edge, w: column, h: frame.h };
  const top = screen.y + screen.h + (measures.big ? 4 : 0.7 * measures.gap);
  return finish(measures, frame.lcd, {
    arrangement: "stack",
    screen,
    keypad: { x, y: top, w: column, h: Math.max(80, area.y + area.h - edge - top) },
    body: { x: x - edge, y: area.y, w: column + 2 * edge, h: area.h },
  });
}

/** The screen centred above the fold, the keypad on a body of its own below it. */
function tabletop(
  measures: Measures,
  width: number,
  height: number,
  foldY: number | undefined,
): DeviceLayout {
  const fold = Math.round(Math.min(height - 160, Math.max(140, foldY ?? height / 2)));
  const column = Math.min(width - 12, 640);
  const x = (width - column) / 2;
  const upper = fold - 16;
  const frame = framed(measures, column, upper);
  const keypadTop = fold + 12;
  return finish(measures, frame.lcd, {
    arrangement: "stack",
    screen: { x, y: 6 + Math.max(0, (upper - frame.h) / 2), w: column, h: frame.h },
    keypad: { x, y: keypadTop, w: column, h: Math.max(80, height - 6 - keypadTop) },
    body: { x: x - 6, y: 0, w: column + 12, h: fold - 4 },
    keypadBody: { x: x - 6, y: fold + 4, w: column + 12, h: height - fold - 4 },
  });
}

/** The keypad on the right edge, the screen in the column that is left. */
function keypadOnTheRight(
  measures: Measures,
  width: number,
  height: number,
  keypadWidth: number,
  screenShare: number,
) {
  const { margin, gap } = measures;
  const keypadBody = { x: width - keypadWidth - margin, y: 4, w: keypadWidth, h: height - 8 };
  const column = width - keypadWidth - 2 * margin - gap;
  const frame = framed(measures, column, screenShare * (height - 8));
  return { keypadBody, column, frame, x: margin + (column - frame.w) / 2 };
}

function landscape(measures: Measures, width: number, height: number, keypadAspect: number): DeviceLayout {
  const keypadWidth = Math.round(clamp(height * keypadAspect * 1.45, 0.36 * width, 0.48 * width));
  const { keypadBody, frame, x } = keypadOnTheRight(measures, width, height, keypadWidth, 1);
  return finish(measures, frame.lcd, {
    arrangement: "side",
    screen: { x, y: (height - frame.h) / 2, w: frame.w, h: frame.h },
    keypad: inset(keypadBody, 6),
    keypadBody,
  });
}

function faceoff(measures: Measures, width: number, height: number, keypadAspect: number): DeviceLayout {
  const keypadWidth = Math.round(clamp((height - 8) * keypadAspect * 1.15, 0.44 * width, 0.56 * width));
  const { keypadBody, column, frame, x } = keypadOnTheRight(measures, width, height, keypadWidth, 0.55);
  const below = 4 + frame.h + measures.gap;
  const room = height - 4 - below;
  return finish(measures, frame.lcd, {
    arrangement: "side",
    screen: { x, y: 4, w: frame.w, h: frame.h },
    keypad: inset(keypadBody, 6),
    keypadBody,
    ...(room >= 90 && { history: { x: measures.margin, y: below, w: column, h: room } }),
  });
}

export function dockedHistoryWidth(stageWidth: number): number {
  return Math.round(clamp(0.2 * stageWidth - 30, 260, 320));
}

/** From this stage width on, the history fits at the side of a wide calculator. */
export const historyBesideFrom = 1300;
const leastHistory = 220;
const leastScreen = 320;

/**
 * Whether a wide stage has room for the history as well: under the display where the keypad stands beside it,
 * else at the right edge.
 */
export function hasHistoryRoom(width: number, height: number, keypadAspect: number): boolean {
  if (!isSideCapable(keypadAspect)) return width >= historyBesideFrom;
  return height >= leastScreen + leastHistory;
}

/** Screen and keypad one above the other, the history at the right edge. */
function wideStack(measures: Measures, width: number, height: number, historyDock: boolean): DeviceLayout {
  const { margin, gap } = measures;
  const area = { x: margin, y: margin, w: width - 2 * margin, h: height - 2 * margin };
  if (!historyDock) return stacked(measures, area, 1100, 0.36);
  const w = dockedHistoryWidth(width);
  return {
    ...stacked(measures, { ...area, w: area.w - w - gap }, 1100, 0.36),
    history: { x: width - margin - w, y: margin, w, h: area.h },
  };
}

/** The keypad at the left; the column beside it is the screen's, down to the history if that is docked. */
function wide(
  measures: Measures,
  width: number,
  height: number,
  keypadAspect: number,
  wishesHistory: boolean,
): DeviceLayout {
  const historyDock = wishesHistory && hasHistoryRoom(width, height, keypadAspect);
  if (!isSideCapable(keypadAspect)) return wideStack(measures, width, height, historyDock);
  const { margin, gap, limits } = measures;
  const inner = height - 2 * margin;
  const keypadWidth = Math.round(Math.min(0.34 * width, 440, Math.max(300, inner * keypadAspect * 1.02)));
  const keypadBody = { x: margin, y: margin, w: keypadWidth, h: inner };
  const left = margin + keypadWidth + gap;
  const column = width - left - margin;
  const room = historyDock ? inner - gap - leastHistory : inner;
  const frame = framed(measures, column, room);
  const tallest = room - 2 * measures.bezelPad - measures.labelH;
  const lcd = stretchedTall(frame.lcd, tallest, limits);
  const bezel = frameAround(measures, lcd);
  const below = margin + bezel.h + gap;
  return finish(measures, lcd, {
    arrangement: "side",
    keypad: inset(keypadBody, 12),
    keypadBody,
    ...(historyDock
      ? {
          screen: { x: left, y: margin, w: column, h: bezel.h },
          history: { x: left, y: below, w: column, h: height - margin - below },
        }
      : {
          screen: {
            x: left + (column - bezel.w) / 2,
            y: Math.round((height - bezel.h) / 2),
            w: bezel.w,
            h: bezel.h,
          },
        }),
  });
}

/** Displays of free shape, such as textbook math, use more of the height beside the keypad. */
function stretchedTall(lcd: { w: number; h: number }, tallest: number, limits: AspectLimits) {
  if (limits.min >= 0.9 * limits.aspect) return lcd;
  return {
    w: lcd.w,
    h: Math.max(lcd.h, Math.floor(Math.min(lcd.w / Math.max(limits.min, 1.8), 0.56 * tallest))),
  };
}

/** Only an upright keypad leaves room for a screen beside it. */
function isSideCapable(keypadAspect: number): boolean {
  return keypadAspect < 1.25;
}

/**
 * Places every piece of the device on a stage of this size.
 * `keypadAspect` is the width over height of the key grid, `foldY` the fold's distance from the stage's top.
 */
export function computeLayout(
  width: number,
  height: number,
  kind: LayoutKind,
  keypadAspect: number,
  limits: AspectLimits,
  historyDock: boolean,
  foldY?: number,
  bigKeys = false,
): DeviceLayout {
  const measures = measuresOf(kind, limits, bigKeys);
  const { margin } = measures;
  const stage = { x: 0, y: 0, w: width, h: height };
  switch (kind) {
    case "narrow":
    case "phone-portrait":
      return stacked(measures, stage, 560, measures.big ? 0.3 : 0.4);
    case "tablet-portrait":
      return stacked(measures, inset(stage, margin), 720, 0.42);
    case "duo-tabletop":
      return tabletop(measures, width, height, foldY);
    case "duo-faceoff":
      return isSideCapable(keypadAspect)
        ? faceoff(measures, width, height, keypadAspect)
        : stacked(measures, stage, 640, 0.3);
    case "phone-landscape":
      return isSideCapable(keypadAspect)
        ? landscape(measures, width, height, keypadAspect)
        : stacked(measures, { x: margin, y: 0, w: width - 2 * margin, h: height }, 1400, 0.36);
    case "wide":
      return wide(measures, width, height, keypadAspect, historyDock);
  }
}
