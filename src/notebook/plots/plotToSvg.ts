/*
 * Builds the SVG text of a 2D plot and works out how large a plot should be in a column. One frame
 * turns the view into pixels, and the axes derived from it serve both the grid and the tick
 * labels, so lines and numbers agree. The legend is placed before the labels are drawn, because
 * labels that it would cover are left out. Grid and series go into a clipped group; tick labels
 * and legend come after it and so lie on top.
 */
import { type LegendLayout, LINE_HEIGHT, legendLayout } from "./legend.ts";
import { MARGIN, type PlotFrame, plotFrame } from "./plotFrame.ts";
import type { PlotSeries, PlotSpec, PlotView } from "./plotSpec.ts";
import { samplePath } from "./samplePath.ts";
import { element, escapeMarkup, type SvgSize, svgRoot } from "./svgText.ts";
import { niceTicks, plotTickText } from "./ticks.ts";

export interface PlotSvgOptions extends SvgSize {
  /** Keeps the names inside several drawings of one page apart. */
  readonly idPrefix: string;
}

const CURRENT = "currentColor";
/** The plot's own background, behind texts that stand on curves. */
const BACKGROUND = "var(--nb-plot-bg, white)";

function line(
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  look: Readonly<Record<string, string>>,
): string {
  return element("line", { x1, y1, x2, y2, ...look });
}

interface Axes {
  readonly xTicks: readonly number[];
  readonly yTicks: readonly number[];
  /** Pixel height of the x axis. */
  readonly xAxis: number;
  /** Pixel column of the y axis. */
  readonly yAxis: number;
}

function axesOf({ view, W, H, X, Y, bottom }: PlotFrame): Axes {
  const { x0, x1, y0, y1 } = view;
  // At 640 by 400 this asks for about 7 intervals each way; a small drawing still asks for 3. An
  // axis whose 0 is out of view moves to the bottom or the left edge, even when the view lies
  // wholly below 0 or left of it.
  return {
    xTicks: niceTicks(x0, x1, Math.max(3, Math.round(W / 90))),
    yTicks: niceTicks(y0, y1, Math.max(3, Math.round(H / 60))),
    xAxis: y0 <= 0 && y1 >= 0 ? Y(0) : bottom,
    yAxis: x0 <= 0 && x1 >= 0 ? X(0) : MARGIN,
  };
}

function drawGrid({ X, Y, right, bottom }: PlotFrame, { xTicks, yTicks, xAxis, yAxis }: Axes): string {
  // The opacities are texts because `element` rounds numbers to a tenth, which would turn 0.09
  // into 0.1.
  const grid = { stroke: CURRENT, "stroke-opacity": "0.09" };
  const axis = { stroke: CURRENT, "stroke-opacity": "0.55", "stroke-width": "1.2" };
  // The axes come last, so that they are painted over a grid line at the same place.
  return [
    ...xTicks.map((x) => line(X(x), MARGIN, X(x), bottom, grid)),
    ...yTicks.map((y) => line(MARGIN, Y(y), right, Y(y), grid)),
    line(MARGIN, xAxis, right, xAxis, axis),
    line(yAxis, MARGIN, yAxis, bottom, axis),
  ].join("");
}

/**
 * With exactly 200 points the dots still have the large radius; from 201 on they shrink, so that
 * they hide less of each other.
 */
const MOST_LARGE_POINTS = 200;

/**
 * Nothing here is cut to the plot area: a bar or a line may get coordinates far outside it, and
 * the clip path that plotToSvg puts around the series hides the rest.
 */
