import type { GraphCurve, GraphPoint } from "../../screen.ts";
import type { Ti84Machine } from "../machine.ts";
import { statPlotCurves, statPlotTraces, type TraceList } from "../statistics/statPlots.ts";
import { compileGraphFunctions, type GraphFunction } from "./compile.ts";
import { sampleGraphFunction, withinEvaluationTime } from "./sampling.ts";
import { checkWindow } from "./window.ts";

/** What a graph shows until it is drawn anew. */
export interface GraphPicture {
  readonly fns: readonly GraphFunction[];
  /** Stat plots first, then one curve for each function. */
  readonly curves: readonly GraphCurve[];
  readonly points: readonly GraphPoint[];
  /** The stat plots' points that TRACE visits. */
  readonly traces: readonly TraceList[];
}

export const emptyPicture: GraphPicture = { fns: [], curves: [], points: [], traces: [] };

function functionCurve(machine: Ti84Machine, fn: GraphFunction): GraphCurve {
  const { id, color, style } = fn;
  const segments = sampleGraphFunction(machine, fn);
  return style === "line" ? { id, color, segments } : { id, color, style, segments };
}

/** Draws the functions and stat plots that are on; throws when one of them, or the window, is unsound. */
export function drawPicture(machine: Ti84Machine): GraphPicture {
  checkWindow(machine.win);
  const [fns, functionCurves] = withinEvaluationTime(() => {
    const compiled = compileGraphFunctions(machine);
    return [compiled, compiled.map((fn) => functionCurve(machine, fn))];
  });
  const { curves, points } = statPlotCurves(machine);
  return {
    fns,
    curves: [...curves, ...functionCurves],
    points,
    traces: statPlotTraces(machine),
  };
}
