/*
 * Assembles what the graph page displays: the curves, a label above them and a line of text below.
 * It takes the compiled functions, which leave out those that are off or unreadable, and looks for
 * the traced one among them. The result then depends on the first case that holds: nothing to
 * draw, no trace, an undefined name, or a point with its coordinates.
 */
import { toDisplayText } from "../../../cas/index.ts";
import type { GraphScreenData, ScreenIndicators } from "../../screen.ts";
import type { NspireMachine } from "../machine.ts";
import { coordinateText } from "../numberText.ts";
import type { CompiledFunction } from "./compile.ts";
import { functionName, type GraphMode, variableOf } from "./functions.ts";
import { currentFinding, functionsToDraw, type PlotPoint, pointAt, tracedFunction } from "./plot.ts";
import type { GraphState } from "./state.ts";

/** Why there is nothing to see. */
function emptyPlotText({ mode, fns }: GraphState): string {
  const typed = fns.flatMap(({ items, items2, on }, i) => {
    const parts = mode === "par" ? [items, items2] : [items];
    // With only x1(t) typed this is 1, so the message names y1(t), the half that is missing.
    const empty = parts.findIndex((part) => part.length === 0);
    return parts.some((part) => part.length > 0) ? [{ i, on, part: empty === 1 ? 1 : 0 } as const] : [];
  });
  if (typed.length === 0) return `No functions: tab to enter ${functionName(mode, 0)}`;
  const faulty = typed.find(({ on }) => on);
  if (!faulty) return "All functions are off: menu › Toggle Function On/Off";
  return `Syntax error in ${functionName(mode, faulty.i, faulty.part)}`;
}

/** The line under the curves while one is traced. */
function traceLine(mode: GraphMode, x: number, point: PlotPoint, finding: string | null = null): string {
  const parts = [
    ...(finding === null ? [] : [finding]),
    ...(mode === "func" ? [] : [`${variableOf(mode)}=${coordinateText(x)}`]),
    `x=${coordinateText(point.x)}`,
    `y=${coordinateText(point.y)}`,
  ];
  return parts.join("  ");
}

function labelOf(machine: NspireMachine, { i, expr }: CompiledFunction): string {
  return `${functionName(machine.graph.mode, i)}=${toDisplayText(expr)}`;
}

export function graphScreen(machine: NspireMachine, ind: ScreenIndicators): GraphScreenData {
  const { graph, set } = machine;
  const { win, trace } = graph;
  const fns = functionsToDraw(machine);
  const plot = {
    kind: "graph",
    ind,
    window: win,
    axes: true,
    grid: false,
    curves: graph.draw(graph.mode, fns, win, set.angle),
  } as const;
  const traced = tracedFunction(graph, fns);
  // Without a trace the label goes to the last drawn function. It is undefined only when nothing
  // can be drawn.
  const labelled = traced ?? fns.at(-1);
  if (!labelled) return { ...plot, bottom: [{ text: emptyPlotText(graph) }] };
  const top = [{ text: labelOf(machine, labelled) }];
  if (!traced || !trace) return { ...plot, top };
  if (traced.undef !== undefined) {
    return { ...plot, top, bottom: [{ text: `Error: variable is not defined: ${traced.undef}` }] };
  }
  const place = pointAt(machine, traced, trace.x);
  const finding = currentFinding(machine, fns);
  // A found height replaces the one computed at the rounded x. A finding without y, such as "No
  // zero found", leaves the computed one.
  const point = { ...place, y: finding?.y ?? place.y };
  // A NaN or infinite coordinate has no place on the display, so the cursor is left out while the
  // text below still appears.
  const isOnCurve = Number.isFinite(point.x) && Number.isFinite(point.y);
  const bottom = [{ text: traceLine(graph.mode, trace.x, point, finding?.text) }];
  return { ...plot, top, ...(isOnCurve && { cursor: point }), bottom };
}
