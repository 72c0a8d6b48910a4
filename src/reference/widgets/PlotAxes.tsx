import type { PlotFrame } from "./curve.ts";
import { tickLabel } from "./ticks.ts";
import "./charts.css";

/** Half of a tick's text. */
const tickRoom = 10;

/** Centred on its tick, except at the edges of the plot: a "-4" cut in half there reads as 4. */
function tickAnchor(x: number, left: number, right: number): "start" | "middle" | "end" {
  if (x < left + tickRoom) return "start";
  return x > right - tickRoom ? "end" : "middle";
}

export interface PlotAxesProps {
  readonly frame: PlotFrame;
  readonly xTicks: readonly number[];
  readonly yTicks: readonly number[];
}

/** Grid, axes and their numbers. An axis outside the window is drawn at its edge. */
export function PlotAxes({ frame, xTicks, yTicks }: PlotAxesProps) {
  const { X, Y, W, H, margin, x0, x1, y0, y1 } = frame;
  const [left, right, top, bottom] = [margin, W - margin, margin, H - margin];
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
            y={Math.min(xAxis + 12, H - 8)}
            textAnchor={tickAnchor(X(tick), left, right)}
          >
            {tickLabel(tick)}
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
            {tickLabel(tick)}
          </text>
        ))}
    </>
  );
}
