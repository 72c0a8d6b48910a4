/*
 * Plots the region in its own plane, with one or two curves, the filled area and a line at the
 * slice. The place along the axis of rotation is the plot's x for either axis, and the note below
 * is chosen to match.
 */
import { labText } from "../../strings/labText.ts";
import { autoYRange, LabFigure, LabPlot, regionPoints } from "../../widgets/index.ts";
import { windowAround } from "../calculus/windowAround.ts";
import type { Region } from "./region.ts";

/**
 * Takes the place of a missing g, so that the filled area reaches down to the axis.
 */
const axisLine = () => 0;

export interface RegionPlotProps {
  readonly region: Region;
  /** Where the highlighted slice lies. */
  readonly slice: number;
}

/** The flat region before it turns. */
export function RegionPlot({ region, slice }: RegionPlotProps) {
  const { f, g, a, b, axis } = region;
  const { x0, x1 } = windowAround(a, b, 0.2);
  // Measured over the widened window, since the curves are drawn beyond a and b.
  const [y0, y1] = autoYRange(g ? [f, g] : [f], x0, x1);
  return (
    <>
      <LabFigure>
        <LabPlot
          x0={x0}
          x1={x1}
          y0={y0}
          y1={y1}
          curves={[{ f, tone: 1 }, ...(g ? [{ f: g, tone: 4 } as const] : [])]}
          label={labText("lab.sol.regionAria")}
          under={(frame) => (
            <polygon className="lab-area tk-tone1" points={regionPoints(f, g ?? axisLine, a, b, frame)} />
          )}
        >
          {({ X, H }) => (
            <line className="lab-line tk-tone2" x1={X(slice)} x2={X(slice)} y1={0} y2={H} strokeWidth={2} />
          )}
        </LabPlot>
      </LabFigure>
      <p className="lab-note">{labText(axis === "x" ? "lab.sol.plotX" : "lab.sol.plotY")}</p>
    </>
  );
}
