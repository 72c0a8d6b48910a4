import { MARGIN, type PlotFrame, plotFrame } from "./plotFrame.ts";
import type { PlotFunction, PlotSeries, PlotSpec, PlotView } from "./plotSpec.ts";
import { sample } from "./ranges.ts";

export interface Box {
  readonly x: number;
  readonly y: number;
  readonly w: number;
  readonly h: number;
}

export interface LegendEntry {
  /** Notes have none. */
  readonly color?: string;
  readonly text: string;
}

export interface LegendLayout extends Box {
  readonly corner: "tr" | "tl" | "br" | "bl" | "below";
  readonly entries: readonly LegendEntry[];
}

export const LINE_HEIGHT = 17;
/** Of a digit in the wider ones of the usual fonts: equations, which are full of them, stay inside the box. */
const CHARACTER_WIDTH = 7.4;
/** Between the legend and the edge of the drawing. */
const DISTANCE = 14;
/** A box that comes this close to a mark already hides it. */
const HALO = 4;

const isWithin = (value: number, from: number, to: number): boolean => value >= from && value <= to;

function overlapOfCurve(f: PlotFunction, { x, y, w, h }: Box, frame: PlotFrame): number {
  const end = Math.min(frame.right, x + w + HALO);
  let count = 0;
  let last = Number.NaN;
  for (let pixel = Math.max(MARGIN, x - HALO); pixel <= end; pixel++) {
    const height = frame.Y(sample(f, frame.xAt(pixel)));
    const crosses = Math.min(last, height) < y && Math.max(last, height) > y + h;
    if (isWithin(height, y - HALO, y + h + HALO) || crosses) count++;
    last = Number.isFinite(height) ? height : Number.NaN;
  }
  return count;
}

function overlapOfBars(edges: readonly number[], counts: readonly number[], box: Box, frame: PlotFrame) {
  const base = frame.Y(Math.max(frame.view.y0, 0));
  const areas = counts.map((count, bin) => {
    if (count <= 0) return 0;
    const [left, right] = [frame.X(edges[bin]!), frame.X(edges[bin + 1]!)];
    const across = Math.min(right, box.x + box.w) - Math.max(left, box.x);
    const down = Math.min(base, box.y + box.h) - Math.max(frame.Y(count), box.y);
    return across > 0 && down > 0 ? Math.ceil((across * down) / 40) : 0;
  });
  return areas.reduce((sum, area) => sum + area, 0);
}

function overlapOf(series: PlotSeries, box: Box, frame: PlotFrame): number {
  const { x, y, w, h } = box;
  const isAtHeight = (pixel: number) => isWithin(pixel, y - HALO, y + h + HALO);
  switch (series.type) {
    case "points":
      return series.xs.filter(
        (value, i) => isWithin(frame.X(value), x - HALO, x + w + HALO) && isAtHeight(frame.Y(series.ys[i]!)),
      ).length;
    case "fn":
      return overlapOfCurve(series.f, box, frame);
    case "hline":
      return isAtHeight(frame.Y(series.y)) ? Math.round(w / 2) : 0;
    case "bars":
      return overlapOfBars(series.edges, series.counts, box, frame);
  }
}

/** How much of the plot a box would hide. */
export function legendOverlap({ series }: PlotSpec, view: PlotView, W: number, H: number, box: Box): number {
  const frame = plotFrame(view, W, H);
  return series.reduce((sum, one) => sum + overlapOf(one, box, frame), 0);
}

function cutText(text: string, W: number): string {
  const longest = Math.max(10, Math.floor((0.6 * W) / 7));
  return text.length > longest ? `${text.slice(0, longest - 1)}…` : text;
}

/** The legend in the corner where it hides the least, or below a plot that has no free corner. */
export function legendLayout(spec: PlotSpec, view: PlotView, W: number, H: number): LegendLayout | null {
  const labelled: readonly LegendEntry[] = spec.series
    .filter(({ label }) => label !== "")
    .map(({ label, color }) => ({ text: label, color }));
  const entries = [...labelled, ...spec.notes.map((text): LegendEntry => ({ text }))].map((entry) => ({
    ...entry,
    text: cutText(entry.text, W),
  }));
  if (entries.length === 0) return null;
  const longest = Math.max(...entries.map(({ text }) => text.length));
  const w = CHARACTER_WIDTH * longest + 34;
  const h = LINE_HEIGHT * entries.length + 8;
  const [left, right, top, bottom] = [DISTANCE, W - DISTANCE - w, DISTANCE, H - DISTANCE - h];
  const corners = [
    { corner: "tr", x: right, y: top },
    { corner: "tl", x: left, y: top },
    { corner: "br", x: right, y: bottom },
    { corner: "bl", x: left, y: bottom },
  ] as const;
  for (const place of bottom < top ? [] : corners) {
    const box = { ...place, w, h, entries };
    // Seldom more than one corner has to be looked at: the curves are evaluated again for each.
    if (legendOverlap(spec, view, W, H, box) === 0) return box;
  }
  return { corner: "below", x: MARGIN, y: H + 2, w, h, entries };
}
