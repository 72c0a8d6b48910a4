/*
 * Gathers the chapters and an introduction into one manual object and exports it as the default.
 * The imports stand in alphabetical order, and the order of the chapters comes from the array
 * alone.
 */
import type { Manual } from "../../records.ts";
import { calculations } from "./chapters/calculations.ts";
import { complex } from "./chapters/complexNumbers.ts";
import { distributions } from "./chapters/distributions.ts";
import { equations } from "./chapters/equations.ts";
import { errors } from "./chapters/errors.ts";
import { functions } from "./chapters/functions.ts";
import { functionTable } from "./chapters/functionTable.ts";
import { gettingStarted } from "./chapters/gettingStarted.ts";
import { graphing } from "./chapters/graphing.ts";
import { graphTypes } from "./chapters/graphTypes.ts";
import { keyboard } from "./chapters/keyboard.ts";
import { matrices } from "./chapters/matrices.ts";
import { modes } from "./chapters/modes.ts";
import { reference } from "./chapters/reference.ts";
import { statGraphs } from "./chapters/statGraphs.ts";
import { statistics } from "./chapters/statistics.ts";
import { testsAndIntervals } from "./chapters/testsAndIntervals.ts";
import { variables } from "./chapters/variables.ts";

/**
 * An import by itself doesn't put a chapter into the manual: it must also stand in this array, at
 * the place where it should appear. The order goes from first steps and keys through calculations,
 * graphs and statistics to errors and reference, so move entries here and leave the imports
 * sorted.
 */
const manual: Manual = {
  model: "casiocg",
  intro:
    "This colour graphing calculator writes fractions, roots and powers as a textbook does. MENU opens its apps: Run-Matrix for everyday calculations, Statistics, Graph, Table and Equation. The keys F1 to F6 choose the labels at the bottom of the display. Graphs are drawn in colour, and you can walk along them, enlarge them, solve them and draw tangents. Every key, menu and app is explained here, with examples to follow key by key.",
  chapters: [
    gettingStarted,
    keyboard,
    calculations,
    functions,
    modes,
    variables,
    matrices,
    complex,
    graphing,
    graphTypes,
    functionTable,
    statistics,
    statGraphs,
    distributions,
    testsAndIntervals,
    equations,
    errors,
    reference,
  ],
};

export default manual;
