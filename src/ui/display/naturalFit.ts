import { clamp } from "../../base/clamp.ts";
import type { ScreenLine } from "../../machines/screen.ts";

/** The least height of a line in units of its font size. */
export const NAT_LINE_EM = 1.7;

/** The room of a line with some air around it, in the same units. */
export const lineRoom = NAT_LINE_EM * 1.08;

interface Size {
  readonly width: number;
  readonly height: number;
}

/** A line as it measures at scale 1. */
export interface MeasuredLine extends Size {
  /** Text without math, which may shrink to the width. */
  readonly plain: boolean;
  /** Being typed: it keeps its size and scrolls. */
  readonly edited: boolean;
  /** Labels of the keys below the display. They fit their cells by themselves. */
  readonly menu: boolean;
}

export function naturalBase(room: Size, lineCount: number): number {
  return clamp(room.height / (Math.max(2, lineCount) * lineRoom), 10, 120);
}

const isResult = (line: ScreenLine | undefined): boolean =>
  line?.align === "right" && line.text.trim() !== "";

/** The result stands right-aligned below everything else; -1 when the screen has none or it takes several lines. */
export function resultLine(lines: readonly ScreenLine[]): number {
  const last = lines.map(isResult).lastIndexOf(true);
  return lines[last]?.columns ? -1 : last;
}

/** Where each calculation above the line that is being typed begins. Only 0 where nothing may make room for that line. */
export function calculationStarts(lines: readonly ScreenLine[]): number[] {
  const typed = lines.findIndex(({ cursorCol }) => cursorCol !== undefined);
  const isSelecting = lines.some(({ inverse, keys }) => inverse && !keys);
  if (!isResult(lines[typed - 1]) || isSelecting) return [0];
  const begins = (line: ScreenLine, index: number) =>
    index === 0 || (isResult(lines[index - 1]) && !isResult(line));
  return lines.slice(0, typed).flatMap((line, index) => (begins(line, index) ? [index] : []));
}

/** Math gives up so much of its size before it scrolls. */
const smallestMath = 0.5;

/**
 * The scale of every line for a base font size. The result fills the width; whatever is then too tall
 * is squeezed in steps: old fractions first, the result next, plain lines and the one being typed last.
 */
export function naturalScales(
  lines: readonly MeasuredLine[],
  result: number,
  rows: number,
  base: number,
  room: Size,
): number[] {
  const rowScale = room.height / (Math.max(4, rows, lines.length) * lineRoom) / base;
  const largest = lines.length <= 2 ? 1.5 : 1.25;
  const scales = lines.map((line, index) => {
    const filling = (0.98 * room.width) / Math.max(1, line.width);
    if (index === result) return clamp(filling, 0.5, largest);
    if (line.edited) return 1;
    if (!line.plain) return clamp(filling, smallestMath, 1);
    return Math.min(1, rowScale, line.width > 0 ? Math.max(0.25, filling) : 1);
  });

  const heightOf = (indexes: readonly number[]) =>
    indexes.reduce((sum, index) => sum + lines[index]!.height * scales[index]!, 0);
  const all = lines.map((_, index) => index);
  const squeeze = (set: readonly number[], floor: number) => {
    const larger = set.filter((index) => scales[index]! > floor);
    const overflow = heightOf(all) - room.height;
    const height = heightOf(larger);
    if (overflow <= 0 || height <= 0) return;
    const factor = (height - overflow) / height;
    for (const index of larger) scales[index] = Math.max(floor, scales[index]! * factor);
  };
  const isTall = (index: number) => lines[index]!.height > lineRoom * base;
  const others = all.filter((index) => index !== result);
  const tall = others.filter((index) => isTall(index) && !lines[index]!.edited);
  const flat = others.filter((index) => !tall.includes(index));
  const answer = all.filter((index) => index === result);
  squeeze(tall, 0.8);
  squeeze(answer, 1);
  // A fraction is read most while it is typed: it gives way together with plain text, and no sooner.
  const written = [...flat, ...answer].filter((index) => !lines[index]!.menu);
  if (flat.some(isTall)) squeeze(written, 0.8);
  squeeze(tall, 0.65);
  squeeze(answer, 0.8);
  squeeze(flat, 0.7);

  const height = heightOf(all);
  if (height <= room.height) return scales;
  const common = Math.max(0.35, room.height / height);
  return scales.map((scale) => scale * common);
}

