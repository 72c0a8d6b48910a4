/*
 * Puts the chapters together into the manual of one calculator model and hands it out as the
 * default export. The chapters are complete objects by the time they arrive here, so the work left
 * is to give them an order and an introduction.
 */
import type { Manual } from "../../records.ts";
import { algebra } from "./chapters/algebra.ts";
import { calculations } from "./chapters/calculations.ts";
import { calculus } from "./chapters/calculus.ts";
import { complexNumbers } from "./chapters/complexNumbers.ts";
import { errors } from "./chapters/errors.ts";
import { functions } from "./chapters/functions.ts";
import { gettingStarted } from "./chapters/gettingStarted.ts";
import { graphing } from "./chapters/graphing.ts";
import { keyboard } from "./chapters/keyboard.ts";
import { listsStatistics } from "./chapters/listsStatistics.ts";
import { matrices } from "./chapters/matrices.ts";
import { menus } from "./chapters/menus.ts";
import { modes } from "./chapters/modes.ts";
import { reference } from "./chapters/reference.ts";
import { solving } from "./chapters/solving.ts";
import { variables } from "./chapters/variables.ts";

/**
 * The order of this array is the order of the chapters and differs from the alphabetical imports.
 * A new chapter needs both an import and an entry here; with the import alone it wouldn't be part
 * of the manual.
 */
const manual: Manual = {
  model: "nspire",
  intro:
    "This calculator works with letters as well as numbers and keeps its answers exact. It expands, factors and solves, differentiates and integrates, and draws graphs. Every key, menu and setting is explained here, with examples to follow key by key.",
  chapters: [
    gettingStarted,
    keyboard,
    calculations,
    functions,
    modes,
    menus,
    variables,
    algebra,
    solving,
    calculus,
    matrices,
    listsStatistics,
    complexNumbers,
    graphing,
    errors,
    reference,
  ],
};

export default manual;
