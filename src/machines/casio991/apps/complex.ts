/*
 * Builds the options menu for complex numbers, pairing displayed names with source names, such as
 * Conjg( with conj(. The two conversions use continuing where the functions and i use typing.
 */
import { tokenItem } from "../../natural/editor/items.ts";
import type { MenuItem } from "../../natural/views/menu.ts";
import { continuing, typing } from "../entry.ts";
import type { Casio991Machine } from "../machine.ts";

export const complexOptions = (machine: Casio991Machine): MenuItem[] => [
  typing(machine, "Argument", tokenItem("arg(", "angle(")),
  typing(machine, "Conjugate", tokenItem("Conjg(", "conj(")),
  typing(machine, "Real Part", tokenItem("ReP(", "real(")),
  typing(machine, "Imaginary Part", tokenItem("ImP(", "imag(")),
  continuing(machine, "►r∠θ", tokenItem("►r∠θ", "►Polar")),
  continuing(machine, "►a+bi", tokenItem("►a+bi", "►Rect")),
  typing(machine, "i"),
];
