/*
 * Joins the thirteen chapter objects into one manual and hands it over as the default export.
 * Nothing is worked out here: the texts live in the chapters, and this module settles only their
 * order and the introduction.
 */
import type { Manual } from "../../records.ts";
import { calculations } from "./chapters/calculations.ts";
import { complexNumbers } from "./chapters/complexNumbers.ts";
import { errors } from "./chapters/errors.ts";
import { functions } from "./chapters/functions.ts";
import { gettingStarted } from "./chapters/gettingStarted.ts";
import { keyboard } from "./chapters/keyboard.ts";
import { memory } from "./chapters/memory.ts";
import { modes } from "./chapters/modes.ts";
import { programming } from "./chapters/programming.ts";
import { reference } from "./chapters/reference.ts";
import { rpnStack } from "./chapters/rpnStack.ts";
import { solveAndIntegrate } from "./chapters/solveAndIntegrate.ts";
import { statistics } from "./chapters/statistics.ts";

/**
 * The order of the array is a teaching order, from first steps through the stack and the keys to
 * errors and reference, while the imports stand by alphabet. A new chapter needs both an import
 * and a place in this array.
 */
const manual: Manual = {
  model: "hp15c",
  intro:
    "A scientific calculator that works in RPN: the numbers come first, the operation last. Its stack holds four numbers, so there are no brackets and no = key. It also finds roots and areas of functions, does statistics and fits lines, keeps numbers in 20 registers and runs keystroke programs of up to 448 lines. Every key is covered here, with worked examples to follow key by key.",
  chapters: [
    gettingStarted,
    rpnStack,
    keyboard,
    calculations,
    functions,
    modes,
    complexNumbers,
    memory,
    statistics,
    solveAndIntegrate,
    programming,
    errors,
    reference,
  ],
};

export default manual;
