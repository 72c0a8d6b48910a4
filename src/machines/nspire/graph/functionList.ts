/*
 * Turns the function list into screen lines and handles its keys. The selected line is shown from
 * the editor and the others from the stored items, so typed text reaches graph.fns only through
 * commitLine. Moving to another line or to the plot therefore stores the line first. Keys without
 * a meaning here go to the editor.
 */
import { visibleRows } from "../../natural/views/scrolling.ts";
import type { ScreenLine } from "../../screen.ts";
import { drawnLine } from "../calculator.ts";
import type { NspireMachine } from "../machine.ts";
import { functionName } from "./functions.ts";
import { showPlot } from "./plot.ts";
import type { GraphState, ListLine } from "./state.ts";

const ROWS = 7;
const modeNames = { func: "Function", par: "Parametric", pol: "Polar" } as const;

function listLine(graph: GraphState, line: ListLine, isSelected: boolean): ScreenLine {
  const name = `${functionName(graph.mode, line.fi, line.part)}=`;
  const dim = graph.fns[line.fi]?.on === false;
  const items = graph.lineItems(line);
  if (!isSelected && items.length === 0) return { text: name, dim };
  const { text, math, col } = isSelected ? graph.ed.render(true) : drawnLine(items);
  // The name stands before the formula, so the cursor moves right by its length: after f1(x)=,
  // which has 6 characters, editor column 2 becomes 8.
  return {
    text: name + text,
    math: { t: "row", c: [name, math] },
    dim,
    ...(isSelected && { cursorCol: name.length + col }),
  };
}

export function functionListLines(graph: GraphState): readonly ScreenLine[] {
  const { first, shown } = visibleRows(graph.lines(), graph.sel, ROWS);
  return [
    { text: `Graphs: ${modeNames[graph.mode]}   tab: graph`, inverse: true },
    ...shown.map((line, offset) => listLine(graph, line, first + offset === graph.sel)),
  ];
}

/** A key on the function list that no menu has taken. */
export function listAction(machine: NspireMachine, action: string): void {
  const { graph } = machine;
  switch (action) {
    case "up":
    case "down": {
      if (graph.ed.vertical(action)) return;
      // Has to come before selectLine, which loads another line's items over what the editor
      // holds.
      graph.commitLine();
      const sel = graph.sel + (action === "up" ? -1 : 1);
      // Past either end the selection stays where it is, though the line has been stored.
      if (sel >= 0 && sel < graph.lines().length) graph.selectLine(sel);
      return;
    }
    case "enter":
    case "tab":
    case "approx":
    case "back":
      showPlot(machine);
      return;
    case "clearline":
      graph.ed.clear();
      graph.commitLine();
      // Or the next rule typed here would stay invisible after the one before was switched off.
      graph.change(graph.selectedLine().fi, { on: true });
      return;
    default:
      machine.editAction(graph.ed, action);
  }
}
