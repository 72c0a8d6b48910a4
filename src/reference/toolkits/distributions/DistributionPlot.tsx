/*
 * Draws a distribution as a curve or bars, and turns drags and arrow keys into new bounds.
 * scaledPlot samples the density and makes the X and Y maps that curve, bars, ticks and handles
 * share. A press chooses the bound to grab, and each drag or arrow key then goes through move,
 * which snaps and limits the value before calling onMove. The bounds themselves belong to the
 * caller: a handle moves only when new props arrive, and the grabbed name is the one thing
 * remembered here between events.
 */
import { useMemo, useRef } from "react";
import { clamp } from "../../../base/clamp.ts";
import { labText } from "../../strings/labText.ts";
import { DragPicture, type PictureHandle } from "../../widgets/DragPicture.tsx";
import { formatLabNumber, niceTicks, tickLabel } from "../../widgets/index.ts";
import { type DistKind, type DistParams, distributions, isDiscrete } from "./distribution.ts";
import "./distributions.css";

const width = 340;
const height = 190;
const left = 8;
const right = width - left;
/**
 * Leaves 22 units below the axis, enough for the tick labels at baseline + 18.
 */
const baseline = 168;
const curveSteps = 200;

export type BoundName = "lower" | "upper";

export interface DistributionPlotProps {
  readonly kind: DistKind;
  readonly params: DistParams;
  /** The shaded region; NaN where there is none. */
  readonly lo: number;
  readonly hi: number;
  /** The bounds that can be dragged, where they stand. */
  readonly handles?: readonly (readonly [name: BoundName, x: number])[];
  readonly onMove?: (name: BoundName, x: number) => void;
}

interface Sample {
  readonly x: number;
  readonly value: number;
}

/**
 * Yields curveSteps + 1 points, so that both ends of the range are included.
 */
const spread = ([from, to]: readonly [number, number]): number[] =>
  Array.from({ length: curveSteps + 1 }, (_, step) => from + ((to - from) * step) / curveSteps);

/**
 * Rounds inwards: a range from 0.5 to 3.2 gives 1, 2 and 3.
 */
const wholeNumbers = ([from, to]: readonly [number, number]): number[] =>
  Array.from({ length: Math.floor(to) - Math.ceil(from) + 1 }, (_, place) => Math.ceil(from) + place);

interface ScaledPlot {
  readonly samples: readonly Sample[];
  readonly X: (x: number) => number;
  readonly Y: (value: number) => number;
}

function scaledPlot(kind: DistKind, params: DistParams): ScaledPlot {
  const { density, domain } = distributions[kind];
  const range = domain(params);
  const [from, to] = range;
  const samples = (isDiscrete(kind) ? wholeNumbers(range) : spread(range))
    .map((x) => ({ x, value: density(params, x) }))
    .filter(({ value }) => Number.isFinite(value));
  // With no samples, or only zeros, the height falls back to 1, which keeps Y from dividing by
  // zero.
  const highest = samples.reduce((most, { value }) => Math.max(most, value), 0) || 1;
  // Its density has no bound at 0.
  const top = kind === "chi2" && params.df < 2 ? Math.min(highest, 1.2) : highest;
  return {
    samples,
    // A range without width puts its one point at the left edge instead of dividing by zero.
    X: (x) => left + ((x - from) / (to - from || 1)) * (right - left),
    // The value top stands 160 / 1.08, about 148 units, above the baseline. Anything higher is cut
    // at 1.05 · top, about 156 units, so even an infinite value gets a finite place inside the
    // picture.
    Y: (value) => baseline - (Math.min(value, 1.05 * top) / (1.08 * top)) * 160,
  };
}

const polyline = (points: readonly Sample[], { X, Y }: ScaledPlot): string =>
  points.map(({ x, value }) => `${X(x).toFixed(1)},${Y(value).toFixed(1)}`).join(" ");

function Curve({ kind, params, lo, hi, plot }: DistributionPlotProps & { readonly plot: ScaledPlot }) {
  const { density, domain } = distributions[kind];
  const [from, to] = domain(params);
  // Infinite bounds are cut to the domain. NaN passes through Math.max and Math.min, which makes
  // end > start false, so no area is drawn.
  const [start, end] = [Math.max(lo, from), Math.min(hi, to)];
  const { X, Y, samples } = plot;
  const at = (x: number): Sample => {
    const value = density(params, x);
    // The density of χ² may be infinite at 0: the curve's own top stands for it.
    return { x, value: Number.isFinite(value) ? value : x === from ? (samples[0]?.value ?? 0) : 0 };
  };
  // The outline starts and ends on the axis. The density is computed at the exact bounds as well,
  // since a bound usually falls between two samples and the area would otherwise stop short of it.
  const area = [
    { x: start, value: 0 },
    at(start),
    ...samples.filter(({ x }) => x >= start && x <= end),
    at(end),
    { x: end, value: 0 },
  ];
  return (
    <>
      {end > start && <polygon className="dist-area tk-tone1" points={polyline(area, plot)} />}
      <polyline className="lab-line tk-tone1" strokeWidth={2.4} points={polyline(samples, plot)} />
      {[lo, hi]
        .filter((bound) => bound > from && bound < to)
        .map((bound, place) => (
          <line
            key={place}
            className="dist-bound tk-tone2"
            x1={X(bound)}
            x2={X(bound)}
            y1={Y(Number.POSITIVE_INFINITY)}
            y2={baseline}
          />
        ))}
    </>
  );
}