/** In pixels: the font size that every line should have. */
const readableSize = 12.5;

/**
 * The first line to show, one of `starts`: the oldest calculations make room until the others can be read. `heights`
 * are those of the lines in ems.
 */
export function firstShownLine(heights: readonly number[], starts: readonly number[], room: number): number {
  const needed = (start: number) =>
    heights.slice(start).reduce((sum, height) => sum + Math.max(height, lineRoom), 0) * readableSize;
  return starts.find((start) => needed(start) <= room) ?? starts.at(-1) ?? 0;
}

const scaleProperty = "--nat-s";

function setScales(elements: readonly HTMLElement[], scales: readonly number[]): void {
  elements.forEach((element, index) => {
    element.style.setProperty(scaleProperty, scales[index]!.toFixed(3));
  });
}

/** The bars of fractions don't grow with their size, so a scale found anew may differ by this much from the one that it confirms. */
const scaleTolerance = 0.015;

/** Whole pixels would let lines shrink and grow, and old calculations come and go, while somebody types. */
function heightInEms(element: HTMLElement): number {
  const { height, fontSize } = getComputedStyle(element);
  return Number.parseFloat(height) / Number.parseFloat(fontSize);
}

/** Takes old calculations out of sight where the line being typed needs their room; answers how many lines. */
function makeRoom(elements: readonly HTMLElement[], lines: readonly ScreenLine[], room: number): number {
  const starts = calculationStarts(lines);
  const first = starts.length > 1 ? firstShownLine(elements.map(heightInEms), starts, room) : 0;
  elements.forEach((element, index) => {
    element.classList.toggle("is-past", index < first);
  });
  return first;
}

/**
 * Chooses the base font size of `body` and the scale of every line element in it. The lines are measured as they
 * are drawn: after most keys their scales still hold, and the page is laid out only once.
 */
export function fitNaturalLines(body: HTMLElement, lines: readonly ScreenLine[], rows: number): void {
  const all = [...body.children] as HTMLElement[];
  const padding = getComputedStyle(body);
  const room = {
    width:
      body.clientWidth - Number.parseFloat(padding.paddingLeft) - Number.parseFloat(padding.paddingRight),
    height: body.clientHeight,
  };
  if (all.length === 0 || !(room.height >= 4) || !(room.width >= 4)) return;
  const first = makeRoom(all, lines, room.height);
  const elements = all.slice(first);
  const shown = lines.slice(first);
  const base = naturalBase(room, elements.length);
  const baseText = `${base}px`;
  if (body.style.getPropertyValue("--nat-b") !== baseText) body.style.setProperty("--nat-b", baseText);
  const drawn = elements.map((element) => Number(element.style.getPropertyValue(scaleProperty)) || 1);
  const measured = elements.map((element, index) => ({
    height: heightInEms(element) * base,
    width: shown[index]?.keys
      ? 0
      : ((element.firstElementChild as HTMLElement | null)?.offsetWidth ?? 0) / drawn[index]!,
    plain: shown[index]?.math === undefined,
    edited: shown[index]?.cursorCol !== undefined,
    menu: shown[index]?.keys !== undefined,
  }));
  const scales = naturalScales(measured, resultLine(shown), rows, base, room);
  const isConfirmed = scales.every((scale, index) => Math.abs(scale - drawn[index]!) < scaleTolerance);
  if (!isConfirmed) setScales(elements, scales);
  const excess = body.scrollHeight / Math.max(1, room.height);
  if (excess > 1.001) {
    setScales(
      elements,
      (isConfirmed ? drawn : scales).map((scale) => (scale * 0.98) / excess),
    );
  }
}
