/*
 * Draws a list of data as a histogram and as a box plot, each in its own SVG. Both compute the
 * same horizontal scale from the same props and use a view box 340 wide, so equal values have
 * equal x coordinates in the two.
 */
import { labText } from "../../strings/labText.ts";
import { niceTicks, tickLabel } from "../../widgets/index.ts";
import type { HistogramBin } from "./dataList.ts";
import type { ListSummary } from "./ListStats.tsx";

const left = 10;
const right = 330;

export interface ListPlotProps {
  readonly bins: readonly HistogramBin[];
  readonly stats: ListSummary;
}

interface ListScale {
  readonly from: number;
  readonly to: number;
  readonly X: (x: number) => number;
}

/** One scale for both drawings, so that they can be compared. */
function listScale({ bins, stats }: ListPlotProps): ListScale {
  // The bins may reach beyond the data, so the wider of the two counts; without bins the data's
  // own extremes do.
  const from = Math.min(bins[0]?.lo ?? stats.minX, stats.minX);
  const to = Math.max(bins.at(-1)?.hi ?? stats.maxX, stats.maxX);
  // If all values are equal and the bins add no width, dividing by 1 puts everything at the left
  // margin.
  return { from, to, X: (x) => left + ((x - from) / (to - from || 1)) * (right - left) };
}

export function Histogram(props: ListPlotProps) {
  const { bins } = props;
  const { from, to, X } = listScale(props);
  // Without bins this is -Infinity, which does no harm because no bar is then drawn from it.
  const most = Math.max(...bins.map(({ count }) => count));
  const baseline = 130;
  return (
    <svg
      className="dist-histogram"
      viewBox="0 0 340 150"
      role="img"
      aria-label={labText("tk.dist.histAria", { n: bins.length })}
    >
      {bins.map(({ lo, hi, count }) => {
        // The fullest bin is 120 units high; with 4 entries there, a bin of 3 gets 90.
        const height = (count / most) * 120;
        return (
          <rect
            key={lo}
            className="lab-bar tk-tone1"
            x={X(lo) + 1}
            width={Math.max(1, X(hi) - X(lo) - 2)}
            y={baseline - height}
            height={height}
          />
        );
      })}
      <line className="lab-axis" x1={left} x2={right} y1={baseline} y2={baseline} />
      {niceTicks(from, to, 6).map((tick) => (
        <text key={tick} x={X(tick)} y={baseline + 14} textAnchor="middle">
          {tickLabel(tick)}
        </text>
      ))}
    </svg>
  );
}

/**
 * The whiskers run to the smallest and largest value, so outliers are not set apart. The circle
 * marks the mean, next to the line of the median.
 */
export function BoxPlot(props: ListPlotProps) {
  const { minX, Q1, med, Q3, maxX, mean } = props.stats;
  const { X } = listScale(props);
  const [top, middle, bottom] = [8, 22, 36];
  return (
    <svg viewBox="0 0 340 60" role="img" aria-label={labText("tk.dist.boxAria")}>
      <path
        className="dist-whisker"
        d={`M${X(minX)} ${middle}H${X(Q1)}M${X(Q3)} ${middle}H${X(maxX)}M${X(minX)} ${top + 6}V${bottom - 6}M${X(maxX)} ${top + 6}V${bottom - 6}`}
      />
      <rect className="dist-box" x={X(Q1)} width={Math.max(1, X(Q3) - X(Q1))} y={top} height={bottom - top} />
      <line className="dist-median tk-tone2" x1={X(med)} x2={X(med)} y1={top} y2={bottom} />
      <text x={X(med)} y={bottom + 13} textAnchor="middle">
        {labText("tk.dist.med")}
      </text>
      <circle className="lab-bar tk-tone3" cx={X(mean)} cy={middle} r={3.5} />
    </svg>
  );
}
