/*
 * Builds the setup form of a stat plot and holds the function through which forms and commands
 * change one. The rows read their values from the plot in `machine.plots` and write each edit
 * straight back with `changePlot`. The form gets its rows as a function, because the type of the
 * plot decides which rows there are.
 */
import { curvePalette } from "../graph/slots.ts";
import type { Ti84Machine } from "../machine.ts";
import { type ChoiceField, type EditField, type FormField, FormScreen } from "../screens/form.ts";
import { choiceField } from "../screens/formFields.ts";
import { defaultPlot, type PlotType, type StatPlot } from "../state.ts";
import { tokenizeEntry } from "../tokens.ts";
import { hasYList } from "./statPlots.ts";

const typeNames: Readonly<Record<PlotType, string>> = {
  scatter: "Sct",
  xyline: "xyL",
  hist: "Hst",
  modbox: "MBx",
  box: "Box",
};

/** The marks as forms and commands write them. */
export const markTexts: Readonly<Record<StatPlot["mark"], string>> = { box: "□", plus: "+", dot: "·" };

/**
 * Makes a new array and a new plot object instead of changing them in place, so a plot that was
 * read earlier keeps its old values. Settings missing from `changes` stay.
 */
export function changePlot(machine: Ti84Machine, index: number, changes: Partial<StatPlot>): void {
  machine.plots = machine.plots.map((plot, at) => (at === index ? { ...plot, ...changes } : plot));
  machine.gver++;
}

function setupRows(machine: Ti84Machine, index: number): FormField[] {
  // The rows hold the plot as it was when they were built. To show a change they have to be built
  // again.
  const plot = machine.plots[index] ?? defaultPlot;
  const change = (changes: Partial<StatPlot>): void => changePlot(machine, index, changes);
  const text = (label: string, field: "xl" | "yl" | "freq"): EditField => ({
    k: "edit",
    label,
    get: () => tokenizeEntry(plot[field]),
    set: (tokens) => change({ [field]: tokens.join("") }),
  });
  /** One option for each value that the setting can have. */
  const choice = <Field extends "type" | "mark" | "color">(
    label: string,
    field: Field,
    names: Readonly<Record<string, string>>,
  ): ChoiceField => {
    // Keys are the stored values, and the texts beside them are the options, in the same order.
    // That lets one index serve both. A stored value that isn't among the keys shows as the first
    // option.
    const values = Object.keys(names);
    return choiceField(
      label,
      Object.values(names),
      () => Math.max(0, values.indexOf(plot[field])),
      (option) => change({ [field]: values[option] }),
    );
  };
  // The palette's own names are the stored values; upper case is for display.
  const colorNames = Object.fromEntries(curvePalette.map((color) => [color, color.toUpperCase()]));
  // A histogram has Freq and no Mark, a `modbox` has Freq and Mark, a scatter plot has Ylist and
  // Mark.
  return [
    choiceField(
      "",
      ["On", "Off"],
      () => (plot.on ? 0 : 1),
      (option) => change({ on: option === 0 }),
    ),
    choice("Type:", "type", typeNames),
    text("Xlist:", "xl"),
    hasYList(plot.type) ? text("Ylist:", "yl") : text("Freq:", "freq"),
    ...(plot.type === "hist" || plot.type === "box" ? [] : [choice("Mark:", "mark", markTexts)]),
    { ...choice("Color:", "color", colorNames), compact: true },
  ];
}

/** The setup of one of the three stat plots. */
export const createPlotSetup = (machine: Ti84Machine, index: number): FormScreen =>
  new FormScreen(machine, "plotsetup", () => setupRows(machine, index), {
    // The plot being edited stands in brackets: `Plot1 [Plot2] Plot3` for index 1.
    title: () => machine.plots.map((_, at) => (at === index ? `[Plot${at + 1}]` : `Plot${at + 1}`)).join(" "),
  });
