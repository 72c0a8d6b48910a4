/*
 * Switches the three stat plots on and off and sets them up from a typed line. The arguments are
 * read into plain settings first, and `changePlot` then merges these into the plot. An argument
 * that can't be used throws before that, so the plots stay as they were.
 */
import { Ti84Error } from "../errors.ts";
import type { LineCommand } from "../extension.ts";
import { withoutClosing } from "../lineExecution.ts";
import { isStandardList, listNameIn } from "../listFormulas.ts";
import { DONE } from "../plainCommand.ts";
import type { PlotType, StatPlot } from "../state.ts";
import { placeOf } from "../tokenPlace.ts";
import type { Token } from "../tokens.ts";
import { requireAtMost } from "./data.ts";
import { changePlot, markTexts } from "./plotSetup.ts";
import { hasYList } from "./statPlots.ts";

const switchCommand = (tok: Token, on: boolean): LineCommand => ({
  tok,
  run: (machine, args) => {
    // All numbers are checked before the first plot changes: `PlotsOn 1,5` turns on neither.
    const numbers = args.map((arg) => {
      const number = machine.evalNum(arg);
      if (![1, 2, 3].includes(number)) throw new Ti84Error("DOMAIN", placeOf(arg));
      return number;
    });
    // Without numbers the command applies to all three plots. Typed numbers count from 1, the
    // array of plots from 0.
    for (const number of numbers.length > 0 ? numbers : [1, 2, 3]) changePlot(machine, number - 1, { on });
    return DONE;
  },
});

const typeWords: Readonly<Record<Token, PlotType>> = {
  Scatter: "scatter",
  xyLine: "xyline",
  Histogram: "hist",
  ModBoxplot: "modbox",
  Boxplot: "box",
};

/**
 * Spaces inside or behind tokens don't matter for the comparison with type words, marks and list
 * names.
 */
const textOf = (tokens: readonly Token[]): string => tokens.join("").replaceAll(" ", "");

/** Custom lists are stored with their mark: without it the plot would read a product of variables. */
function listText(tokens: readonly Token[]): string {
  const name = listNameIn(textOf(tokens));
  if (!name) throw new Ti84Error("SYNTAX", placeOf(tokens));
  return isStandardList(name) ? name : `∟${name}`;
}

function markIn(tokens: readonly Token[]): StatPlot["mark"] {
  const marks = Object.keys(markTexts) as StatPlot["mark"][];
  const mark = marks.find((name) => markTexts[name] === textOf(tokens));
  if (!mark) throw new Ti84Error("SYNTAX", placeOf(tokens));
  return mark;
}

/** `Plot1(Scatter,L1,L2,+)`, `Plot1(Histogram,L1,L3)` */
function plotSettings(args: readonly (readonly Token[])[]): Partial<StatPlot> {
  const [typeWord = [], x, second, third] = args;
  // `Object.hasOwn` keeps names that every object inherits from passing as a plot type.
  const type = Object.hasOwn(typeWords, textOf(typeWord)) ? typeWords[textOf(typeWord)] : undefined;
  if (!type) throw new Ti84Error("SYNTAX", placeOf(typeWord));
  requireAtMost(args, 4);
  if (!x || (hasYList(type) && !second)) throw new Ti84Error("ARGUMENT");
  const mark = third && markIn(third);
  // The third argument depends on the type: `Plot1(Histogram,L1,L3)` stores L3 as `freq`, a
  // scatter plot stores it as `yl`. Without it `freq` is "1". A mark is stored for plots with a y
  // list and for `modbox`; for the others it must still be a valid one, but is dropped.
  return {
    type,
    xl: listText(x),
    ...(hasYList(type) && second
      ? { yl: listText(second) }
      : { freq: !second || textOf(second) === "1" ? "1" : listText(second) }),
    ...(mark && (hasYList(type) || type === "modbox") && { mark }),
  };
}

const plotCommand = (index: number): LineCommand => ({
  tok: `Plot${index + 1}(`,
  run: (machine, args) => {
    const given = withoutClosing(args);
    // No arguments, or a single empty one, turn the plot on and keep its other settings.
    const isBare = given.length === 0 || (given.length === 1 && given[0]?.length === 0);
    changePlot(machine, index, { on: true, ...(isBare ? {} : plotSettings(given)) });
    return DONE;
  },
});

export const plotCommands: readonly LineCommand[] = [
  switchCommand("PlotsOn ", true),
  switchCommand("PlotsOff ", false),
  ...[0, 1, 2].map(plotCommand),
];
