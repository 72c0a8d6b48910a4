import { type ReactNode, useId } from "react";
import {
  curvePath,
  type PlotCurve,
  type PlotFrame,
  type PlotWindow,
  plotFrame,
  plotMargin,
} from "./curve.ts";
import { niceTicks } from "./ticks.ts";
import "./charts.css";

export interface LabPlotProps extends PlotWindow {
  readonly curves: readonly PlotCurve[];
  /** The spoken name. */
  readonly label: string;
  /** What lies below the curves, and what lies over them. */
  readonly under?: (frame: PlotFrame) => ReactNode;
  readonly children?: (frame: PlotFrame) => ReactNode;
}

const tickText = (tick: number): string => String(Number(tick.toPrecision(4)));

/** Half of a tick's text. */
const tickRoom = 10;

/** Centred on its tick, except at the edges of the plot: a "-4" cut in half there reads as 4. */
function tickAnchor(x: number, left: number, right: number): "start" | "middle" | "end" {
  if (x < left + tickRoom) return "start";
  return x > right - tickRoom ? "end" : "middle";
}

function Axes({ frame }: { readonly frame: PlotFrame }) {
  const { X, Y, W, H, x0, x1, y0, y1 } = frame;
  const [left, right, top, bottom] = [plotMargin, W - plotMargin, plotMargin, H - plotMargin];
  const xTicks = niceTicks(x0, x1, 6);
  const yTicks = niceTicks(y0, y1, 5);
  const xAxis = y0 <= 0 && y1 >= 0 ? Y(0) : bottom;
  const yAxis = x0 <= 0 && x1 >= 0 ? X(0) : left;
  return (
    <>
      {xTicks.map((tick) => (
        <line key={`x${tick}`} className="lab-grid" x1={X(tick)} x2={X(tick)} y1={top} y2={bottom} />
      ))}
      {yTicks.map((tick) => (
        <line key={`y${tick}`} className="lab-grid" x1={left} x2={right} y1={Y(tick)} y2={Y(tick)} />
      ))}
      <line className="lab-axis" x1={left} x2={right} y1={xAxis} y2={xAxis} />
      <line className="lab-axis" x1={yAxis} x2={yAxis} y1={top} y2={bottom} />
      {xTicks
        .filter((tick) => tick !== 0)
        .map((tick) => (
          <text
            key={`x${tick}`}
            x={X(tick)}
            y={Math.min(xAxis + 12, 232)}
            textAnchor={tickAnchor(X(tick), left, right)}
          >
            {tickText(tick)}
          </text>
        ))}
      {yTicks
        .filter((tick) => tick !== 0)
        .map((tick) => (
          <text
            key={`y${tick}`}
            x={Math.max(yAxis - 4, 24)}
            y={Y(tick)}
            textAnchor="end"
            dominantBaseline="central"
          >
            {tickText(tick)}
          </text>
        ))}
    </>
  );
}

/** A small graph of functions. Its owner draws further shapes by the frame that it hands out. */
export function LabPlot({ x0, x1, y0, y1, curves, label, under, children }: LabPlotProps) {
  const frame = plotFrame({ x0, x1, y0, y1 });
  const clip = useId();
  const { W, H } = frame;
  return (
    <svg className="lab-plot" viewBox={`0 0 ${W} ${H}`} role="img" aria-label={label} direction="ltr">
      <clipPath id={clip}>
        <rect x={plotMargin} y={plotMargin} width={W - 2 * plotMargin} height={H - 2 * plotMargin} />
      </clipPath>
      <g clipPath={`url(#${clip})`}>
        <Axes frame={frame} />
        {under?.(frame)}
        {curves.map(({ f, tone, width = 2.6, dashed }, place) => (
          <path
            key={place}
            className={`lab-line tk-tone${tone}`}
            d={curvePath(f, frame)}
            strokeWidth={width}
            strokeDasharray={dashed ? "6 5" : undefined}
          />
        ))}
        {children?.(frame)}
      </g>
    </svg>
  );
}
