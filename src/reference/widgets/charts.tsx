/*
 * Draws line charts and stacked bar charts as SVG in one fixed coordinate system. Both charts work
 * out their range from the data, take ticks from `niceTicks`, and build functions that turn values
 * into places in the drawing. They hand ticks and `yPlace` to a shared frame, which draws grid,
 * numbers and legend, and pass their own marks as its children. Grid and marks agree because they
 * go through the same functions.
 */
import type { ReactNode } from "react";
import { LabFigure, type Tone } from "./LabFigure.tsx";
import { compactTickLabel, niceTicks } from "./ticks.ts";

export interface ChartSeries {
  readonly points: readonly { readonly x: number; readonly y: number }[];
  /**
   * Also the React key of the drawn line, so the series of one chart need different labels.
   */
  readonly label: string;
  readonly tone: Tone;
  readonly dashed?: boolean;
  /** Filled down to the bottom of the chart. */
  readonly area?: boolean;
}

export interface ChartBar {
  /** Printed under the bar. */
  readonly x: number;
  /** One number a layer, from the bottom. */
  readonly v: readonly number[];
}

/**
 * Matched to the numbers of a bar by position: `layers[1]` gives the tone of `v[1]`.
 */
export interface ChartLayer {
  readonly label: string;
  readonly tone: Tone;
}

/** Where the data stand in a drawing of 340 by 200. */
const plot = { left: 44, right: 330, top: 10, bottom: 170 } as const;
/**
 * 286 wide and 160 high; what is left around it holds the numbers and the axis label.
 */
const plotWidth = plot.right - plot.left;
const plotHeight = plot.bottom - plot.top;

interface ChartFrameProps {
  readonly ariaLabel: string;
  readonly xLabel: string;
  readonly yTicks: readonly number[];
  /**
   * From a value to its height in the drawing, where y grows downwards.
   */
  readonly yPlace: (y: number) => number;
  /** Numbers under the chart. */
  readonly xTicks: readonly { readonly value: number; readonly place: number }[];
  readonly legend: readonly ChartLayer[];
  /**
   * Comes after the grid in the SVG, so it is painted over it.
   */
  readonly children: ReactNode;
}

function ChartFrame({ ariaLabel, xLabel, yTicks, yPlace, xTicks, legend, children }: ChartFrameProps) {
  return (
    <LabFigure legend={legend}>
      <svg viewBox="0 0 340 200" role="img" aria-label={ariaLabel} direction="ltr">
        {yTicks.map((tick) => (
          <g key={tick}>
            <line className="lab-grid" x1={plot.left} x2={plot.right} y1={yPlace(tick)} y2={yPlace(tick)} />
            <text x={38} y={yPlace(tick)} textAnchor="end" dominantBaseline="central">
              {compactTickLabel(tick)}
            </text>
          </g>
        ))}
        {xTicks.map(({ value, place }) => (
          <text key={place} x={place} y={184} textAnchor="middle">
            {compactTickLabel(value)}
          </text>
        ))}
        <text x={187} y={198} textAnchor="middle">
          {xLabel}
        </text>
        {children}
      </svg>
    </LabFigure>
  );
}

export interface LineChartProps {
  readonly series: readonly ChartSeries[];
  readonly xLabel: string;
  readonly ariaLabel: string;
  readonly yMin?: number;
  readonly xMax?: number;
}

/** Without spreading them: a long schedule has more values than a call takes. */
const smallest = (values: readonly number[]): number => values.reduce((a, b) => Math.min(a, b));
/**
 * Like `smallest`, it throws on an empty list, because `reduce` has no start value; both charts
 * return null before that can happen.
 */
const largest = (values: readonly number[]): number => values.reduce((a, b) => Math.max(a, b));

