import { clamp } from "../../base/clamp.ts";
import type { ScreenLine } from "../../machines/screen.ts";

/** The least height of a line in units of its font size. */
export const NAT_LINE_EM = 1.7;

/** The room of a line with some air around it. */
const lineRoom = NAT_LINE_EM * 1.08;

interface Size {
  readonly width: number;
  readonly height: number;
}

/** A line as it measures at scale 1. */
export interface MeasuredLine extends Size {
  /** Plain text without a cursor, which may shrink to the width. */
  readonly plain: boolean;
}

export function naturalBase(room: Size, lineCount: number): number {
  return clamp(room.height / (Math.max(2, lineCount) * lineRoom), 10, 120);
}

/** The result stands right-aligned below everything else; -1 when the screen has none. */
export function resultLine(lines: readonly ScreenLine[]): number {
  return lines.reduce(
    (last, line, index) => (line.align === "right" && line.text.trim() !== "" ? index : last),
    -1,
  );
}

/**
 * The scale of every line for a base font size. The result fills the width; whatever is then too tall
 * is squeezed in steps: stacked fractions first, the result next, plain lines last.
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
    if (!line.plain) return 1;
    return Math.min(1, rowScale, line.width > 0 ? Math.max(0.25, filling) : 1);
  });

  const heightOf = (indexes: readonly number[]) =>
    indexes.reduce((sum, index) => sum + lines[index]!.height * scales[index]!, 0);
  const all = lines.map((_, index) => index);
  const squeeze = (set: readonly number[], floor: number) => {
    const overflow = heightOf(all) - room.height;
    const height = heightOf(set);
    if (overflow <= 0 || height <= 0) return;
    const factor = Math.max(0, (height - overflow) / height);
    for (const index of set) {
      scales[index] = Math.max(Math.min(scales[index]!, floor), scales[index]! * factor);
    }
  };
  const others = all.filter((index) => index !== result);
  const isTall = (index: number) => lines[index]!.height > 1.08 * NAT_LINE_EM * base;
  const tall = others.filter(isTall);
  const flat = others.filter((index) => !isTall(index));
  const answer = all.filter((index) => index === result);
  squeeze(tall, 0.8);
  squeeze(answer, 1);
  squeeze(tall, 0.65);
  squeeze(answer, 0.8);
  squeeze(flat, 0.7);

  const height = heightOf(all);
  if (height <= room.height) return scales;
  const common = Math.max(0.35, room.height / height);
  return scales.map((scale) => scale * common);
}

function setScales(elements: readonly HTMLElement[], scales: readonly number[]): void {
  elements.forEach((element, index) => {
    element.style.setProperty("--nat-s", scales[index]!.toFixed(3));
  });
}

/** Chooses the base font size of `body` and the scale of every line element in it. */
export function fitNaturalLines(body: HTMLElement, lines: readonly ScreenLine[], rows: number): void {
  const elements = [...body.children] as HTMLElement[];
  const padding = getComputedStyle(body);
  const room = {
    width:
      body.clientWidth - Number.parseFloat(padding.paddingLeft) - Number.parseFloat(padding.paddingRight),
    height: body.clientHeight,
  };
  if (elements.length === 0 || !(room.height >= 4) || !(room.width >= 4)) return;
  const base = naturalBase(room, elements.length);
  body.style.setProperty("--nat-b", `${base}px`);
  setScales(
    elements,
    elements.map(() => 1),
  );
  const measured = elements.map((element, index) => ({
    height: element.offsetHeight,
    width: (element.firstElementChild as HTMLElement | null)?.offsetWidth ?? 0,
    plain: lines[index]?.math === undefined && lines[index]?.cursorCol === undefined,
  }));
  const scales = naturalScales(measured, resultLine(lines), rows, base, room);
  setScales(elements, scales);
  const excess = body.scrollHeight / Math.max(1, room.height);
  if (excess > 1.001) {
    setScales(
      elements,
      scales.map((scale) => (scale * 0.98) / excess),
    );
  }
}
