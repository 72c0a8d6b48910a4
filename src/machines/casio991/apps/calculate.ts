/*
 * Builds the options menu of the Calculate application: two submenus and a list of functions. An
 * entry puts a token into the line whose displayed text can differ from the source text behind it.
 */
import { tokenItem } from "../../natural/editor/items.ts";
import type { MenuItem } from "../../natural/views/menu.ts";
import { continuing, submenu, typing } from "../entry.ts";
import type { Casio991Machine } from "../machine.ts";

/**
 * The inverse functions are displayed as sinh⁻¹( but stand in the source as asinh(. These labels
 * lack the parenthesis, which hyperbolicItems adds.
 */
const hyperbolicFunctions = [
  ["sinh", "sinh("],
  ["cosh", "cosh("],
  ["tanh", "tanh("],
  ["sinh⁻¹", "asinh("],
  ["cosh⁻¹", "acosh("],
  ["tanh⁻¹", "atanh("],
] as const;

export const hyperbolicItems = (machine: Casio991Machine): MenuItem[] =>
  hyperbolicFunctions.map(([label, source]) => typing(machine, label, tokenItem(`${label}(`, source)));

const angleItems = (machine: Casio991Machine): MenuItem[] => [
  // The blank tells this mark, a unit, from the ° key's degrees, minutes and seconds.
  typing(machine, "°", tokenItem("°", "° ")),
  typing(machine, "r", tokenItem("ʳ")),
  continuing(machine, "►DMS"),
];

/**
 * Int( stands for iPart( and Intg( for int(; the similar names must not be swapped.
 */
const functions = [
  ["Pol(", "nsPol("],
  ["Rec(", "nsRec("],
  ["Int(", "iPart("],
  ["Intg(", "int("],
  ["Rnd(", "nsRnd("],
  ["GCD(", "gcd("],
  ["LCM(", "lcm("],
] as const;

export const calculateOptions = (machine: Casio991Machine): MenuItem[] => [
  submenu(machine, "Hyperbolic Func", hyperbolicItems(machine)),
  submenu(machine, "Angle Unit", angleItems(machine)),
  ...functions.map(([label, source]) => typing(machine, label, tokenItem(label, source))),
];
