/*
 * Replaces the current graph with a handed-in one. The mode of the graph picks one slot type for
 * all slots, its bounds are laid over the current window, and its expressions are turned into
 * editor items. The angle has to be set before the window, and the slots filled before the views
 * are pushed, because each step reads what the one before stored.
 */
import type { GraphSpec, GraphSpecWindow } from "../../contract.ts";
import type { CasioCgMachine } from "../machine.ts";
import { textToItems } from "../typedText.ts";
import { FunctionList } from "./functionList.ts";
import { drawGraph } from "./graphScreen.ts";
import { freshSlots, type SlotType } from "./slots.ts";
import { type CgWindow, fullTurn } from "./window.ts";

const slotTypesByMode: Readonly<Record<GraphSpec["mode"], SlotType>> = { func: "Y", par: "Parm", pol: "r" };

const rangeNames = ["xmin", "xmax", "xscl", "ymin", "ymax", "yscl"] as const;

/** The bounds that a handed-in graph gives; all others stay as they are. */
function windowOf({ mode, window = {} }: GraphSpec): Partial<CgWindow> {
  // For polar graphs the window's t bounds come from the theta ones: thetamin 0 ends up as tmin 0.
  const polar = mode === "pol";
  const named: Readonly<Record<string, keyof GraphSpecWindow>> = {
    ...Object.fromEntries(rangeNames.map((name) => [name, name])),
    tmin: polar ? "thetamin" : "tmin",
    tmax: polar ? "thetamax" : "tmax",
    tpitch: polar ? "thetastep" : "tstep",
  };
  // Bounds that weren't given, or aren't finite numbers, drop out here and so can't overwrite the
  // current ones.
  return Object.fromEntries(
    Object.entries(named)
      .map(([name, given]) => [name, window[given]] as const)
      .filter(([, value]) => Number.isFinite(value)),
  );
}

/** Takes over a graph and draws it. After a failure the function list holds its functions. */
export function loadGraph(machine: CasioCgMachine, spec: GraphSpec): void {
  const { g } = machine;
  const type = slotTypesByMode[spec.mode] ?? "Parm";
  machine.closeAll();
  machine.app = "graph";
  machine.clearLayers();
  if (spec.angle) machine.change({ angle: spec.angle });

  const { thetamin, thetamax } = spec.window ?? {};
  const needsTurn = type === "r" && thetamin === undefined && thetamax === undefined;
  // A polar graph without angle bounds gets a full turn in the angle unit set above. Bounds that
  // were given are spread later and win, so a lone thetastep still counts.
  g.typeWindow({ ...(needsTurn && fullTurn(machine.set.angle)), ...windowOf(spec) });
  g.prev = undefined;
  g.sketches = [];

  const itemsOf = (text = "") => textToItems(text, machine.functions);
  // Slots without a given function stay fresh, and functions beyond the last slot are not taken.
  g.fns = freshSlots(type).map((slot, i) => {
    const given = spec.fns[i];
    if (!given) return slot;
    // A parametric function holds both expressions: "cos(T);sin(T)" becomes two. Without a
    // semicolon the second is empty.
    const [first, second] = type === "Parm" ? given.expr.split(";") : [given.expr];
    return {
      ...slot,
      items: itemsOf(first),
      items2: itemsOf(second),
      color: given.color ?? slot.color,
    };
  });
  machine.apply();
  // Lies below the graph, so closing the graph returns to the list.
  machine.push(new FunctionList(machine, "graph"));
  drawGraph(machine);
}
