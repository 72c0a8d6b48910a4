/*
 * Assembles the manual for one calculator model out of eighteen chapter objects, each imported
 * from a module of its own. No chapter text is written here; this module adds the model id, an
 * introduction and the sequence of the chapters. The finished object is the default export, so an
 * importer gets the whole manual in one piece.
 */
import type { Manual } from "../../records.ts";
import { baseN } from "./chapters/baseN.ts";
import { calculations } from "./chapters/calculations.ts";
import { calculus } from "./chapters/calculus.ts";
import { complexNumbers } from "./chapters/complexNumbers.ts";
import { distribution } from "./chapters/distribution.ts";
import { equations } from "./chapters/equations.ts";
import { errors } from "./chapters/errors.ts";
import { functions } from "./chapters/functions.ts";
import { functionTable } from "./chapters/functionTable.ts";
import { gettingStarted } from "./chapters/gettingStarted.ts";
import { keyboard } from "./chapters/keyboard.ts";
import { matrix } from "./chapters/matrix.ts";
import { memory } from "./chapters/memory.ts";
import { modes } from "./chapters/modes.ts";
import { ratio } from "./chapters/ratio.ts";
import { reference } from "./chapters/reference.ts";
import { statistics } from "./chapters/statistics.ts";
import { vector } from "./chapters/vector.ts";

/**
 * A new chapter needs two edits: an import above and a place in the chapters array. The import by
 * itself would not put it into the manual. The imports run by the alphabet, while the array runs
 * from first steps and keys through calculating and the apps to errors and reference, so the array
 * order has to be set by hand. The intro names the apps in prose and must be kept in step with the
 * chapters.
 */
const manual: Manual = {
  model: "casio991",
  intro:
    "This scientific calculator writes as a textbook does: fractions, roots, powers and integrals look the same on the display as on paper. Answers stay exact until you ask for a decimal. MENU opens apps for complex numbers, number bases, matrices, vectors, statistics, probability distributions, tables, equations and ratios. Every key, menu and setting is explained here, with examples to follow key by key.",
  chapters: [
    gettingStarted,
    keyboard,
    calculations,
    functions,
    calculus,
    modes,
    memory,
    complexNumbers,
    baseN,
    matrix,
    vector,
    statistics,
    distribution,
    functionTable,
    equations,
    ratio,
    errors,
    reference,
  ],
};

export default manual;