function drawSeries(series: PlotSeries, frame: PlotFrame): string {
  const { X, Y, W, H, view, right } = frame;
  const { color } = series;
  switch (series.type) {
    case "fn":
      return element("path", {
        d: samplePath(series.f, view, W, H),
        fill: "none",
        stroke: color,
        "stroke-width": "2.4",
        "stroke-linejoin": "round",
        "stroke-linecap": "round",
      });
    case "hline":
      return line(MARGIN, Y(series.y), right, Y(series.y), {
        stroke: color,
        "stroke-width": "1.6",
        "stroke-dasharray": "6 4",
      });
    case "points": {
      const r = series.xs.length > MOST_LARGE_POINTS ? 2.4 : 3.6;
      // Where `ys` is shorter than `xs`, the missing y is undefined, which isn't finite either, so
      // that point drops out like one with NaN.
      return series.xs
        .map((x, i) => [x, series.ys[i]!] as const)
        .filter(([x, y]) => Number.isFinite(x) && Number.isFinite(y))
        .map(([x, y]) => element("circle", { cx: X(x), cy: Y(y), r, fill: color, "fill-opacity": "0.85" }))
        .join("");
    }
    case "bars": {
      // Bars stand on 0, or on the lower edge of the view when it begins above 0.
      const base = Y(Math.max(view.y0, 0));
      return series.counts
        .map((count, bin) => {
          // Half a pixel stays free on both sides: a bin from pixel 100 to 140 is drawn from 100.5
          // with a width of 39. A bin narrower than one pixel gets the width 0, as SVG allows no
          // negative one; taking the smaller y and the absolute height does the same for a count
          // below the base.
          const left = X(series.edges[bin]!);
          const top = Y(count);
          return element("rect", {
            x: left + 0.5,
            y: Math.min(base, top),
            width: Math.max(0, X(series.edges[bin + 1]!) - left - 1),
            height: Math.abs(base - top),
            fill: color,
            "fill-opacity": "0.7",
            stroke: color,
          });
        })
        .join("");
    }
  }
}

/**
 * With the stroke painted first, the outline lies under the fill and doesn't make the digits
 * thinner.
 */
const halo = { stroke: BACKGROUND, "stroke-width": "3", "stroke-linejoin": "round", "paint-order": "stroke" };

/**
 * The text goes in as markup without escaping, which holds for tick texts, as they consist of
 * digits, signs, a point and an "e".
 */
function tickLabel(x: number, y: number, anchor: string, text: string): string {
  const look = { fill: CURRENT, "fill-opacity": "0.75", "font-size": "11", ...halo };
  return element("text", { x, y, "text-anchor": anchor, ...look }, text);
}

/**
 * plotTickText derives the number of digits from this distance. Without ticks it is 0, which asks
 * for no more digits than usual.
 */
const stepOf = ([first = 0, second = 0]: readonly number[]): number => second - first;

/**
 * Estimates in pixels for the font size 11, since text that is only being written can't be
 * measured.
 */
const LABEL_HEIGHT = 11;
const DIGIT_WIDTH = 7;

/** Whether the legend would cover a part of a text that ends at `right` on the line `baseline`. */
function isCovered(legend: LegendLayout | null, right: number, baseline: number, text: string): boolean {
  if (!legend) return false;
  const { x, y, w, h } = legend;
  // A text of 6 signs that ends at 44 is taken to begin at 44 - 42 = 2. The strict comparisons
  // below let a text touch the legend's edge without counting as covered.
  const left = right - DIGIT_WIDTH * text.length;
  return right > x && left < x + w && baseline > y && baseline - LABEL_HEIGHT < y + h;
}

function drawTickLabels(
  { X, Y, W, H, bottom }: PlotFrame,
  { xTicks, yTicks, xAxis, yAxis }: Axes,
  legend: LegendLayout | null,
): string {
  // An x axis on the bottom edge of a drawing 400 high lies at 392; its labels would stand at 406
  // and are held at 388, just above the axis.
  const below = Math.min(Math.max(xAxis + 14, 20), H - 12);
  const xLabels = xTicks.map((x) => ({ x, text: plotTickText(x, stepOf(xTicks)) }));
  const yLabels = yTicks.map((y) => ({ y, text: plotTickText(y, stepOf(yTicks)) }));
  // 250000 without its first digits would be read as another number.
  const widest = DIGIT_WIDTH * Math.max(0, ...yLabels.map(({ text }) => text.length));
  // This is the right end of the y labels, 5 pixels left of the axis if there is room. For an axis
  // at 8 and a widest label of 6 digits it becomes 44, so the label reaches from 2 to 44 and lies
  // across the axis.
  const beside = Math.min(Math.max(yAxis - 5, 38, widest + 2), W - 12);
  // Where an axis crosses the picture, its own 0 would stand on the other axis.
  const hidesXZero = yAxis > MARGIN + 1;
  // The tolerance of one pixel lets an axis on the edge of the plot area keep its 0.
  const hidesYZero = xAxis < bottom - 1;
  // Ticks too near the drawing's edge get no label, as it could be cut off. The x labels are
  // centred on their tick, so half their width is added to find the right end that isCovered
  // expects.
  return [
    ...xLabels
      .filter(({ x }) => X(x) >= 20 && X(x) <= W - 20 && !(x === 0 && hidesXZero))
      .filter(({ x, text }) => !isCovered(legend, X(x) + (DIGIT_WIDTH * text.length) / 2, below, text))
      .map(({ x, text }) => tickLabel(X(x), below, "middle", text)),
    ...yLabels
      .filter(({ y }) => Y(y) >= 16 && Y(y) <= H - 16 && !(y === 0 && hidesYZero))
      .filter(({ y, text }) => !isCovered(legend, beside, Y(y) + 4, text))
      .map(({ y, text }) => tickLabel(beside, Y(y) + 4, "end", text)),
  ].join("");
}

