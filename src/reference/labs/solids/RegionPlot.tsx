import { labText } from "../../strings/labText.ts";
import { autoYRange, LabFigure, LabPlot, type PlotFrame } from "../../widgets/index.ts";
import type { Region } from "./region.ts";

const steps = 100;

/** Along the outer curve, and back along the inner one or the axis. */
function outline({ f, g, a, b }: Region, { X, Y }: PlotFrame): string {
  const points = Array.from({ length: steps + 1 }, (_, step) => {
    const s = a + ((b - a) * step) / steps;
    return { s, top: f(s), bottom: g ? g(s) : 0 };
  }).filter(({ top, bottom }) => Number.isFinite(top) && Number.isFinite(bottom));
  const place = (s: number, height: number) => `${X(s).toFixed(1)},${Y(height).toFixed(1)}`;
  return [
    ...points.map(({ s, top }) => place(s, top)),
    ...points.reverse().map(({ s, bottom }) => place(s, bottom)),
  ].join(" ");
}

export interface RegionPlotProps {
  readonly region: Region;
  /** Where the highlighted slice lies. */
  readonly slice: number;
}

/** The flat region before it turns. */
export function RegionPlot({ region, slice }: RegionPlotProps) {
  const { f, g, a, b, axis } = region;
  const margin = 0.2 * (b - a);
  const [x0, x1] = [a - margin, b + margin];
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
          under={(frame) => <polygon className="lab-area tk-tone1" points={outline(region, frame)} />}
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
