/*
 * Draws a conic as a square SVG from geometry that has already been computed. The visible window
 * reaches equally far from (h, k) in each direction, and plotFrame supplies the mapping from its
 * coordinates to pixels. Axes come first, then lines, curves and points, so later shapes lie on
 * top, and a clip path cuts off what leaves the square.
 */
import { useId } from "react";
import { labText } from "../../strings/labText.ts";
import { niceTicks, PlotAxes, plotFrame, type Tone } from "../../widgets/index.ts";
import type { ConicGeometry, ConicLine, ConicSpec, Point } from "./conicGeometry.ts";
import "./conics.css";

const size = 340;

/**
 * Directrices share tone 2 with the foci, and asymptotes have tone 3; the legend in Conics repeats
 * these numbers and has to change with them.
 */
const lineLooks: Readonly<Record<ConicLine["role"], { readonly tone: Tone; readonly dashes: string }>> = {
  directrix: { tone: 2, dashes: "6 5" },
  asymptote: { tone: 3, dashes: "6 5" },
  axis: { tone: 4, dashes: "2 4" },
};

export interface ConicPlotProps {
  readonly spec: ConicSpec;
  readonly geometry: ConicGeometry;
}

export function ConicPlot({ spec: { kind, h, k }, geometry }: ConicPlotProps) {
  // Clip paths are found by id across the whole page, so each plot needs one of its own.
  const clip = useId();
  const { reach, lines, curves, foci, vertices, center } = geometry;
  // Both spans are 2 × reach on a square canvas, which keeps circles round.
  const [x0, x1, y0, y1] = [h - reach, h + reach, k - reach, k + reach];
  const frame = plotFrame({ x0, x1, y0, y1 }, { W: size, H: size, margin: 0 });
  const { X, Y } = frame;
  // The same step along both axes, so that the grid is made of squares.
  const ticks = niceTicks(Math.min(x0, y0), Math.max(x1, y1), 8);
  // Drops far points of the curve but keeps some beyond the edge, so that it runs out of the
  // window instead of stopping short. With a reach of 10, points up to 30 from the centre remain.
  const isNear = ({ x, y }: Point) => Math.max(Math.abs(x - h), Math.abs(y - k)) <= 3 * reach;
  // A line is a·x + b·y = c. With b = 0 it is vertical at c / a and can't be solved for y; any
  // other is drawn between its heights at the left and right edges. Pixels 0 and size match x0 and
  // x1 because the frame has no margin.
  const endsOf = ({ a, b, c }: ConicLine) =>
    b === 0
      ? { x1: X(c / a), x2: X(c / a), y1: 0, y2: size }
      : { x1: 0, x2: size, y1: Y((c - a * x0) / b), y2: Y((c - a * x1) / b) };
  return (
    <svg
      className="lab-plot is-square"
      viewBox={`0 0 ${size} ${size}`}
      direction="ltr"
      role="img"
      aria-label={labText("tk.con.plotAria")}
    >
      <clipPath id={clip}>
        <rect width={size} height={size} />
      </clipPath>
      <g clipPath={`url(#${clip})`}>
        <PlotAxes
          frame={frame}
          xTicks={ticks.filter((tick) => tick > x0 && tick < x1)}
          yTicks={ticks.filter((tick) => tick > y0 && tick < y1)}
        />
        {lines.map((line, place) => {
          const { tone, dashes } = lineLooks[line.role];
          return (
            <line
              key={place}
              className={`conic-line tk-tone${tone}`}
              strokeDasharray={dashes}
              {...endsOf(line)}
            />
          );
        })}
        {curves.map((points, place) => (
          <polyline
            key={place}
            className="lab-line tk-tone1"
            strokeWidth={2.8}
            points={points
              .filter(isNear)
              .map(({ x, y }) => `${X(x).toFixed(1)},${Y(y).toFixed(1)}`)
              .join(" ")}
          />
        ))}
        {foci.map(({ x, y }) => (
          <circle key={`${x} ${y}`} className="conic-dot tk-tone2" cx={X(x)} cy={Y(y)} r={5} />
        ))}
        {vertices.map(({ x, y }) => (
          <circle key={`${x} ${y}`} className="conic-vertex" cx={X(x)} cy={Y(y)} r={4} />
        ))}
        {center && kind !== "circle" && <circle className="conic-dot tk-tone4" cx={X(h)} cy={Y(k)} r={3} />}
      </g>
    </svg>
  );
}