function drawLegend({ x, y, w, h, entries }: LegendLayout): string {
  const box = element("rect", {
    x,
    y,
    width: w,
    height: h,
    rx: 6,
    fill: BACKGROUND,
    "fill-opacity": "0.88",
    stroke: CURRENT,
    "stroke-opacity": "0.15",
  });
  // An entry with a colour gets a short line as its sample and begins at x + 28, one without
  // begins at x + 10. The text is escaped here because `element` takes its content as finished
  // markup.
  const lines = entries.map(({ color, text }, i) => {
    const middle = y + 4 + LINE_HEIGHT * i + LINE_HEIGHT / 2;
    const swatch =
      color &&
      line(x + 8, middle, x + 22, middle, { stroke: color, "stroke-width": "3", "stroke-linecap": "round" });
    const look = { x: x + (color ? 28 : 10), y: middle + 4, fill: CURRENT, "font-size": "12" };
    return (swatch ?? "") + element("text", look, escapeMarkup(text));
  });
  return box + lines.join("");
}

/** A 2D plot as SVG text. It takes the text colour of the page around it. */
export function plotToSvg(
  spec: PlotSpec,
  view: PlotView = spec.view,
  { W, H, idPrefix }: PlotSvgOptions = { W: 640, H: 400, idPrefix: "nbp" },
): string {
  // From here on `view` counts and not `spec.view`, so a caller can draw a zoomed or moved part
  // without changing the spec.
  const frame = plotFrame(view, W, H);
  const axes = axesOf(frame);
  const legend = legendLayout(spec, view, W, H);
  const clipId = `${idPrefix}-clip`;
  const area = { x: MARGIN, y: MARGIN, width: W - 2 * MARGIN, height: H - 2 * MARGIN };
  const content = [
    element("clipPath", { id: clipId }, element("rect", area)),
    element("rect", { ...area, fill: "none", stroke: CURRENT, "stroke-opacity": "0.18" }),
    element(
      "g",
      { "clip-path": `url(#${clipId})` },
      drawGrid(frame, axes) + spec.series.map((series) => drawSeries(series, frame)).join(""),
    ),
    drawTickLabels(frame, axes, legend),
    legend ? drawLegend(legend) : "",
  ].join("");
  // A legend below the plot makes the drawing taller: a height of 400 and a legend of 30 give 436.
  // The frame keeps the old H, so the plot itself doesn't shrink.
  const height = legend?.corner === "below" ? H + legend.h + 6 : H;
  const font = { "font-family": "system-ui, -apple-system, Segoe UI, sans-serif" };
  return svgRoot({ W, H: height }, spec.aria, content, font);
}

/** The size of a plot in a column of this width. */
export function plotViewSize(width: number): SvgSize {
  // A column of 600 gives 600 by 372. One of 1000 stops at a height of 440, and one of 200 gets
  // 260 by 220, wider than the column.
  return {
    W: Math.max(260, Math.round(width)),
    H: Math.round(Math.min(440, Math.max(220, 0.62 * width))),
  };
}
