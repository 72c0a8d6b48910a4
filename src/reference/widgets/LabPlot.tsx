import { type ReactNode, useId } from "react";
import { curvePath, type PlotCurve, type PlotFrame, type PlotWindow, plotFrame } from "./curve.ts";
import { PlotAxes } from "./PlotAxes.tsx";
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

/** A small graph of functions. Its owner draws further shapes by the frame that it hands out. */
export function LabPlot({ x0, x1, y0, y1, curves, label, under, children }: LabPlotProps) {
  const frame = plotFrame({ x0, x1, y0, y1 });
  const clip = useId();
  const { W, H, margin } = frame;
  return (
    <svg className="lab-plot" viewBox={`0 0 ${W} ${H}`} role="img" aria-label={label} direction="ltr">
      <clipPath id={clip}>
        <rect x={margin} y={margin} width={W - 2 * margin} height={H - 2 * margin} />
      </clipPath>
      <g clipPath={`url(#${clip})`}>
        <PlotAxes frame={frame} xTicks={niceTicks(x0, x1, 6)} yTicks={niceTicks(y0, y1, 5)} />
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
