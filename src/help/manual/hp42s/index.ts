/*
 * Gathers the chapters of this calculator's manual into one object and hands it out as the default
 * export. The chapters are complete when they arrive, so nothing is computed here; this module
 * sets only the model, the introduction and the order.
 */
import type { Manual } from "../../records.ts";
import { alpha } from "./chapters/alpha.ts";
import { base } from "./chapters/base.ts";
import { calculations } from "./chapters/calculations.ts";
import { complex } from "./chapters/complex.ts";
import { errors } from "./chapters/errors.ts";
import { flags } from "./chapters/flags.ts";
import { functions } from "./chapters/functions.ts";
import { gettingStarted } from "./chapters/gettingStarted.ts";
import { integration } from "./chapters/integration.ts";
import { keyboard } from "./chapters/keyboard.ts";
import { matrices } from "./chapters/matrices.ts";
import { memory } from "./chapters/memory.ts";
import { modes } from "./chapters/modes.ts";
import { programming } from "./chapters/programming.ts";
import { reference } from "./chapters/reference.ts";
import { solver } from "./chapters/solver.ts";
import { stack } from "./chapters/stack.ts";
import { statistics } from "./chapters/statistics.ts";

/**
 * The imports are sorted by name, but this list has its own order, from first steps to reference.
 * A new chapter needs both an import and a place in the list, since importing it alone doesn't add
 * it to the manual.
 */
const manual: Manual = {
  model: "hp42s",
  intro:
    "A scientific calculator that works in RPN: the numbers come first, the operation last, and up to four numbers wait on a stack. It has variables with names, complex numbers, matrices, number bases, statistics, a solver, integrals and keystroke programs. Every key, menu and message is covered here, with worked examples to follow key by key.",
  chapters: [
    gettingStarted,
    keyboard,
    stack,
    calculations,
    functions,
    modes,
    memory,
    alpha,
    complex,
    matrices,
    statistics,
    base,
    flags,
    solver,
    integration,
    programming,
    errors,
    reference,
  ],
};

export default manual;
