/*
 * Joins the thirteen chapter objects of the ti30 calculator into one manual record, puts an
 * introduction in front and hands it out as the default export.
 */
import type { Manual } from "../../records.ts";
import { anglesAndPolar } from "./chapters/anglesAndPolar.ts";
import { calculations } from "./chapters/calculations.ts";
import { complexNumbers } from "./chapters/complexNumbers.ts";
import { errors } from "./chapters/errors.ts";
import { fractionsAndExact } from "./chapters/fractionsAndExact.ts";
import { functions } from "./chapters/functions.ts";
import { functionTable } from "./chapters/functionTable.ts";
import { gettingStarted } from "./chapters/gettingStarted.ts";
import { keyboard } from "./chapters/keyboard.ts";
import { memory } from "./chapters/memory.ts";
import { modes } from "./chapters/modes.ts";
import { reference } from "./chapters/reference.ts";
import { statistics } from "./chapters/statistics.ts";

/**
 * The array sets the sequence of the chapters, which isn't the alphabetical one of the imports:
 * the first steps lead, the errors and limits close. An import alone adds nothing, so a new
 * chapter needs an entry in both places.
 */
const manual: Manual = {
  model: "ti30",
  intro:
    "This scientific calculator takes a whole calculation and shows the answer below it. Fractions, roots and powers look as they do in a textbook, and earlier lines can be used again. It also has lists with statistics and a table of values. Every key, menu and mode is explained here, with examples to follow key by key.",
  chapters: [
    gettingStarted,
    keyboard,
    calculations,
    fractionsAndExact,
    functions,
    anglesAndPolar,
    complexNumbers,
    modes,
    memory,
    statistics,
    functionTable,
    errors,
    reference,
  ],
};

/**
 * The chapters are named exports, but the manual is the default one, so an importer picks its own
 * name for it.
 */
export default manual;