function Bars({ kind, params, lo, hi, plot }: DistributionPlotProps & { readonly plot: ScaledPlot }) {
  const [from, to] = distributions[kind].domain(params);
  // A bar takes 80% of the room for one whole number: over a span of 20 that is 324 / 20 · 0.8,
  // about 13 units. Spans beyond about 130 get the minimum of 2.
  const barWidth = Math.max(2, ((right - left) / (to - from)) * 0.8);
  return (
    plot.samples
      // A thousand bars without height would only slow the drawing down.
      .filter(({ value }) => baseline - plot.Y(value) > 0.05)
      .map(({ x, value }) => (
        <rect
          key={x}
          className={x >= lo - 1e-9 && x <= hi + 1e-9 ? "lab-bar tk-tone1" : "dist-rest"}
          x={plot.X(x) - barWidth / 2}
          width={barWidth}
          y={plot.Y(value)}
          height={baseline - plot.Y(value)}
        />
      ))
  );
}

/** A power of ten that a finger can aim at. */
const dragStep = (kind: DistKind, from: number, to: number): number =>
  isDiscrete(kind) ? 1 : 10 ** Math.floor(Math.log10((to - from) / 200));

/** The curve or the bars of a distribution; where bounds are handed in, they follow hand and arrow keys. */
export function DistributionPlot(props: DistributionPlotProps) {
  const { kind, params, handles = [], onMove } = props;
  // A ref, because the drag handler must read the choice at once and nothing drawn depends on it.
  const grabbed = useRef<BoundName | null>(null);
  const [from, to] = distributions[kind].domain(params);
  // Taken apart so that the memo compares numbers. The caller builds a new params object on each
  // render, which as a dependency would defeat it.
  const { mu, sigma, df, n, p, lambda } = params;
  // Ten thousand bars take longer than a frame, too long for every move of a hand.
  const plot = useMemo(
    () => scaledPlot(kind, { mu, sigma, df, n, p, lambda }),
    [kind, mu, sigma, df, n, p, lambda],
  );
  // A domain from -4 to 4 gives 8 / 200 = 0.04, rounded down to a step of 0.01.
  const step = dragStep(kind, from, to);
  // Nobody has 2.5 successes.
  const ticks = niceTicks(from, to, 6).filter((tick) => !isDiscrete(kind) || Number.isInteger(tick));
  // Beside a huge mean a small deviation vanishes, and the window has no width to drag in.
  const shown = to > from ? handles.map(([name, x]) => [name, clamp(x, from, to)] as const) : [];

  const move = (name: BoundName, x: number) => {
    const place = Math.round(x / step) * step;
    // For whole-number kinds the limits are whole too, so that clamping cannot bring back a
    // fraction.
    const [lowest, highest] = isDiscrete(kind) ? [Math.ceil(from), Math.floor(to)] : [from, to];
    // The other bound stops it: a region turned inside out is empty.
    const other = shown.find(([candidate]) => candidate !== name)?.[1];
    const low = name === "upper" ? (other ?? lowest) : lowest;
    const high = name === "lower" ? (other ?? highest) : highest;
    // Cutting to 12 digits removes the noise of the multiplication: 3 · 0.1 becomes 0.3 again, not
    // 0.30000000000000004.
    onMove?.(name, Number(clamp(place, low, high).toPrecision(12)));
  };
  // The inverse of plot.X, from a place in the picture back to a value.
  const xOf = (place: number) => from + ((place - left) / (right - left)) * (to - from);
  const grab = (x: number) => {
    // Sorts a copy by distance from the press. Without handles nearest is undefined, null is
    // stored, and a drag does nothing.
    const [nearest] = [...shown].sort(([, a], [, b]) => Math.abs(a - x) - Math.abs(b - x));
    // Of two bounds at one place, the one that can follow the hand.
    const isShared = shown.length > 1 && shown.every(([, bound]) => bound === nearest?.[1]);
    // When both bounds coincide, the lower can only go left and the upper only right, so the side
    // of the press decides.
    grabbed.current = isShared ? (x < (nearest?.[1] ?? 0) ? "lower" : "upper") : (nearest?.[0] ?? null);
  };
  const handleOf = ([name, x]: readonly [BoundName, number]): PictureHandle => ({
    id: name,
    label: labText(`tk.dist.${name}`),
    tone: 2,
    x: plot.X(x),
    y: baseline,
    min: from,
    max: to,
    value: x,
    text: formatLabNumber(x),
    // Shift makes it ten steps. The result tells whether the key was an arrow, also when the bound
    // is already at its limit and stays there.
    onKey: (key, isShifted) => {
      const direction = { ArrowRight: 1, ArrowUp: 1, ArrowLeft: -1, ArrowDown: -1 }[key];
      if (direction) move(name, x + direction * (isShifted ? 10 : 1) * step);
      return direction !== undefined;
    },
  });

  return (
    <DragPicture
      label={labText("tk.dist.plotAria")}
      width={width}
      height={height}
      handles={shown.map(handleOf)}
      isSideways
      onPress={({ x }) => grab(xOf(x))}
      onDrag={({ x }) => grabbed.current && move(grabbed.current, xOf(x))}
    >
      {isDiscrete(kind) ? <Bars {...props} plot={plot} /> : <Curve {...props} plot={plot} />}
      <line className="lab-axis" x1={left} x2={right} y1={baseline} y2={baseline} />
      {ticks.map((tick) => (
        <text key={tick} x={plot.X(tick)} y={baseline + 18} textAnchor="middle">
          {tickLabel(tick)}
        </text>
      ))}
    </DragPicture>
  );
}
