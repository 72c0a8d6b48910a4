import type { GraphSpec } from "../../contract.ts";
import { withGivenBounds } from "../../givenWindow.ts";
import type { EditItems } from "../../natural/editor/items.ts";
import { textItems } from "../keys.ts";
import type { NspireMachine } from "../machine.ts";
import { emptyFunction } from "./functions.ts";
import { showPlot } from "./plot.ts";
import { GraphState } from "./state.ts";

/** How other pages and the numeric models write what this model writes otherwise. */
const spellings: readonly (readonly [written: RegExp, read: string])[] = [
  [/\*\*/g, "^"],
  [/theta/g, "θ"],
  [/−/g, "-"],
  // Small letters side by side would be one name: XT is x·t, and Xsin( is x·sin(.
  [/X(?=[A-Za-zθ])/g, "x*"],
  [/T(?=[A-Za-zθ])/g, "t*"],
  [/θ(?=[A-Za-zθ])/g, "θ*"],
  [/X/g, "x"],
  [/T/g, "t"],
  [/nDeriv\((.*),x,x\)/g, "derivative($1,x)"],
  [/normalpdf\(/g, "normPdf("],
  // A comparison counts as 1 or 0 there, also that of a call: (abs(x)<2).
  [/\(((?:[^()]|\([^()]*\))*[<>≤≥](?:[^()]|\([^()]*\))*)\)/g, "when($1,1,0)"],
  [/(?<=,1,0\))(?=[\wθπ√(])/g, "*"],
];

const itemsOf = (text = ""): EditItems =>
  textItems(spellings.reduce((changed, [written, read]) => changed.replace(written, read), text));

/** Shows a graph that another page hands over. It replaces the functions that were there. */
export function loadGraph(machine: NspireMachine, { mode, fns, window, angle }: GraphSpec): void {
  machine.changeSettings({ ...machine.set, ...(angle && { angle }) });
  const graph = new GraphState(machine.set.angle);
  graph.mode = mode;
  graph.fns = graph.fns.map((_, i) => {
    const { expr = "" } = fns[i] ?? {};
    const [first, second] = mode === "par" ? expr.split(";") : [expr];
    return { ...emptyFunction, items: itemsOf(first), items2: itemsOf(second) };
  });
  graph.win = withGivenBounds(graph.win, window);
  machine.graph = graph;
  machine.closeAll();
  machine.error = null;
  machine.shift = false;
  machine.alpha = false;
  machine.page = "graph";
  graph.selectLine(0);
  showPlot(machine);
}
