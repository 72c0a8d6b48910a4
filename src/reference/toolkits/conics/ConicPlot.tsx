import { useId } from "react";
import { labText } from "../../strings/labText.ts";
import { niceTicks, type Tone } from "../../widgets/index.ts";
import type { ConicGeometry, ConicLine, ConicSpec, Point } from "./conicGeometry.ts";
import "./conics.css";

const size = 340;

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
  const clip = useId();
  const { reach, lines, curves, foci, vertices, center } = geometry;
  const [left, right, bottom, top] = [h - reach, h + reach, k - reach, k + reach];
  const xPlace = (x: number) => ((x - left) / (2 * reach)) * size;
  const yPlace = (y: number) => size - ((y - bottom) / (2 * reach)) * size;
  const ticks = niceTicks(Math.min(left, bottom), Math.max(right, top), 8);
  const xTicks = ticks.filter((tick) => tick >= left && tick <= right);
  const yTicks = ticks.filter((tick) => tick >= bottom && tick <= top);
  const hasXAxis = bottom <= 0 && top >= 0;
  const hasYAxis = left <= 0 && right >= 0;
  const isNear = ({ x, y }: Point) => Math.max(Math.abs(x - h), Math.abs(y - k)) <= 3 * reach;
  const endsOf = ({ a, b, c }: ConicLine) =>
    b === 0
      ? { x1: xPlace(c / a), x2: xPlace(c / a), y1: 0, y2: size }
      : { x1: 0, x2: size, y1: yPlace((c - a * left) / b), y2: yPlace((c - a * right) / b) };
  return (
    <svg
      className="lab-plot conic-plot"
      viewBox={`0 0 ${size} ${size}`}
      direction="ltr"
      role="img"
      aria-label={labText("tk.con.plotAria")}
    >
      <clipPath id={clip}>
        <rect width={size} height={size} />
      </clipPath>
      <g clipPath={`url(#${clip})`}>
        {xTicks.map((tick) => (
          <line key={`x${tick}`} className="lab-grid" x1={xPlace(tick)} x2={xPlace(tick)} y1={0} y2={size} />
        ))}
        {yTicks.map((tick) => (
          <line key={`y${tick}`} className="lab-grid" x1={0} x2={size} y1={yPlace(tick)} y2={yPlace(tick)} />
        ))}
        {hasXAxis && <line className="lab-axis" x1={0} x2={size} y1={yPlace(0)} y2={yPlace(0)} />}
        {hasYAxis && <line className="lab-axis" x1={xPlace(0)} x2={xPlace(0)} y1={0} y2={size} />}
        {hasXAxis &&
          xTicks
            .filter((tick) => tick !== 0 && tick > left && tick < right)
            .map((tick) => (
              <text
                key={`x${tick}`}
                x={xPlace(tick)}
                y={Math.min(yPlace(0) + 12, size - 4)}
                textAnchor="middle"
              >
                {tick}
              </text>
            ))}
        {hasYAxis &&
          yTicks
            .filter((tick) => tick !== 0 && tick > bottom && tick < top)
            .map((tick) => (
              <text
                key={`y${tick}`}
                x={Math.max(xPlace(0) - 4, 22)}
                y={yPlace(tick)}
                textAnchor="end"
                dominantBaseline="central"
              >
                {tick}
              </text>
            ))}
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
              .map(({ x, y }) => `${xPlace(x).toFixed(1)},${yPlace(y).toFixed(1)}`)
              .join(" ")}
          />
        ))}
        {foci.map(({ x, y }) => (
          <circle key={`${x} ${y}`} className="conic-dot tk-tone2" cx={xPlace(x)} cy={yPlace(y)} r={5} />
        ))}
        {vertices.map(({ x, y }) => (
          <circle key={`${x} ${y}`} className="conic-vertex" cx={xPlace(x)} cy={yPlace(y)} r={4} />
        ))}
        {center && kind !== "circle" && (
          <circle className="conic-dot tk-tone4" cx={xPlace(h)} cy={yPlace(k)} r={3} />
        )}
      </g>
    </svg>
  );
}