export function LineChart({ series, xLabel, ariaLabel, yMin, xMax }: LineChartProps) {
  const points = series.flatMap((line) => line.points);
  if (points.length === 0) return null;
  const xs = points.map(({ x }) => x);
  // Points beyond `xMax` are not drawn, but they still count for the height of the chart.
  const ys = points.map(({ y }) => y);
  const [xLow, xHigh] = [smallest(xs), xMax ?? largest(xs)];
  // Zero belongs to the chart unless `yMin` says otherwise: values from 5 to 9 start at 0, values
  // from -3 on start at -3.
  const floor = yMin ?? Math.min(0, smallest(ys));
  // Where no value lies above the floor, as when all are 0, the chart gets a height of 1, so that
  // `yPlace` doesn't divide by zero.
  const top = largest(ys) > floor ? largest(ys) : floor + 1;
  const yTicks = niceTicks(floor, top, 4);
  // Ticks lie within the range but for a rounding error: 0 to 7 gives 0, 2, 4, 6, and the top
  // stays 7.
  const yLow = Math.min(floor, yTicks[0]!);
  const yHigh = Math.max(top, yTicks.at(-1)!);
  // The tiny divisor serves points that share one x; they land on the left edge. From 0 to 10, x =
  // 5 stands at 44 + 0.5 × 286 = 187.
  const xPlace = (x: number) => plot.left + ((x - xLow) / Math.max(xHigh - xLow, 1e-9)) * plotWidth;
  const yPlace = (y: number) => plot.bottom - ((y - yLow) / (yHigh - yLow)) * plotHeight;
  // A value below the chart is drawn on its bottom line.
  const place = ({ x, y }: { x: number; y: number }) =>
    `${xPlace(x).toFixed(1)},${yPlace(Math.max(y, yLow)).toFixed(1)}`;
  return (
    <ChartFrame
      ariaLabel={ariaLabel}
      xLabel={xLabel}
      yTicks={yTicks}
      yPlace={yPlace}
      xTicks={niceTicks(xLow, xHigh, 5).map((value) => ({ value, place: xPlace(value) }))}
      legend={series}
    >
      {series.map(({ points: all, label, tone, dashed, area }) => {
        // Points past `xMax` are dropped, not cut at the edge: with an `xMax` of 10 and points at
        // 8 and 12, the line stops at 8.
        const shown = all.filter(({ x }) => x <= xHigh);
        const line = shown.map(place);
        // The two bottom corners that close the area, last x first because the polygon comes from
        // the right end of the line. They are undefined without points, but then no polygon is
        // drawn.
        const ends = [shown.at(-1), shown[0]].map((end) => end && place({ x: end.x, y: yLow }));
        return (
          <g key={label} className={`tk-tone${tone}`}>
            {area && shown.length > 1 && (
              <polygon className="lab-area" points={[...line, ...ends].join(" ")} />
            )}
            <polyline
              className="lab-line"
              points={line.join(" ")}
              strokeDasharray={dashed ? "5 4" : undefined}
            />
          </g>
        );
      })}
    </ChartFrame>
  );
}

export interface StackedBarChartProps {
  readonly bars: readonly ChartBar[];
  readonly layers: readonly ChartLayer[];
  readonly xLabel: string;
  readonly ariaLabel: string;
}

const mostLabels = 8;

export function StackedBarChart({ bars, layers, xLabel, ariaLabel }: StackedBarChartProps) {
  if (bars.length === 0) return null;
  const total = (values: readonly number[]) => values.reduce((sum, value) => sum + value, 0);
  // Keeps the divisor in `yPlace` above zero when the bars add up to nothing.
  const highest = Math.max(largest(bars.map(({ v }) => total(v))), 1e-9);
  const yTicks = niceTicks(0, highest, 4);
  const top = Math.max(highest, yTicks.at(-1)!);
  const yPlace = (value: number) => plot.bottom - (value / top) * plotHeight;
  // A bar fills its slot from 0.12 to 0.88, so its number belongs at 0.5.
  const slot = plotWidth / bars.length;
  // Every how many bars a number is printed: 20 bars give 3, so the bars at 0, 3, 6 and so on to
  // 18 have one.
  const labelled = Math.ceil(bars.length / mostLabels);
  return (
    <ChartFrame
      ariaLabel={ariaLabel}
      xLabel={xLabel}
      yTicks={yTicks}
      yPlace={yPlace}
      xTicks={bars
        .map(({ x }, place) => ({ value: x, place: plot.left + (place + 0.5) * slot }))
        .filter((_, place) => place % labelled === 0)}
      legend={layers}
    >
      {bars.map(({ v }, bar) =>
        v.map((value, layer) => (
          <rect
            key={`${bar} ${layer}`}
            className={`lab-bar tk-tone${layers[layer]?.tone}`}
            x={plot.left + (bar + 0.12) * slot}
            width={0.76 * slot}
            y={yPlace(total(v.slice(0, layer + 1)))}
            height={Math.max(0, (value / top) * plotHeight)}
          />
        )),
      )}
    </ChartFrame>
  );
}
