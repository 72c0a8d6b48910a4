/*
 * Builds the forms that ask for a trace position, window settings or integral limits, and writes
 * the answers into the graph state. Each form gets its fields and a callback, which turns the
 * values into plain numbers, replaces graph.trace or graph.win and pops the form. The integral
 * also needs the plot and a traced curve before it can be computed.
 */
import { areaBelow, CasError } from "../../../cas/index.ts";
import { type CalcValue, expectReal, realValue } from "../../../numeric/index.ts";
import { type ValueField, valueField } from "../../natural/views/form.ts";
import type { NspireMachine } from "../machine.ts";
import { coordinateText, shortNumber } from "../numberText.ts";
import { type GraphMode, variableOf } from "./functions.ts";
import { ensurePlot, findingAbout, functionsToDraw, round12, showPlot, tracedFunction } from "./plot.ts";
import type { GraphWindow } from "./window.ts";

/** A field that holds a number until another one is typed. */
const numberField = (label: string, x: number): ValueField =>
  valueField(label, shortNumber(round12(x)), realValue(x));

const numberOf = (value: CalcValue): number => expectReal(value).toNumber();

/** Asks for the place of the trace cursor. A key that has opened the form is typed in it. */
export function openTraceForm(machine: NspireMachine, firstKey?: string): void {
  const { graph } = machine;
  const variable = variableOf(graph.mode);
  const field = firstKey === undefined ? numberField(variable, 0) : valueField(variable);
  if (firstKey !== undefined) machine.editAction(field.ed, firstKey);
  machine.form(`Trace to ${variable}`, [field] as const, ([value]) => {
    // The new trace carries no finding, since that belonged to the old place.
    if (graph.trace) graph.trace = { fi: graph.trace.fi, x: numberOf(value) };
    machine.pop();
  });
}

type WindowField = readonly [label: string, name: keyof GraphWindow];

const plane: readonly WindowField[] = [
  ["XMin", "xmin"],
  ["XMax", "xmax"],
  ["YMin", "ymin"],
  ["YMax", "ymax"],
];

const windowFields: Readonly<Record<GraphMode, readonly WindowField[]>> = {
  func: [
    ["XMin", "xmin"],
    ["XMax", "xmax"],
    ["XScale", "xscl"],
    ["YMin", "ymin"],
    ["YMax", "ymax"],
    ["YScale", "yscl"],
  ],
  par: [["tMin", "tmin"], ["tMax", "tmax"], ["tStep", "tstep"], ...plane],
  pol: [["θMin", "thmin"], ["θMax", "thmax"], ["θStep", "thstep"], ...plane],
};

export function openWindowForm(machine: NspireMachine): void {
  const { graph } = machine;
  const names = windowFields[graph.mode];
  const fields = names.map(([label, name]) => numberField(label, graph.win[name]));
  machine.form("Window Settings", fields, (values) => {
    // Values are paired with names by index: for a function graph values[3] becomes ymin.
    const typed = Object.fromEntries(names.map(([, name], i) => [name, numberOf(values[i]!)]));
    const win: GraphWindow = { ...graph.win, ...typed };
    // Thrown before graph.win is set, so a refused window changes nothing. Equal bounds are
    // refused, and so is NaN, which fails every comparison with <.
    if (!(win.xmin < win.xmax && win.ymin < win.ymax)) throw new CasError("Invalid window");
    graph.win = win;
    machine.pop();
    showPlot(machine);
  });
}

export function openIntegralForm(machine: NspireMachine): void {
  const { graph } = machine;
  const fields = [numberField("Lower", graph.win.xmin), numberField("Upper", graph.win.xmax)] as const;
  machine.form("Integral", fields, ([lower, upper]) => {
    const to = numberOf(upper);
    machine.pop();
    // The list may have no trace yet. This stores the edited line and starts one, so the functions
    // have to be read after it.
    ensurePlot(machine);
    const fns = functionsToDraw(machine);
    const traced = tracedFunction(graph, fns);
    if (!traced || !graph.trace) return;
    // Parametric and polar graphs take the same path as an integral without a value.
    const area = graph.mode === "func" ? areaBelow(traced.f, numberOf(lower), to) : null;
    // Success moves the cursor to the upper limit: from 0 to 2 it ends at x = 2. Otherwise it
    // stays put and only the text changes.
    graph.trace =
      area === null
        ? { ...graph.trace, finding: findingAbout(machine, fns, "Integral: no value") }
        : { fi: traced.i, x: to, finding: findingAbout(machine, fns, `∫=${coordinateText(area)}`) };
  });
}
