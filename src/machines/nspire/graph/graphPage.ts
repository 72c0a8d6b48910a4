import type { NspireMachine } from "../machine.ts";
import { openMenu } from "../menus/openMenu.ts";
import { listAction } from "./functionList.ts";
import { openTraceForm } from "./graphForms.ts";
import { functionsToDraw, round12, showList, tracedFunction } from "./plot.ts";

/** Steps along the curve. The window follows the cursor of y = f(x). */
function moveAlong({ graph }: NspireMachine, direction: -1 | 1): void {
  const { mode, trace, win } = graph;
  if (!trace) return;
  const size = mode === "func" ? (win.xmax - win.xmin) / 100 : mode === "par" ? win.tstep : win.thstep;
  const step = direction * size;
  const x = round12(trace.x + step);
  graph.trace = { fi: trace.fi, x };
  if (mode === "func" && (direction > 0 ? x > win.xmax : x < win.xmin)) {
    graph.win = { ...win, xmin: win.xmin + step, xmax: win.xmax + step };
  }
}

/** To the same place on the next curve of the list, and round from the last to the first. */
function moveToCurve(machine: NspireMachine, direction: -1 | 1): void {
  const { graph } = machine;
  const fns = functionsToDraw(machine);
  const traced = tracedFunction(graph, fns);
  if (!traced || !graph.trace) return;
  const next = fns.at((fns.indexOf(traced) + direction) % fns.length);
  graph.trace = { fi: next?.i ?? traced.i, x: graph.trace.x };
}

/** What a number can begin with. The letters may spell a function. */
const startsNumber = /^(\d|[a-z]|neg|sub|dot|pi|lparen|frac|sqrt|sin|cos|tan|ln|log)$/;

function plotAction(machine: NspireMachine, action: string): void {
  switch (action) {
    case "tab":
    case "back":
      showList(machine);
      return;
    case "left":
    case "right":
      moveAlong(machine, action === "left" ? -1 : 1);
      return;
    case "up":
    case "down":
      moveToCurve(machine, action === "up" ? -1 : 1);
      return;
  }
  if (startsNumber.test(action)) openTraceForm(machine, action);
}

export function graphAction(machine: NspireMachine, action: string): void {
  if (action === "doc") machine.page = "calc";
  else if (openMenu(machine, action)) return;
  else if (machine.graph.sub === "plot") plotAction(machine, action);
  else listAction(machine, action);
}
