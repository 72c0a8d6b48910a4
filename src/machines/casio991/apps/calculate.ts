import { tokenItem } from "../../natural/editor/items.ts";
import { continuing, typing } from "../entry.ts";
import type { Casio991Machine } from "../machine.ts";

const hyperbolicFunctions = [
  ["sinh", "sinh("],
  ["cosh", "cosh("],
  ["tanh", "tanh("],
  ["sinh⁻¹", "asinh("],
  ["cosh⁻¹", "acosh("],
  ["tanh⁻¹", "atanh("],
] as const;

export function hyperbolicMenu(machine: Casio991Machine): void {
  machine.menu(
    undefined,
    hyperbolicFunctions.map(([label, source]) => typing(machine, label, tokenItem(`${label}(`, source))),
  );
}

function angleMenu(machine: Casio991Machine): void {
  machine.menu(undefined, [
    // The blank tells this mark, a unit, from the ° key's degrees, minutes and seconds.
    typing(machine, "°", tokenItem("°", "° ")),
    typing(machine, "r", tokenItem("ʳ")),
    continuing(machine, "►DMS"),
  ]);
}

const functions = [
  ["Pol(", "nsPol("],
  ["Rec(", "nsRec("],
  ["Int(", "iPart("],
  ["Intg(", "int("],
  ["Rnd(", "nsRnd("],
  ["GCD(", "gcd("],
  ["LCM(", "lcm("],
] as const;

export function calculateOptions(machine: Casio991Machine): void {
  machine.menu(undefined, [
    { label: "Hyperbolic Func", run: () => hyperbolicMenu(machine) },
    { label: "Angle Unit", run: () => angleMenu(machine) },
    ...functions.map(([label, source]) => typing(machine, label, tokenItem(label, source))),
  ]);
}
