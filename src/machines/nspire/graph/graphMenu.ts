/*
 * Builds the graph menu and carries out its commands on the graph state. Submenus open as further
 * menus when their item is run. Commands that need a curve call ensurePlot, which stores the
 * edited line when it leaves the list and sets up a trace if something can be drawn. Changing the
 * graph type or deleting functions has to keep the stored functions and the list's editor in step.
 */
import type { MenuItem } from "../../natural/views/menu.ts";
import type { NspireMachine } from "../machine.ts";
import { type Analysis, analyze } from "./analyze.ts";
import { emptyFunction, type GraphMode } from "./functions.ts";
import { openIntegralForm, openTraceForm, openWindowForm } from "./graphForms.ts";
import { ensurePlot, findingAbout, functionsToDraw, showList, tracedFunction } from "./plot.ts";
import { zooms } from "./zoom.ts";

function runAnalysis(machine: NspireMachine, kind: Analysis): void {
  ensurePlot(machine);
  const { graph, set } = machine;
  const fns = functionsToDraw(machine);
  const traced = tracedFunction(graph, fns);
  if (!traced || !graph.trace) return;
  const place = { from: graph.trace.x, stretch: graph.win, angle: set.angle };
  // Parametric and polar graphs skip the search and end in the same text as a function without a
  // result, such as "No zero found".
  const point = graph.mode === "func" ? analyze(kind, traced, fns, place) : null;
  graph.trace = point
    ? { fi: traced.i, x: point.x, finding: findingAbout(machine, fns, kind, point.y) }
    : { ...graph.trace, finding: findingAbout(machine, fns, `No ${kind} found`) };
}

function changeType({ graph }: NspireMachine, mode: GraphMode): void {
  // Must come before the mode changes, because sel then counts other lines: sel 3 is f4(x) in a
  // function graph but y2(t) in a parametric one.
  if (graph.sub === "list") graph.commitLine();
  graph.mode = mode;
  graph.sub = "list";
  // The old position may be a value of another variable, so showPlot has to start a new trace.
  graph.trace = null;
  graph.selectLine(0);
}

function toggleFunction({ graph }: NspireMachine): void {
  const { fi } = graph.selectedLine();
  // Both lines of a parametric curve share fi, so x1(t) and y1(t) are switched together.
  graph.change(fi, { on: !graph.fns[fi]?.on });
}

function deleteFunctions({ graph }: NspireMachine): void {
  graph.fns = graph.fns.map(() => emptyFunction);
  // Otherwise the next commitLine would write the old text back into the selected line.
  graph.ed.clear();
  graph.trace = null;
}

export function openGraphMenu(machine: NspireMachine): void {
  const submenu = (label: string, items: readonly MenuItem[]): MenuItem => ({
    label,
    run: () => machine.menu(label, items),
  });
  const analysis = (label: string, kind: Analysis): MenuItem => ({
    label,
    run: () => runAnalysis(machine, kind),
  });
  const type = (label: string, mode: GraphMode): MenuItem => ({
    label,
    run: () => changeType(machine, mode),
  });

  machine.menu("Graph Menu", [
    { label: "Window Settings", run: () => openWindowForm(machine) },
    submenu(
      "Zoom",
      zooms.map(([label, zoom]) => ({
        label,
        run: () => {
          zoom(machine);
          ensurePlot(machine);
        },
      })),
    ),
    { label: "Trace", run: () => ensurePlot(machine) },
    submenu("Analyze Graph", [
      analysis("Zero", "zero"),
      analysis("Minimum", "minimum"),
      analysis("Maximum", "maximum"),
      analysis("Intersection", "intersection"),
      {
        label: "Value (x=?)",
        // The form only moves an existing trace, so the plot has to set one up first.
        run: () => {
          ensurePlot(machine);
          openTraceForm(machine);
        },
      },
      analysis("Inflection", "inflection"),
      { label: "Integral ∫", run: () => openIntegralForm(machine) },
    ]),
    submenu("Graph Type", [type("Function", "func"), type("Parametric", "par"), type("Polar", "pol")]),
    { label: "Edit Functions", run: () => showList(machine) },
    { label: "Toggle Function On/Off", run: () => toggleFunction(machine) },
    { label: "Delete All Functions", run: () => deleteFunctions(machine) },
  ]);
}
