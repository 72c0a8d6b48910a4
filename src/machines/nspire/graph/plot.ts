import { sameExpr } from "../../../cas/index.ts";
import type { NspireMachine } from "../machine.ts";
import { fullTurn } from "../settings.ts";
import type { CompiledFunction } from "./compile.ts";
import type { GraphMode } from "./functions.ts";
import type { Finding, GraphState } from "./state.ts";
import type { GraphWindow } from "./window.ts";

/** What the page draws now. */
export const functionsToDraw = ({ graph, cas, set }: NspireMachine): readonly CompiledFunction[] =>
  graph.compile(graph.mode, graph.fns, cas, set.angle);

/** The function under the trace cursor: the first one where the traced one is no longer drawn. */
export function tracedFunction(
  { trace }: GraphState,
  fns: readonly CompiledFunction[],
): CompiledFunction | undefined {
  return trace ? (fns.find(({ i }) => i === trace.fi) ?? fns[0]) : undefined;
}

/** What an analysis says about these curves. */
export const findingAbout = (
  { set }: NspireMachine,
  fns: readonly CompiledFunction[],
  text: string,
  y?: number,
): Finding => ({ text, y, of: fns.map(({ expr }) => expr), angle: set.angle });

/** What an analysis found, if the curves are still the same. */
export function currentFinding(
  { graph, set }: NspireMachine,
  fns: readonly CompiledFunction[],
): Finding | undefined {
  const finding = graph.trace?.finding;
  const isTrue =
    finding?.angle === set.angle &&
    finding.of.length === fns.length &&
    finding.of.every((expr, i) => sameExpr(expr, fns[i]!.expr));
  return isTrue ? finding : undefined;
}

/** Without the rounding errors of many small steps. */
export const round12 = (x: number): number => (Math.abs(x) < 1e-12 ? 0 : Number(x.toPrecision(12)));

function traceStart(mode: GraphMode, { xmin, xmax, tmin, thmin }: GraphWindow): number {
  return round12(mode === "func" ? (xmin + xmax) / 2 : mode === "par" ? tmin : thmin);
}

/** Turns from the function list to the curves. */
export function showPlot(machine: NspireMachine): void {
  const { graph } = machine;
  if (graph.sub === "list") graph.commitLine();
  graph.sub = "plot";
  const fns = functionsToDraw(machine);
  const { trace, mode, win } = graph;
  const [first] = fns;
  if (!first) graph.trace = null;
  else if (!trace || fns.every(({ i }) => i !== trace.fi)) {
    graph.trace = { fi: first.i, x: traceStart(mode, win) };
  } else if (trace.finding) graph.trace = { ...trace, finding: { ...trace.finding, text: null } };
}

/** Shows the curves with their trace cursor, and leaves them as they are when they are shown already. */
export function ensurePlot(machine: NspireMachine): void {
  const { sub, trace } = machine.graph;
  if (sub !== "plot" || !trace) showPlot(machine);
}

export function showList({ graph }: NspireMachine): void {
  graph.sub = "list";
  graph.selectLine(graph.sel);
}

export interface PlotPoint {
  readonly x: number;
  readonly y: number;
}

/** The point of a curve at a value of its variable. */
export function pointAt(machine: NspireMachine, { f, g }: CompiledFunction, t: number): PlotPoint {
  switch (machine.graph.mode) {
    case "func":
      return { x: t, y: f(t) };
    case "par":
      return { x: f(t), y: g?.(t) ?? Number.NaN };
    case "pol": {
      const r = f(t);
      const angle = (t * 2 * Math.PI) / fullTurn[machine.set.angle];
      return { x: r * Math.cos(angle), y: r * Math.sin(angle) };
    }
  }
}
