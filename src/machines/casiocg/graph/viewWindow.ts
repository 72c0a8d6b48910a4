/*
 * Opens the list in which the view window is edited value by value or replaced by a preset. The
 * rows come from a callback that reads the graph state at each call, so dot and max can follow
 * each other. Typed bounds and presets drop the window that ORIG leads back to, while a typed dot
 * width keeps it.
 */
import { expectReal } from "../../../numeric/index.ts";
import type { CasioCgMachine } from "../machine.ts";
import { ParameterList, type ParameterRow } from "../views/parameterList.ts";
import { type CgWindow, windowPresets, X_DOTS } from "./window.ts";

const rows: readonly (readonly [label: string, name: keyof CgWindow | "dot"])[] = [
  ["Xmin", "xmin"],
  ["max", "xmax"],
  ["scale", "xscl"],
  ["dot", "dot"],
  ["Ymin", "ymin"],
  ["max", "ymax"],
  ["scale", "yscl"],
  ["TΘmin", "tmin"],
  ["max", "tmax"],
  ["ptch", "tpitch"],
];

function windowRow(machine: CasioCgMachine, label: string, name: keyof CgWindow | "dot"): ParameterRow {
  const { g } = machine;
  if (name !== "dot") {
    return {
      label,
      value: machine.num(g.win[name]),
      set: (value) => g.typeWindow({ [name]: expectReal(value).toNumber() }),
    };
  }
  const { xmin, xmax } = g.win;
  return {
    label,
    value: machine.num((xmax - xmin) / X_DOTS),
    // The dot width isn't stored: setting it keeps xmin and moves xmax. A width of 0.1 from xmin
    // -6.3 gives -6.3 + 37.8 = 31.5.
    set: (value) => g.moveWindow({ xmax: xmin + X_DOTS * expectReal(value).toNumber() }),
  };
}

export function openViewWindow(machine: CasioCgMachine): void {
  machine.push(
    new ParameterList(machine, {
      title: "View Window",
      rows: () => rows.map(([label, name]) => windowRow(machine, label, name)),
      items: Object.entries(windowPresets).map(([label, preset]) => ({
        label,
        run: () => machine.g.typeWindow(preset(machine.set.angle)),
      })),
    }),
  );
}
